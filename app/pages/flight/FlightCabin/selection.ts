/** From a tap on a fare to the page that follows. */
import { router, stopWithAlert, useFlightStore, useLoginStore, usePsgStore } from '@/core'
import type { FlightSolution, SolutionGroup } from '@/core/records/flight'
import { deepCopy } from '@/data'
import { Dialog } from '@/lib'
import { checkPolicyAndCountFees, checkPriceAndCabin } from '@/services/flight'
import type { CabinRow } from '@/services/rules/flight/cabins'
import { forgetFareExtras } from '@/services/rules/flight/fareExtras'
import { legNumber } from '@/services/rules/flight/legs'
import { activeTravellers, defaultCertificate, requestIds } from '@/services/travellers'
import { askAboutFare } from './questions'

/** A copy of the group with the chosen fare alone. */
function chosenGroup(group: SolutionGroup, row: CabinRow): SolutionGroup {
  const copy = deepCopy(group)
  const { fareLegalRightVO, enjoyFlyingPrice } = row
  const find = (
    fares: FlightSolution[] | null | undefined,
    { solutionIndex }: Pick<FlightSolution, 'solutionIndex'>,
  ) => (fares ?? []).find((fare) => fare.solutionIndex === solutionIndex)!
  const fare = fareLegalRightVO
    ? { ...find(copy.rightSolutionVOForAppList, fareLegalRightVO), ...deepCopy(fareLegalRightVO) }
    : find(copy.solutionVOForAppList, row)
  if (enjoyFlyingPrice) fare.enjoyFlyingPrice = deepCopy(enjoyFlyingPrice)
  return { ...copy, solutionVOForAppList: [fare] }
}

export async function selectCabin(row: CabinRow, segIndex?: string) {
  const params = useFlightStore().flightParams
  const leg = legNumber(segIndex)
  const hasSecondLeg = segIndex === '0' && Boolean(params.fakeRT || params.internalMuiti)

  await askAboutFare(row, hasSecondLeg)
  // The user may come back from the booking form by way of the travellers.
  forgetFareExtras(params)
  // Until its price is accepted the leg has no fare, with which the forward button could go on.
  params.selSolutionGroupVOList = params.selSolutionGroupVOList?.slice(0, leg) ?? []
  const group = chosenGroup(params.solutionGroupVOList![leg], row)
  if (params.internalMuiti) await checkAgain(group, leg)
  params.selSolutionGroupVOList[leg] = group

  if (hasSecondLeg) await router.push('/flight/flightList?segIndex=1')
  else await router.push({ name: params.firstQueryFilght && !params.addJourney ? 'ChoosePsg' : 'FlightBook' })
}

/** The legs of a multi-leg trip are searched apart, so the price may have changed by now. */
async function checkAgain(group: SolutionGroup, leg: number) {
  const [fare] = group.solutionVOForAppList
  const chosen = {
    corpCode: useLoginStore().userVO.corpCode,
    sequenceOd: leg,
    owSolutionGroupIndex: group.solutionGroupIndex,
    owSolutionIndex: fare.solutionIndex,
  }
  const check = await checkPriceAndCabin({ ...chosen, acceptValidPrice: '0', flightType: 'MD' })
  if (check.checkResult !== '1') return

  if (check.priceNew === undefined) await stopWithAlert('航班可能有变, 请您重新查询！')
  await Dialog.confirm(check.checkFailedMessage ?? '')
  const { enjoyFlyingPrice: service } = fare
  if (service) {
    // The ticket's price is a part of the service's, and rises in it by as much.
    service.ticketPrice = Number(service.ticketPrice) + Number(check.priceNew) - Number(fare.price)
    service.airportTax = check.totalNewCnTax
    service.fuelTax = check.totalNewYqTax
  }
  fare.discount = check.discountNew
  fare.price = check.priceNew
  fare.cnTax = check.totalNewCnTax
  fare.yqTax = check.totalNewYqTax

  const travellers = activeTravellers(usePsgStore().selectPsg)
  const answer = await checkPolicyAndCountFees({
    ...chosen,
    acceptValidPrice: '1',
    multiOd: true,
    intlFlag: '0',
    isCombineFree: '-1',
    psgNum: travellers.length,
    parIds: requestIds(travellers),
    certNum: travellers.map((traveller) => defaultCertificate(traveller)?.certNO ?? ''),
    travelPolicyId: travellers[0]?.travelProxy?.travelPolicyId,
  })
  if (!answer?.owList?.length) return
  fare.contraryPolicyVOList = answer.owList
  fare.hasContraryPolicy = '1'
}
