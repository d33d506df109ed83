/** One booked flight, put into words. */
import type { AirSegment } from '@/core/records/journey'
import { formatClock, formatDateYmd, terminalText } from '@/data'
import { timeText } from './common'
import { flyTime, intlTransferTime, stopTime, timeBetween } from './durations'

/**
 * Missing parts become empty strings, so a segment without a flight number yields "" and never the
 * word "undefined". The car offers build their flight codes with this too.
 */
export const flightNoOf = ({ marketAirline = '', marketFltNo = '' }: AirSegment) =>
  marketAirline + marketFltNo

/**
 * `airport` is positional: code, name, terminal. Both ends of a segment pass through here, each
 * measured against the same `firstDay`.
 */
function endOf(moment: number | undefined, firstDay: number | undefined, airport: (string | undefined)[]) {
  const [code = '', name = '', terminal] = airport
  return {
    time: formatClock(moment),
    /** Only on another day than the trip's first. */
    day: formatDateYmd(moment) === formatDateYmd(firstDay) ? '' : timeText(moment, 'MM-DD'),
    airport: `${code} ${name}${terminalText(terminal)}`,
  }
}

/** `firstDay` is when the segment's trip begins. */
export function segmentView(segment: AirSegment, firstDay = segment.takeoffTime, isIntl = false) {
  const { takeoffTime, arriveTime, airlineShortName = '', mealName, craftTypeName, craftTypeCode } = segment
  const { carriageAirline = '', carriageFltNo = '', carriageALShortName = '' } = segment
  // Either field alone marks the flight as shared, which adds "共享" to the carrier text and fills
  // `operator`; otherwise `operator` is false.
  const isShared = Boolean(carriageAirline || carriageFltNo)
  // Just the first stop is shown, and none for an international segment.
  const stop = isIntl ? undefined : segment.stopCityList?.[0]
  // Entries may be undefined, empty or false, as with a meal of "未知"; the `filter(Boolean)` below
  // drops them, so no stray " | " appears.
  const carrier = [
    airlineShortName + flightNoOf(segment) + (isShared ? ' 共享' : ''),
    craftTypeName?.replace('机型：', '') || craftTypeCode,
    mealName !== '未知' && mealName,
  ]
  return {
    takeoff: endOf(takeoffTime, firstDay, [
      segment.takeoffStn,
      segment.takeoffAirprotName,
      segment.takeoffTerminal,
    ]),
    arrival: endOf(arriveTime, firstDay, [
      segment.arriveStn,
      segment.arriveAirportName,
      segment.arriveTerminal,
    ]),
    duration: isIntl ? flyTime(segment.flytime) : timeBetween(takeoffTime, arriveTime),
    carrier: { code: segment.marketAirline, text: carrier.filter(Boolean).join(' | ') },
    operator: isShared && {
      code: carriageAirline,
      text: carriageALShortName + carriageAirline + carriageFltNo,
    },
    stop: stop && `经停 ${stop.cityName ?? ''} ${stopTime(stop.arrivalTime, stop.departureTime)}`,
  }
}

export type SegmentView = ReturnType<typeof segmentView>

/**
 * Takes the first segment that touches the city at either end, then reads the name from the end
 * that matched. No code or no match gives "".
 */
function cityNameIn(segments: AirSegment[], code?: string) {
  const segment =
    code && segments.find(({ takeoffCity, arriveCity }) => takeoffCity === code || arriveCity === code)
  if (!segment) return ''
  return (segment.takeoffCity === code ? segment.takeoffCityName : segment.arriveCityName) ?? ''
}

/**
 * Another airport outranks another terminal. Terminals are compared trimmed, and a missing one
 * equals a blank one, but missing against "T2" counts as a change.
 */
function transferNote(landing: AirSegment, next: AirSegment) {
  if (landing.arriveStn !== next.takeoffStn) return '不同机场转机'
  return (landing.arriveTerminal ?? '').trim() === (next.takeoffTerminal ?? '').trim() ? '' : '不同航站楼转机'
}

/** What lies between the segment at a place and the next; nothing after the last. */
export function transferAfter(segments: AirSegment[], place: number, cityCodes: string[], isIntl: boolean) {
  // `place` counts from 0: place 0 pairs the first two segments, and the last place leaves `next`
  // undefined.
  const [landing, next] = segments.slice(place)
  if (!next) return undefined
  const gap = (isIntl ? intlTransferTime : timeBetween)(landing.arriveTime, next.takeoffTime)
  return { text: `中转 ${cityNameIn(segments, cityCodes[place])} ${gap}`, note: transferNote(landing, next) }
}
