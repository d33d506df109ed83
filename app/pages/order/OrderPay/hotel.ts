import type { HotelItem } from '@/core/records/journey'
import { shanghai } from '@/data'

/** A text such as "2026-01-09" is shown as it is. */
const dayText = (day: HotelItem['checkinDate'] | string) =>
  typeof day === 'string' && day.includes('-', 1) ? day : shanghai(Number(day)).format('MM月DD日')

export const stayText = ({ checkinDate, checkoutDate, livingNights }: HotelItem) =>
  `${dayText(checkinDate)}-${dayText(checkoutDate)} 共${livingNights}晚`

/** Everybody of a split order has a room; else one person opens the room and another shares it. */
export function guestLines({ passengerVOList = [], shouldSeparateOrder }: HotelItem): [string, string][] {
  const lineOf = (guest?: (typeof passengerVOList)[number]) =>
    guest ? `${guest.psgName ?? ''}  ${guest.mobile ?? ''}` : '暂无'
  if (shouldSeparateOrder === '1') return passengerVOList.map((guest) => ['入住人', lineOf(guest)])
  const lastWith = (flag: string) => passengerVOList.findLast((guest) => guest.isCheckInPerson === flag)
  return [
    ['入住人', lineOf(lastWith('1'))],
    ['同住人', lineOf(lastWith('0'))],
  ]
}
