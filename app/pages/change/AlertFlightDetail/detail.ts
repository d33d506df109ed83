/** An application that exists: loading it, and what can be done with it. */
import { router, stopWithAlert, toastAtFault, withCleanUp } from '@/core'
import { i18n } from '@/core/i18n'
import type { Id } from '@/core/records/person'
import { Dialog, Toast } from '@/lib'
import { autoReIssueBSPTicketForNormalUser, cancleChgApply, queryChgApplyDetail } from '@/services/bctkt'
import { decideOn } from '@/services/rules/refund/decide'
import { changesAutomatically } from '@/services/rules/refund/fees'
import { withdrawFromApproval } from '@/services/rules/refund/takeBack'
import { hasState, ticketIdOf } from '@/services/rules/refund/tickets'
import type { Visit } from './visit'

const { t } = i18n.global

export async function loadAwaited(visit: Visit) {
  if (!visit.awaited) return
  const { tktId, state } = visit.awaited
  if (!tktId) return stopWithAlert(t('ticketNoNullTip'))
  visit.record = await queryChgApplyDetail(tktId)
  visit.flightState = state
  visit.awaited = undefined
}

/** The form and the buttons go at once, so that nothing is sent twice whatever becomes of the load. */
export function awaitApplication(visit: Visit, tktId: Id | null | undefined, state: string) {
  visit.isCanAlert = false
  visit.awaited = { tktId, state }
}

/** A decision on the ticket of the visit, which learns of it also on a side trip. Gives the state that it has led to. */
export const decide = <Answer>(
  visit: Visit,
  call: Promise<Answer>,
  tktId: Id | null | undefined,
  stateAfter: (answer: Answer) => string,
) =>
  withCleanUp(decideOn(visit.ticket, call), (answer) => {
    const state = stateAfter(answer)
    awaitApplication(visit, tktId, state)
    return state
  })

export async function applyCancelAlert(visit: Visit) {
  const placeholder = t('cancelRescheduleReason')
  const applyCancelBCDesc = await Dialog.prompt({ type: 'textarea', title: '取消申请', placeholder })
  toastAtFault([[!applyCancelBCDesc, placeholder]])
  await decide(
    visit,
    cancleChgApply({ ...visit.record, applyCancelBCDesc }),
    ticketIdOf(visit.ticket),
    () => '5',
  )
  Toast(t('ticketCancelChangeSuccess'))
  await loadAwaited(visit)
}

export async function approvalBack({ ticket, record }: Visit) {
  await withdrawFromApproval(ticket, record?.bcTktVO?.bcApvHistoryVOList?.[0], 'textarea')
  await Dialog.alert('撤回送审成功')
  // This page would show the withdrawn application as still under way.
  await router.replace({ name: 'AlertList' })
}

/** The traveller may carry out a change that he has applied for. */
export const showMarlundAutoChange = ({ ticket, isB2g, flightState }: Visit) =>
  ticket.bcConfigVo?.userAutoChangeFlag === '1' &&
  changesAutomatically(ticket) &&
  !isB2g &&
  hasState(ticket, '4') &&
  flightState === '4'

export async function marlundAutoChange(visit: Visit) {
  const application = visit.ticket.bcApplyInfoVOList?.at(-1)
  if (!application) return
  await Dialog.confirm('是否确认自动改签')
  const { tktID: tktId, bcApplyInfo } = application
  await decide(
    visit,
    autoReIssueBSPTicketForNormalUser({ tktId, applyId: bcApplyInfo?.id }),
    tktId,
    () => '6',
  )
  await loadAwaited(visit)
}
