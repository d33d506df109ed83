import { onMounted } from 'vue'
import { queryApvRuleRefund, stillOnPage, stopWithAlert, useI18n, useRouter } from '@/core'
import { isBusiness } from '@/core/records/booking'
import type { ChangeFare, Ticket } from '@/core/records/ticket'
import { isRestrictedUser } from '@/core/records/user'
import { failedWith } from '@/core/request/failure'
import { beginVisit } from '@/core/visit'
import { Dialog } from '@/lib'
import { submitB2GChgApply, submitChgApply, supAmountForSubmitFlightChgApply } from '@/services/bctkt'
import { confirmOwnShare } from '@/services/rules/booking/orderChecks'
import { decideOn } from '@/services/rules/refund/decide'
import { approvalRuleQuery, demandsApproval, hasApprovalRule } from '@/services/rules/refund/flightRefund'
import { currentSegments } from '@/services/rules/refund/tickets'
import { useApproverChoice } from '@/widgets/refund/approval/useApproverChoice'
import { keptAnswer } from '@/core/keptAnswer'
import { checkApplication, forAgent, prepareAlertData, type Application } from './application'
import { awaitApplication, loadAwaited } from './detail'
import type { Visit } from './visit'

const refusedByAirline = 'TMP_B2G_NOT_CHECK_ERROR'
const unknownResult = '未能获取改签结果，请先到改签列表确认，避免重复操作'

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
    await decideOn(visit.ticket, async () => {
      if (await submitChgApply(application)) awaitApplication(visit, application.tktID, '4')
    })
    // As after a lost answer: made anew, the form turns the user back.
    if (visit.isCanAlert) await stillOnPage(stopWithAlert(unknownResult)).finally(beginVisit)
    const waits = approvers?.approvalUrgency === '0'
    await showAccepted(waits ? Dialog.alert('您的改签申请已送审成功') : undefined)
  }

  async function sendToAirline(application: Application) {
    await Dialog.confirm(t('b2gRescheduledTips'))
    async function send() {
      const isUnpaid = (await submitB2GChgApply(application))?.returnCode === '2'
      awaitApplication(visit, application.tktID, isUnpaid ? '9' : '6')
      return isUnpaid
    }
    const isUnpaid = await decideOn(visit.ticket, send, { handles: refusedByAirline })
    await showAccepted(isUnpaid ? Dialog.choose(t('rescheduledB2GSucceedTips')) : undefined)
  }

  async function offerAgent(failure: unknown) {
    if (!failedWith(failure, refusedByAirline)) throw failure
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
