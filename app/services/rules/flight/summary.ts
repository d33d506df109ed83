/** One fare with its flights: as the cabin page heads it, and as the booking form lists what was chosen. */
import {
  hasTransfer,
  isRoundTrip,
  type Flight,
  type FlightSolution,
  type InsureSegment,
  type SolutionGroup,
} from '@/core/records/flight'
import { useFlightStore } from '@/core/stores/flight'
import { isUrgentDeparture } from '@/data/flight'
import { sumInCents } from '@/data/money'
import { minutesToHm } from '@/data/texts'
import {
  crossesDay,
  discountText,
  legAirportName,
  legSignText,
  legStopCity,
  mileageText,
  segmentTypeName,
  solutionProtocolTag,
} from './texts'

/**
 * Null, an empty text and whatever is no number count as 0, so the sums below stay numbers.
 */
const amount = (value?: string | number | null) => Number(value) || 0

/** A flight as a line of its fare. The transfer comes after the first one. */
export type LegView = ReturnType<typeof legView>

/**
 * `leg` is the flight's place in the fare, from 0, and picks the sign. Each line of a transfer
 * carries the transfer's city and time, the second one too; buildInsureSegments needs the city on
 * both.
 */
function legView(solution: FlightSolution, flight: Flight, leg: number) {
  const transfer = hasTransfer(solution) ? solution.transferVO : undefined
  return {
    isRT: isRoundTrip(solution),
    sign: legSignText(solution, leg),
    transferCityName: transfer?.transferCityName ?? '',
    transferTime: minutesToHm(transfer?.transferDuration),
    stopCityName: legStopCity(flight),
    departureDate: flight.departureDate,
    departureTime: flight.departureTime,
    depAirport: flight.departureAirport,
    depAirportName: legAirportName(flight, 'departure'),
    depCityName: flight.departureCityName ?? '',
    costTime: minutesToHm(flight.flyTime),
    mileage: mileageText([flight]),
    arrivalDate: flight.arrivalDate,
    arrivalTime: flight.arrivalTime,
    isCrossOneDay: crossesDay(flight),
    arrivalAirport: flight.arrivalAirport,
    arrivalAirportName: legAirportName(flight, 'arrival'),
    arrivalCityName: flight.arrivalCityName ?? '',
    cabinType: flight.cabinType,
    cabinCode: flight.cabinCode,
    discount: discountText(flight),
  }
}

export interface SolutionSummary {
  legs: LegView[]
  price: number
  taxFee: number
  isUrgent: boolean
}

/** An empty record for a fare without flights. */
export function buildSolutionSummary(solution?: FlightSolution | null): Partial<SolutionSummary> {
  // A missing fare, a missing list and an empty list all end here, so a first flight exists below.
  if (!solution?.flightVOForAppList?.length) return {}
  return {
    legs: solution.flightVOForAppList.map((flight, leg) => legView(solution, flight, leg)),
    price: amount(solution.price),
    taxFee: sumInCents(solution.yqTax, solution.cnTax),
    isUrgent: isUrgentDeparture(solution.flightVOForAppList[0]),
  }
}

/** A fare that is sold with a service has the service's prices. */
function amountsOf(fare: FlightSolution) {
  // The service's prices replace the fare's own as a whole: one that is missing there counts as 0
  // and isn't taken from the fare.
  const { ticketPrice, fuelTax, airportTax, serviceFee, agentServiceFee } = fare.enjoyFlyingPrice ?? {
    ticketPrice: fare.price,
    fuelTax: fare.yqTax,
    airportTax: fare.cnTax,
    serviceFee: fare.serviceFee,
    agentServiceFee: fare.agentServiceFee,
  }
  return {
    price: amount(ticketPrice),
    taxFee: amount(fuelTax) + amount(airportTax),
    serviceFee: amount(serviceFee),
    agentServiceFee: amount(agentServiceFee),
  }
}

export type BookingFlightSummary = ReturnType<typeof buildBookingFlightSummary>[number]

/** One summary for each chosen group; prices are for one traveller. */
export function buildBookingFlightSummary(groups: SolutionGroup[]) {
  const { fakeRT } = useFlightStore().flightParams
  return groups.flatMap((group, position) => {
    // The first fare of the group stands for the choice; further ones are not read.
    const fare = group.solutionVOForAppList[0]
    const first = fare?.flightVOForAppList?.[0]
    // A group without a flight drops out, yet `position` still counts it, so the second group
    // stays "返程".
    if (!first) return []
    const { flightSegType } = fare
    const direction = fakeRT && (position === 0 ? '去程' : '返程')
    const protocol = solutionProtocolTag(fare)
    const legs = fare.flightVOForAppList.map((flight, leg) => ({ ...legView(fare, flight, leg), protocol }))
    // legSignText goes by the place in the fare, so the first flight of either one-way would read
    // "去程"; the group's position turns the second one into "返程". A transfer keeps the signs of its
    // own legs. The write changes the copy made by the spread above.
    if (direction && !hasTransfer(fare)) legs[0].sign = direction
    // In the type name the direction goes before the name of the segment type, but a fare that is
    // itself a round trip keeps its own name.
    return {
      legs,
      flightTypeName: (!isRoundTrip(fare) && direction) || segmentTypeName(flightSegType),
      flightSegType,
      isUrgent: isUrgentDeparture(first),
      solutionGroupIndex: group.solutionGroupIndex,
      solutionIndex: fare.solutionIndex,
      source: fare.source,
      protocol,
      fareRightVO: fare.fareRightVO,
      enjoyFlyingPrice: fare.enjoyFlyingPrice,
      accountCode: fare.accountCode,
      contraryPolicyVOList: fare.contraryPolicyVOList,
      cabinCodeName: first.cabinCodeName,
      lccCustomerRegulationList: first.lccCustomerRegulationList,
      ...amountsOf(fare),
    }
  })
}

/** For each chosen group its flights, nothing bought yet. */
export const buildInsureSegments = (groups: SolutionGroup[]): InsureSegment[][] =>
  buildBookingFlightSummary(groups).map((way) =>
    way.legs.map((leg, index) => {
      // From A to C by way of B, the first segment is insured as A to B and the second as B to C.
      // Without a transfer each flight has its own cities.
      const isTransfer = hasTransfer(way)
      return {
        depCityName: isTransfer && index === 1 ? leg.transferCityName : leg.depCityName,
        arriveCityName: isTransfer && index === 0 ? leg.transferCityName : leg.arrivalCityName,
        airportInfo: leg.depAirport + leg.arrivalAirport,
        insuresData: [],
      }
    }),
  )
