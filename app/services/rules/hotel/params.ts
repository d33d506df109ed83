/** The record that the hotel pages share, and what each of them can't work without. */
import { useHotelStore, usePsgStore, type Need } from '@/core'
import type { HotelParams, RoomRate } from '@/core/records/hotel'

/** The working record from the query page on. */
export type HotelQuery = HotelParams &
  Required<Pick<HotelParams, 'cityInfo' | 'checkIn' | 'checkOut' | 'checkNights' | 'roomCount' | 'priceStar'>>

/** The store's record itself: a page that holds it writes into the store, and still has it once the shell ends the flow. */
export const hotelQuery = () => useHotelStore().hotelParams as HotelQuery

export const isAggregator = ({ hotelType }: HotelParams = hotelQuery()) => hotelType === '1'

export const hotelName = ({ singleHotelVO: hotel }: HotelParams) => hotel?.hotelNameCN || hotel?.name

/** The first traveller's policy stands for all. */
export const hotelPolicy = () => usePsgStore().selectPsg[0]?.travelProxy

/** What was chosen from a search doesn't hold for the next. */
export function dropChosenHotel(query: HotelQuery) {
  delete query.singleHotelVO
  delete query.hotelRatePlanVO
}

export const needsQuery: Need = {
  isMet: () => usePsgStore().selectPsg.length > 0 && hotelQuery().hotelType && hotelQuery().cityInfo,
  chosenAt: { name: 'HotelQuery' },
}

// Only a step through the history comes to a later page without its choice. It leads back to where that is made.
export const needsSearch: Need[] = [needsQuery, { isMet: () => !hotelQuery().isDraft }]
export const needsHotel: Need[] = [...needsSearch, { isMet: () => hotelQuery().singleHotelVO }]
export const needsRatePlan: Need[] = [
  ...needsSearch,
  { isMet: () => isOnOffer(hotelQuery().hotelRatePlanVO) },
]

const isOnOffer = (plan?: RoomRate) => plan && !plan.isOrdered
