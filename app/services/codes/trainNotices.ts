import { isLegwork } from '@/core/records/train'
import { isRestrictedUser } from '@/core/stores/login'
import { withCents } from '@/data/money'

// Texts with markup for a dialog.

const refundRules = [
  '退票说明',
  '1.最晚于票面载明的开车时间前30分钟办理退票，香港西九龙站乘车的车票须在开车前60分钟办理；',
  '2.开车前48小时以内退票的，按票价50%计退票费；',
  '3.开车前48小时以上至第14天退票的，按票价30%计退票费；',
  '4.开车前15天（含）以上退票的，按票价5%计退票费；',
  '5.退票费以元为单位，不足1元的部分免收；',
  '6.在12306网站购买且未换取纸质车票的，可在12306网站或内地指定售票窗口办理退票；',
  '7.在内地以非现金方式购买的车票，仅可在内地办理退票。',
]

const changeRules = [
  '改签说明',
  '1.最晚于票面载明的开车时间前30分钟办理改签，香港西九龙站乘车的车票须在开车前60分钟办理；',
  '2.改签后的车票不予退票；',
  '3.不办理变更到站；',
  '4.每张车票只能改签一次；',
  '5.未换取纸质车票的，可在12306网站或内地指定售票窗口办理改签；',
  '6.已换取纸质车票的，在内地指定售票窗口办理改签，香港西九龙站乘车的车票也可在该站售票窗口办理，但以非现金方式购票且改签产生差价的，仅可在内地办理。',
]

const behalfRules = [
  '其他说明',
  '1.发车前3小时以下的车票，系统暂不支持退票和改签，请使用12306App办理；',
  '2.发车前3小时以上的车票，可以选择跑腿退改或者使用12306App办理。',
]

/** The rules for trains from or to Hong Kong. */
export function hongKongTrainRuleNotice(ticketModel?: string) {
  const sections = [refundRules, changeRules, ...(isLegwork({ ticketModel }) ? [behalfRules] : [])]
  return sections.map((lines) => lines.join('<br/>')).join('<br/><br/>')
}

/** What to accept before a person buys the ticket at the station. Users of level "0" pay no fee for it. */
export function trainLegworkBookingNotice(feePerPerson: number | string) {
  const free = isRestrictedUser()
  const points = [
    ...(free ? [] : [`优购预订费用${feePerPerson}元/人`]),
    `发车前3小时以下火车票，系统暂不支持${free ? '' : '退票'}，请使用12306App进行退票`,
    '发车前3小时以上火车票，退票可以选择跑腿退票或者使用12306App进行退票。',
    '火车票退票因是线下人工跑腿退票，不保证百分百退票成功，如退票未成功需您自行登录12306App账号进行退票。',
    '根据最新12306政策，改签按照时间阶梯收取。因跑腿时间所需2-3小时，系统无法判断具体改签时段。申请改签时暂时按照票价40%收取最高手续费，确定具体改签时段后，系统将退还剩余的改签手续费。',
  ]
  return [...points.map((point, index) => `${index + 1}.${point}`), '<em>请确认您是否接受？</em>'].join(
    '<br/><br/>',
  )
}

/** What to know before a person refunds or changes such a ticket at the station. */
export function trainLegworkRefundChangeNotice(
  feePerPerson: number | undefined,
  persons: number,
  action: '退票' | '改签',
  free: boolean,
) {
  const fee = free ? '' : `跑腿${action}服务费：${withCents(feePerPerson)}元x${persons}人 `
  return [
    `该票为专人线下购票，您可以选择跑腿${action}，也可以自行在12306 APP上${action}。`,
    `${fee}专人奔跑去车站窗口代为办理，最快1小时出结果。`,
    '火车票退改因是线下人工跑腿退改，不保证百分百退改成功，如退票未成功需您自行登录12306App账号进行退改。',
    ...(action === '改签'
      ? [
          '根据最新12306政策，改签按照时间阶梯收取。因跑腿时间所需2-3小时，系统无法判断具体改签时段，申请改签时暂时按照票价40%收取最高手续费，确定具体改签时段后，系统将退还剩余的改签手续费。',
        ]
      : []),
  ].join('<br/><br/>')
}
