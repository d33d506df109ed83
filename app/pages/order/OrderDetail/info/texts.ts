/** What the blocks around a journey's items say. */
import { isBusiness, isPrivate } from '@/core/records/booking'
import { JourState, type ApvStep, type JourneyVO } from '@/core/records/journey'
import { maskMiddle, sstEmail } from '@/data'
import { codeText } from '@/services/codes/codeText'
import { payStatusWithOwed } from '@/services/codes/order'
import { isJourneyAgainstPolicy } from '@/services/rules/booking/consistency'
import type { Fact } from '@/services/rules/order/detail/common'

/**
 * Rejected stands only under the first step below, so a rejected journey falls back to 计划 although
 * it has been through approval.
 */
const { planned, inApproval, approved, rejected, beingBooked, booked, returned, voided } = JourState
const ended = [booked, returned, voided]

/** Each step with the journey states that have reached it. */
const steps = [
  { name: '计划', states: [planned, inApproval, approved, rejected, beingBooked, ...ended] },
  { name: '审批', states: [inApproval, approved, beingBooked, ...ended] },
  { name: '提交', states: [approved, beingBooked, ...ended] },
  { name: '完成', states: ended },
]

/**
 * A missing state becomes an empty string. Upper-case states are lowered before they are compared
 * with the lists above.
 */
export function progressOf(journey: JourneyVO) {
  const isKnownKind = isPrivate(journey) || isBusiness(journey)
  // The filter runs before the numbering, so a private journey counts 1 计划, 2 提交, 3 完成 without a
  // gap. A journey neither private nor business keeps all four steps, but the last two get an
  // empty label.
  return steps
    .filter(({ name }) => name !== '审批' || !isPrivate(journey))
    .map(({ name, states }, place) => ({
      label: isKnownKind || place < 2 ? `${place + 1} ${name}` : '',
      isReached: states.includes(journey.jourState?.toLowerCase() ?? ''),
    }))
}

export const contactFacts = ({ contactName = '', contactTel, contactEmail }: JourneyVO): Fact[] => [
  ['姓名：', contactName],
  ['手机号码：', maskMiddle(contactTel, 3, 2)],
  ['邮箱：', sstEmail(contactEmail) ?? ''],
]

export function tripFacts(journey: JourneyVO): Fact[] {
  const { costCenterInfo = '', travelPurpose = '', appJourneyDesc = '', amountPolicyPrice } = journey
  // Shorter labels come first, and equal lengths keep their order. The sort works on the array
  // that map has made, so the journey's own list isn't reordered.
  const custom = (journey.customFieldVals ?? [])
    .map(({ customNameChn = '', inputValueChn = '' }): Fact => [`${customNameChn}: `, inputValueChn])
    .sort(([one], [other]) => one.length - other.length)
  // 违背金额 gets false instead of a text unless the journey is against policy and has an amount; a
  // numeric 0 gives no "¥0" either.
  return [
    ['成本中心：', costCenterInfo],
    ['出差目的：', travelPurpose],
    ['出差原因：', appJourneyDesc],
    ['违背金额：', isJourneyAgainstPolicy(journey) && Boolean(amountPolicyPrice) && `¥${amountPolicyPrice}`],
    ...custom,
  ]
}

/** Nothing for a journey whose vouchers aren't delivered. */
export function deliveryFacts({ journeyExtensionVO: delivery }: JourneyVO): Fact[] | undefined {
  if (!delivery || delivery.deliveryType === '0') return undefined
  // Built anew on each call because the remark is part of the text: flag 1 with the remark "前台"
  // gives "已配送; 前台". Flags outside the table give an empty text.
  const stateText = codeText({ 0: '未配送', 1: `已配送; ${delivery.deliveryRemark ?? ''}` }, '')
  return [
    ['收件人：', delivery.contactName ?? ''],
    ['联系电话：', maskMiddle(delivery.contactTel, 3, 2)],
    ['配送地址：', delivery.deliveryAddress ?? ''],
    ['配送状态：', stateText(delivery.deliveryFlag)],
  ]
}

/**
 * The original approver is named only if the flag is '0' and that name isn't empty; otherwise
 * apverName stands, or an empty string.
 */
export const approverName = ({ apverName = '', oriApverName, publicGrantFlag }: ApvStep) =>
  (publicGrantFlag === '0' && oriApverName) || apverName

/**
 * Codes outside the table read as rejected, so a new code would show as 已拒绝 until it is added
 * here.
 */
export const decisionText = codeText({ 0: '审批中', 1: '已通过' }, '已拒绝')

/** Nothing for a journey that isn't paid online. */
export function payStateText(journey: JourneyVO) {
  const status = journey.airItemPayStatus
  return !status || status === 'n' ? undefined : payStatusWithOwed(journey, '补款金额:￥')
}
