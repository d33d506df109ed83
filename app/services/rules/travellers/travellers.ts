import { stopWithAlert } from '@/core/flow'
import { isBusinessBooking, type BookingParams } from '@/core/records/booking'
import type { Id } from '@/core/records/person'
import { queryApverList } from '@/core/request/people'
import { usePsgStore } from '@/core/stores/booking'
import { useLoginStore } from '@/core/stores/login'
import { certificateFault } from '@/data/certificates'
import { approverFault, userProfileFault } from '@/data/travellers'
import { Dialog } from '@/lib/dialog'

/** Tells the user what is wrong with the certificate and ends the flow; returns when it is in order. */
export async function validateCertificate(cert: Parameters<typeof certificateFault>[0]) {
  const fault = certificateFault(cert)
  if (fault) await stopWithAlert(fault)
}

/** Nobody approves an order of their own trip: ends the flow when a traveller is among the rule's approvers. */
export async function checkApproverNotTraveller(
  travellers: Parameters<typeof approverFault>[0],
  apvRuleIdEq?: Id,
) {
  for (let currentPage = 1, pages = 1; currentPage <= pages; currentPage++) {
    const { resultList, totalPage } = await queryApverList({ currentPage, numPerPage: 20, apvRuleIdEq })
    const fault = approverFault(travellers, resultList)
    if (fault) await stopWithAlert(fault)
    pages = totalPage
  }
}

/** Whether the company forbids that a traveller of this booking approves it. */
export const keepsApproversApart = (params: BookingParams) =>
  isBusinessBooking(params) && useLoginStore().userVO.corpPrefConfig?.travelerAllowApprove === '0'

/** `checkApproverNotTraveller` for the chosen travellers, by the rule of the first. */
export function checkChosenNotApprovers() {
  const { selectPsg } = usePsgStore()
  return checkApproverNotTraveller(selectPsg, selectPsg[0]?.apvrule?.apvRuleId ?? '')
}

/** Tells the user what the own profile lacks, without waiting for the button. */
export function checkUserProfileComplete() {
  const fault = userProfileFault(useLoginStore().userVO)
  if (fault) void Dialog.alert(fault)
  return !fault
}
