/*
 * Serves approval forms as a filtered, paged list, where a blank status lets every form through,
 * and singly by number.
 */
import { Refusal } from '../../refusal'
import { marlundForms } from '../../world/approval/marlundForms'
import { page, type Answers } from '../answer'

export const marlund: Answers = {
  marlundQueryApprovalFormList: (filter: { status?: string; currentPage?: number }, world) =>
    page(
      marlundForms(world).filter(({ approvalStatus }) => !filter.status || approvalStatus === filter.status),
      filter,
    ),

  marlundQueryDetailByApprovalFormNo(formNo: string, world) {
    const form = marlundForms(world).find(({ approvalFormNo }) => approvalFormNo === formNo)
    // A missing form becomes a refusal here, so callers never receive undefined.
    if (!form) throw new Refusal('BIZ_APPROVAL_NOT_FOUND', '审批单不存在')
    return form
  },
}
