/** What a journey's card says, in the list of orders and in the approver's. */
import {
  isAgainstPolicy,
  isDomestic,
  JourType,
  type AirItem,
  type AirSegment,
  type JourneyRow,
  type TrainItem,
} from '@/core/records/journey'
import { airlineName, airportCityName, formatDateYmd } from '@/data'
import { airItemProtocolTag, airRouteText, carOrderTypeText, type ProtocolTag } from '@/services/codes/order'
import { trainTypeName } from '@/services/codes/train'
import { transferLegsOf } from '../train/legs'
import { productsOf } from './items'

/** A leg, a stay or a ride. */
export interface Entry {
  name?: string
  remark: string
  cabin?: string
  protocol?: Partial<ProtocolTag>
  travellers?: string
  breaksPolicy?: boolean
}

export interface Wording {
  /** In the list of what others have booked, every entry names all travellers of the journey. */
  namesAll?: boolean
  /** The approver's list has other signs between the two ends of some legs. */
  forApprover?: boolean
}

export const productHeadings = {
  flight: { title: '机票', icon: 'icon-plane' },
  train: { title: '火车', icon: 'icon-train' },
  hotel: { title: '酒店', icon: 'icon-hotel' },
  car: { title: '用车', icon: 'icon-car' },
}

/** Of a journey that is listed, and so has a product besides coaches. */
export function headingOf(journey: JourneyRow) {
  // Two or more products always give the combined heading. With a single product, coaches change
  // just the icon, on a copy, so the shared `productHeadings` entry stays untouched.
  const [product, ...others] = productsOf(journey)
  if (others.length) return { title: '组合订单', icon: 'icon-order' }
  const heading = productHeadings[product]
  return journey.coachItemVOList?.length ? { ...heading, icon: 'icon-coach' } : heading
}

const dateOf = (time?: number) => formatDateYmd(time) ?? ''
/**
 * Missing ends are dropped before joining, so a single known end stands alone without a sign.
 */
const between = (from?: string, to?: string, sign = '——') => [from, to].filter(Boolean).join(` ${sign} `)

/**
 * The default `{}` lets a trip without segments pass: `trip.segmentVOList?.[0]` is then undefined
 * and the flight number is left blank.
 */
const flightRemark = ({ marketAirline = '', marketFltNo = '' }: AirSegment = {}, time?: number) =>
  `${airlineName(marketAirline)}${marketAirline}${marketFltNo} ${dateOf(time)}`

/** A domestic flight, or several from the first departure to the last arrival. */
export function flightEntry(segmentVOList: AirSegment[]): Entry {
  // `first` is undefined for an empty list, hence the optional chaining below. Flight number, date
  // and cabin come from the first segment even when the route spans several.
  const [first] = segmentVOList
  return {
    name: airRouteText({ segmentVOList }, true),
    remark: flightRemark(first, first?.takeoffTime),
    cabin: first?.cabinCodeName,
  }
}

/**
 * The number of entries depends on the trip: one for each international trip, two for a domestic
 * round trip held in one item, and one for any other domestic item.
 */
function flightLegs(item: AirItem, di: string | undefined, { forApprover }: Wording): Entry[] {
  if (!isDomestic({ di })) {
    // Each trip names the flight of its first segment but takes the date from the trip itself.
    return (item.listODAirItemVO ?? []).map((trip) => ({
      name: between(
        airportCityName(trip.takeoffStn),
        airportCityName(trip.arriveStn),
        forApprover ? '→' : '——',
      ),
      remark: flightRemark(trip.segmentVOList?.[0], trip.departureDate),
    }))
  }
  const segments = item.segmentVOList ?? []
  // All segments go into one entry here, so a domestic transfer reads as a single route.
  if (item.jourType !== JourType.roundTripInOne) return [flightEntry(segments)]
  // The way back is the last segment and the way out the first, each passed as a list of one so
  // that `flightEntry` names just that flight.
  const back = flightEntry(segments.slice(-1))
  // For the approver only the return's arrow turns into "-"; the outward name keeps "→".
  return [
    flightEntry(segments.slice(0, 1)),
    forApprover ? { ...back, name: back.name?.replace('→', '-') } : back,
  ]
}

function trainLegs(item: TrainItem, { forApprover }: Wording): Entry[] {
  const transferLegs = transferLegsOf(item)
  // Without a transfer the item itself acts as the single leg. The approver's "-" applies to
  // transfer legs only, so a direct train keeps "——" in both lists.
  return (transferLegs ?? [item]).map((leg) => ({
    name: between(leg.fromStation, leg.arriveStation, forApprover && transferLegs ? '-' : '——'),
    remark: `${trainTypeName(leg.trainCodeType)}${leg.trainCode ?? ''} ${dateOf(leg.fromTime)}`,
  }))
}

/** Each list has its names joined by ",". */
export const namesText = (lists: (string | undefined)[]) =>
  lists.filter(Boolean).join('、').replace(/,/g, '、')

/**
 * Builds the entries product by product, in a fixed order: flights, trains, hotels, cars, coaches.
 * They are not sorted by time.
 */
export function entriesOf(journey: JourneyRow, wording: Wording): Entry[] {
  const { airItemVOList, trainItemVOList, hotelItemVOList, carItemVOList, coachItemVOList } = journey
  // With `namesAll` the item's own names are ignored in favour of the journey's. Otherwise the
  // lists "A,B" and "C" give "A、B、C", and missing lists are skipped.
  const names = (...own: (string | undefined)[]) => namesText(wording.namesAll ? [journey.allPsgNames] : own)

  // Agreement tag, travellers and policy belong to the item, so every leg made from it repeats
  // them.
  const flights = airItemVOList?.flatMap((item) =>
    flightLegs(item, journey.di, wording).map((leg) => ({
      ...leg,
      protocol: airItemProtocolTag(item),
      travellers: `乘机人：${names(item.parGuestname)}`,
      breaksPolicy: isAgainstPolicy(item),
    })),
  )
  const trains = trainItemVOList?.flatMap((item) =>
    trainLegs(item, wording).map((leg) => ({
      ...leg,
      travellers: `旅客姓名：${names(item.allPsgName)}`,
      breaksPolicy: isAgainstPolicy(item),
    })),
  )
  // A hotel can name its guests in two fields, and both are joined. Its policy flag is compared
  // directly: only "0" marks a breach.
  const hotels = hotelItemVOList?.map((item) => ({
    name: item.hotelName,
    remark: `${dateOf(item.checkinDate)} 至  ${dateOf(item.checkoutDate)} 共${item.livingNights ?? ''}晚`,
    travellers: `入住人：${names(item.guestName, item.checkInName)}`,
    breaksPolicy: item.isDenyTravelPolicy === '0',
  }))
  // Cars have no travellers line, and the quantity is fixed text rather than a count.
  const cars = carItemVOList?.map((item) => ({
    name: between(item.startPosAddress, item.endPosAddress),
    remark: `用车数量：1辆  ${carOrderTypeText(item.serviceType)} ${dateOf(item.pickupDateTime)}`,
    breaksPolicy: isAgainstPolicy(item),
  }))
  const coaches = coachItemVOList?.map((item) => ({
    name: between(item.startStationName, item.reachStationName),
    remark: `${item.seatType ?? ''}${item.ticketType ?? ''} ${dateOf(item.createTime)}`,
  }))
  // A product that the journey lacks is undefined here and adds no entry.
  return [flights, trains, hotels, cars, coaches].flatMap((entries): Entry[] => entries ?? [])
}
