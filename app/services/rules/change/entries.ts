/** A new flight as the server wants it, for the upgrade check and for the application. */
import { isGovernmentFare, type Flight } from '@/core/records/flight'
import type { WithNulls } from '@/core/records/nulls'
import type { ChangeFare, Segment } from '@/core/records/ticket'
import { isExemptUser, useLoginStore } from '@/core/stores/login'
import type { NewSegment } from '@/services/bctkt'
import { millisecondsOf } from '../refund/times'
import { departureOf } from './tickets'

type Entry = WithNulls<NewSegment>

const commonFields = (flight: Flight, old: Segment = {}) => ({
  sequenceNo: old.sequenceNo,
  oi: old.oi ?? '0',
  marketAirLine: flight.airlineCode,
  marketFltNo: flight.fltNo,
  flttp: flight.craftCode,
  takeOffCity: flight.departureCity,
  takeOffStn: flight.departureAirport,
  takeOffStnCn: flight.departureAirportName,
  takeOffTime: millisecondsOf(departureOf(flight)),
  arriveCity: flight.arrivalCity,
  arriveStn: flight.arrivalAirport,
  arriveStnCn: flight.arrivalAirportName,
  arriveTime: millisecondsOf(`${flight.arrivalDate} ${flight.arrivalTime}`),
  cabinType: flight.cabinType,
  cabinCode: flight.cabinCode,
  cabinDiscount: String(flight.discount ?? '').slice(0, 9),
  price: flight.price,
  airPortTax: flight.cnTax,
  fuelTax: flight.yqTax,
  fareBasis: flight.fareBasis,
})

/** Every flight stands for the last old segment. */
export function upgradeEntries(fare: ChangeFare, oldSegments: Segment[]): Entry[] {
  const last = oldSegments.at(-1)
  return fare.flightVOForAppList.map((flight) => ({
    ...commonFields(flight, last),
    contrPolicy: fare.hasContraryPolicy ?? (isExemptUser() ? '0' : undefined),
    stopOver: flight.stop,
    b2gRuleId: last?.b2gRuleId,
  }))
}

function applicationEntry(flight: Flight, old?: Segment): Entry {
  const fields = commonFields(flight, old)
  const hours = Math.trunc((fields.arriveTime - fields.takeOffTime) / 3_600_000)
  const stops = flight.stopCityList ?? []
  return {
    ...fields,
    departureDate: flight.departureDate,
    departureTime: flight.departureTime,
    takeOffTerminal: flight.departureTerm,
    arrivalDate: flight.arrivalDate,
    arrivalTime: flight.arrivalTime,
    arriveTerminal: flight.arrivalTerm,
    flyTime: `${Math.trunc(hours / 24)}:${hours % 24}`,
    stopOver: stops.length ? 1 : 0,
    stoppingPlaces: stops
      .map((stop) => `${[stop.airport, stop.cityName, stop.arrivalTime, stop.departureTime].join('/')};`)
      .join(''),
    transFee: useLoginStore().userVO.bcConfigAppVO?.cOperServiceFee,
    b2gRuleId: flight.ruleId,
  }
}

/** Flights and old segments go in pairs; a flight that is left over stands for the last segment. */
export const applicationEntries = (fare: ChangeFare, oldSegments: Segment[]): Entry[] =>
  fare.flightVOForAppList.map((flight, place) => ({
    ...applicationEntry(flight, oldSegments[place] ?? oldSegments.at(-1)),
    ...(isGovernmentFare(oldSegments[0]) && { accountCode: 'GP' }),
  }))
