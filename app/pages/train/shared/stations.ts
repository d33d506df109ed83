import { router, useRefundStore, withParams } from '@/core'
import { isRestrictedUser } from '@/core/stores/login'
import { Dialog } from '@/lib'
import type { End } from '@/widgets/booking/StationRow.vue'

export const sameStationsTip = '出发城市和到达城市不能相同'

export interface StationRules {
  changeJourney?: boolean
  /** The order that is opened for a refund leads back to this page. */
  isBack?: true
}

/** A changed ticket keeps its departure. A restricted user's keeps both stations, and a refund is offered instead. */
export async function mayChangeStation(end: End, { changeJourney, isBack }: StationRules) {
  if (!changeJourney) return true
  if (!isRestrictedUser()) return end === 'arriveStation'
  await offerRefund(isBack)
  return false
}

async function offerRefund(isBack?: true) {
  await Dialog.confirm({
    message:
      '抱歉，若需要变更火车票的出发地或目的地，请先进行退票，退票后请联系调配主管到船员系统中进行审批单出发地的修改，修改成功后再重新预订！',
    confirmText: '去退票',
    cancelText: '取消',
  })
  const refund = useRefundStore()
  refund.updateRefundPassengerVO(refund.alertPassengerVO[0] ?? {})
  refund.updateRefundTrainItemVO(refund.alertTrainItemVO)
  // A change that the shell began knows its ticket from there alone.
  const id = refund.alertTrainItemVO.journeyNo ?? refund.alertJourneyVO.trainItemVO?.journeyNo
  await router.push(withParams('OrderDetail', { id, isBack }))
}
