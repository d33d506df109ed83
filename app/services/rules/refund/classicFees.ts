/** The fee lines of the classic flight rows: two decimals, and a fee of 0 is shown where it is there. */
import { i18n } from '@/core/i18n'
import type { Config, Ticket } from '@/core/records/ticket'
import { withCents } from '@/data/money'
import { hasValue } from '@/data/values'
import {
  changesAutomatically,
  configOr,
  feeOfDoubleEntry,
  ifPositive,
  refundManagementFee,
  type FeeRow,
} from './fees'
import { chooseApplication, hasState, type ListType } from './tickets'

/** By the catalogue key of the title. */
const linesOf = (fees: Record<string, unknown>): FeeRow[] =>
  Object.entries(fees)
    .filter(([, amount]) => hasValue(amount))
    .map(([key, amount]) => ({ title: i18n.global.t(key), amount: withCents(amount) }))

/**
 * A text or null counts as a number here (null gives 0), but undefined gives NaN, which is neither
 * equal to 0 nor above it, so a missing amount fails both tests made with this.
 */
const wholePart = (amount: unknown) => Math.trunc(Number(amount))

function refundLines(ticket: Ticket, config: Config) {
  const applications = ticket.bcApplyInfoVOList ?? []
  // The last application must carry a detail before a choice is made, though the chosen
  // application may be another one.
  const detail = applications.at(-1)?.bcApplyInfo && chooseApplication(ticket, applications)?.bcApplyInfo
  if (!detail || config.showBServiceFeeFlag !== '1' || !hasState(ticket, '1', '2', '3')) return []

  const { dealBOperFee } = detail
  // Only a fee whose whole part is 0 looks for its twin entry: with the refund fees 0, 150 and 0
  // in the history, the line shows 150.00. Without a twin the 0 itself stays.
  const standIn = wholePart(dealBOperFee) === 0 ? feeOfDoubleEntry(ticket.bcOperHistoryVOList) : undefined
  const showsHandlingFee = config.showBCommissionFlag === '1' && hasValue(dealBOperFee)
  return linesOf({
    serviceFee: refundManagementFee(ticket, detail, config),
    oprateFee: showsHandlingFee ? (standIn ?? dealBOperFee) : undefined,
    refundAmount: detail.dealBRealPrice,
  })
}

/** An estimate below one yuan counts as none. */
function chargedOrEstimated(charged: unknown, estimated: unknown) {
  // A charged amount wins even at 0, so the estimate can't replace a fee that was waived.
  if (hasValue(charged)) return ifPositive(charged) ?? 0
  // 0.5 becomes 0, while 70 or 1.5 passes unrounded.
  return wholePart(estimated) > 0 ? estimated : 0
}

function changeLines(ticket: Ticket, config: Config) {
  const application = ticket.bcApplyInfoVOList?.at(-1)
  if (!application || !hasState(ticket, '4', '5', '6', '9')) return []
  const detail = application.bcApplyInfo

  // Automatic changes keep these fees on the application itself and can do without a detail; the
  // others read everything from the detail.
  if (changesAutomatically(ticket)) {
    const managementFee = ifPositive(detail?.cserviceFee) ?? detail?.applyCServiceFee
    return linesOf({
      changeServiceFee: config.showCServiceFeeFlag === '1' ? managementFee : undefined,
      changeOprateFee: chargedOrEstimated(application.supplierCFee, application.applySupplierCFee),
      updateFee: chargedOrEstimated(application.supplierUpClassFee, application.applySupplierUpClassFee),
    })
  }
  if (!detail) return []
  // The management fee shows in all four states, the other two only in "6" and "9". Spreading
  // false adds no line.
  return linesOf({
    serviceFee: ifPositive(detail.cserviceFee) ?? ifPositive(config.cOperServiceFee),
    ...(hasState(ticket, '6', '9') && {
      oprateFee: ifPositive(detail.cfee),
      updateFee: ifPositive(detail.cupClassFee),
    }),
  })
}

export const classicFeeLines = (ticket: Ticket, type: ListType, config?: Config | null) =>
  (type === 'refund' ? refundLines : changeLines)(ticket, configOr(config))
