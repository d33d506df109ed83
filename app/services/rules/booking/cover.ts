/** What covers a booking of any product: its approval form, its travel order, and the reason for breaking the policy. */
import { stopAtFault, stopWithAlert, useApvOrderStore, useLoginStore } from '@/core'
import type { ApprovalForm, BookingParams } from '@/core/records/booking'
import type { WithNulls } from '@/core/records/nulls'
import { remarkField, type BookingPassenger } from '@/core/records/passenger'
import { isMarlundUser } from '@/core/stores/login'
import { approvalItemCheck, type ApprovalCheck } from '@/services/approval'

export const isTravelOrderCellShown = ({
  isfromTravelOrderToBook,
  addJourney,
  travelOrderId,
}: BookingParams) =>
  Boolean(isfromTravelOrderToBook || (addJourney && travelOrderId)) ||
  useLoginStore().userVO.bizTripSlipConfig?.relatedBizTripSlip === '1'

/** The user's own words count only when there are some. */
export const hasPolicyReason = ({ contraryPolicy: reason }: BookingParams) =>
  Boolean(reason && (reason.saveReasonType !== 'other' || reason.content))

interface CoveredBooking {
  params: BookingParams
  showApvOrder: boolean
  showTravelOrder: boolean
  /** It breaks the policy and needs a reason. */
  needPolicy: boolean
}

/** Tells the user of the first form or reason that is missing, and ends the flow. */
export function checkCover({ params, showApvOrder, showTravelOrder, needPolicy }: CoveredBooking) {
  const { isRequired, apvorder } = useApvOrderStore()
  return stopAtFault([
    [showApvOrder && isRequired && !apvorder, '请选择审批单'],
    [showTravelOrder && Boolean(params.isRequiredTravelorder) && !params.travelOrderId, '请选择出差单'],
    [isMarlundUser() && !params.marlundApprovalFormNo, '请选择审批单'],
    [needPolicy && !hasPolicyReason(params), '请填写违背原因'],
  ])
}

const approvalTravellers = (travellers: BookingPassenger[]) => ({
  parVOList: travellers
    .filter(({ parId }) => parId)
    .map((traveller) => ({
      parId: traveller.parId,
      chngName: traveller.parChnName,
      enggName: traveller.parEngName,
      ...remarkField(traveller),
    })),
  psgNameList: travellers.filter(({ parId }) => !parId).map(({ parChnName }) => parChnName),
})

/** Asks the server whether the travellers and what they book keep to the form; its refusal ends the flow. */
export async function checkAgainstApprovalForm(
  { approvalBasicInfoId, applyApprovalFormNo }: ApprovalForm,
  travellers: BookingPassenger[],
  product: WithNulls<Omit<ApprovalCheck, 'parVOList' | 'psgNameList'>>,
) {
  const answer = await approvalItemCheck({
    approvalBasicInfoId,
    applyApprovalFormNo,
    ...approvalTravellers(travellers),
    ...product,
  })
  if (answer?.errorMsg) await stopWithAlert(answer.errorMsg)
}
