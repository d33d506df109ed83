/** The requests of a flight refund, for the sheets and the classic page alike. */
import { stopAtFault } from '@/core/flow'
import { i18n } from '@/core/i18n'
import { isBusiness } from '@/core/records/booking'
import { hasTransfer } from '@/core/records/flight'
import type { ApvRule } from '@/core/records/person'
import type { Application, Config, Ticket } from '@/core/records/ticket'
import { useLoginStore } from '@/core/stores/login'
import { isRefundable, segmentsOf, ticketIdOf, unusedSegmentsRule } from './tickets'

/** What the user has entered. */
export interface RefundForm {
  isVoluntary: boolean
  /** Why it is not voluntary: the code, which only the classic page knows, and the text. */
  tktInvRefd?: string
  tktrfdRemark: string
  applyBCDesc: string
  phoneNo?: string
  attachList?: Application['attachList']
}

/** "0" when all that is left of the ticket is unused. Segments in the states "12" and "13" at its start don't count. */
function estimateStatus(ticket: Ticket) {
  const states = segmentsOf(ticket).map(({ ticketStatus }) => String(ticketStatus))
  const start = states.findIndex((state) => state !== '12' && state !== '13')
  const isUnused = start >= 0 && states.slice(start).every((state) => state === '1')
  return isUnused || !states.length ? '0' : '1'
}

const hidesAutoRefund = (ticket: Ticket) => hasTransfer(ticket) && ticket.flightAirLineType === '0'

export const estimateRequest = (ticket: Ticket) =>
  ({
    autoTktStatus: ticket.autoTktStatus,
    corpCode: useLoginStore().userVO.corpCode,
    hiddenAutoRefund: hidesAutoRefund(ticket) ? '1' : '0',
    officeNO: ticket.officeNO,
    refundType: '0',
    ticketNO: ticket.ticketNo,
    ticketStatus: estimateStatus(ticket),
    tktId: ticketIdOf(ticket),
    printerNO: ticket.playTktNo,
  }) as const

/** The airline's own sales site refunds the ticket at once. */
export const isB2gAutomatic = ({ allowUserAutoRefund, b2gRefund }: Application, isVoluntary: boolean) =>
  allowUserAutoRefund === '1' && b2gRefund === '1' && isVoluntary

export const managementFee = (application: Application, isVoluntary: boolean) =>
  isB2gAutomatic(application, isVoluntary) ? application.autoRefundServiceFee : application.applyBServiceFee

/** Which fees of a refund the company shows to its users. */
export function shownFees() {
  const { showBCommissionFlag, showBServiceFeeFlag } = useLoginStore().userVO.bcConfigAppVO ?? {}
  const [handling, management] = [showBCommissionFlag === '1', showBServiceFeeFlag === '1']
  return { handling, management, any: handling || management }
}

export const offersAutoRefund = (ticket: Ticket, isVoluntary: boolean) =>
  isRefundable(ticket) &&
  isVoluntary &&
  !ticket.b2gOrderID &&
  ticket.autoTktStatus === '0' &&
  useLoginStore().userVO.bcConfigAppVO?.userAutoRefundFlag === '1'

export const hasApprovalRule = (ticket: Ticket) => Boolean(ticket.apvRuleId) && !ticket.b2gOrderID

export const approvalRuleQuery = ({ apvRuleId, di }: Ticket) => ({
  apvRuleIdEq: apvRuleId,
  apverTypeEq: '2',
  caseCadeApver: true as const,
  international: ({ d: '0', i: '1' } as Record<string, string | undefined>)[di ?? ''],
})

/** If so, the ticket's rule decides. */
export const mayNeedApproval = (ticket: Ticket, config: Config | null | undefined, isVoluntary: boolean) =>
  hasApprovalRule(ticket) &&
  isBusiness(ticket) &&
  config?.openRefundApv === '1' &&
  (isVoluntary || config.involuntaryRefundApproval === '1')

export const demandsApproval = ({ needApv, apverVOList }: ApvRule) =>
  needApv === '1' && Boolean(apverVOList?.length)

/** The checks that both forms begin with. */
export function checkRefundForm(ticket: Ticket, form: RefundForm) {
  const { t } = i18n.global
  return stopAtFault([
    unusedSegmentsRule(segmentsOf(ticket)),
    [!form.isVoluntary && !form.tktrfdRemark, t('tipTrainRefundReason')],
    [!form.applyBCDesc, t('tipInputRefundInfo')],
  ])
}

function operator() {
  const manipulate = useLoginStore().userVO.parInfo?.parChnName
  return manipulate ? { manipulate } : {}
}

export interface Attempt {
  /** The user has pressed "自动退票". */
  isAutomatic: boolean
  /** A failed B2G refund goes to the travel administrator. */
  isManual: boolean
}

/** What the estimate says of an automatic refund, overruled in this order. */
function automaticFlags(ticket: Ticket, estimate: Application, isVoluntary: boolean, isAutomatic: boolean) {
  return {
    ...(estimate.autoRefund === '1' && !isVoluntary && { autoRefund: '0' }),
    ...(hidesAutoRefund(ticket) && { autoRefund: '0' }),
    ...(hasTransfer(ticket) && { allowUserAutoRefund: '0' }),
    ...(isAutomatic && { autoRefund: '1' }),
    ...(!isAutomatic && ticket.autoTktStatus === '0' && { autoRefund: '0', allowUserAutoRefund: '0' }),
  }
}

/** The estimate with all its fields, completed. The estimate itself stays as it came, for the next attempt. */
export function saveRequest(
  ticket: Ticket,
  estimate: Application,
  form: RefundForm,
  attempt: Attempt,
): Application {
  const { isVoluntary, tktInvRefd, tktrfdRemark, attachList } = form
  const tktID = ticketIdOf(ticket)
  return {
    ...estimate,
    bcApplyInfo: { ...estimate.bcApplyInfo, tktID },
    applyBServiceFee: managementFee(estimate, isVoluntary),
    srcStatusApp: ticket.bcAppStatus,
    phoneNo: form.phoneNo,
    ...operator(),
    b2gManualFlag: attempt.isManual ? '1' : '',
    ...(attachList && { attachList }),
    officeNO: ticket.officeNO,
    tktID,
    refundType: isVoluntary ? '0' : '1',
    ...(!isVoluntary && { tktrfdRemark, ...(tktInvRefd && { tktInvRefd }) }),
    printerNO: ticket.playTktNo,
    applyBCDesc: form.applyBCDesc,
    ticketNO: ticket.ticketNo,
    applyType: '0',
    segmentID: ticket.segmentIds,
    srcStatus: ticket.bcAppStatus,
    ...automaticFlags(ticket, estimate, isVoluntary, attempt.isAutomatic),
    flightType: segmentsOf(ticket)[0]?.accountCode,
  }
}

/** The sheet sends the application's `phoneNo`, the classic page its `contactPhone`. */
export const cancelRequest = (
  ticket: Ticket,
  application: Application | undefined,
  phoneField: 'phoneNo' | 'contactPhone',
  applyCancelBCDesc: string,
) => ({
  idForIos: ticket.bcOperHistoryVOList?.[0]?.applyId,
  exchangeStatus: application ? application.exchangeStatus : ticket.bcAppStatus,
  phoneNo: application?.[phoneField],
  srcStatus: application?.srcStatus,
  segmentID: application?.segmentID,
  ...operator(),
  applyCancelBCDesc,
  tktID: ticketIdOf(ticket),
  tktNo: ticket.ticketNo,
  srcStatusApp: ticket.bcAppStatus,
})

/** Ends the flow for a ticket that can be neither refunded nor changed online. */
export async function checkOpenOnline(ticket: Ticket) {
  await stopAtFault([
    [Boolean(ticket.lccPnr), '春秋航空暂不支持线上申请改签，请联系差旅服务商'],
    [
      segmentsOf(ticket).some(({ ticketStatus }) => ticketStatus === '2'),
      '该航段需要先取消值机后，再进行退改签',
    ],
  ])
}
