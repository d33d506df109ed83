import { stopAtFault } from '@/core/flow'
import { i18n } from '@/core/i18n'
import type { TrainOrder } from '@/core/records/ticket'
import { useRefundStore } from '@/core/stores/booking'
import { isEmptyObject } from '@/data/values'
import { trainRefundTicket } from '@/services/train'
import { checkTrainTimeValid } from '../train/hours'
import { decideOn, tellUnless, wantsSmsCheck } from './decide'

interface TrainRefundForm {
  applyBCDesc: string
  phoneNo: string
  /** What is wrong with the number, in the form's own words. */
  phoneFault?: string
}

/** For the passenger whom the entry rules have left in the store, or without one for the whole order. */
export async function submitTrainRefund(
  order: TrainOrder,
  { applyBCDesc, phoneNo, phoneFault = '' }: TrainRefundForm,
) {
  const { t } = i18n.global
  const passenger = useRefundStore().refundPassengerVO
  await stopAtFault([
    [!applyBCDesc, t('tipTrainRefundReason')],
    [!phoneNo, t('phoneCannotBeNullTip')],
    [Boolean(phoneFault), phoneFault],
  ])
  await checkTrainTimeValid().catch(tellUnless(wantsSmsCheck))
  const request = {
    applyBCDesc,
    phoneNo,
    trainItemId: order.trainItemID,
    ...(isEmptyObject(passenger)
      ? { refundMethod: '1' as const }
      : { refundMethod: '0' as const, passengerId: passenger.passengerId }),
  }
  await decideOn(passenger, () => trainRefundTicket(request), { handles: wantsSmsCheck })
}
