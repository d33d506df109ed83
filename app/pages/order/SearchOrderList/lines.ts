/** What a found journey's card says. Deleted items are listed like the others. */
import { hasTransfer, isRoundTrip } from '@/core/records/flight'
import {
  isDomestic,
  JourState,
  JourType,
  type AirItem,
  type AirSegment,
  type AirTrip,
  type CarItem,
  type JourneyRow,
  type TrainItem,
} from '@/core/records/journey'
import { airlineName, formatDateYmd } from '@/data'
import { carOrderTypeText, jourStateText } from '@/services/codes/order'
import { trainTypeName } from '@/services/codes/train'
import { flightNoOf } from '@/services/rules/order/detail/segments'
import { itemFareMark } from '@/services/rules/order/fareMark'
import { hasOnly, isCacheOrder } from '@/services/rules/order/items'
import { legsOf } from '@/services/rules/train/legs'
import type { Tag } from '@/widgets/flight/tags/TagRow.vue'

export interface Line {
  name: string
  remark?: string
  tags?: Tag[]
  /** The class of a fare's mark. */
  fareMark?: string
}

/**
 * A time for which formatDateYmd gives nothing leaves the text with a trailing space, not with the
 * word "undefined".
 */
const dated = (text: string, time?: number) => `${text} ${formatDateYmd(time) ?? ''}`
/**
 * A missing end becomes an empty string, so way('上海') gives "上海 → ". Passing undefined as the
 * third argument also picks the arrow, which carLine relies on.
 */
const way = (from = '', to = '', between = ' → ') => from + between + to

/** An international direction carries the marks of its own record, not its item's. */
type FlightEntry = AirItem & AirTrip

/**
 * A domestic item is its own entry. An international one is split into its directions: all for a
 * round trip or several legs, the first for one way. An item of another type gives an empty list
 * and so vanishes from the card.
 */
function flightEntries(item: AirItem, di?: string): FlightEntry[] {
  if (isDomestic({ di })) return [item]
  const { jourType, listODAirItemVO: trips = [] } = item
  if (jourType === JourType.roundTrip || jourType === JourType.multiLeg) return trips
  return jourType === JourType.oneWay ? trips.slice(0, 1) : []
}

function flightLines(entry: FlightEntry, di?: string): Line[] {
  const { segmentVOList: segments = [] } = entry
  // The default lets a caller pass undefined for the landing, and both ends then come from one
  // segment.
  const lineOf = (segment: AirSegment, landing = segment): Line => ({
    name: way(segment.takeoffCityName, landing.arriveCityName),
    remark: dated(airlineName(segment.marketAirline ?? '') + flightNoOf(segment), segment.takeoffTime),
    tags: [
      [Boolean(entry.enjoyFlyingAirInfoList?.length) && '优享飞'],
      [Boolean(entry.agentFareLegalRightVO) && '优选'],
      [segment.cabinCodeName, 'eye'],
      [Boolean(entry.daddReduceFeeTKTId) && '专享'],
    ],
    fareMark: itemFareMark(entry, segments[0]),
  })
  if (!segments.length) return []
  // An international direction is one line however often it stops: segments A-B and B-C read "A →
  // C", with the flight number and time of A-B.
  if (!isDomestic({ di })) return [lineOf(segments[0], segments.at(-1))]
  if (isRoundTrip(entry)) return segments.map((segment) => lineOf(segment))
  return [lineOf(segments[0], hasTransfer(entry) ? segments[1] : undefined)]
}

const trainLines = (item: TrainItem) =>
  legsOf(item).map((leg) => ({
    name: way(leg.fromStation, leg.arriveStation),
    remark: dated(trainTypeName(leg.trainCodeType) + (leg.trainCode ?? ''), leg.fromTime),
  }))

/**
 * For the four listed codes undefined goes to way, whose default is the arrow. Other services get
 * a hyphen.
 */
const carLine = ({ serviceType = '', startPosAddress, endPosAddress, createTime }: CarItem) => ({
  name: way(startPosAddress, endPosAddress, ['JJ', 'SJ', 'YY', 'JS'].includes(serviceType) ? undefined : '-'),
  remark: dated(carOrderTypeText(serviceType), createTime),
})

export function linesOf(journey: JourneyRow): Line[] {
  const { di, airItemVOList = [], trainItemVOList = [], hotelItemVOList = [], carItemVOList = [] } = journey
  return [
    ...airItemVOList.flatMap((item) => flightEntries(item, di)).flatMap((entry) => flightLines(entry, di)),
    ...trainItemVOList.flatMap(trainLines),
    ...hotelItemVOList.map((hotel) => ({
      name: (hotel.hotelName ?? '') + (isCacheOrder(hotel) ? '(缓存单)' : ''),
    })),
    ...carItemVOList.map(carLine),
  ]
}

/**
 * The car list is read without a check, so hasOnly may hold only for a journey that has one.
 */
export const travellerLine = (journey: JourneyRow) =>
  hasOnly(journey, 'car')
    ? `用车数量: ${journey.carItemVOList!.length}辆`
    : `旅客姓名:${journey.allPsgNames ?? ''}`

export function stateLabel({ jourState = '', isEndorseTicket }: JourneyRow) {
  if (jourState === JourState.changed || (jourState === JourState.booked && isEndorseTicket === '1'))
    return '已改签'
  // Exactly one digit, "a" or "c" is looked up, so "10", "A" or an empty state gives an empty
  // label.
  return /^[\dac]$/.test(jourState) ? jourStateText({ jourState }) : ''
}

/**
 * A lone hotel passes with any mark but "N", whatever its booking status. Among several, one with
 * a mark must be "RES", and then each hotel needs "Y": a "Y" beside an unmarked one still gives
 * 待验证.
 */
export function guaranteeMark({ hotelItemVOList: hotels = [], jourState }: JourneyRow) {
  const guaranteed = hotels.filter(({ guaranteeComfirm }) => guaranteeComfirm)
  if (jourState === JourState.cancelled || !guaranteed.length) return undefined
  if (hotels.length === 1) return hotels[0].guaranteeComfirm === 'N' ? '待验证' : '验证成功'
  if (!guaranteed.some(({ hotelBookStatus }) => hotelBookStatus === 'RES')) return undefined
  return hotels.every(({ guaranteeComfirm }) => guaranteeComfirm === 'Y') ? '验证成功' : '待验证'
}
