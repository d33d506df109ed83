/** The fee rows of the newer lists: plain amounts, and none for a fee that is not above 0. */
import { isOneWay } from '@/core/records/flight'
import {
  isReplacedSegment,
  type Application,
  type Config,
  type Ticket,
  type TrainOrder,
  type TrainPassenger,
} from '@/core/records/ticket'
import { isLegwork } from '@/core/records/train'
import { useLoginStore } from '@/core/stores/login'
import { rounded } from '@/data/money'
import { hasValue } from '@/data/values'
import { chooseApplication, hasState, segmentsOf, wasRefundedAutomatically, type ListType } from './tickets'
import { changedTicket, hasTrainState, priceOf } from './trainTickets'

export interface FeeRow {
  title: string
  amount: string
}

/** By title, in the order shown. */
type Fees = Record<string, unknown>

/**
 * Rounding comes before the test, so an amount that rounds to 0 gets no row either. Titles are not
 * integer-like keys, so the rows keep the order in which they were written.
 */
const rowsOf = (fees: Fees): FeeRow[] =>
  Object.entries(fees)
    .filter(([, amount]) => rounded(amount) > 0)
    .map(([title, amount]) => ({ title, amount: String(rounded(amount)) }))

/** The configuration that came with the list, else the user's. */
export const configOr = (config?: Config | null): Config =>
  config ?? useLoginStore().userVO.bcConfigAppVO ?? {}

/**
 * Gives the amount back as it came, text or number. For 0 it gives undefined, so that a following
 * ?? moves on to the next source, which a plain 0 would stop.
 */
export const ifPositive = (amount: unknown) => (Number(amount) > 0 ? amount : undefined)

/** A refund that was booked twice has its fee in the other entry. `history` begins at the entry that counts. */
export function feeOfDoubleEntry(history: Ticket['bcOperHistoryVOList']) {
  const [first, second, third] = history ?? []
  // Two entries of type "3" are not enough, a third must follow them: the fees 0 and 150 give
  // nothing, while 0, 150 and 0 give 150.
  const isDouble = third !== undefined && first?.operType === '3' && second?.operType === '3'
  // The value is checked first because Number(null) is 0, and a missing fee would pass for a free
  // refund.
  return isDouble && hasValue(first.refundFee) && Number(first.refundFee) === 0 ? second.refundFee : undefined
}

/**
 * The first source that applies wins: the fee that was charged, even 0, then that of an automatic
 * refund, then the company's standard fee. Both kinds of list use this, so a change shows in each.
 */
export function refundManagementFee(ticket: Ticket, detail: Application['bcApplyInfo'], config: Config) {
  if (hasValue(detail?.dealBServiceFee)) return detail?.dealBServiceFee
  // An automatic fee of 0 or one that is no number is falsy and gives way to the standard fee.
  return (wasRefundedAutomatically(ticket) && Number(detail?.autoRefundServiceFee)) || config.bOperServiceFee
}

function refundFees(ticket: Ticket, applications: Application[], config: Config): FeeRow[] {
  if (!hasState(ticket, '2')) return []
  const detail = chooseApplication(ticket, applications)?.bcApplyInfo
  // The management fee needs a detail on the last application, although its amount comes from the
  // chosen one. With || a handling fee of 0 also turns to the history, and the row is dropped if
  // nothing is found there.
  const charged = rowsOf({
    管理费用: applications.at(-1)?.bcApplyInfo && refundManagementFee(ticket, detail, config),
    退票费用: Number(detail?.dealBOperFee) || feeOfDoubleEntry(ticket.bcOperHistoryVOList),
  })
  // Added outside rowsOf, which would drop it at 0: a refund that pays nothing back still says so.
  return [...charged, { title: '实退金额', amount: String(rounded(detail?.dealBRealPrice)) }]
}

/**
 * The place in the list is the rank. A missing or unlisted cabin gets -1 and so ranks below "Y".
 */
const cabinRank = (cabinType?: string | null) => ['Y', 'C', 'W', '0', 'F'].indexOf(cabinType ?? '')

export const changesAutomatically = (ticket: Ticket) => isOneWay(ticket) && ticket.autoTktStatus === '0'

function changeFees(ticket: Ticket, application: Application, config: Config) {
  const detail = application.bcApplyInfo ?? {}
  const oldSegment = segmentsOf(ticket).find(isReplacedSegment)
  // Compares the first requested segment with the first replaced one: "Y" to "C" is 1 above 0 and
  // an upgrade, "C" to "Y" or an equal cabin is only a price difference.
  const isUpgrade = cabinRank(application.applySegments?.[0]?.cabinType) > cabinRank(oldSegment?.cabinType)
  const cabinTitle = isUpgrade ? '升舱费用' : '舱位差价'
  if (!changesAutomatically(ticket)) {
    // With || a fee of 0 falls through to the supplier's amount, unlike the ?? of the automatic
    // branch below.
    return rowsOf({
      管理费用: detail.cserviceFee,
      改签费用: detail.cfee || detail.supplierCFee,
      [cabinTitle]: detail.cupClassFee || detail.supplierUpClassFee,
    })
  }
  // When the flag is off the fee is false, which rowsOf drops. The other fees take the estimate
  // only while the supplier's amount is null or undefined; a charged 0 stays and gets no row.
  return rowsOf({
    管理费用:
      config.showCServiceFeeFlag === '1' && (ifPositive(detail.cserviceFee) ?? detail.applyCServiceFee),
    改签费用: application.supplierCFee ?? application.applySupplierCFee,
    [cabinTitle]: application.supplierUpClassFee ?? application.applySupplierUpClassFee,
  })
}

/** `onlyOpen`: the list is filtered to what can be changed. */
export function flightFeeRows(ticket: Ticket, type: ListType, config?: Config | null, onlyOpen = false) {
  const applications = ticket.bcApplyInfoVOList ?? []
  const last = applications.at(-1)
  if (!last) return []
  if (type === 'refund') return refundFees(ticket, applications, configOr(config))
  // In a list of what can be changed, a ticket in state "7" stands as one that is still open, so
  // the fees of its earlier change stay away.
  const isChanged = hasState(ticket, '6') || (hasState(ticket, '7') && !onlyOpen)
  return isChanged ? changeFees(ticket, last, configOr(config)) : []
}

/**
 * The parts may be texts, so they are converted before adding: "5" and "10" make 15, not "510".
 * Without legwork the 0 removes the row.
 */
const legworkFee = (order: TrainOrder, markup: unknown, errand: unknown) =>
  isLegwork(order) ? Number(markup ?? 0) + Number(errand ?? 0) : 0

export function trainFeeRows(order: TrainOrder, passenger: TrainPassenger, type: ListType) {
  const changed = changedTicket(passenger)
  if (type === 'refund' && hasTrainState(passenger, '2')) {
    // The refund fee is what was paid less what came back, counted from the changed ticket's price
    // if it has one: 553.5 less 525.4 gives 28.1 once rounded.
    return rowsOf({
      服务费用: legworkFee(order, passenger.trainRefundMarkup, passenger.trainRefundRunErrandsFee),
      退票费用: Number(changed?.price || passenger.trainPrice) - Number(passenger.trainRefundAmount ?? 0),
      实退金额: passenger.trainRefundAmount,
    })
  }
  if (type === 'change' && hasTrainState(passenger, '8')) {
    // Without a changed ticket the price difference is undefined and gets no row, whatever the
    // passenger's fee says.
    return rowsOf({
      服务费用: legworkFee(order, passenger.trainChangeMarkup, passenger.trainChangeRunErrandsFee),
      改签费用: passenger.changeCost,
      差价费用: changed && passenger.fee,
    })
  }
  return []
}

/** The refund sheet also names the ticket's price. */
export const trainCardFeeRows = (order: TrainOrder, passenger: TrainPassenger) => [
  ...rowsOf({ 火车票价: priceOf(passenger) }),
  ...trainFeeRows(order, passenger, 'refund'),
]
