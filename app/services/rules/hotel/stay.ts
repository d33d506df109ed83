/** City and dates of a stay, and the ways in which they change. */
import { useLoginStore } from '@/core'
import { isPrivateBooking } from '@/core/records/booking'
import type { HotelCity, HotelKeyword, HotelParams } from '@/core/records/hotel'
import { isRestrictedUser } from '@/core/stores/login'
import { daysBetween, firstFault, shanghai, weekdayName, toHotelCode } from '@/data'
import { queryRateLimit } from '@/services/hotel'
import { hotelPolicy, hotelQuery, type HotelQuery } from './params'

/** "01月06日" and "周二". */
export const stayDay = (date: string) => ({
  day: shanghai(date).format('MM月DD日'),
  weekday: weekdayName(date),
})

export const stayOf = (checkIn: string, checkOut: string) => ({
  checkIn,
  checkOut,
  checkNights: daysBetween(checkIn, checkOut),
})

/** What a user of the restricted level is told who wants more nights than the approval form allows. */
export function nightsFault({ marlundControlRoomNights: limit = 0 }: HotelQuery, nights: number) {
  const isTooLong = isRestrictedUser() && limit > 0 && nights > limit
  return firstFault([[isTooLong, `由于审批单限制，酒店连住天数不能大于${limit}晚，请重新选择入住和离店日期`]])
}

export const hotelCityOf = (name?: string, code?: string): HotelCity => ({
  address: name,
  cityName: name,
  cityCode: toHotelCode(code),
  location: null,
})

/** The city of a row of `Data_HotelCity`. */
export function cityOfRow(row: string) {
  const [name, code] = row.split('|')
  return hotelCityOf(name, code)
}

/** Or takes the last one away. The distance was limited from its place. */
export const takeKeyword = (params: HotelParams, keywords: HotelKeyword | null) =>
  void Object.assign(params, { keywords, distanceRange: '' })

/** Free text and brands mean the same in any city; every other keyword names something in one. */
function dropLocalKeyword(params: HotelParams) {
  if (!['0', '2'].includes(params.keywords?.keywordType ?? '')) takeKeyword(params, null)
}

export function takeCity(query: HotelQuery, city: HotelCity) {
  if (city.cityCode !== query.cityInfo.cityCode) dropLocalKeyword(query)
  query.cityInfo = city
}

/** Leaves the stay of a travel order's plan or an approval form for the query page. */
export function takePlannedStay(stay: HotelParams) {
  dropLocalKeyword(Object.assign(hotelQuery(), stay))
}

/** Fetches the policy's cap for a city into the record. A private stay has none, nor has a traveller without a policy. */
export async function loadRateLimit(query: HotelQuery, { cityCode } = query.cityInfo) {
  const policy = hotelPolicy()
  if (isPrivateBooking(query) || !policy) return
  const { corpCode } = useLoginStore().userVO
  query.rateLimited = await queryRateLimit({ cityCode, corpCode, travelPolicyId: policy.travelPolicyId })
}

/** The cap comes first, since the new city starts a search at once; without it the city stays. */
export async function changeCity(query: HotelQuery, row: string) {
  const city = cityOfRow(row)
  await loadRateLimit(query, city)
  takeCity(query, city)
}
