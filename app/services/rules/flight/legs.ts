/** The leg that a flight page shows, by the `segIndex` of its address: "0", "1", or none for a trip searched in one go. */
import type { FlightLeg } from '@/core/records/flight'
import { useFlightStore } from '@/core/stores/flight'

export const legNumber = (segIndex?: unknown) => Number(segIndex ?? 0)

/** Its cities and date; the way back of a round trip has the cities exchanged. */
export function tripLeg(segIndex?: unknown): Partial<FlightLeg> {
  const params = useFlightStore().flightParams
  const { depCityInfo, arriveCityInfo, depDate, returnDate } = params
  const leg = legNumber(segIndex)
  if (params.internalMuiti) return params.muitiInfo?.[leg] ?? {}
  return leg === 1
    ? { depCityInfo: arriveCityInfo, arriveCityInfo: depCityInfo, depDate: returnDate }
    : { depCityInfo, arriveCityInfo, depDate }
}

/** "北京-上海" */
export function legRouteText(segIndex?: unknown) {
  const { depCityInfo, arriveCityInfo } = tripLeg(segIndex)
  return `${depCityInfo?.name ?? ''}-${arriveCityInfo?.name ?? ''}`
}
