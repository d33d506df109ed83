import type { FlightParams } from '@/core/records/flight'

/** Takes out what was loaded and chosen for one flight, and would be wrong for another. */
export function forgetFareExtras(params: FlightParams) {
  delete params.insures
  delete params.selInsures
  delete params.isBuyInsure
  delete params.agreementRules
  delete params.contraryPolicy
}
