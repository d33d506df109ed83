/** A journey's flight items as their blocks show them. */
import { hasTransfer } from '@/core/records/flight'
import {
  JourType,
  type AirItem,
  type AirPassenger,
  type AirSegment,
  type AirTrip,
} from '@/core/records/journey'
import { airportCityName, cabinClassName, maskAfterSlash, maskName, sumInCents } from '@/data'
import { airItemProtocolTag, airRouteText, type ProtocolTag } from '@/services/codes/order'
import { dayText, policyOf, type Fact, type Mark, type Policy } from './common'
import { flyTime, timeBetween } from './durations'
import { segmentView, transferAfter } from './segments'

/**
 * An item with everything its block needs already decided: `listODAirItemVO` and `passenger` are
 * filled, if only with empty lists, so the views need no fallback.
 */
export interface FlightInfo extends AirItem {
  isIntl: boolean
  listODAirItemVO: AirTrip[]
  passenger: AirPassenger[]
  policy: Policy
  orderProtocol?: Partial<ProtocolTag>
}

/** A direction of a domestic item, made of at least one flight. */
function tripOf(segmentVOList: AirSegment[], isTransfer: boolean): AirTrip {
  // The list must not be empty, or reading the first flight throws. Both callers see to that
  // before they call. With a single flight, `first` and `last` are the same.
  const [first] = segmentVOList
  const last = segmentVOList.at(-1)!
  // `transferInfo` is counted by `tripViews`: its one entry gives "转1次", even when the city is an
  // empty text. Without a transfer it must be undefined, which also keeps the segments from
  // getting a transfer line.
  return {
    departureCityName: first.takeoffCityName,
    departureDate: first.takeoffTime,
    takeoffStn: first.takeoffStn,
    arrivalCityName: last.arriveCityName,
    arriveStn: last.arriveStn,
    transferInfo: isTransfer ? [first.arriveCity ?? ''] : undefined,
    ei: first.ei,
    segmentVOList,
  }
}

/** A domestic item's directions in the details, where `flightSegType` tells a transfer. */
function tripsBySegType(item: AirItem): AirTrip[] {
  const { jourType = '', segmentVOList: segments = [] } = item
  // No flights or an unknown `jourType` gives no directions, which also keeps an empty list away
  // from `tripOf`.
  if (!segments.length || !Object.values(JourType).includes(jourType)) return []
  const isTransfer = hasTransfer(item) && segments.length > 1
  // A round trip in one item has a flight for each direction: [A, B] becomes [[A], [B]], and
  // flights after the second are left out. For other types all flights form one direction, [[A,
  // B]].
  const directions =
    jourType === JourType.roundTripInOne ? segments.slice(0, 2).map((segment) => [segment]) : [segments]
  return directions.map((flights) => tripOf(flights, isTransfer))
}

/** On the pay page only a one-way trip has a transfer: other flights stand alone, unless the server has grouped them. */
function tripsByJourType({ jourType, segmentVOList: segments = [], listODAirItemVO }: AirItem): AirTrip[] {
  // The order of the cases matters: a one-way trip is joined from its flights even if the server
  // has sent groups, and a round trip in one item ignores such groups too.
  if (jourType === JourType.oneWay && segments.length) return [tripOf(segments, segments.length > 1)]
  if (jourType !== JourType.roundTripInOne && listODAirItemVO?.length) return listODAirItemVO
  return segments.map((segment) => tripOf([segment], false))
}

export function flightInfoOf(item: AirItem, isIntl: boolean, { hooksApproval, hooksPay }: Mark): FlightInfo {
  // The pay page's mark only changes domestic items; international ones take the server's
  // directions on every page.
  const domesticTrips = hooksPay ? tripsByJourType : tripsBySegType
  const passengers = item.passengerVOList ?? []
  const masked = (one: AirPassenger) => ({
    ...one,
    psgName: maskName(one.psgName),
    hostName: (isIntl ? maskAfterSlash : maskName)(one.hostName),
  })
  // The item is spread first so that the prepared `listODAirItemVO` replaces the one from the
  // server.
  return {
    ...item,
    isIntl,
    listODAirItemVO: isIntl ? (item.listODAirItemVO ?? []) : domesticTrips(item),
    passenger: hooksApproval ? passengers.map(masked) : passengers,
    policy: policyOf(item),
    orderProtocol: isIntl ? undefined : airItemProtocolTag(item),
  }
}

/** Of all directions, in flying order. */
export const segmentsOf = (items: FlightInfo[]) =>
  items.flatMap(({ listODAirItemVO }) => listODAirItemVO).flatMap(({ segmentVOList }) => segmentVOList ?? [])

export const directionName = (isOutbound: boolean) => (isOutbound ? '去程' : '返程')

export const citiesOf = ({ takeoffCityName = '', arriveCityName = '' }: AirSegment, between = '-') =>
  takeoffCityName + between + arriveCityName

/**
 * With `RT1` both directions are in one item, so the place tells them apart. With `RT` a domestic
 * item is a single direction and carries it in `oi`, while an international trip names its own in
 * `odName`. An unlisted type gets no label.
 */
function tripLabel({ jourType = '', isIntl, oi }: FlightInfo, trip: AirTrip, place: number) {
  const labels: Record<string, string | undefined> = {
    OW: '单程',
    RT1: directionName(place === 0),
    RT: directionName((isIntl ? trip.odName : oi) === 'o'),
    MD: isIntl ? `第${place + 1}程` : '单程',
  }
  return labels[jourType]
}

/** A view for each direction of the item. */
export function tripViews(item: FlightInfo) {
  const { isIntl } = item
  return item.listODAirItemVO.map((trip, place) => {
    const { segmentVOList: segments = [], transferInfo, departureDate } = trip
    const [first = {}] = segments
    // For a domestic trip this runs from departure to the last landing, waiting time included:
    // 08:00 to 10:15 gives "2h15m". A trip without flights gives the empty text, which the filter
    // on `summary` removes.
    const duration = isIntl
      ? flyTime(trip.odFlyTime)
      : timeBetween(departureDate, segments.at(-1)?.arriveTime)
    const summary = [
      duration && `总时长${duration}`,
      cabinClassName(first.cabinType) + (first.cabinCode ? `(${first.cabinCode})` : ''),
      transferInfo?.length ? `转${transferInfo.length}次` : '',
    ]
    return {
      trip,
      label: tripLabel(item, trip, place),
      day: dayText(departureDate),
      route: isIntl ? [trip.takeoffStn, trip.arriveStn].map(airportCityName).join(' → ') : airRouteText(trip),
      summary: summary.filter(Boolean),
      segments: segments.map((segment, index) => ({
        view: segmentView(segment, departureDate, isIntl),
        transfer: transferInfo && transferAfter(segments, index, transferInfo, isIntl),
      })),
    }
  })
}

export type TripView = ReturnType<typeof tripViews>[number]

export function recommendPrices(recommend: NonNullable<AirItem['recommend']>): Fact[] {
  // The total is added up from the three amounts shown above it, so the lines agree with each
  // other. A management fee of 0 turns its value into `false`, and the line is left out.
  const fare = sumInCents(recommend.ticketPrice)
  const taxes = sumInCents(recommend.airportTax, recommend.fuelTax)
  const management = sumInCents(recommend.serviceFee, recommend.agentServiceFee)
  const each = (amount: number) => `¥${amount}x1/人`
  return [
    ['票价', each(fare)],
    ['基建燃油', each(taxes)],
    ['管理费', management > 0 && each(management)],
    ['总价', each(sumInCents(fare, taxes, management))],
  ]
}
