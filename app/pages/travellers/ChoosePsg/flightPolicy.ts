/** Flights that were chosen before their travellers: what the travellers' policy says of them, and cheaper ones. */
import { localStore, stillOnPage, useFlightStore, useLoginStore, usePsgStore } from '@/core'
import type { BrokenRule } from '@/core/records/booking'
import { searchesRoundTrip, type SolutionGroup } from '@/core/records/flight'
import { isIdCardType } from '@/data/certificates'
import { buildRefFlight, checkTravelPolicy } from '@/services/journey'
import { findRefSolution } from '@/services/rules/flight/rows'
import { defaultCertificate, requestIds } from '@/services/travellers'

/** The first traveller's policy stands for all. */
function policyOfTrip() {
  const [first] = usePsgStore().selectPsg
  return useFlightStore().flightParams.international ? first?.inTravelProxy : first?.travelProxy
}

/** The policy asks for the lowest fare around an hour, so the user has to name one. */
export const needsExpectedTime = () => policyOfTrip()?.lowestPrice === 1

const chosenGroups = () => useFlightStore().flightParams.selSolutionGroupVOList ?? []

const outbound = (group?: SolutionGroup) => ({
  owSolutionGroupIndex: group?.solutionGroupIndex,
  owSolutionIndex: group?.solutionVOForAppList[0]?.solutionIndex,
})

/** A round trip that was searched as two one-ways has a pair for each way; any other trip has that of its last leg. */
function policyLegIndexes() {
  const params = useFlightStore().flightParams
  const groups = chosenGroups()
  if (!params.fakeRT || !searchesRoundTrip(params)) return outbound(groups.at(-1))
  const back = outbound(groups[1])
  return {
    ...outbound(groups[0]),
    rtSolutionGroupIndex: back.owSolutionGroupIndex,
    rtSolutionIndex: back.owSolutionIndex,
  }
}

function policyRequest(expectedTime: string) {
  const params = useFlightStore().flightParams
  const travellers = usePsgStore().selectPsg
  return {
    isQueryRT: searchesRoundTrip(params) && !params.fakeRT,
    intlFlag: params.international ? 1 : 0,
    travelPolicyId: policyOfTrip()?.travelPolicyId,
    ...policyLegIndexes(),
    exceptTime: needsExpectedTime() ? expectedTime : undefined,
    psgNum: travellers.length,
    certNum: travellers.flatMap((traveller) => {
      const { type, certNO } = defaultCertificate(traveller) ?? {}
      return isIdCardType(type) && certNO ? [certNO] : []
    }),
    parIds: requestIds(travellers),
  } as const
}

/** A company may hold its own fares against all dearer ones, whatever the check says. */
function corporateFareFirst() {
  const { corpVO } = useLoginStore().userVO
  return (
    useFlightStore().flightParams.orderType === '0' &&
    corpVO?.category !== '政府机关' &&
    usePsgStore().selectPsg[0]?.travelProxy?.corpfarePriceFirst === '1'
  )
}

function markLeg({ solutionVOForAppList }: SolutionGroup, isBroken: boolean, violations: BrokenRule[]) {
  for (const fare of solutionVOForAppList) {
    fare.hasContraryPolicy = isBroken ? '1' : '0'
    fare.contraryPolicyVOList = violations
  }
}

/** Asks the server which rules the chosen fares break, and marks the fares. */
export async function checkFlightPolicy(expectedTime: string) {
  const request = policyRequest(expectedTime)
  const groups = chosenGroups()
  const always = corporateFareFirst()

  if (useFlightStore().flightParams.internalMuiti) {
    for (const [sequenceOd, group] of groups.entries()) {
      const leg = { ...request, ...outbound(group), multiOd: true, sequenceOd } as const
      const { owlist = [], rtlist = [] } = await checkTravelPolicy(leg)
      const violations = [...owlist, ...rtlist]
      markLeg(group, always || violations.length > 0, violations)
    }
    return
  }

  const { owlist: there = [], rtlist: back = [] } = await checkTravelPolicy(request)
  const [first, second] = groups
  if (first) markLeg(first, always || there.length > 0, there)
  // A way out against the policy takes the way back with it.
  if (second) markLeg(second, always || there.length + back.length > 0, back)
}

/** Looks up the fares that the company would rather see, for the booking page to offer. */
export async function loadRecommendedFlights() {
  const refs = await buildRefFlight({ travelPolicyVO: policyOfTrip(), ...policyLegIndexes() })
  const searches = await stillOnPage(localStore.getItem<string>('allSolutionGroupVOList'))
  const groups: SolutionGroup[][] = JSON.parse(searches ?? '[]')
  useFlightStore().flightParams.recommendSolutionGroupVOList = refs.map((ref, leg) =>
    findRefSolution({ refSolutionGroupVO: ref }, groups[leg]),
  )
}
