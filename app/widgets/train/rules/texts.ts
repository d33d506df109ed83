/** The railway's refund and change rules, by ticket model: "1" the traveller's own account, "0" bought by the agent. */
type Lines = Record<string, string[] | undefined>

const afterDeparture = '目前系统不支持已过发车时间的退票。'
const paperTicket = '已取纸质车票无法线上退票，需通过人工窗口进行退票。'
const refundedAtStation = '若您已在车站办理退票业务，退款将自动退回原支付账户。'
const rounding = '以5角为单位，尾数小于2.5角的舍去2.5角(含)以上且小于7.5角的计为5角、7.5角(含)以上的进为1元。'
const leastFee = '退票费最低按2元计收，当车票票面价格不足2元时按票面价格计收。'
const changeLimits = ['每张车票仅可改签一次。', '已办理发车后改签业务的车票，不能退票。']

export const refundTerms: Lines = {
  '1': [
    '自购成功后，发车前大于35分钟，可进入“行程管理”，点击“火车票退改”，根据提示申请退票。',
    afterDeparture,
    paperTicket,
    refundedAtStation,
  ],
  '0': [
    '发车前3小时内的火车票，系统暂时不支持退票，请使用12306App操作退票。',
    '发车前3小时以上的火车票，退票可以选择跑腿退票或者使用12306App进行退票。',
    afterDeparture,
    paperTicket,
    refundedAtStation,
  ],
}

/** The time left until departure, and the share of the price that a refund costs then. */
export const refundFees = [
  ['8天及以上', ''],
  ['48小时-7天（含）', '5%'],
  ['24小时-48小时（不含）', '10%'],
  ['不足24小时', '20%'],
]

export const refundNotes: Lines = {
  '1': [`退票费${rounding}`, leastFee],
  '0': ['跑腿退票所需时间为3小时，退票手续按照实际窗口办理时间为准进行收取。', `退票费${rounding}`, leastFee],
}

export const changeTerms: Lines = {
  '1': changeLimits,
  '0': [
    ...changeLimits,
    '根据最新12306政策，改签按照时间阶梯收取。因跑腿时间所需2-3小时，系统无法判断具体改签时段，申请改签时暂时按照票价40%收取最高手续费，确定具体改签时段后，系统将退还剩余的改签手续费。',
  ],
}

export const changeNotes: Lines = {
  '1': ['改签费用按改签前后较低票价车票的票面价格计算。', `改签费${rounding}`],
  '0': [
    '跑腿改期所需时间为3小时，改签手续按照实际窗口办理时间为准进行收取。',
    '改签费用按改签前后较低票价车票的票面价格。',
    `改签费${rounding}`,
  ],
}
