/** The rooms of a booking with their guests. The two lists, for separate orders and for one, live side by side. */
import { usePsgStore } from '@/core'
import type { GuestSlots, SpecialRequest } from '@/core/records/hotel'
import type { BookingPassenger } from '@/core/records/passenger'
import { defaultArrivalTime } from '@/services/rules/hotel/arrival'
import { isSameGuest } from '@/services/rules/hotel/guests'
import { isAggregator, type HotelQuery } from '@/services/rules/hotel/params'

export const mostRooms = 9

export const maxGuests = ({ hotelRatePlanVO }: HotelQuery) => Number(hotelRatePlanVO?.maxGuestNum) || 2

export const isTaken = (slot: BookingPassenger) => Boolean(slot.parChnName)

const withArrival = (slots: BookingPassenger[], { checkIn }: HotelQuery): GuestSlots =>
  Object.assign(slots, { expectTime: defaultArrivalTime(checkIn) })

function newRoom(params: HotelQuery, guest: BookingPassenger = {}) {
  const free = Array.from({ length: maxGuests(params) - 1 }, () => ({}))
  return withArrival([guest, ...free], params)
}

/** A traveller for each room. Lists that are there stay; what the plan that is chosen now has no place for is only hidden. */
export function buildRooms(params: HotelQuery) {
  const { selectPsg } = usePsgStore()
  const guests = Array.from({ length: params.roomCount }, (_, room) => selectPsg[room] ?? {})
  params.separate ??= true
  // Only the aggregator offers one order for all rooms.
  if (!isAggregator(params)) params.separate = true
  params.checkInInfo_separate ??= guests.map((guest) => newRoom(params, guest))
  params.checkInInfo_integrate ??= withArrival(guests, params)
  for (const room of params.checkInInfo_separate) while (room.length < maxGuests(params)) room.push({})
}

export const placesOf = (params: HotelQuery, room: GuestSlots) => room.slice(0, maxGuests(params))

/** The lists that count now, one for each order that the hotel gets. */
export const orderSlots = (params: HotelQuery) =>
  params.separate ? params.checkInInfo_separate! : [params.checkInInfo_integrate!]

/** Room by room: its places, the first for who opens it, and the list that carries its arrival and requests. */
export function roomsOf(params: HotelQuery): { slots: BookingPassenger[]; order: GuestSlots }[] {
  if (params.separate)
    return params.checkInInfo_separate!.map((room) => ({ slots: placesOf(params, room), order: room }))
  const order = params.checkInInfo_integrate!
  return order.map((guest) => ({ slots: [guest], order }))
}

export function addRoom(params: HotelQuery) {
  params.roomCount++
  params.checkInInfo_separate!.push(newRoom(params))
  params.checkInInfo_integrate!.push({})
}

export function removeRoom(params: HotelQuery, room: number) {
  params.roomCount--
  params.checkInInfo_separate!.splice(room, 1)
  params.checkInInfo_integrate!.splice(room, 1)
  if (params.roomCount === 1) params.separate = true
}

/** Who had the place moves to where the new guest was, so that nobody is in two places. */
export function placeGuest(params: HotelQuery, slots: GuestSlots, place: number, guest: BookingPassenger) {
  for (const others of orderSlots(params)) {
    const former = others.findIndex((other) => isSameGuest(other, guest))
    if (former >= 0) others[former] = slots[place]
  }
  slots[place] = guest
}

export const specialRequests: SpecialRequest[] = [
  { name: '不限' },
  { name: '高层', value: { highFloor: 'DEFAULT_Y' } },
  { name: '相邻房间', value: { neighbourRoom: 'DEFAULT_Y' } },
  { name: '加早', value: { addMeal: '1' } },
  { name: '双床', value: { bedType: 'BED_DB' } },
  { name: '大床', value: { bedType: 'BED_KB' } },
  { name: '加床', value: { addBed: '1' } },
  { name: '同层', value: { sameFloor: 'DEFAULT_Y' } },
  { name: '无烟', value: { noSmoking: 'DEFAULT_Y' } },
  { name: '安静房间', value: { quietRoom: 'DEFAULT_Y' } },
  { name: '立即到店', value: { arriveIm: 'DEFAULT_Y' } },
]

/** The choice after a tap on a request; "不限" stands alone. Nothing when there would be more than three. */
export function toggleRequest(chosen: SpecialRequest[], request: SpecialRequest) {
  if (!request.value) return [request]
  const others = chosen.filter(({ name, value }) => value && name !== request.name)
  if (chosen.some(({ name }) => name === request.name)) return others
  return others.length < 3 ? [...others, request] : undefined
}
