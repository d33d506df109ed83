/** A look of `.velmora-tag`: green, red, orange, grey. */
export type Tone = 'done' | 'warn' | 'eye' | 'off'

/** By the word that is shown, since each kind of record numbers its states in a way of its own. */
const table: [Tone, words: string][] = [
  // Somebody has yet to act.
  ['eye', '审批中 待审批 待订妥 出票中 取消中 订单退回 申请中 提交中 预订中 修改中 申请取消中 取消抢票中'],
  ['eye', '待支付 待补款 退款中 支付未知 支付成功、等待收款 申请待支付 取消待支付 已退票未退款'],
  ['eye', '申请退票中 退票申请中 取消退票中 申请取消退票中 申请改签中 取消改签中 申请取消改签中'],
  ['eye', '自动退票中 自动改签中'],
  // It went through.
  ['done', '已通过 审批通过 待使用 已订妥 已出票 出票成功 已确认 房间确认 修改成功 服务完成 已完成'],
  ['done', '支付成功 补款成功 退款成功 线下支付成功（转账给TC） 已退票 退票成功 部分退票成功 已改签'],
  // It was refused, or failed.
  ['warn', '已拒绝 审批拒绝 提交失败 订单提交失败 预订失败 出票失败 修改失败 无司机应答'],
  ['warn', '支付异常 退款失败 退票失败 改签申请失败 改签确认失败'],
  // Nothing follows.
  ['off', '已取消 客户取消 已废除 已撤回 无效订单 支付取消 补款取消 取消抢票成功'],
  ['off', '已锁定 不可预订 不可退票 不可改签'],
  // Marks of fares, travellers and journeys.
  ['eye', '优享飞 优选 专享 临客 临 因私'],
]

const tones = new Map(table.flatMap(([tone, words]) => words.split(' ').map((word) => [word, tone])))

/** The colour of a state or a mark, whatever "(…)" adds to it. One that isn't listed has the plain blue. */
export const toneOf = (word: string) => tones.get(word.replace(/\(.*/, ''))
