/** A journey's total and the fee lines behind it. Cars and coaches aren't paid here. */
import {
  isDomestic,
  isInternational,
  JourType,
  type AirItem,
  type HotelItem,
  type JourneyVO,
  type TrainItem,
  type TrainLeg,
} from '@/core/records/journey'
import { isFullChannel, isLegwork } from '@/core/records/train'
import type { UserVO } from '@/core/records/user'
import { isRestrictedUser } from '@/core/stores/login'
import { airportCityName, chineseNumeral, formatDateYmd, sumInCents } from '@/data'
import { airRouteText } from '@/services/codes/order'
import { isHotelCharged } from './items'

export interface FeeLine {
  name: string
  value: number
  /** A line without one is listed and not added. */
  count?: number
  /** "人" when missing. */
  unit?: string
}

export interface FeeGroup {
  type: '国际飞机票' | '国内飞机票' | '火车票' | '酒店'
  name: string
  /** Of a flight: "单程", "往返" … */
  jourTypeName?: string
  /** Of a train with a transfer: "第一程" … */
  segment?: string
  trainTransfer?: boolean
  fee: FeeLine[]
}

/**
 * `count` falls back to 0, which is what keeps a line without a count out of the total.
 */
export const totalOf = (groups: FeeGroup[]) =>
  sumInCents(...groups.flatMap(({ fee }) => fee.map(({ value, count = 0 }) => value * count)))

/**
 * `applies` is tested for truthiness, so an amount can serve as its own condition and a zero drops
 * the row.
 */
type Row = [applies: unknown, name: string, value: number, count?: number, unit?: string]

const linesOf = (rows: Row[]): FeeLine[] =>
  rows.filter(([applies]) => applies).map(([, name, value, count, unit]) => ({ name, value, count, unit }))

/** Fare, taxes, delivery and management. */
export function flightFees(item: AirItem, { deliveryFee }: JourneyVO) {
  // An item without passengers gets a count of 0: its lines are still listed but add nothing.
  const passengers = item.passengerVOList?.length ?? 0
  const taxes = sumInCents(item.airportTax, item.fuelTax)
  const management = sumInCents(item.serviceFee, item.agentServiceFee)
  // Amounts are for one passenger, multiplied later by the count. Delivery has no count on purpose
  // of the total: it is shown and not added.
  return linesOf([
    [true, '票价', sumInCents(item.totalPrice), passengers],
    [taxes, '税费', taxes, passengers],
    [deliveryFee, '配送费', sumInCents(deliveryFee)],
    [management, '管理费', management, passengers],
  ])
}

function insuranceFee({ segmentVOList = [], passengerVOList = [] }: AirItem) {
  const policies = segmentVOList.flatMap(({ segmentInsureVOList }) => segmentInsureVOList ?? [])
  // Gives the premium for one passenger over all segments. Two segments with one policy of 30 each
  // make 60, and the line's count then multiplies it by the passengers.
  const sum = sumInCents(...policies.map(({ salePrice = 0, insureMaxNum = 0 }) => salePrice * insureMaxNum))
  return linesOf([[sum > 0, '保险费', sum, passengerVOList.length]])
}

function intlRoute({ jourType, listODAirItemVO: trips = [] }: AirItem) {
  // A round trip is named after its first trip and a one-way journey after its last; other kinds
  // get no route.
  const trip =
    jourType === JourType.roundTrip ? trips[0] : jourType === JourType.oneWay ? trips.at(-1) : undefined
  if (!trip) return ''
  return [trip.takeoffStn, trip.arriveStn]
    .map(airportCityName)
    .join(jourType === JourType.roundTrip ? '⇋' : '→')
}

function domesticHeading(item: AirItem, items: AirItem[]) {
  // Only multi-leg items are numbered. `indexOf` compares by identity, so `item` must be the very
  // object in `items`, not a copy.
  const legs = items.filter(({ jourType }) => jourType === JourType.multiLeg)
  switch (item.jourType) {
    case JourType.oneWay:
      return { jourTypeName: '单程', name: airRouteText(item) }
    case JourType.roundTrip:
      return { jourTypeName: item.oi === 'o' ? '去程' : '返程', name: airRouteText(item) }
    case JourType.roundTripInOne:
      return { jourTypeName: '往返', name: airRouteText(item, false, 'o').replace('→', '⇋') }
    case JourType.multiLeg:
      return { jourTypeName: `第${legs.indexOf(item) + 1}程`, name: '' }
    default:
      return { name: '' }
  }
}

/** A group for each flight item. Its heading and its lines are the caller's. */
export function flightGroups(
  journey: JourneyVO,
  contentOf: (item: AirItem, isIntl: boolean) => Omit<FeeGroup, 'type'>,
): FeeGroup[] {
  // A journey that is neither domestic nor international gets no flight groups, even if it holds
  // flight items.
  if (!isDomestic(journey) && !isInternational(journey)) return []
  const isIntl = isInternational(journey)
  // `type` is set here and the rest is spread from the caller's content, whose type leaves `type`
  // out.
  return (journey.airItemVOList ?? []).map((item) => ({
    type: isIntl ? '国际飞机票' : '国内飞机票',
    ...contentOf(item, isIntl),
  }))
}

const insuredFlightGroups = (journey: JourneyVO) =>
  flightGroups(journey, (item, isIntl) => {
    const fee = flightFees(item, journey)
    if (isIntl) return { name: intlRoute(item), fee }
    // Insurance lines are added for domestic flights only; the international branch above returns
    // before this.
    return { ...domesticHeading(item, journey.airItemVOList ?? []), fee: [...fee, ...insuranceFee(item)] }
  })

export interface FeeOptions {
  /** "优购费" counts once, not for each passenger. */
  purchaseFeeOnce?: boolean
}

/** "第一程" to "第十程" for a place from 0. */
const convertSegment = (place: number) => (place < 10 ? `第${chineseNumeral(place + 1)}程` : '')

/** A group for each leg of the item. */
export function trainGroups(item: TrainItem, user: UserVO, { purchaseFeeOnce }: FeeOptions = {}): FeeGroup[] {
  const { passengerVOList: tickets = [], trainSegmentVOList: segments = [] } = item
  // Both the flag and at least one segment are needed. Otherwise the item itself is priced as the
  // only leg, so `legs` is never empty and the division below is never by zero.
  const byLegs = item.trainTransfer === '1' && segments.length > 0
  const legs: (TrainLeg & Pick<TrainItem, 'insurePrice'>)[] = byLegs ? segments : [item]
  const trainTransfer = legs.length > 1
  // A passenger holds one ticket for each leg, so four tickets over two legs make two passengers.
  // Tickets spread unevenly would give a fraction.
  const count = tickets.length / legs.length
  const seesAllFees = !isRestrictedUser(user)
  // Restricted users see neither the technical service fee nor the purchase fee, and since the
  // total is summed from the lines, it leaves them out too.
  const hasService = seesAllFees && isFullChannel(item)
  const purchases = purchaseFeeOnce ? 1 : count
  // The insurance of a transfer may stand on the item alone.
  const insurances = legs.some((leg) => sumInCents(leg.insurePrice))
    ? legs.map((leg) => leg.insurePrice)
    : [item.insurePrice]

  // When insurance falls back to the item, `insurances` has one element, so only the leg at place
  // 0 gets the line and the amount isn't charged again for later legs.
  return legs.map((leg, place) => {
    // Tickets are matched to a leg by sequence number. Without leg pricing all tickets belong to
    // the single item.
    const own = tickets.filter(({ trainSequenceNo }) => !byLegs || trainSequenceNo === leg.sequenceNo)
    // Each fee needs its own flag to be "1"; an amount alone is not enough. The row below tests
    // how many were flagged, so a flagged fee of 0 is still listed.
    const management = [
      ...(leg.hasAgentServiceFee === '1' ? [leg.agentServiceFee] : []),
      ...(leg.hasServiceFee === '1' ? [leg.serviceFee] : []),
    ]
    // Every leg's group carries the same name, from the first leg's start to the second leg's
    // arrival; `segment` tells them apart. The issued price has no count, so it isn't added on top
    // of the booked fare. `purchases` is 1 when the fee counts once, though each leg with its own
    // amount still adds it.
    return {
      type: '火车票',
      trainTransfer,
      segment: trainTransfer ? convertSegment(place) : undefined,
      name: `${legs[0].fromStation ?? ''}-${(legs[1] ?? leg).arriveStation ?? ''}`,
      fee: linesOf([
        [true, '出票成功价', sumInCents(...own.map(({ trainPrice }) => trainPrice)), undefined, '元'],
        [true, '预订原票价', sumInCents(leg.price), count],
        [management.length, '管理费', sumInCents(...management), count],
        [hasService && leg.sameWayServiceFee, '技术服务费', sumInCents(leg.sameWayServiceFee), count],
        [leg.grabTicketFee, '抢票费', sumInCents(leg.grabTicketFee), count],
        [seesAllFees && isLegwork(item), '优购费', sumInCents(leg.trainPurchaseFee), purchases],
        [insurances[place], '保险', sumInCents(insurances[place]), count],
      ]),
    }
  })
}

/**
 * Amounts are for one room and are multiplied by `roomCount`, or by 1 when it is missing. The
 * first line is named by the check-in date.
 */
const hotelGroup = ({ roomCount = 1, ...hotel }: HotelItem): FeeGroup => ({
  type: '酒店',
  name: hotel.hotelName ?? '',
  fee: linesOf([
    [true, formatDateYmd(hotel.checkinDate) ?? '', sumInCents(hotel.amount), roomCount, '间'],
    [true, '管理费', sumInCents(hotel.serviceFee, hotel.agentServiceFee), roomCount, '间'],
  ]),
})

export function setupTotalPrice(journey: JourneyVO, user: UserVO, options?: FeeOptions) {
  const { trainItemVOList = [], hotelItemVOList = [] } = journey
  // Hotels are filtered before grouping, so an uncharged one is neither listed nor added.
  const totalPriceDetail = [
    ...insuredFlightGroups(journey),
    ...trainItemVOList.flatMap((item) => trainGroups(item, user, options)),
    ...hotelItemVOList.filter(isHotelCharged).map(hotelGroup),
  ]
  // The total is derived from the very lines that are returned, so the two can't disagree.
  return { totalPrice: totalOf(totalPriceDetail), totalPriceDetail }
}
