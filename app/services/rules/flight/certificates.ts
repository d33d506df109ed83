/** What the chosen flights ask of a traveller's certificate. */
import type { Id } from '@/core/records/person'
import { useFlightStore } from '@/core/stores/flight'
import { solutionSources } from '@/data/flight'

/** Whether a low-cost carrier sells one of the fares itself; such carriers ask for more. */
export const isLccNdcBooking = () =>
  solutionSources(useFlightStore().flightParams.selSolutionGroupVOList ?? []).includes('LCC_NDC')

export const needsIssueDate = (type?: string | null) =>
  ['2', '3', '8'].includes(type ?? '') && isLccNdcBooking()

/** Such fares want the traveller's gender. */
export const hasB2GFare = () =>
  (useFlightStore().flightParams.selSolutionGroupVOList ?? []).some(
    ({ solutionVOForAppList: [fare] }) => fare?.accountCode === 'B2G',
  )

/** For permanent residence cards: the newer ones, a "9" and 17 more characters, tell the details themselves. */
export const needsResidentCardDetails = (certNO?: string | null) =>
  !/^9.{17}$/.test(certNO ?? '') || isLccNdcBooking()

/** The fields of a flight passenger's page that not every traveller has to fill in. */
export function certFieldVisibility(parId?: Id | null, type?: string, isInsured = false) {
  const isDomestic = !useFlightStore().flightParams.international
  const needsDetails = Boolean(type) && !['1', '12', '28'].includes(type!)
  return {
    showHost: isDomestic && Boolean(parId),
    showInlandMoreCertInfo: !isDomestic || needsDetails,
    showIssueDate: isDomestic && needsIssueDate(type),
    // An identity card tells the gender itself.
    showBirth: isDomestic && (needsDetails || isInsured || (type !== '1' && hasB2GFare())),
  }
}
