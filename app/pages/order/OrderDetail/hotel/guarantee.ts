/** A card that guarantees a hotel has to be confirmed by its holder, with a code from a text message. */
import { router } from '@/core'
import { JourState, type HotelItem, type JourneyVO } from '@/core/records/journey'
import { Dialog } from '@/lib'
import type { GuaranteeOrder } from '@/services/journey'

/**
 * An empty `guaranteeComfirm` hides it. 'N' shows only while the hotel is in state RES, other
 * values in any hotel state, but nothing shows on a cancelled journey.
 */
export const showGuaranteeComfirm = (
  { guaranteeComfirm, hotelBookStatus }: HotelItem,
  { jourState }: JourneyVO,
) =>
  Boolean(guaranteeComfirm) &&
  jourState !== JourState.cancelled &&
  (guaranteeComfirm !== 'N' || hotelBookStatus === 'RES')

/**
 * `own` is spread last, so callers can add to the request or override its fields. The request
 * travels as JSON because a route query carries text, and `routeParams` is passed on from the
 * current page.
 */
function openCheck(hotel: HotelItem, journey: JourneyVO, own: Partial<GuaranteeOrder>) {
  const request = {
    resGuaranteeCodeRetrieveRQ: {
      resID: hotel.hotelBookNo,
      channelCode: '',
      clientSourceList: ['XAPP'],
      ...own,
    },
    corpid: journey.corpId,
    journeyNo: journey.journeyNo,
    hotelItemId: hotel.hotelItemId,
  }
  const { routeParams } = router.currentRoute.value.query
  return router.push({
    name: 'CheckGuarantee',
    query: { routeParams, request: JSON.stringify(request), createTime: hotel.createTime },
  })
}

export async function checkGuarantee(hotel: HotelItem, journey: JourneyVO) {
  // The agent's case comes first, so such a hotel never opens the check. One already at 'Y' does
  // nothing.
  if (hotel.isTcGuarantee === '1') await Dialog.alert('该酒店单元由代理人进行信用卡担保验证，您不需要处理')
  else if (hotel.guaranteeComfirm !== 'Y') await openCheck(hotel, journey, { guaranteeAmount: '' })
}

const awaitsCheck = ({ guaranteeComfirm, isTcGuarantee, hotelBookStatus }: HotelItem) =>
  guaranteeComfirm === 'N' && isTcGuarantee !== '1' && hotelBookStatus === 'RES'

/** Leads on only where there is no doubt which hotel is meant. */
export async function remindOfGuarantee(journey: JourneyVO) {
  const hotels = journey.hotelItemVOList ?? []
  if (journey.jourState === JourState.cancelled || !hotels.some(awaitsCheck)) return
  const reminder = '该酒店为现付担保酒店，需要对信用卡进行短信验证，请您在订单详情中进行验证'
  // Counts all hotels, not only those awaiting the check: two hotels with one waiting get the
  // alert alone.
  if (hotels.length > 1) return Dialog.alert(reminder)
  await Dialog.confirm(reminder)
  // The only hotel must be the one that awaits the check, as `some` has found one.
  await openCheck(hotels[0], journey, { creditCardInfo: {} })
}
