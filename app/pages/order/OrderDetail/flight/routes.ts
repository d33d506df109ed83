/** The ways of a flight item: the lines of its folded card, and its flights in detail. */
import { hasTransfer } from '@/core/records/flight'
import {
  isDomestic,
  isInternational,
  isSentUrgently,
  JourType,
  type AirItem,
  type AirSegment,
  type AirTrip,
  type JourneyVO,
} from '@/core/records/journey'
import { formatDateYmd, hasValue, weekdayName } from '@/data'
import { bookedWay } from '@/services/rules/flight/booked'
import { cabinText } from '@/services/rules/flight/texts'
import { timeText } from '@/services/rules/order/detail/common'
import { flightNoOf } from '@/services/rules/order/detail/segments'
import { timeBetween } from '@/widgets/train/trip'

const isReturnOrMulti = ({ jourType }: AirItem) =>
  jourType === JourType.roundTrip || jourType === JourType.multiLeg
const isDomesticReturn = ({ jourType }: AirItem, di?: string) =>
  jourType === JourType.roundTrip && isDomestic({ di })

/**
 * At most one trip comes out. An international item keeps its trip in `listODAirItemVO`, a
 * domestic one is itself the trip, since its `segmentVOList` sits on the item. A `di` that is
 * neither gives an empty list.
 */
function oneWay(item: AirItem, di?: string): AirTrip[] {
  if (isInternational({ di })) return item.listODAirItemVO?.slice(0, 1) ?? []
  return isDomestic({ di }) ? [item] : []
}

function routeLine(segments: AirSegment[] = [], isUrgent = false) {
  // With no segments both ends are empty objects, so the route shrinks to the bare dash instead of
  // failing.
  const [first = {}] = segments
  const last = segments.at(-1) ?? {}
  // `landsLater` compares calendar days, not hours: 23:30 to 00:40 counts, 08:00 to 20:00 on one
  // day doesn't.
  return {
    route: `${first.takeoffCityName ?? ''}——${last.arriveCityName ?? ''}`,
    leaves: first.takeoffTime,
    landsLater: formatDateYmd(first.takeoffTime) !== formatDateYmd(last.arriveTime),
    isUrgent,
  }
}

export function routeLines(item: AirItem, journey: JourneyVO) {
  const { di } = journey
  const { jourType, segmentVOList: segments = [], listODAirItemVO = [] } = item
  const isUrgent = isSentUrgently(journey)
  // Both directions lie in one segment list here, so each of the first two segments gets its own
  // line and later ones are left off.
  if (jourType === JourType.roundTripInOne)
    return segments.slice(0, 2).map((segment) => routeLine([segment], isUrgent))
  const trips = isReturnOrMulti(item) ? listODAirItemVO : oneWay(item, di)
  // The item's own segments come first on a domestic return, as one line built with the default
  // `isUrgent` of false.
  return [
    ...(isDomesticReturn(item, di) ? [routeLine(segments)] : []),
    ...trips.map(({ segmentVOList }) => routeLine(segmentVOList, isUrgent)),
  ]
}

/**
 * A domestic return is settled before the table: `oi` of 'o' is the way out, anything else, even a
 * missing value, the way back. A type outside the table gives undefined.
 */
export function tripLabel(item: AirItem, di?: string) {
  if (isDomesticReturn(item, di)) return item.oi === 'o' ? '去程' : '回程'
  const labels: Record<string, string | undefined> = { RT: '往返', RT1: '往返联程', MD: '国际多程' }
  return labels[item.jourType ?? '']
}

export interface Way extends AirTrip {
  /**
   * `waysOf` sets none on a one-way trip, nor on the item that heads a domestic return.
   */
  title?: string
  /** A leg of a multi-leg trip has rules of its own. */
  hasRules?: boolean
}

export function waysOf(item: AirItem, di?: string): Way[] {
  const { jourType, segmentVOList = [], listODAirItemVO = [] } = item
  if (jourType === JourType.oneWay) return oneWay(item, di)
  if (jourType === JourType.roundTripInOne) {
    // `place` is 0 for the first segment only, so all later ones are titled as the way back.
    return segmentVOList.map((segment, place) => ({
      title: place ? '返程' : '去程',
      segmentVOList: [segment],
    }))
  }
  if (!isReturnOrMulti(item)) return []
  // Titles are counted over `listODAirItemVO` alone, before the item itself is put in front. Legs
  // of a multi-leg trip are numbered from 1, so place 0 reads "1".
  const trips = listODAirItemVO.map((trip, place) =>
    jourType === JourType.multiLeg
      ? { ...trip, title: `${place + 1}`, hasRules: true }
      : { ...trip, title: place ? '回程' : '去程' },
  )
  return isDomesticReturn(item, di) ? [item, ...trips] : trips
}

/** "上海中转停留02h30m"; the server also gives the time in minutes. */
export function transferText(trip: AirTrip) {
  const segments = trip.segmentVOList ?? []
  const last = segments.at(-1) ?? {}
  const { transferDuration } = hasTransfer(trip) ? segments[0] : last
  // "02:30" becomes "02:30m" and then "02h30m". A plain count of minutes has no colon and just
  // gets the "m".
  const time = transferDuration ? `${transferDuration}m`.replace(':', 'h') : ''
  return `${last.takeoffCityName ?? ''}中转停留${time}`
}

/** The city of the stop, or the distance. */
function viaText({ stopCityList = [], tpm }: AirSegment) {
  // A stop wins over the distance even when it has no name: the text is then empty. Only the first
  // stop is named.
  if (stopCityList.length) return hasValue(stopCityList[0].cityName) ? stopCityList[0].cityName : ''
  // A missing `tpm` becomes NaN, which isn't above 0, so no "undefinedkm" appears.
  return Number(tpm) > 0 ? `${tpm}km` : ''
}

export function segmentTexts(segment: AirSegment) {
  const { flytime, takeoffTime, arriveTime } = segment
  // "02:30" turns into "02小时30分"; without `flytime` the duration comes from the two times.
  const flyingTime = flytime ? `${flytime}分`.replace(':', '小时') : timeBetween(takeoffTime, arriveTime)
  return {
    flight: `${flightNoOf(segment)}|${cabinText(segment)}`,
    arrivalDay: `${timeText(arriveTime, 'MM-DD')} ${weekdayName(arriveTime) ?? ''}`,
    way: bookedWay(segment, flyingTime),
    via: viaText(segment),
  }
}
