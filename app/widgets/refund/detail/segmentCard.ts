import type { WithNulls } from '@/core/records/nulls'
import type { Segment } from '@/core/records/ticket'
import { airportCityName, getSpendTime } from '@/data'
import type { NewSegment } from '@/services/bctkt'
import { cabinText } from '@/services/rules/flight/texts'
import { flightName } from '@/services/rules/refund/tickets'
import { classicDuration } from '@/services/rules/refund/times'

type OtherNames =
  | 'airlineCode'
  | 'marketAirline'
  | 'fltNo'
  | 'takeOffCityName'
  | 'departureCity'
  | 'takeoffCity'
  | 'arriveCityName'
  | 'arrivalAirport'
  | 'departureAirportName'
  | 'takeoffAirprotName'
  | 'takeoffTerminal'
  | 'arrivalAirportName'
  | 'arriveAirportName'

/** The new flight of a change: from the search or from an application, which name its fields differently. */
export type NewFlight = WithNulls<Partial<NewSegment & Record<OtherNames, string>>>

const joined = (...parts: (string | null | undefined)[]) => parts.join('')

/** What the segment lacks is taken from the flight. */
export const segmentCard = (segment: Segment, flight: NewFlight) => ({
  carrier: segment.marketAirline || flight.marketAirline,
  title: `${flightName(segment)} ${cabinText(segment)}`,
  date: segment.departureDate,
  from: {
    time: segment.departureTime,
    city: airportCityName(segment.takeoffCity) || airportCityName(flight.takeoffCity),
    place: joined(
      segment.takeoffAirprotName || flight.takeoffAirprotName,
      segment.takeoffTerminal || flight.takeoffTerminal,
    ),
  },
  to: {
    time: segment.arrivalTime,
    city: airportCityName(segment.arriveStn),
    place: joined(segment.arriveAirportName || flight.arriveAirportName, segment.arriveTerminal),
  },
  duration: classicDuration(segment),
  stop: segment.stopover === '1' ? (segment.stopCityList?.[0] ?? {}) : undefined,
  ticketStatus: segment.ticketStatus,
})

export function newFlightCard(flight: NewFlight): ReturnType<typeof segmentCard> {
  const { departureDate, arrivalDate, departureTime, arrivalTime } = flight
  const number = joined(flight.marketAirLine || flight.airlineCode, flight.marketFltNo ?? flight.fltNo)
  const departureAirport = (flight.departureAirportName ?? flight.takeOffStnCn) || flight.takeoffAirprotName
  const arrivalAirport = (flight.arrivalAirportName ?? flight.arriveStnCn) || flight.arriveAirportName
  return {
    carrier: (flight.airlineCode ?? flight.marketAirLine) || flight.marketAirline,
    title: `${joined(flight.airlineShortName, number)} ${cabinText(flight)}`,
    date: departureDate,
    from: {
      time: departureTime,
      city: flight.takeOffCityName ?? airportCityName(flight.departureCity ?? flight.takeOffCity),
      place: joined(departureAirport, flight.takeOffTerminal || flight.takeoffTerminal),
    },
    to: {
      time: arrivalTime,
      city: flight.arriveCityName ?? airportCityName(flight.arrivalAirport ?? flight.arriveCity),
      place: joined(arrivalAirport, flight.arriveTerminal),
    },
    duration: getSpendTime(departureDate ?? '', arrivalDate ?? '', departureTime ?? '', arrivalTime ?? ''),
    stop: flight.stopCityList?.[0],
    ticketStatus: flight.ticketStatus,
  }
}
