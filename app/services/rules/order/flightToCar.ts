/** Cars to and from a journey's flights. */
import { router, useCarStore, useJourneyStore } from '@/core'
import { isPrivate } from '@/core/records/booking'
import { hasTransfer } from '@/core/records/flight'
import {
  isBookedByOthers,
  JourType,
  type AirItem,
  type AirSegment,
  type JourneyVO,
} from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import { hailsRidesInstead } from '@/core/stores/login'
import { formatDateYmd } from '@/data'
import { hasRole } from '../booking/permissions'
import { isOpenToAdditions } from './addMenu'
import { flightNoOf } from './detail/segments'
import { hasItems } from './items'

/**
 * Every condition must hold. The last one turns the offer off for users who hail rides instead.
 */
export const isShowFlightToCar = (journey: JourneyVO, user: UserVO, orderByOthers?: string) =>
  hasItems(journey, 'flight') &&
  isOpenToAdditions(journey, user) &&
  !isPrivate(journey) &&
  !isBookedByOthers({ orderByOthers }) &&
  hasRole(user, 906) &&
  !hailsRidesInstead(user)

export interface CarOffer {
  /** "北京送机" */
  text: string
  /** No car is booked for it yet. */
  isOpen: boolean
  /** `selectedCarType` is "SJ" to the airport, "JJ" from it. */
  query: { selectedCarType: string; airLineCode: string; segmentId?: string; takeoffDate?: string }
}

/**
 * With one flight, `last` falls back to `first` and both offers concern the same segment. With a
 * transfer, the ride out belongs to the first flight and the pick-up to the last.
 */
function rowOf(first: AirSegment, last = first) {
  const { takeoffCityName: takeCity = '', airlineShortName = '' } = first
  const { arriveCityName: arriveCity = '' } = last
  // `segmentId` is turned into a string because the result ends up in a route query; a missing one
  // stays undefined.
  const queryOf = (selectedCarType: string, segment: AirSegment) => ({
    selectedCarType,
    airLineCode: flightNoOf(segment),
    segmentId: segment.segmentId?.toString(),
    takeoffDate: formatDateYmd(segment.takeoffTime),
  })
  // "1" on `delivery` or `pickUp` closes that offer, and each flag is read from the segment whose
  // airport the car serves.
  const offers: CarOffer[] = [
    { text: `${takeCity}送机`, isOpen: first.delivery !== '1', query: queryOf('SJ', first) },
    { text: `${arriveCity}接机`, isOpen: last.pickUp !== '1', query: queryOf('JJ', last) },
  ]
  // Names the first flight even when the row covers a transfer, while the pick-up's query carries
  // the second flight's number.
  const flight = airlineShortName + flightNoOf(first)
  return {
    takeoffTime: first.takeoffTime,
    takeoffDate: formatDateYmd(first.takeoffTime),
    flight,
    takeCity,
    arriveCity,
    offers,
  }
}

/** A row for each direction; the two flights of a transfer share theirs. */
export function flightToCarRows(item: AirItem) {
  const { jourType, segmentVOList: segments = [] } = item
  // Out and back are separate flights here, so each segment gets a row with two offers of its own.
  if (jourType === JourType.roundTripInOne) return segments.map((segment) => rowOf(segment))
  if (!segments.length) return []
  // Passing undefined triggers the default in `rowOf`, so a flight without a transfer uses its
  // first segment for both ends.
  return [rowOf(segments[0], hasTransfer(item) ? segments[1] : undefined)]
}

/**
 * The journey is stored and the car store reset before the route changes, so the list page opens
 * with this journey and without choices left from an earlier car search.
 */
export function bookCarToFlight(journey: JourneyVO, query: CarOffer['query']) {
  useJourneyStore().COMMIT_JOURNEY_VO(journey)
  useCarStore().$reset()
  return router.push({ name: 'RentCarList', query: { isFromFlight: 'true', ...query } })
}
