import { stopAtFault } from '@/core/flow'
import { i18n } from '@/core/i18n'
import type { TrainOrder, TrainPassenger } from '@/core/records/ticket'
import { wantsSmsCheck } from '@/core/request/decisions'
import { tellSilentRefusal } from '@/core/request/failure'
import { useRefundStore } from '@/core/stores/booking'
import { trainRefundTicket } from '@/services/train'
import { checkTrainTimeValid } from '../train/hours'
import { decideOn } from './decide'

interface TrainRefundForm {
  applyBCDesc: string
  phoneNo: string
  /** What is wrong with the number, in the form's own words. */
  phoneFault?: string
}

export async function submitTrainRefund(
  order: TrainOrder,
  passenger: TrainPassenger | 'everybody',
  { applyBCDesc, phoneNo, phoneFault = '' }: TrainRefundForm,
) {
  const { t } = i18n.global
  // Once this record is decided, no step back or forward opens the classic form for it.
  const entered = useRefundStore().refundPassengerVO
  await stopAtFault([
    [!applyBCDesc, t('tipTrainRefundReason')],
    [!phoneNo, t('phoneCannotBeNullTip')],
    [Boolean(phoneFault), phoneFault],
  ])
  await checkTrainTimeValid().catch((failure) => tellSilentRefusal(failure, wantsSmsCheck))
  const request = {
    applyBCDesc,
    phoneNo,
    trainItemId: order.trainItemID,
    ...(passenger === 'everybody'
      ? { refundMethod: '1' as const }
      : { refundMethod: '0' as const, passengerId: passenger.passengerId }),
  }
  await decideOn(entered, trainRefundTicket(request))
}
