/** The fee, state and text rows of the page. */
import { i18n } from '@/core/i18n'
import type { Application, Ticket } from '@/core/records/ticket'
import { hasValue, withCents } from '@/data'
import { feeOfDoubleEntry } from '@/services/rules/refund/fees'
import { isB2gAutomatic, managementFee, shownFees } from '@/services/rules/refund/flightRefund'
import { hasState } from '@/services/rules/refund/tickets'
import type { KeyValueRow } from '@/widgets/refund/detail/KeyValue.vue'

/**
 * Taken from the global instance, since the functions below are called outside a component's
 * setup. Constants such as `reasons` hold catalogue keys and not texts, so that each text is
 * looked up when a row is built.
 */
const { t } = i18n.global

/** What the page has loaded so far, and the type that it shows. */
export interface Shown {
  ticket: Ticket
  estimate?: Application
  /** The application that is under way or done; for a ticket without one, the estimate. */
  record?: Application
  isVoluntary: boolean
  /** The user has chosen the type since the last load. */
  isTypePicked?: boolean
}

/** The catalogue keys of the reasons for a refund that is not voluntary, with their `tktInvRefd`. */
export const reasons = [
  { code: '7', key: 'flightDelay' },
  { code: '4', key: 'weak' },
  { code: '8', key: 'importentThing' },
  { code: '2', key: 'systemReason' },
  { code: '6', key: 'otherOption' },
]
/**
 * The one code whose text is typed by the user instead of read from the catalogue.
 */
export const otherReason = '6'

/**
 * A code that is absent, null or not in the list gives '', not the bare key.
 */
export function reasonText(code?: string | null) {
  const reason = reasons.find((one) => one.code === code)
  return reason ? t(reason.key) : ''
}

/**
 * Without an application the default `{}` ends in `reasonText(undefined)`, so the result is ''.
 * Code '6' gives the typed remark, code '4' the text of 'weak'.
 */
export const recordedReason = ({ tktInvRefd, tktrfdRemark }: Application = {}) =>
  tktInvRefd === otherReason ? (tktrfdRemark ?? '') : reasonText(tktInvRefd)

type Amount = number | null | undefined

/** Once the agent has the ticket, the first operation of its history that names a fee decides. */
function serviceFee({ ticket, isVoluntary }: Shown, application: Application, base: Amount) {
  const { autoRefundServiceFee, dealBServiceFee, applyBServiceFee } = application
  // In these two states the history is not looked at.
  if (ticket.bcStatus === '0' || ticket.bcStatus === '7') {
    return isB2gAutomatic(application, isVoluntary) ? autoRefundServiceFee : base
  }
  for (const operation of ticket.bcOperHistoryVOList ?? []) {
    // `||` passes over a fee of 0 as well as a missing one. With 0 and 12 an operation '17' gives
    // 12; with 0 and 0 it is passed over and the search goes on.
    const automaticFee = dealBServiceFee || autoRefundServiceFee
    if (operation?.operType === '1') return autoRefundServiceFee
    if (operation?.operType === '17' && automaticFee) return automaticFee
    if (operation?.operType === '0') return applyBServiceFee
  }
  // Also the result for a ticket without a history: the applied fee for an estimate, the dealt one
  // for a record.
  return base
}

/** An estimate of 0 is none. */
function estimatedFees(shown: Shown, estimate: Application) {
  // After the user has picked a type, the fee follows that type, and the history no longer counts.
  const service = shown.isTypePicked
    ? managementFee(estimate, shown.isVoluntary)
    : serviceFee(shown, estimate, estimate.applyBServiceFee)
  // `Number` makes null 0 and undefined NaN, so both count as no amount. A service fee of 0
  // becomes '' and loses its row, while a handling fee of 0 stays as "unknown".
  return {
    service: Number(service) ? withCents(service) : '',
    handling: Number(estimate.applyBOperFee) ? withCents(estimate.applyBOperFee) : t('unknown'),
    paidBack: '',
  }
}

function settledFees(shown: Shown, record: Application) {
  const amountOr = (amount: Amount, missing: string) => (hasValue(amount) ? withCents(amount) : missing)
  // This page reads the history from its end.
  const history = [...(shown.ticket.bcOperHistoryVOList ?? [])]
  // `reverse` works in place, hence the copy: `serviceFee` below still needs the ticket's own list
  // in its stored order.
  history.reverse()
  const standIn = feeOfDoubleEntry(history)
  // `Number(null)` is 0 too, so the test for a value must come first, or a missing fee would count
  // as a fee of zero.
  const isZero = hasValue(record.dealBOperFee) && Number(record.dealBOperFee) === 0
  // A handling fee of 0 gives way to the one found in the history, if there is one; a missing fee
  // reads "unknown".
  return {
    service: amountOr(serviceFee(shown, record, record.dealBServiceFee), ''),
    handling: amountOr(isZero ? (standIn ?? 0) : record.dealBOperFee, t('unknown')),
    paidBack: amountOr(record.dealBRealPrice, t('unknown')),
  }
}

/**
 * Fees and notice both take their source from here, so the note belongs to the amounts beside it.
 */
const feeSource = ({ ticket, estimate, record }: Shown) => (hasState(ticket, '2') ? record : estimate)

function fees(shown: Shown) {
  const source = feeSource(shown)
  // These are strings on purpose: '0' is truthy and keeps its row in `filled`, where the number 0
  // would be dropped.
  if (!source) return { service: '0', handling: '0', paidBack: '0' }
  const { service, handling, paidBack } = (hasState(shown.ticket, '2') ? settledFees : estimatedFees)(
    shown,
    source,
  )
  // A fee that is not to be shown becomes '', which removes its row.
  return {
    service: shownFees().management ? service : '',
    handling: shownFees().handling ? handling : '',
    paidBack,
  }
}

const stateKeys: Record<string, string> = {
  1: 'applyingForRefund',
  10: 'applyingForRefund',
  2: 'refunded',
  3: 'applyCancelRefund',
}

/**
 * Leaving a row out is done by giving it an empty value; the builders below rely on that.
 */
const filled = (rows: KeyValueRow[]) => rows.filter(({ value }) => value)

export const textRows = ({ ticket, record }: Shown) =>
  filled([
    { key: `${t('refundTicketTip')}:`, value: record?.applyBCDesc },
    {
      key: `${t('cancelRefundTicketNoticeTip')}:`,
      value: hasState(ticket, '3') ? record?.applyCancelBCDesc : '',
    },
  ])

export function feeRows(shown: Shown) {
  const { ticket, estimate, record, isVoluntary } = shown
  const { service, handling, paidBack } = fees(shown)
  // There is no state row before the estimate has arrived, nor for a status without a key above.
  const stateKey = estimate && stateKeys[ticket.bcAppStatus ?? '']
  const mayBeRefused = !ticket.b2gOrderID && !isVoluntary && shownFees().handling
  return filled([
    { key: '通知手机号:', value: record?.phoneNo },
    { key: `${t('refundServericeFee')}: ¥`, value: service, valueClass: 'orange-value' },
    { key: `${t('refundOperationFee')}: ¥`, value: handling, valueClass: 'orange-value' },
    { key: `${t('refundAmount')}: ¥`, value: paidBack, valueClass: 'orange-value' },
    { key: `${t('refundState')}:`, value: stateKey && t(stateKey), valueClass: 'state-value' },
    { value: mayBeRefused ? '非自愿退票仅限申请，最终以航司审核为准；如申请被拒将按自愿退票产生退票费' : '' },
    { key: `${t('refundRules')}: `, value: hasState(ticket, '2') ? '' : estimate?.refundRules },
  ])
}

export function notice(shown: Shown) {
  const note = feeSource(shown)?.bfeeNote
  return note ? `${t('warmTips')}: ${note}` : `${t('warmTips')}:${t('refundFeeMaybeChange')}。`
}
