/*
 * Applies for a change of an existing ticket to the train and seat that were picked. The reason,
 * the phone number and the old ticket come from the change record in the refund store, the
 * travellers from the passenger store. A restricted user first has to confirm an own share, which
 * is worked out from the same request that is then submitted.
 */
import { router, usePsgStore, useRefundStore } from '@/core'
import type { Train, TrainSeat } from '@/core/records/train'
import { isRestrictedUser } from '@/core/stores/login'
import { Dialog } from '@/lib'
import { confirmOwnShare } from '@/services/rules/booking/orderChecks'
import { decideOn } from '@/services/rules/refund/decide'
import {
  supAmountForSubmitTrainChgApply,
  trainSubmitChgApply,
  type TrainChangeRequest,
} from '@/services/train'
import { requestIds } from '@/services/travellers'

function buildChangeRequest(
  { trainIndex }: Train,
  { seatIndex, contrpolicy }: TrainSeat,
): TrainChangeRequest {
  const { selectPsg } = usePsgStore()
  const { changeReason, changeMobile, trainItemVO } = useRefundStore().alertJourneyVO
  return {
    chgPsgIds: selectPsg.map(({ parId }) => parId),
    applyBCDesc: changeReason,
    phoneNo: changeMobile,
    trainApplyPsgPO: {},
    trainItemId: trainItemVO?.trainItemID,
    trainSegmentId: trainItemVO?.trainSegmentId,
    trainInfoIndex: trainIndex,
    trainSeatInfoIndex: seatIndex,
    contrPolicy: contrpolicy,
    ...(isRestrictedUser() && { selectPsgParIdList: requestIds(selectPsg, 'psgParId') }),
  }
}

/** Applies to change the old ticket to this seat. */
export async function submitChange(train: Train, seat: TrainSeat) {
  const request = buildChangeRequest(train, seat)
  // Both awaits stand before the submission, so a rejection in either of them leaves the
  // application unsent.
  if (isRestrictedUser()) await confirmOwnShare(await supAmountForSubmitTrainChgApply(request))
  const change = useRefundStore().alertJourneyVO
  // The record goes along with the running call because the needs of the search and list pages ask
  // isDecided of this same record. Without it, a submitted change could be picked again by
  // stepping back.
  await decideOn(change, trainSubmitChgApply(request))
  await Dialog.alert('改签申请已提交')
  // That page reads this key as plain text.
  await router.replace({ name: 'AlertTrainDetail', query: { routeParams: 'exchangeSuccess' } })
}
