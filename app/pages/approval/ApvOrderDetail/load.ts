import { useApvOrderStore } from '@/core'
import { queryApvFormPaged, queryApvFormShow, type ApprovalFormDetail } from '@/services/approval'

/** The record that the opener has stored: it says which form to load and whether that may be booked. */
export const chosenForm = (): ApprovalFormDetail => useApvOrderStore().apvorderItem

function keyOf({ approvalMechanism, applyApprovalFormNo, journeyNo }: ApprovalFormDetail) {
  if (approvalMechanism === '1') return { applyApprovalFormNoEq: applyApprovalFormNo }
  return approvalMechanism === '2' && journeyNo ? { journeyNoEq: Number.parseInt(`${journeyNo}`, 10) } : {}
}

/** `relatedApprovalNO` is the id of the form that a booking is tied to; it goes before the stored record. */
export async function loadApprovalFormDetail(relatedApprovalNO?: string) {
  if (relatedApprovalNO) {
    const [related] = (await queryApvFormPaged({ approvalBasicInfoIdEq: relatedApprovalNO })).resultList
    if (!related) return undefined
    useApvOrderStore().COMMIT_APVORDER_ITEM(related)
  }
  const form = await queryApvFormShow(keyOf(chosenForm()))
  if (!form) return undefined
  for (const traveller of form.approvalPassengerVOList ?? []) {
    traveller.corpCode ||= form.corpCode
    if (form.approvalInfoVO) traveller.costCenter ||= form.approvalInfoVO.costCenterInfo
  }
  return form
}
