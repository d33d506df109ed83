/** An application that exists: loading it, and what can be done with it. */
import { router, stopWithAlert, toastAtFault } from '@/core'
import { i18n } from '@/core/i18n'
import type { Id } from '@/core/records/person'
import { Dialog, Toast } from '@/lib'
import { autoReIssueBSPTicketForNormalUser, cancleChgApply, queryChgApplyDetail } from '@/services/bctkt'
import { changesAutomatically } from '@/services/rules/refund/fees'
import { withdrawFromApproval } from '@/services/rules/refund/takeBack'
import { hasState, ticketIdOf } from '@/services/rules/refund/tickets'
import type { Visit } from './visit'

const { t } = i18n.global

export async function loadAwaited(visit: Visit) {
  if (!visit.awaited) return
  const { tktId, state } = visit.awaited
  visit.record = await queryChgApplyDetail(tktId)
  visit.flightState = state
  visit.awaited = undefined
}

/** The form and the buttons go at once, so that nothing is sent twice whatever becomes of the load. */
export async function startQueryAlter(visit: Visit, tktId: Id | null | undefined, state: string) {
  visit.isCanAlert = false
  if (!tktId) return stopWithAlert(t('ticketNoNullTip'))
  visit.awaited = { tktId, state }
  await loadAwaited(visit)
}

export async function applyCancelAlert(visit: Visit) {
  const placeholder = t('cancelRescheduleReason')
  const applyCancelBCDesc = await Dialog.prompt({ type: 'textarea', title: '取消申请', placeholder })
  toastAtFault([[!applyCancelBCDesc, placeholder]])
  await cancleChgApply({ ...visit.record, applyCancelBCDesc })
  Toast(t('ticketCancelChangeSuccess'))
  await startQueryAlter(visit, ticketIdOf(visit.ticket), '5')
}

export async function approvalBack({ record }: Visit) {
  await withdrawFromApproval(record?.bcTktVO?.bcApvHistoryVOList?.[0], 'textarea')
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
  await autoReIssueBSPTicketForNormalUser({ tktId, applyId: bcApplyInfo?.id })
  await startQueryAlter(visit, tktId, '6')
}
