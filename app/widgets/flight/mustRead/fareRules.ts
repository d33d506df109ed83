/** The refund, change and baggage rules of booked flights. */
import { JourType, type AirSegment, type AirTrip } from '@/core/records/journey'
import { chineseNumeral } from '@/data'
import { citiesOf, directionName, segmentsOf, type FlightInfo } from '@/services/rules/order/detail/flights'
import { flightNoOf } from '@/services/rules/order/detail/segments'

export type RuleKind = 'refund' | 'baggage'

/** A segment with where it stands; places count from 0. */
interface Stop {
  item: FlightInfo
  itemPlace: number
  trip: AirTrip
  tripPlace: number
  segment: AirSegment
  place: number
  /** Its direction has further segments. */
  isOneOfSeveral: boolean
}

const walk = (items: FlightInfo[], jourTypes: string[]): Stop[] =>
  items.flatMap((item, itemPlace) =>
    (jourTypes.includes(item.jourType ?? '') ? item.listODAirItemVO : []).flatMap((trip, tripPlace) =>
      (trip.segmentVOList ?? []).map((segment, place, { length }) => {
        return { item, itemPlace, trip, tripPlace, segment, place, isOneOfSeveral: length > 1 }
      }),
    ),
  )

const tripCities = ({ departureCityName = '', arrivalCityName = '' }: AirTrip) =>
  `${departureCityName}-${arrivalCityName}`

/** A line above a segment's rules. `hasOriginal`: it links to the airline's own words. */
interface RuleLine {
  title?: string
  text: string
  hasOriginal: boolean
}

function titleOf({ item: { jourType, isIntl }, itemPlace, tripPlace }: Stop) {
  if (jourType === JourType.oneWay) return '单程'
  if (jourType === JourType.multiLeg) return tripPlace ? '' : '多程'
  return directionName((jourType === JourType.roundTrip && !isIntl ? itemPlace : tripPlace) === 0)
}

function headingOf(stop: Stop): RuleLine | undefined {
  const { item, trip, segment, place, isOneOfSeveral } = stop
  if (place > 0 && item.jourType !== JourType.multiLeg) return undefined
  const standsAlone = !item.isIntl && !isOneOfSeveral
  const flightNo = standsAlone && item.jourType === JourType.oneWay ? ` ${flightNoOf(segment)}` : ''
  return { title: titleOf(stop), text: tripCities(trip) + flightNo, hasOriginal: standsAlone }
}

function segmentRowOf(stop: Stop, kind: RuleKind): RuleLine | undefined {
  const { item, tripPlace, segment, place, isOneOfSeveral } = stop
  const { isIntl, jourType } = item
  const numbersTrips = isIntl && jourType === JourType.multiLeg
  if (!isOneOfSeveral && !numbersTrips) return undefined
  const ordinal = `第${chineseNumeral((numbersTrips ? tripPlace : place) + 1)}${isIntl ? '段：' : '程：'}`
  const linksEach =
    kind === 'refund' && (jourType === JourType.roundTripInOne || jourType === JourType.multiLeg)
  return {
    text: `${ordinal}${segment.airlineShortName ?? ''} ${flightNoOf(segment)}`,
    hasOriginal: !isIntl && (place === 0 || linksEach),
  }
}

/** The segments that a list shows, each with the lines above it. */
export const ruleBlocks = (items: FlightInfo[], kind: RuleKind, isIntl: boolean) =>
  walk(
    items,
    isIntl ? [JourType.oneWay, JourType.roundTrip, JourType.multiLeg] : Object.values(JourType),
  ).flatMap((stop) => {
    // One way abroad has one refund rule, however many flights it takes.
    const hasOneRule = isIntl && kind === 'refund' && stop.item.jourType === JourType.oneWay
    if (hasOneRule && stop.place > 0) return []
    const lines = [headingOf(stop), hasOneRule ? undefined : segmentRowOf(stop, kind)]
    return [{ item: stop.item, segment: stop.segment, lines: lines.filter((line) => line !== undefined) }]
  })

/** The rules in the airline's own words. */
export const ruleTexts = (items: FlightInfo[]) =>
  walk(items, [...Object.values(JourType), 'IM']).map(({ item: { jourType }, trip, segment, place }) => {
    const isContinued = place > 0 && (jourType === JourType.roundTrip || jourType === JourType.roundTripInOne)
    return {
      cities: jourType === JourType.oneWay ? citiesOf(segment) : !isContinued && tripCities(trip),
      rule: segment.ei || trip.ei || '退改规定：如果您想退改签请联系您的服务提供商！',
      baggage: segment.baggage || '以航司舱位额度为准',
    }
  })

/** Without them there are only the airline's own words. */
export function hasStructuredRules(items: FlightInfo[], isIntl: boolean) {
  const rules = segmentsOf(items).map(({ airFareRule }) => airFareRule)
  return isIntl ? rules.some(Boolean) : rules.every((rule) => rule?.refundAndReissueFormat?.length)
}

/** The heading, then the lines. */
export const domesticRefundLines = ({ airFareRule }: AirSegment) =>
  (airFareRule?.refundAndReissueFormat ?? []).map((text) => text.replace(/（/g, '(').replace(/）/g, ')'))

export type Luggage = 'checkIn' | 'hand'

export function domesticBaggageLines({ airFareRule }: AirSegment, luggage: Luggage) {
  const { pieces, weight, weightUnit = '', sizeUnit = '', ...size } = airFareRule?.baggage?.[luggage] ?? {}
  const isGiven = (value?: string | number) => value !== undefined && value !== ''
  const sides = [size.length, size.width, size.height]
  return [
    `行李件数：${isGiven(pieces) ? pieces : '-'}`,
    `行李重量：${isGiven(weight) ? weight + weightUnit.toUpperCase() : '-'}`,
    `尺寸限制：${sides.every(isGiven) ? sides.join('*') + sizeUnit.toUpperCase() : '-'}`,
  ]
}

/** Nothing when the airline hasn't said. */
export function intlBaggageLines(segment: AirSegment, luggage: Luggage) {
  const allowance = segment.airFareRule?.baggageInfo?.[flightNoOf(segment)]?.[luggage]
  if (!allowance) return undefined
  const { piecesWeightLimit, sizeLimit } = allowance
  const amount = (value: string | number | undefined, unit: string, dash = '-') =>
    value ? value + unit : dash
  return [
    `行李件数：${amount(piecesWeightLimit?.allowedPieces, '件')}`,
    `行李重量：${amount(sizeLimit?.kg, 'KG')}`,
    `三边之和不超过${amount(sizeLimit?.threeSum, 'CM', luggage === 'checkIn' ? ' -' : '-')}`,
  ]
}
