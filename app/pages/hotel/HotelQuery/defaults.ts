/** Where and when the stay is until the user says otherwise: from the approval form, the journey, or the sign-on. */
import { useApvOrderStore, useJourneyStore, useLoginStore } from '@/core'
import { travelKind } from '@/core/records/booking'
import { formatDateYmd, hotelCityCode, nextDay, today } from '@/data'
import { hotelCityOf } from '@/services/rules/hotel/stay'

/** The hotel of the chosen approval form, when it has just one. */
export function approvedHotel() {
  const hotels = useApvOrderStore().apvorder?.approvalHotelVOList
  return hotels?.length === 1 ? hotels[0] : undefined
}

const lastLanding = () => useJourneyStore().journeyVO?.airItemVOList?.at(-1)?.segmentVOList?.at(-1)

/** A hotel that joins a journey is business or private as that is. */
export const joinedKind = () => travelKind(useJourneyStore().journeyVO)

const signOn = () => useLoginStore().userVO.SSOConfigInfo ?? {}

/** Nothing when no source knows one. A form that names several cities gives one without a name. */
export function defaultHotelCity() {
  const approved = approvedHotel()
  if (approved) {
    const names = approved.hotelDeparture || approved.checkinCity || ''
    const name = names.includes(',') ? '' : names
    return hotelCityOf(name, hotelCityCode(name))
  }
  const landing = lastLanding()
  if (landing) return hotelCityOf(landing.arriveCityName, landing.arriveCity)
  const { liveCityName, liveCityCode } = signOn()
  return liveCityName && liveCityCode ? hotelCityOf(liveCityName, liveCityCode) : undefined
}

export function defaultCheckIn() {
  const { hotelStartTime, hotelEndTime, checkinDate } = approvedHotel() ?? {}
  const wished =
    formatDateYmd(hotelStartTime || hotelEndTime || checkinDate) ??
    formatDateYmd(lastLanding()?.arriveTime) ??
    formatDateYmd(signOn().liveDate)
  return wished && wished > today() ? wished : today()
}

/** A stay that begins today lasts one night, and so does one that would end before it begins. */
export function defaultCheckOut(checkIn: string) {
  const { hotelLeaveStartTime, hotelLeaveEndTime, checkoutDate } = approvedHotel() ?? {}
  const landingDay = formatDateYmd(lastLanding()?.arriveTime)
  const wished =
    formatDateYmd(hotelLeaveStartTime || hotelLeaveEndTime || checkoutDate) ??
    (landingDay && nextDay(landingDay, 1)) ??
    formatDateYmd(signOn().leaveDate) ??
    nextDay(today(), 1)
  return checkIn <= today() || wished < checkIn ? nextDay(checkIn, 1) : wished
}
