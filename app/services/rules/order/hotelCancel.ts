/** Cancelling one hotel of a journey. */
import { h } from 'vue'
import { i18n } from '@/core/i18n'
import { isBookedByOthers, JourState, type HotelItem, type JourneyVO } from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import { isRestrictedUser } from '@/core/stores/login'
import { Dialog } from '@/lib'
import { isPaidAtHotel } from '@/services/codes/hotel'
import { cancelHotelItem, removeHotelItem } from '@/services/journey'
import { isCacheOrder, isInPlanning, isOwnHotelItem, isPaidInAdvance } from './items'

const { t } = i18n.global

/** "room": of a booked journey, paid at the hotel. "order": of a journey that is still being planned. */
export type HotelCancelKind = 'room' | 'order'

/** Nothing for a hotel that the user can't cancel. */
export function hotelCancelKind(
  hotel: HotelItem,
  journey: JourneyVO,
  user: UserVO,
): HotelCancelKind | undefined {
  const { hotelBookStatus: status = '' } = hotel
  if (isRestrictedUser(user) || (isOwnHotelItem(hotel) && isPaidInAdvance(hotel))) return undefined
  if (journey.jourState === JourState.booked) {
    return isPaidAtHotel(hotel) && ['CON', 'RES', 'NEW'].includes(status) ? 'room' : undefined
  }
  const isOpen = ['CON', 'RES', 'RCM', 'NEW'].includes(status) && !isOwnHotelItem(hotel)
  return isOpen && isInPlanning(journey) && !isBookedByOthers(journey) ? 'order' : undefined
}

/** Asks, then sends. The page shows the new state afterwards. */
export async function cancelHotel(hotel: HotelItem, journey: JourneyVO, kind: HotelCancelKind) {
  const { hotelBookNo, hotelItemId, passengerVOList } = hotel
  const question = t(isCacheOrder(hotel) ? 'OrderCacheCancelHotelTips' : 'orderCancelHotelTips')
  await Dialog.confirm({
    content: h('p', { style: 'text-align: justify' }, [
      question,
      h('br'),
      h('br'),
      t('orderCancelHotelTipsNote'),
    ]),
    ...(kind === 'room' && { confirmText: t('orderConfirmApplyCancel') }),
  })
  const send = kind === 'room' && isOwnHotelItem(hotel) ? removeHotelItem : cancelHotelItem
  await send({ hotelBookNo, hotelItemId, corpId: passengerVOList?.[0]?.corpId ?? journey.corpId })
}
