/** Who stays in which room of a booked hotel. */
import type { HotelGuest, HotelItem } from '@/core/records/journey'
import { goesByEnglishName } from '../hotel/guests'

export function getPassengerName({ psgName, psgNameEn, name }: HotelGuest, hotel: HotelItem) {
  return (goesByEnglishName(hotel.hotelCity, hotel.vendorCode) && psgNameEn) || psgName || name || '暂无'
}

/** The record of a change spells the flag in its own way. */
const isCheckInPerson = (guest: HotelGuest) => (guest.isCheckInPerson ?? guest.isCheckinPerson) === '1'

/** A room is a check-in person and the roommates listed after him. In a split order each guest has his own. */
export function roomsOf(guests: HotelGuest[] = [], { shouldSeparateOrder }: HotelItem) {
  const rooms: HotelGuest[][] = []
  for (const guest of guests) {
    const opensRoom = shouldSeparateOrder === '1' || isCheckInPerson(guest) || !rooms.length
    if (opensRoom) rooms.push([guest])
    else rooms.at(-1)!.push(guest)
  }
  return rooms
}

/** By the guest's place in his room, from 0. */
export const guestRole = (place: number) => (place ? '同住人' : '入住人')
