import { useLoginStore } from '@/core'
import type { FlightParams } from '@/core/records/flight'

/** Which list shows the search; none before there is one. */
export function listKind({ queryFlightType, fakeRT, internalMuiti }: FlightParams) {
  if (queryFlightType === '1' || fakeRT || internalMuiti) return 'oneLeg'
  const showsRoundTrips = useLoginStore().userVO.corpPrefConfig?.showRTFlight === '1'
  return queryFlightType === '2' && showsRoundTrips ? 'roundTrip' : undefined
}
