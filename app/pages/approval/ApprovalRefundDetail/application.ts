/** What the page shows of a refund or change application. */
import { isCurrentSegment, isReplacedSegment, type Segment } from '@/core/records/ticket'
import { maskMiddle } from '@/data'
import type { ApprovalDetail, NewSegment } from '@/services/bctkt'
import { codeText } from '@/services/codes/codeText'
import type { Fact } from '@/services/rules/order/detail/common'
import type { FeeRow } from '@/services/rules/refund/fees'
import { formatInstant } from '@/services/rules/refund/times'

/**
 * Codes 0 and 7 read the same, and 8 has no text of its own.
 */
const bkStatus = codeText(
  {
    0: '可退改',
    1: '申请退票中',
    2: '已退票',
    3: '申请取消退票中',
    4: '申请改签中',
    5: '申请取消改签中',
    6: '已改签',
    7: '可退改',
    9: '自动改签中',
    10: '自动退票中',
  },
  '',
)
const urgencyText = codeText({ 0: '正常送审', 1: '紧急送审' }, '')
const refundTypeText = codeText({ 0: '自愿退票', 1: '非自愿退票' }, '')

/** The new flight of a change names some of its fields otherwise than a ticket's segment. Its terminals aren't shown. */
const setBCapplySegVO = (flight: NewSegment): Segment => ({
  ...flight,
  marketAirline: flight.marketAirLine,
  takeoffCity: flight.takeOffCity,
  takeoffTime: flight.takeOffTime,
  takeoffAirprotName: flight.takeOffStnCn,
  arriveAirportName: flight.arriveStnCn,
  arriveTerminal: undefined,
  stopover: flight.stopOver?.toString(),
  isOldSegment: '0',
})

/** One or two stand as they came. */
const timeUpRT = (segments: Segment[]) =>
  segments.length > 2
    ? segments.sort((one, other) => Number(one.sequenceNo) - Number(other.sequenceNo))
    : segments

/** Of a change, the old flights and then the new ones. */
export function flightArray({ bcChangFlightVO: application = {} }: ApprovalDetail) {
  // A missing application or list counts as empty, so the page gets no flights instead of an
  // error.
  const { oldSegments = [], oldOtherSegments: others = [], applyChgSegments = [] } = application
  // The type is read from the nested record here, but from the application itself in
  // applicationFacts and feeRows. Without that record the flights are listed as those of a change.
  if (application.bcApplyInfoPO?.applyType === '0') {
    return oldSegments.filter(isCurrentSegment)
  }
  // All of these are marked as old, whatever their own flag says. The copies leave the loaded
  // detail unchanged.
  const replaced = oldSegments.map((segment) => ({ ...segment, isOldSegment: '1' }))
  // Each group is sorted by itself, so an old flight stays ahead of a new one even with a higher
  // number. Sorting works in place, which is harmless to the loaded detail because both arrays are
  // built here.
  return [
    ...timeUpRT([...replaced, ...others.filter(isReplacedSegment)]),
    ...timeUpRT([
      ...applyChgSegments.map(setBCapplySegVO),
      ...others.filter((segment) => !isReplacedSegment(segment)),
    ]),
  ]
}

/**
 * Without a ticket the phone and the ticket number are undefined, while a ticket that lacks a
 * number gives an empty string, so the two cases stay distinct. The status text goes third, behind
 * an empty value.
 */
export const ticketFacts = ({ bcTktPO: ticket }: ApprovalDetail): Fact[] => [
  ['姓名：', ticket?.psgName ?? ''],
  ['电话：', ticket && maskMiddle(ticket.mobile, 3, 2)],
  ['票号：', ticket && (ticket.ticketNo ?? '')],
  ['客票状态：', '', bkStatus(ticket?.bcAppStatus)],
  ['操作时间：', formatInstant(ticket?.updateTime, 'YYYY-MM-DD HH:mm')],
]

/**
 * Anything but type 0 gets the label of a change, and its refund type is false rather than a text.
 */
export function applicationFacts({ bcChangFlightVO: application = {} }: ApprovalDetail): Fact[] {
  const isRefund = application.applyType === '0'
  return [
    ['退票类型：', isRefund && refundTypeText(application.refundType)],
    ['审批类型：', urgencyText(application.bcApplyInfoPO?.approvalUrgency)],
    [isRefund ? '退票原因：' : '改签原因：', application.applyBCDesc ?? ''],
  ]
}

/**
 * Only a missing or empty amount is unknown; 0 becomes ￥0.00 and 12.5 becomes ￥12.50.
 */
const fee = (title: string, amount: number | '' = ''): FeeRow => ({
  title,
  amount: amount === '' ? '未知' : `￥${Number(amount).toFixed(2)}`,
})

/** A ticket from the airline's own sales site has other fees. */
export function feeRows({ bcChangFlightVO: application, bcTktPO, bcConfigVO }: ApprovalDetail) {
  if (!application) return []
  const isFromAirline = Boolean(bcTktPO?.b2gOrderID)
  if (application.applyType === '1') {
    // The flag must be exactly '1', so a missing configuration hides the fees too. Refunds have a
    // flag of their own below.
    if (bcConfigVO?.showApvChangedFee !== '1') return []
    const ofAirline = [fee('改签手续费', application.cfee), fee('改签差价', application.cupClassFee)]
    return [fee('改签管理费', application.applyCServiceFee), ...(isFromAirline ? ofAirline : [])]
  }
  // Whatever isn't type 1 ends up here, also an application without a type.
  if (bcConfigVO?.showApvRefundFee !== '1') return []
  return [
    fee('退票管理费', isFromAirline ? application.autoRefundServiceFee : application.applyBServiceFee),
    fee('退票手续费', application.applyBOperFee),
  ]
}
