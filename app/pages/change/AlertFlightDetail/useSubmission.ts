import { onMounted } from 'vue'
import { queryApvRuleRefund, stillOnPage, useI18n, useRouter } from '@/core'
import { isBusiness } from '@/core/records/booking'
import type { ChangeFare, Ticket } from '@/core/records/ticket'
import { isRestrictedUser } from '@/core/stores/login'
import { wantsAgent } from '@/core/request/decisions'
import { failedWith } from '@/core/request/failure'
import { Dialog } from '@/lib'
import { submitB2GChgApply, submitChgApply, supAmountForSubmitFlightChgApply } from '@/services/bctkt'
import { confirmOwnShare } from '@/services/rules/booking/orderChecks'
import { approvalRuleQuery, demandsApproval, hasApprovalRule } from '@/services/rules/refund/flightRefund'
import { currentSegments } from '@/services/rules/refund/tickets'
import { useApproverChoice } from '@/widgets/refund/approval/useApproverChoice'
import { keptAnswer } from '@/core/keptAnswer'
import { checkApplication, forAgent, prepareAlertData, type Application } from './application'
import { decide, loadAwaited } from './detail'
import type { Visit } from './visit'

/** The rule by which the change has to be approved, if it has to. */
async function findApprovalRule(ticket: Ticket) {
  if (!hasApprovalRule(ticket)) return undefined
  const [rule] = await queryApvRuleRefund({ ...approvalRuleQuery(ticket), apverTypeEq: '3' })
  const isAsked = isBusiness(ticket) && ticket.bcConfigVo?.openChangedApv === '1'
  return isAsked && rule && demandsApproval(rule) ? rule : undefined
}

/** The form on its way to the agent or to the airline's own site. The page places `<ChooseApvPsg v-bind="approverPopup" />`. */
export function useSubmission(visit: Visit) {
  const { t } = useI18n()
  const router = useRouter()
  const { approverPopup, chooseApprovers } = useApproverChoice()
  const isHO = currentSegments(visit.ticket)[0]?.marketAirline === 'HO'

  const approvalRule = keptAnswer(() => findApprovalRule(visit.ticket))
  onMounted(approvalRule)

  /** The application is accepted, however its message is closed. */
  const showAccepted = (message: Promise<unknown> = Promise.resolve()) =>
    stillOnPage(message).finally(() => loadAwaited(visit))

  async function sendToAgent(prepared: Application, fare: ChangeFare) {
    const rule = await approvalRule()
    const approvers = rule && (await chooseApprovers(visit.ticket, rule))
    const application = forAgent({ ...prepared, ...approvers }, visit, fare)
    if (isRestrictedUser()) await confirmOwnShare(await supAmountForSubmitFlightChgApply(application))
    await decide(visit, submitChgApply(application), application.tktID, () => '4')
    const waits = approvers?.approvalUrgency === '0'
    await showAccepted(waits ? Dialog.alert('您的改签申请已送审成功') : undefined)
  }

  async function sendToAirline(application: Application) {
    await Dialog.confirm(t('b2gRescheduledTips'))
    const sent = submitB2GChgApply(application)
    const state = await decide(visit, sent, application.tktID, (answer) =>
      answer?.returnCode === '2' ? '9' : '6',
    )
    await showAccepted(state === '9' ? Dialog.choose(t('rescheduledB2GSucceedTips')) : undefined)
  }

  async function offerAgent(failure: unknown) {
    if (!failedWith(failure, wantsAgent)) throw failure
    const message = failure.envelope.messageDescription
    if (await Dialog.choose({ message, confirmText: '转人工处理', cancelText: '重新改签' }))
      return router.back()
    visit.isB2g = false
    await submitAlter()
  }

  async function submitAlter() {
    const fare = visit.solutionVO
    if (!fare) return
    await checkApplication(visit)
    const application = await stillOnPage(prepareAlertData(visit, fare))
    if (visit.isB2g && !isHO) await sendToAirline(application).catch(offerAgent)
    else await sendToAgent(application, fare)
  }

  return { approverPopup, submitAlter }
}
