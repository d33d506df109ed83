import { FlowEnded, stillOnPage, useI18n, useRouter } from '@/core'
import type { ChangeFare } from '@/core/records/ticket'
import { Dialog } from '@/lib'
import { submitB2GChgApply, submitChgApply, supAmountForSubmitFlightChgApply } from '@/services/bctkt'
import { confirmOwnShare } from '@/services/rules/booking/orderChecks'
import { isRestrictedUser, segmentsOf } from '@/services/rules/refund/tickets'
import { useApproverChoice } from '@/widgets/refund/approval/useApproverChoice'
import { checkApplication, forAgent, prepareAlertData, type Application } from './application'
import { startQueryAlter } from './detail'
import type { Visit } from './visit'

/** The form on its way to the agent or to the airline's own site. The page places `<ChooseApvPsg v-bind="approverPopup" />`. */
export function useSubmission(visit: Visit) {
  const { t } = useI18n()
  const router = useRouter()
  const { approverPopup, chooseApprovers } = useApproverChoice('Alert')
  const isHO = segmentsOf(visit.ticket)[0]?.marketAirline === 'HO'

  const isOnPage = () => router.currentRoute.value.name === 'AlertFlightDetail'

  /** The application is accepted, however its message is closed. */
  async function showAccepted({ tktID }: Application, state: string, message?: Promise<unknown>) {
    try {
      await message
    } finally {
      if (isOnPage()) await startQueryAlter(visit, tktID, state)
    }
  }

  async function sendToAgent(prepared: Application, fare: ChangeFare) {
    const rule = await visit.approvalRule()
    const approvers = rule && (await chooseApprovers(visit.ticket, rule))
    const application = forAgent({ ...prepared, ...approvers }, visit, fare)
    if (isRestrictedUser()) await confirmOwnShare(await supAmountForSubmitFlightChgApply(application))
    await submitChgApply(application)
    const waits = approvers?.approvalUrgency === '0'
    await showAccepted(application, '4', waits ? Dialog.alert('您的改签申请已送审成功') : undefined)
  }

  async function sendToAirline(application: Application) {
    await Dialog.confirm(t('b2gRescheduledTips'))
    const answer = await submitB2GChgApply(application)
    if (answer?.returnCode !== '2') return showAccepted(application, '6')
    await showAccepted(application, '9', Dialog.choose(t('rescheduledB2GSucceedTips')))
  }

  async function offerAgent(failure: unknown) {
    const { messageCode, messageDescription: message } = failure instanceof FlowEnded ? failure.envelope : {}
    if (messageCode !== 'TMP_B2G_NOT_CHECK_ERROR' || !isOnPage()) throw failure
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
