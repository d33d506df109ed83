import { useLoginStore } from '@/core'
import { searchesOneWay, searchesRoundTrip, type FlightParams } from '@/core/records/flight'

/** Which list shows the search; none before there is one. */
export function listKind(params: FlightParams) {
  if (searchesOneWay(params) || params.fakeRT || params.internalMuiti) return 'oneLeg'
  const showsRoundTrips = useLoginStore().userVO.corpPrefConfig?.showRTFlight === '1'
  return searchesRoundTrip(params) && showsRoundTrips ? 'roundTrip' : undefined
}
