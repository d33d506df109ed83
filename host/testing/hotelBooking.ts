/** The hotel flow from its middle: two nights in Shanghai from the day after tomorrow, under a cap of 500. */
import { useHotelStore, useLoginStore, usePsgStore } from '@/core'
import type { HotelParams, RatePlan, RoomRate } from '@/core/records/hotel'
import type { BookingPassenger } from '@/core/records/passenger'
import { hotelQuery } from '@/services/rules/hotel/params'
import { ratePlanMarks } from '@/services/rules/hotel/rates'

/** In a started app. Without travellers the user goes alone. Gives the store's record. */
export function fillHotelQuery(params: HotelParams = {}, ...travellers: BookingPassenger[]) {
  usePsgStore().COMMIT_SELECT_PSG(travellers.length ? travellers : [{ ...useLoginStore().userVO.parInfo }])
  useHotelStore().COMMIT_HOTEL_PARAMS({
    cityInfo: { address: '上海', cityName: '上海', cityCode: 'SHA', location: null },
    checkIn: '2026-01-05',
    checkOut: '2026-01-07',
    checkNights: 2,
    roomCount: 1,
    keywords: null,
    priceStar: { price: null, rank: [] },
    privateBook: '1',
    hotelType: '1',
    rateLimited: 500,
    ...params,
  })
  return hotelQuery()
}

/** A rate of the aggregator that is paid at the hotel, with the marks that follow from its fields. */
export function aRate(fields: Partial<RoomRate> = {}): RoomRate {
  const plan: RatePlan = {
    vendorCode: 'ELONG',
    rateplancode: 'P1',
    paymentmethod: 'T',
    guaranteeAuth: 'NO_GUARANTEE',
    averageprice: 400,
    roomRates: [{ price: 400 }, { price: 400 }],
    ...fields,
  }
  return { ...plan, ratePlanForm: ratePlanMarks(plan) }
}
