/** What the pages of the flight flow can't work without. */
import { useFlightStore, type Need } from '@/core'
import type { FlightParams } from '@/core/records/flight'
import { choosesFlightFirst } from '@/core/stores/login'
import { needsTravellers } from '@/services/rules/booking/needs'

const travellers = needsTravellers('flight')

export const needsTravellersToSearch: Need = {
  ...travellers,
  isMet: (route) => choosesFlightFirst() || travellers.isMet(route),
}

/**
 * A part of the working record. Without the record the user begins on the query page; where only the part is gone, the
 * user steps back to where it is chosen.
 */
export function needsOfFlight(has: (params: FlightParams, segIndex?: string) => unknown): Need[] {
  const params = () => useFlightStore().flightParams
  const isMet: Need['isMet'] = ({ query }) => has(params(), query.segIndex as string | undefined)
  return [
    { isMet: (route) => isMet(route) || params().queryFlightType, chosenAt: { name: 'FlightQuery' } },
    { isMet },
  ]
}

/** For the pages behind the list. */
export const needsOfChoice: typeof needsOfFlight = (has) =>
  needsOfFlight((params, segIndex) => !params.isOrdered && has(params, segIndex))

/** Whether each leg has its fare. */
export const hasChosenFlights = ({ selSolutionGroupVOList = [], fakeRT, internalMuiti }: FlightParams) =>
  selSolutionGroupVOList.length >= (fakeRT || internalMuiti ? 2 : 1)

export const needsChosenFlights = needsOfChoice(
  (params) => hasChosenFlights(params) && !params.hasUncheckedTravellers,
)
