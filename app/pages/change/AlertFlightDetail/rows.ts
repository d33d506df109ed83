/** The texts and fees under the flights. Only rows with a value are shown. */
import { useLoginStore } from '@/core'
import { i18n } from '@/core/i18n'
import type { EstimatedFees } from '@/core/records/ticket'
import { hasValue, sstPhone, withCents } from '@/data'
import { isAutoTkt } from '@/services/rules/change/tickets'
import { ifPositive } from '@/services/rules/refund/fees'
import type { KeyValueRow } from '@/widgets/refund/detail/KeyValue.vue'
import { showMarlundAutoChange } from './detail'
import { stateKeys, stateText } from './segments'
import type { Visit } from './visit'

const { t } = i18n.global

/** By the text or the catalogue key of the label. */
type Values = Record<string, string | number | null | undefined | false>

/**
 * Empty texts, null, undefined and false drop their row, while the number 0 and the text '0' keep
 * it. The functions below rely on this and hand in false or '' for what should not be shown.
 */
const rowsOf = (values: Values, sign: string, valueClass?: KeyValueRow['valueClass']): KeyValueRow[] =>
  Object.entries(values)
    .filter(([, value]) => value || value === 0)
    .map(([label, value]) => ({ key: t(label) + sign, value: String(value), valueClass }))

/**
 * The currency sign is added after the filtering; put on earlier, it would make an empty amount
 * look like a value.
 */
const amountRows = (values: Values, sign: string) =>
  rowsOf(values, sign, 'orange-value').map((row) => ({ ...row, value: `¥${row.value}` }))

const companyConfig = () => useLoginStore().userVO.bcConfigAppVO ?? {}

const isDone = ({ flightState }: Visit) => flightState === '6' || flightState === '7'

/** The airline's own site has the application, and lets nobody cancel it. */
export const isWithAirline = ({ record }: Visit) => record?.oldSegments?.[0]?.accountCode === 'B2G'

/**
 * A state without an entry in stateKeys gets no rows.
 */
export function reasonRows({ record, flightState }: Visit) {
  if (!record || !stateKeys[flightState]) return []
  const isMasked = flightState === '4' || flightState === '9'
  const phone = isMasked ? sstPhone(record.phoneNo) : record.phoneNo
  return rowsOf({ rescheduleReasonTitle: record.applyBCDesc, rescheduledContactPhone: phone }, ':')
}

export const stateRows = ({ record, flightState }: Visit) => [
  ...rowsOf({ rescheduleStateTitle: stateText(flightState) }, ':', 'state-value'),
  ...rowsOf({ cancelRescheduleTicketNoticeTip: flightState === '5' && record?.applyCancelBCDesc }, ':'),
]

/** Nothing for a change that isn't estimated. */
function autoTktFee({ ticket, newTktVO }: Visit): EstimatedFees | undefined {
  // A fresh estimate for the chosen flight goes before the amounts of the ticket's last
  // application.
  if (newTktVO?.autoTkt) return newTktVO.autoTkt
  if (!isAutoTkt(ticket)) return undefined
  const application = ticket.bcApplyInfoVOList?.at(-1)
  // An empty estimate is not the same as none: it is truthy, so feeRows stays with the estimated
  // fees and shows no rows, and alertNotify still gives its tip.
  if (!application) return {}
  const managementFee =
    ifPositive(application.bcApplyInfo?.cserviceFee) ?? application.bcApplyInfo?.applyCServiceFee
  // An actual fee of 0 or '' falls through to the one applied for: with supplierCFee 0 and
  // applySupplierCFee 43, the row shows 43.
  return {
    alertManagerFee: hasValue(managementFee) ? withCents(managementFee) : '',
    alertFee: withCents(application.supplierCFee || application.applySupplierCFee),
    alertUpFee: withCents(application.supplierUpClassFee || application.applySupplierUpClassFee),
  }
}

/**
 * Null counts as 0 and undefined as NaN, so neither is above zero and both give ''.
 */
const charged = (amount: unknown) => (Number(amount) > 0 ? withCents(amount) : '')

/** What was charged for a change that is done; until then what the company takes. */
function managementFee(visit: Visit) {
  if (isDone(visit)) return hasValue(visit.record?.cserviceFee) && withCents(visit.record?.cserviceFee)
  const { showCServiceFeeFlag, cOperServiceFee } = companyConfig()
  // The fee is hidden by '0' alone; a flag that isn't set leaves it visible.
  if (showCServiceFeeFlag === '0' || !cOperServiceFee) return ''
  if (visit.record) return stateKeys[visit.flightState] && withCents(cOperServiceFee)
  return visit.newTktVO ? cOperServiceFee : ''
}

/** The airline's fee, and the difference of the fares. */
function airlineFees(visit: Visit) {
  // The first match wins, so the order matters. A finished change of the airline's own site must
  // be caught before the plain checks for '6' and '7', which would drop a missing fee where this
  // one has to say unknown.
  const { record, flightState, isB2g, ticket, newTktVO } = visit
  if (flightState === '9' || (isDone(visit) && isB2g))
    return [record?.cfee, record?.cupClassFee].map((fee) => charged(fee) || t('unknown'))
  if (flightState === '6') return [record?.cfee, record?.cupClassFee].map(charged)
  if (flightState === '7') {
    const application = ticket.bcApplyInfoVOList?.at(-1)
    return [application?.cFee, application?.cUpClassFee].map(charged)
  }
  const amounts = newTktVO?.upgradeAmountVO
  const isQuoted = flightState === '0' || (flightState === '4' && isWithAirline(visit))
  // An empty array leaves both fees undefined in feeRows, which drops their rows.
  return amounts && isQuoted ? [amounts.totalDiffAmount, amounts.totalPosturAmount].map(withCents) : []
}

/**
 * Shows one of three sets of fees. The traveller's own change comes first because its ticket may
 * have an estimate too, and the second branch would then subject the fees to the company's flags.
 */
export function feeRows(visit: Visit) {
  const estimate = autoTktFee(visit)
  if (showMarlundAutoChange(visit)) {
    const fees = {
      自动改签操作管理费: visit.ticket.bcConfigVo?.autoChangeServiceFee,
      changeOprateFee: estimate?.alertFee,
      升舱费: estimate?.alertUpFee,
    }
    return amountRows(fees, '：')
  }
  if (estimate) {
    const { showCServiceFeeFlag, showCCommissionFlag } = companyConfig()
    // Both flags must be exactly '1' here, so an unset flag hides the estimated fees.
    const fees = {
      changeServiceFee: showCServiceFeeFlag === '1' && estimate.alertManagerFee,
      ...(showCCommissionFlag === '1' && {
        changeOprateFee: estimate.alertFee,
        updateFee: estimate.alertUpFee,
      }),
    }
    return amountRows(fees, '：')
  }
  const [rescheduleFee, updateFee] = airlineFees(visit)
  return amountRows({ serverCharge: managementFee(visit), rescheduleFee, updateFee }, ' :')
}

export function alertNotify(visit: Visit) {
  const { cFeeNote = '', showCServiceFeeFlag } = companyConfig()
  // Without an estimate the note depends on the management fee: no fee, no note.
  if (!autoTktFee(visit)) return managementFee(visit) ? cFeeNote : ''
  // The tip is given for an estimated change in either case; the company's note follows it if
  // there is one and the flag isn't '0'.
  return cFeeNote && showCServiceFeeFlag !== '0' ? `${t('autoTktTips')};${cFeeNote}` : t('autoTktTips')
}
