/** The airport of a transfer, found by its flight. */
import { FlowEnded } from '@/core'
import type { CarPoint, CarType } from '@/core/records/car'
import { Dialog } from '@/lib'
import { queryCarFilght, type CarAirport, type CarFlight } from '@/services/car'

/** Nothing where the server knows no such flight. */
export async function findFlight(flightNumber?: string, departureDateTime?: string) {
  const flight = await queryCarFilght({ departureDateTime, flightNumber })
  return flight?.departureAirport || flight?.arriveAirport ? flight : undefined
}

/** The road to the server keeps silent about a flight that has no transfer. */
export function tellRefusal(failure: unknown) {
  const description = failure instanceof FlowEnded && failure.envelope.messageDescription
  if (description) void Dialog.alert(description)
}

/** Where a pick-up meets the flight, or where a drop-off leaves its traveller. */
export const airportOf = (flight: CarFlight, type: CarType) =>
  (type === 'SJ' ? flight.departureAirport : flight.arriveAirport) ?? {}

export const terminalName = ({ terminals, airportName }: CarAirport = {}) =>
  terminals?.[0]?.terminalName || airportName

/** The airport's first terminal; an airport without terminals has a name, and no place on the map. */
export function airportPoint(airport: CarAirport, flightNo?: string): CarPoint {
  const terminal = airport.terminals?.[0]
  return {
    name: terminalName(airport),
    point: terminal && { lat: terminal.latitude, lng: terminal.longitude },
    cityCode: airport.cityCode,
    airportCode: airport.airportCode,
    flightNo,
  }
}
