/** The search for new flights: its request, its calls, and the order of what it finds. */
import { FlowEnded, queryTravelPolicy, useFlightStore, useTrainStore } from '@/core'
import { isBusiness, isPrivate } from '@/core/records/booking'
import { hasTransfer, type SolutionGroup } from '@/core/records/flight'
import type { WithNulls } from '@/core/records/nulls'
import type { ChangeSearch, Segment, Ticket } from '@/core/records/ticket'
import { isRestrictedUser } from '@/core/stores/login'
import { flightCityName, nextDay, today } from '@/data'
import { queryReShopFlight } from '@/services/bctkt'
import { queryFlightCompressed, withFares, type ChangeFlightSearch } from '@/services/flight'
import { updatePrivateBooking } from '@/services/privateBooking'
import { isAutoTkt, isSameCity } from '@/services/rules/change/tickets'
import { forgetFlights } from '@/services/rules/flight/fareExtras'
import { formatInstant } from '@/services/rules/refund/times'
import { forgetTrains } from '@/services/rules/train/forgetTrains'
import { queryTickets } from '@/services/train'

export type FlightRequest = WithNulls<ChangeFlightSearch>

const isWayBack = ({ isSingle, isGo }: ChangeSearch) => isSingle && !isGo

/** The segments that one new flight or transfer replaces, as the search lists them. */
function searchedSegments(search: ChangeSearch) {
  const segments = search.bcSegmentVOList ?? []
  if (isWayBack(search)) return segments.slice(1, 2)
  return search.isTransfer ? segments : segments.slice(0, 1)
}

/** Two segments that don't meet in a city are listed the other way round. */
function inFlyingOrder(segments: Segment[]) {
  const [first, second] = segments
  return segments.length === 2 && !isSameCity(first.arriveCity, second.takeoffCity)
    ? [second, first]
    : segments
}

function returnFields({ bcSegmentVOList }: ChangeSearch, departureDate: string) {
  const planned = bcSegmentVOList?.[1]?.departureDate ?? ''
  return { returnDate: departureDate > planned ? nextDay(today(), 1) : planned, queryReturn: true as const }
}

function salesChannel({ issueChannel, b2gOrderID }: Ticket) {
  if (issueChannel === '7') return 0
  return b2gOrderID ? 1 : 2
}

export function flightQueryRequest(ticket: Ticket, search: ChangeSearch): FlightRequest {
  const listed = searchedSegments(search)
  const flown = inFlyingOrder(listed)
  const planned = flown[0]?.departureDate ?? ''
  const departureDate = planned < today() ? today() : planned
  return {
    queryType: search.queryType ?? '1',
    endorseQuery: 1,
    corpCode: ticket.corpCode,
    numOfPerson: 1,
    orderType: ticket.orderType === '1' ? 1 : 0,
    isOnlyMUB2G: salesChannel(ticket),
    departureCode: flown[0]?.takeoffCity,
    arrivalCode: flown.at(-1)?.arriveCity,
    departureDate,
    ...(search.returnFlight && returnFields(search, departureDate)),
    limitSolutionPrice: listed[0]?.price,
    airlineCodes: listed.flatMap(({ marketAirline }) => marketAirline ?? []),
  }
}

/** The server compares the flights with these trains; the page reads nothing of them. */
const askForTrains = (ticket: Ticket, request: FlightRequest) =>
  queryTickets({
    isSelected: false,
    departureStation: flightCityName(request.departureCode),
    arriveStation: flightCityName(request.arrivalCode),
    departureDate: request.departureDate,
    travelPolicyVO: request.travelPolicyVO,
    parIds: [ticket.parId],
    isSelectedPrivateBooking: isPrivate(ticket),
    isSelectedCostCenter: isBusiness(ticket),
    mIsAddTrain: false,
    selectPsgParIdList: [ticket.psgParId ?? []].flat(),
  })

async function reshop(ticket: Ticket, old: Segment, request: FlightRequest) {
  const answer = await queryReShopFlight({
    airlinecode: old.marketAirline,
    pnrNo: ticket.pnrNo,
    cityCode: old.takeoffCity,
    officeNo: ticket.officeNO,
    office: ticket.officeNO,
    bdeAgentId: ticket.agentId,
    b2gAccountCompare: '',
    customerInfos: {},
    corpCode: ticket.corpCode,
    limitSolutionPrice: old.price,
    travelPolicyVO: request.travelPolicyVO,
    ...(isRestrictedUser() && { journeyNo: ticket.journeyNo, bcTktId: ticket.id }),
    reShopFlightSegments: [
      {
        flightNumber: old.marketFltNo,
        operationAirline: old.carriageAirline || old.marketAirline,
        marketingAirline: old.marketAirline,
        changed: true,
        isInFant: false,
        type: 'NORMAL',
        airEquipType: old.flttp,
        departureAirport: old.takeoffStn,
        arrivalAirport: old.arriveStn,
        departureDate: formatInstant(old.takeoffTime, 'YYYY-MM-DD HH:mm'),
        arrivalDate: formatInstant(old.arriveTime, 'YYYY-MM-DD HH:mm'),
        queryDeDate: request.departureDate.replaceAll('-', ''),
        ticketNumberBefore: ticket.ticketNo,
        passName: ticket.psgName,
        passCount: 1,
        cabin: old.cabinCode,
        involuntaryIdentifier: false,
      },
    ],
  })
  return (answer?.solutionGroupVOForAppList ?? []).filter(Boolean).map(withFares)
}

/** The server remembers the kind of booking, and prices the search by it. */
export async function findFlights(ticket: Ticket, search: ChangeSearch, wanted: FlightRequest) {
  const [travelPolicyVO] = await queryTravelPolicy({ travelPolicyIdEq: ticket.travelPolicyId ?? 0 })
  const request = { ...wanted, travelPolicyVO }
  if (!(await updatePrivateBooking(ticket.privateBookingType ?? ''))) throw new FlowEnded()
  if (ticket.marlundChangeFlightFlag === '1') {
    forgetTrains(useTrainStore().trainParams)
    await askForTrains(ticket, request)
  }
  // A booking may be waiting behind the change, with a choice from the search that the server now forgets.
  forgetFlights(useFlightStore().flightParams)

  const old = searchedSegments(search)[0] ?? {}
  if (isAutoTkt(ticket) && !search.isTransfer && !old.isB2GProtocal) return reshop(ticket, old, request)
  const answer = await queryFlightCompressed({
    ...request,
    tktNumber: ticket.ticketNo,
    parIds: [ticket.psgParId],
  })
  return answer.solutionGroupVOForAppList
}

/** Direct flights before transfers, then those within the policy first, then by departure, then by price. */
export function orderGroups(groups: SolutionGroup[]) {
  const ranked = groups.flatMap((group) => {
    const [fare] = group.solutionVOForAppList
    if (!fare) return []
    const [flight, next] = fare.flightVOForAppList
    return {
      group,
      tier: (hasTransfer(fare) ? 2 : 0) + (fare.hasContraryPolicy === '1' ? 1 : 0),
      leaves: Number(flight.departureTime.replace(':', '')),
      price: Number(next ? fare.price : flight.price),
    }
  })
  ranked.sort((one, other) => one.tier - other.tier || one.leaves - other.leaves || one.price - other.price)
  return ranked.map(({ group }) => group)
}
