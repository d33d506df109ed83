/** From a tap on a flight to the cabin page. */
import { router, useFlightStore } from '@/core'
import type { SolutionGroup } from '@/core/records/flight'
import { getLocalData, setLocalData } from '@/data'
import { queryCabin, querySpecificClassAllPrice } from '@/services/flight'
import { findRefSolution, type SolutionListRow } from '@/services/rules/flight/rows'
import { legNumber } from '@/services/rules/flight/legs'
import { buildCabinRequest, buildSpecificClassRequest } from './requests'

/** All fares of a flight. */
export function queryChosenCabins(row: SolutionListRow, segIndex?: string) {
  const build = row.fareRight ? buildSpecificClassRequest : buildCabinRequest
  if (useFlightStore().flightParams.internalMuiti) {
    const leg = { isReturn: false, multiOd: true, sequenceOd: legNumber(segIndex) }
    return queryCabin({ ...build(row, segIndex), ...leg })
  }
  return row.fareRight
    ? querySpecificClassAllPrice(buildSpecificClassRequest(row, segIndex))
    : queryCabin(buildCabinRequest(row, segIndex))
}

const storedSearches = 'allSolutionGroupVOList'

/** Hands the flight and what is recommended beside it to the cabin page, and the whole search to traveller selection. */
export async function openCabinChoice(
  groups: SolutionGroup[],
  chosen: SolutionGroup | null | undefined,
  segIndex?: string,
) {
  const params = useFlightStore().flightParams
  // The last seat may have gone since the search; the cabin page says so.
  const group = chosen ?? { solutionVOForAppList: [] }
  const leg = legNumber(segIndex)
  params.solutionGroupVOList ??= []
  params.solutionGroupVOList[leg] = group
  params.recommendSolutionGroupVOList ??= []
  params.recommendSolutionGroupVOList[leg] = findRefSolution(group, groups)
  await router.push({ name: 'FlightCabin', query: { segIndex } })

  const searches: SolutionGroup[][] = JSON.parse((await getLocalData<string>(storedSearches)) ?? '[]')
  searches[leg] = groups
  setLocalData(storedSearches, JSON.stringify(searches))
}
