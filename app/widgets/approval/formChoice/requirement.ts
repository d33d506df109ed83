/** Whether a booking names the approval form that covers it. */
import { useApvOrderStore, useJourneyStore, useLoginStore, usePsgStore } from '@/core'
import { isPrivateBooking, type BookingParams } from '@/core/records/booking'
import { isMarlundUser } from '@/core/stores/login'
import { activeTravellers } from '@/services/travellers'

const travellers = () => activeTravellers(usePsgStore().selectPsg)

/** A booking form shows its approval form. */
export function isApvOrderCellShown(params: BookingParams) {
  const { corpPersonalizeCfg, isOpenApprovalApply } = useLoginStore().userVO
  if (isMarlundUser() || isPrivateBooking(params)) return false
  if (corpPersonalizeCfg?.includes('book-noShowApplyApprovalFormNo')) return false
  return (
    isOpenApprovalApply === '1' ||
    Boolean(params.addJourney && useJourneyStore().journeyVO?.relatedApprovalNO) ||
    travellers().some(({ parId, userLevel }) => parId && (userLevel === '0' || userLevel === '1'))
  )
}

/** The booking can't go on without a form. Persons of level "1" are exempt, and nobody needs one inside Feishu. */
export const isApprovalFormRequired = () =>
  !window.ENV_Feishu && !travellers().every(({ parId, userLevel }) => parId && userLevel === '1')

/** The chosen form's id with its number in an outside system: "123(W-9)", or the one that it has. */
export function chosenFormText() {
  const { apvorder, externalApvorder } = useApvOrderStore()
  const id = apvorder?.approvalBasicInfoId
  const outsideNo = externalApvorder || apvorder?.externalApprovalNumber
  return id && outsideNo ? `${id}(${outsideNo})` : id || outsideNo || ''
}
