/** What the pages of the flight flow can't work without. */
import { useFlightStore, useLoginStore, type Need } from '@/core'
import type { FlightParams } from '@/core/records/flight'
import { needsTravellers } from '@/services/rules/booking/needs'

/** Some companies choose the flight first, and the travellers after it. */
export const choosesFlightFirst = () => useLoginStore().userVO.corpPrefConfig?.commonBookConfig === '0'

const travellers = needsTravellers('flight')

export const needsTravellersToSearch: Need = {
  ...travellers,
  isMet: (route) => choosesFlightFirst() || travellers.isMet(route),
}

/** A part of the working record, which begins on the query page. */
export const needsOfFlight = (isMet: (params: FlightParams, segIndex?: string) => unknown): Need => ({
  isMet: ({ query }) => isMet(useFlightStore().flightParams, query.segIndex as string | undefined),
  chosenAt: { name: 'FlightQuery' },
})

export const needsChosenFlights = needsOfFlight((params) => params.selSolutionGroupVOList?.length)
