/** The two ways to take an application back. Each asks for the reason, and ends the flow without one. */
import { toastAtFault } from '@/core/flow'
import { i18n } from '@/core/i18n'
import type { WithNulls } from '@/core/records/nulls'
import type { ApvRecord, Ticket } from '@/core/records/ticket'
import { required } from '@/core/request/serverCall'
import { Dialog } from '@/lib/dialog'
import { bckApprovalBack } from '@/services/bctkt'
import { decideOn } from './decide'

/** From the approvers, by the latest entry of its approval history. `type` is that of the reason's field. */
export async function withdrawFromApproval(
  ticket: Ticket,
  latest: WithNulls<ApvRecord> | undefined,
  type?: 'textarea',
) {
  const request = '请输入撤回送审原因'
  const apvComm = await Dialog.prompt({ title: '撤回送审', placeholder: request, type })
  toastAtFault([[!apvComm.trim(), request]])
  const { tktId, applyId } = await required(latest)
  await decideOn(ticket, bckApprovalBack({ tktId, applyId, apvComm }))
}

export async function askCancelReason() {
  const reason = await Dialog.prompt({ title: '取消申请', placeholder: '取消申请原因' })
  toastAtFault([[!reason, i18n.global.t('cancelRescheduleReason')]])
  return reason
}
