/** The guests of a hotel booking, who are the chosen travellers. */
import { usePsgStore } from '@/core'
import type { BookingPassenger } from '@/core/records/passenger'
import { isSameTraveller } from '@/services/travellers'
import { hotelQuery, type HotelQuery } from './params'

const hongKongAndMacao = ['HKG', 'MFM']

export const isInHongKongOrMacao = ({ cityInfo }: HotelQuery) =>
  hongKongAndMacao.includes(cityInfo?.cityCode ?? '')

const englishVendors = ['TVP', 'DL', 'HRS', 'HQW', 'GTAH']

/** Hotels in Hong Kong and Macao, and some suppliers, go by the English name. */
export const goesByEnglishName = (cityCode = '', vendorCode = '') =>
  hongKongAndMacao.includes(cityCode) || englishVendors.includes(vendorCode.toUpperCase())

export function hotelGuestName({ inHostName, parChnName }: BookingPassenger) {
  const { cityInfo, hotelRatePlanVO } = hotelQuery()
  const isEnglish = goesByEnglishName(cityInfo?.cityCode, hotelRatePlanVO?.vendorCode ?? '')
  return (isEnglish && inHostName) || parChnName
}

/** A temporary traveller of a journey may have no number at all. */
export const isSameGuest = (one: BookingPassenger, other: BookingPassenger) =>
  one === other || isSameTraveller(one, other)

/** Writes new contact details into a traveller and into each of his places in both lists of rooms. */
export function updateGuest(guest: BookingPassenger, contact: Pick<BookingPassenger, 'mobile' | 'email'>) {
  const { checkInInfo_separate: rooms = [], checkInInfo_integrate: shared = [] } = hotelQuery()
  for (const record of [...usePsgStore().selectPsg, ...rooms.flat(), ...shared]) {
    if (isSameGuest(record, guest)) Object.assign(record, contact)
  }
}
