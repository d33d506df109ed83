import { isGovernmentFare } from '@/core/records/flight'
import {
  isInternational,
  type AirItem,
  type AirSegment,
  type AirTrip,
  type JourneyVO,
} from '@/core/records/journey'
import { shanghai, weekdayName } from '@/data'
import { bookedWay } from '@/services/rules/flight/booked'
import { cabinText } from '@/services/rules/flight/texts'

/** One flight, or the two of a transfer. */
export interface FlightLeg {
  title?: string
  segments: AirSegment[]
  /** Shows the weekday alone. */
  isShort?: boolean
}

const oneFlight = ({ segmentVOList = [] }: AirItem | AirTrip): FlightLeg => ({
  segments: segmentVOList.slice(0, 1),
})
const transfer = ({ segmentVOList = [] }: AirItem | AirTrip): FlightLeg => ({
  segments: segmentVOList.slice(0, 2),
  isShort: true,
})
const oneOrTransfer = (trip: AirItem | AirTrip) =>
  trip.segmentVOList?.length === 1 ? oneFlight(trip) : transfer(trip)

const thereAndBack = ['去程', '回程']

type Legs = (item: AirItem) => FlightLeg[]

/** By `flightSegType`. */
const domestic: Record<string, Legs | undefined> = {
  OW: (item) => [oneFlight(item)],
  RT: ({ segmentVOList = [] }) =>
    segmentVOList.slice(0, 2).map((one, index) => ({
      title: thereAndBack[index],
      segments: [one],
      isShort: true,
    })),
  TS: (item) => [transfer(item)],
}

/** By `jourType`. */
const international: Record<string, Legs | undefined> = {
  OW: (item) => [oneOrTransfer(item)],
  RT: ({ listODAirItemVO = [] }) =>
    listODAirItemVO
      .slice(0, 2)
      .map((trip, index) => ({ title: thereAndBack[index], ...oneOrTransfer(trip) })),
  MD: ({ listODAirItemVO = [] }) =>
    listODAirItemVO.map((trip, index) => ({ title: `${index + 1}`, ...oneOrTransfer(trip) })),
}

/** The flights of an item that the page shows; none for a type that it doesn't know. */
export function flightLegs(journey: JourneyVO, item: AirItem) {
  const legs = isInternational(journey)
    ? international[item.jourType ?? '']
    : domestic[item.flightSegType ?? '']
  return legs?.(item) ?? []
}

/** "1h30m", the time between the two flights of a transfer. */
export function transferTime(journey: JourneyVO, { segments: [first, second] }: FlightLeg) {
  const { transferDuration } = isInternational(journey) ? second : first
  return transferDuration ? `${transferDuration}m`.replace(':', 'h') : '0h0m'
}

export function segmentView(segment: AirSegment, isShort?: boolean) {
  const { takeoffTime, flytime } = segment
  const weekday = weekdayName(takeoffTime)
  return {
    flight: `${segment.marketAirline}${segment.marketFltNo}`,
    cabin: cabinText(segment),
    date: isShort ? weekday : `${shanghai(takeoffTime).format('MM-DD')} ${weekday}`,
    way: bookedWay(segment, flytime && `${flytime}分`.replace(':', '小时')),
  }
}

/** Sold by one airline and flown by another. */
export const isSharedFlight = (segment: AirSegment) =>
  Boolean(segment.carriageAirline && segment.carriageFltNo) && !isGovernmentFare(segment)
