/** What is booked and what that asks for, from the stores as they stand: the form, its checks and the order share it. */
import { useApvOrderStore, useFlightStore, useJourneyStore, useLoginStore, usePsgStore } from '@/core'
import { isPrivateBooking } from '@/core/records/booking'
import { isRoundTrip, type FlightSolution } from '@/core/records/flight'
import { isTravelOrderCellShown } from '@/services/rules/booking/cover'
import { buildBookingFlightSummary } from '@/services/rules/flight/summary'
import { activeTravellers } from '@/services/travellers'
import { isApvOrderCellShown } from '@/widgets/approval/formChoice/requirement'

export type Booking = ReturnType<typeof currentBooking>

export function currentBooking() {
  const params = useFlightStore().flightParams
  const { userVO } = useLoginStore()
  const { selectPsg, defaultContact } = usePsgStore()
  const groups = params.selSolutionGroupVOList ?? []
  const summaries = buildBookingFlightSummary(groups)
  const fares = groups.map(({ solutionVOForAppList: [fare] }) => fare)
  const flights = fares.flatMap(({ flightVOForAppList }) => flightVOForAppList)
  return {
    params,
    userVO,
    journey: useJourneyStore().journeyVO,
    approvalForm: useApvOrderStore().apvorder,
    passengers: activeTravellers(selectPsg),
    contact: defaultContact,
    /** One summary and one fare for each leg. */
    summaries,
    fares,
    flights,
    isLccMemberFare: flights.some(({ cabinCodeName }) => cabinCodeName === '超惠飞(会员专享座)'),
    needPolicy: !isPrivateBooking(params) && summaries.some(({ protocol }) => protocol.isPolicy),
    showApvOrder: isApvOrderCellShown(params),
    showTravelOrder: isTravelOrderCellShown(params),
  }
}

/** The flight that lands where the trip goes to; the last one of a round trip comes home. */
export const flightToDestination = (fare: FlightSolution) =>
  fare.flightVOForAppList.at(isRoundTrip(fare) ? 0 : -1)!

/** Where the fare ends, for a round trip at home: the server compares this city with its own records. */
export const lastArrivalCity = ({ flightVOForAppList: flights }: FlightSolution) =>
  flights.at(-1)!.arrivalCity

/** The chosen insurance of all flights. */
export const chosenInsurances = ({ params }: Booking) =>
  (params.selInsures ?? []).flatMap((leg) => leg.flatMap(({ insuresData }) => insuresData))
