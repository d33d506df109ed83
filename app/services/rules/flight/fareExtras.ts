import type { FlightParams } from '@/core/records/flight'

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
  params.solutionGroupVOList?.splice(fromLeg)
  params.recommendSolutionGroupVOList?.splice(fromLeg)
  params.selSolutionGroupVOList?.splice(fromLeg)
  forgetFareExtras(params)
}
