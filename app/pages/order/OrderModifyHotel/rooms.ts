import type { HotelGuest, HotelItem } from '@/core/records/journey'
import { getPassengerName } from '@/services/rules/order/hotelRooms'

/** The first guest of each is its check-in person. */
export type Rooms = HotelGuest[][]

/** The two trade places, and with the places their roles. */
export function exchangeGuests(rooms: Rooms, one: HotelGuest, other: HotelGuest): Rooms {
  const successors = new Map([
    [one, other],
    [other, one],
  ])
  return rooms.map((room) => room.map((guest) => successors.get(guest) ?? guest))
}

/** The guests as a change names them. */
export const guestsToSend = (rooms: Rooms, hotel: HotelItem) =>
  rooms.flatMap((room, index) =>
    room.map((guest, place) => ({
      isCheckinPerson: place ? '0' : '1',
      mobile: guest.mobile,
      name: getPassengerName(guest, hotel),
      roomNumber: index + 1,
      isTempPsg: guest.isTempPsg,
    })),
  )
