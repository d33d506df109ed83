/** The airport of a transfer, found by its flight. */
import type { CarPoint, CarType } from '@/core/records/car'
import { tellSilentRefusal } from '@/core/request/failure'
import { queryCarFilght, type CarAirport, type CarFlight } from '@/services/car'

/** Nothing where the server knows no such flight. */
export async function findFlight(flightNumber?: string, departureDateTime?: string) {
  const flight = await queryCarFilght({ departureDateTime, flightNumber }).catch(tellSilentRefusal)
  return flight?.departureAirport || flight?.arriveAirport ? flight : undefined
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
