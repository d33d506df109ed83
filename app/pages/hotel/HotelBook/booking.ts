import { useApvOrderStore, useLoginStore, usePsgStore } from '@/core'
import { isPrivateBooking } from '@/core/records/booking'
import { hotelOrderCache } from '@/services/orgConfig'
import { isTravelOrderCellShown } from '@/services/rules/booking/cover'
import { isAggregator, type HotelQuery } from '@/services/rules/hotel/params'
import { breaksPolicy } from '@/services/rules/hotel/roomTexts'
import { activeTravellers } from '@/services/travellers'
import { isApvOrderCellShown } from '@/widgets/approval/formChoice/requirement'

/** What the form, its checks and the order go by. */
export function currentBooking(params: HotelQuery) {
  const { selectPsg, defaultContact } = usePsgStore()
  const { userVO } = useLoginStore()
  const plan = params.hotelRatePlanVO!
  const showApvOrder = isApvOrderCellShown(params)
  return {
    params,
    plan,
    userVO,
    travellers: activeTravellers(selectPsg),
    contact: defaultContact ?? userVO.parInfo,
    showApvOrder,
    showTravelOrder: isTravelOrderCellShown(params),
    approvalForm: showApvOrder ? useApvOrderStore().apvorder : null,
    needPolicy: !isPrivateBooking(params) && breaksPolicy(plan),
  }
}

export type Booking = ReturnType<typeof currentBooking>

/** The aggregator takes the money for such a room at once, and it can't be changed or cancelled. */
export const isForceGuaranteed = ({ params, plan, userVO }: Booking) =>
  isAggregator(params) &&
  userVO.corpConfigVO?.forceGuarantee === '1' &&
  plan.forceGuarantee?.toLowerCase() === 'y' &&
  plan.paymentmethod === 'S'

/** Asks once for each working record whether the travel agency guarantees. */
export async function loadTcGuarantee(params: HotelQuery) {
  if (params.tcGuarantee !== undefined) return
  const [setting] = await hotelOrderCache({ corpCodeMsIg: useLoginStore().userVO.corpCode })
  params.tcGuarantee = setting?.tcGuarantee === '1'
}
