/** What the flight list asks the server. A leg is the `segIndex` of the page: "0", "1", or none. */
import {
  useApvOrderStore,
  useFlightStore,
  useJourneyStore,
  useLoginStore,
  usePsgStore,
  useTrainStore,
} from '@/core'
import { isBusinessBooking, isPrivateBooking } from '@/core/records/booking'
import { searchesMultiLeg, type FlightCity } from '@/core/records/flight'
import type { FlightSearch } from '@/services/flight'
import type { SolutionListRow } from '@/services/rules/flight/rows'
import { legNumber, tripLeg } from '@/services/rules/flight/legs'
import type { TrainQuery } from '@/services/train'
import { activeTravellers, requestIds } from '@/services/travellers'

/** The way back of a round trip that is searched as two one-ways. */
export const isFakeReturn = (segIndex?: string) =>
  Boolean(useFlightStore().flightParams.fakeRT) && legNumber(segIndex) === 1

/**
 * A function, so that the store is read for each request and not while the module loads, when
 * Pinia may not be active yet.
 */
const travellers = () => activeTravellers(usePsgStore().selectPsg)

/** The hour around which the policy looks for the lowest fare. */
function expectTime(segIndex?: string) {
  const params = useFlightStore().flightParams
  // No hour goes into the request unless the trip is set to show one.
  if (!params.showExpectTime) return undefined
  const wished = isFakeReturn(segIndex) ? params.arriveExpectTime : params.depExpectTime
  // A multi-leg trip skips the wish, and a missing wish falls through as well; both end at the
  // company's hour, which may itself be undefined. With a wish for 10:00 and a company hour of
  // 09:00, a one-way trip sends 10:00 and a multi-leg trip 09:00.
  return (!searchesMultiLeg(params) && wished) || useLoginStore().userVO.corpConfigVO?.depExpectTime
}

/**
 * Tells by the name whether each end is an airport or a whole city. The start adds 1 and the
 * destination 2, so an airport to a city gives index 1, the way back index 2, and two airports
 * index 3. A missing city counts as no airport.
 */
function queryByAirport(from?: FlightCity, to?: FlightCity) {
  const isAirport = (city?: FlightCity) => Number(city?.name.includes('机场') ?? false)
  return (['', '1', '2', '3'] as const)[isAirport(from) + 2 * isAirport(to)]
}

/** What both kinds of search have in common. */
function searchOf(segIndex?: string) {
  const { depCityInfo, arriveCityInfo, depDate = '' } = tripLeg(segIndex)
  const form = useApvOrderStore().apvorder
  // The first traveller's policy stands for the whole group, so the order of the travellers
  // matters. With nobody selected the policy is null and the number of persons 0.
  const psgs = travellers()
  return {
    corpCode: useLoginStore().userVO.corpCode,
    numOfPerson: psgs.length,
    travelPolicyVO: psgs[0]?.travelProxy ?? null,
    parIds: requestIds(psgs),
    limitSolutionPrice: 0,
    endorseQuery: useJourneyStore().journeyVO ? '1' : '0',
    international: '0',
    isDirectFlightOnly: true,
    departureCode: depCityInfo?.code ?? '',
    arrivalCode: arriveCityInfo?.code ?? '',
    departureDate: depDate,
    expectTime: expectTime(segIndex),
    queryByAirport: queryByAirport(depCityInfo, arriveCityInfo),
    isQueryAllCabinApp: true,
    approvalBasicInfoId: form?.approvalBasicInfoId,
    approvalAirItemId: form?.approvalAirItemVOList?.[0]?.airItemId,
  } as const
}

/**
 * Adds to the common part what a single leg needs. The form's number and the leg's number are
 * spread in on a condition, so on other trips these fields are absent, not empty.
 */
export function buildFlightListRequest(segIndex?: string): FlightSearch {
  const { internalMuiti, isFromMarlundApvOrder, marlundApprovalFormNo, orderType } =
    useFlightStore().flightParams
  // The way back keeps the type held by the trip itself, so that both halves are ticketed alike.
  // Otherwise the type is that of the journey being joined, and none is sent without one.
  const inherited = isFakeReturn(segIndex) ? orderType : useJourneyStore().journeyVO?.orderType
  return {
    ...searchOf(segIndex),
    isOnlyMUB2G: 0,
    queryType: '0',
    isQueryReturn: false,
    orderType: inherited || undefined,
    ...(isFromMarlundApvOrder && { marlundApprovalFormNo, selectPsgParIdList: requestIds(travellers()) }),
    ...(internalMuiti && { multiOd: true, sequenceOd: legNumber(segIndex) }),
  }
}

/**
 * Both directions go in one request: the cities and `departureDate` are those of the way there,
 * and `returnDate` alone describes the way back.
 */
export const buildRoundTripListRequest = (): FlightSearch => ({
  ...searchOf(),
  isOnlyMUB2G: '2',
  queryType: '3',
  isQueryReturn: true,
  returnDate: useFlightStore().flightParams.returnDate,
})

type Tapped = Pick<SolutionListRow, 'solutionGroupIndex' | 'flightVOForAppList'>

/**
 * `isReturn` is left out on the first leg. The second leg of a multi-leg trip gets it here too,
 * but `queryChosenCabins` then spreads `isReturn: false` over it, so that order of spreading
 * matters.
 */
export const buildCabinRequest = ({ solutionGroupIndex }: Tapped, segIndex?: string) => ({
  solutionGroupIndex,
  ...(legNumber(segIndex) === 1 && { isReturn: true }),
})

/** For a flight with premium fares, which the server looks up anew by its hours. */
export function buildSpecificClassRequest(
  { solutionGroupIndex, flightVOForAppList }: Tapped,
  segIndex = '0',
) {
  // Both hours are taken from the first flight of the row, which must therefore have at least one.
  // 07:05 is sent as 0705.
  const [{ departureTime, arrivalTime }] = flightVOForAppList
  // The leg's own search is repeated here, so cities, day and travellers match the list from which
  // the flight was tapped. The default of 0 gives `fightQueryType` a value on a page without
  // `segIndex`.
  return {
    ...buildFlightListRequest(segIndex),
    fightQueryType: segIndex,
    solutionGroupIndex,
    takeOffTimeFrom: departureTime.replace(':', ''),
    takeOffTimeTo: arrivalTime.replace(':', ''),
  }
}

/** The trains that a flight of an approval form is compared with. */
export function buildTrainRequest(): TrainQuery {
  // The stations come from the train store but the day from the flight trip, so the train store
  // has to hold the stations before this is called.
  const { depStation, arriveStation } = useTrainStore().trainParams
  const { flightParams } = useFlightStore()
  const { depDate, addJourney, marlundApprovalFormNo } = flightParams
  const psgs = travellers()
  // A private booking sends no travel policy. `parIds` holds the ids as they are, with undefined
  // for a traveller who has none, whereas `selectPsgParIdList` has them filled in by `requestIds`.
  return {
    isSelected: false,
    departureStation: depStation,
    arriveStation,
    departureDate: depDate,
    travelPolicyVO: isBusinessBooking(flightParams) ? psgs[0]?.travelProxy : undefined,
    parIds: psgs.map(({ parId }) => parId),
    isSelectedPrivateBooking: isPrivateBooking(flightParams),
    isSelectedCostCenter: isBusinessBooking(flightParams),
    mIsAddTrain: Boolean(addJourney),
    marlundApprovalFormNo,
    selectPsgParIdList: requestIds(psgs),
  }
}
