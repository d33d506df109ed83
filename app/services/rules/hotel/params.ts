/** The record that the hotel pages share, and what each of them can't work without. */
import { useHotelStore, usePsgStore, type Need } from '@/core'
import type { HotelParams } from '@/core/records/hotel'

/** The working record from the query page on. */
export type HotelQuery = HotelParams &
  Required<Pick<HotelParams, 'cityInfo' | 'checkIn' | 'checkOut' | 'checkNights' | 'roomCount' | 'priceStar'>>

/** The store's record itself: a page that holds it writes into the store, and still has it once the shell ends the flow. */
export const hotelQuery = () => useHotelStore().hotelParams as HotelQuery

export const isAggregator = ({ hotelType }: HotelParams = hotelQuery()) => hotelType === '1'

export const hotelName = ({ singleHotelVO: hotel }: HotelParams) => hotel?.hotelNameCN || hotel?.name

/** The first traveller's policy stands for all. */
export const hotelPolicy = () => usePsgStore().selectPsg[0]?.travelProxy

const needs = (isMet: (params: HotelParams) => unknown): Need => ({
  isMet: () => usePsgStore().selectPsg.length > 0 && isMet(hotelQuery()),
  chosenAt: { name: 'HotelQuery' },
})

export const needsQuery = needs((params) => params.hotelType && params.cityInfo)
export const needsHotel = needs((params) => params.singleHotelVO)
export const needsRatePlan = needs((params) => params.hotelRatePlanVO)
