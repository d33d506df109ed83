/** The guests of a hotel booking, who are the chosen travellers. */
import { usePsgStore } from '@/core'
import type { BookingPassenger } from '@/core/records/passenger'
import { isSameTraveller } from '@/services/travellers'
import { hotelQuery, type HotelQuery } from './params'

export const isInHongKongOrMacao = ({ cityInfo }: HotelQuery) =>
  ['HKG', 'MFM'].includes(cityInfo?.cityCode ?? '')

const englishVendors = ['TVP', 'DL', 'HRS', 'HQW', 'GTAH']

/** Hotels in Hong Kong and Macao, and some suppliers, go by the English name. */
export function hotelGuestName({ inHostName, parChnName }: BookingPassenger) {
  const query = hotelQuery()
  const vendor = query.hotelRatePlanVO?.vendorCode?.toUpperCase() ?? ''
  const isEnglish = isInHongKongOrMacao(query) || englishVendors.includes(vendor)
  return (isEnglish && inHostName) || parChnName
}

/** Writes new contact details into a traveller and into each of his places in both lists of rooms. */
export function updateGuest(guest: BookingPassenger, contact: Pick<BookingPassenger, 'mobile' | 'email'>) {
  const { checkInInfo_separate: rooms = [], checkInInfo_integrate: shared = [] } = hotelQuery()
  for (const record of [...usePsgStore().selectPsg, ...rooms.flat(), ...shared]) {
    if (isSameTraveller(record, guest)) Object.assign(record, contact)
  }
}
