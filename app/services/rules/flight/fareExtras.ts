import type { FlightParams } from '@/core/records/flight'
import { useJourneyStore } from '@/core/stores/booking'

/** Takes out what was loaded and chosen for one flight, and would be wrong for another. */
export function forgetFareExtras(params: FlightParams) {
  delete params.insures
  delete params.selInsures
  delete params.isBuyInsure
  delete params.agreementRules
  delete params.contraryPolicy
}

/** An order names its fares by their places in the server's last search, so they don't outlive it. */
export function forgetFlights(params: FlightParams, fromLeg = 0) {
  params.solutionGroupVOList &&= params.solutionGroupVOList.slice(0, fromLeg)
  params.recommendSolutionGroupVOList &&= params.recommendSolutionGroupVOList.slice(0, fromLeg)
  params.selSolutionGroupVOList &&= params.selSolutionGroupVOList.slice(0, fromLeg)
  params.orderType = fromLeg ? params.firstLegOrderType : useJourneyStore().journeyVO?.orderType
  delete params.isOrdered
  forgetFareExtras(params)
}
