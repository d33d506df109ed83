import { i18n } from '@/core/i18n'
import type { Segment } from '@/core/records/ticket'
import { shanghai } from '@/data/day'
import { durationText, minutesOfStop } from '@/data/texts'

/** Milliseconds, also as a text, or a date with its time. */
export type Instant = number | string | null | undefined

const minutesADay = 24 * 60

const onClock = (instant: Instant) => shanghai(Number(instant) || instant || Number.NaN)

export const millisecondsOf = (instant: Instant) => onClock(instant).valueOf()

/** In Asia/Shanghai; the empty text without an instant. */
export const formatInstant = (instant: Instant, pattern: string) =>
  instant ? onClock(instant).format(pattern) : ''

const minutesBetween = (from: Instant, to: Instant) =>
  Math.trunc((millisecondsOf(to) - millisecondsOf(from)) / 60_000)

/** "2h5m", "3h", "45m" */
const shortDuration = (minutes: number) => (minutes > 0 && durationText(minutes, true)) || ''

/** The clocks of a flight or a train. The arrival has its day only when that is another one. */
export function tripTimes(departs: Instant, arrives: Instant) {
  const arrivalDay = formatInstant(arrives, 'MM-DD')
  return {
    departure: formatInstant(departs, 'HH:mm'),
    duration: shortDuration(minutesBetween(departs, arrives)),
    arrivalDay: arrivalDay === formatInstant(departs, 'MM-DD') ? '' : arrivalDay,
    arrival: formatInstant(arrives, 'HH:mm'),
  }
}

export type Stop = NonNullable<Segment['stopCityList']>[number]

/** A stop may last over midnight. */
export const stopDuration = ({ arrivalTime, departureTime }: Stop) =>
  shortDuration(minutesOfStop(arrivalTime, departureTime))

/** "2小时35分". The classic pages drop whole days. */
export function classicDuration({ takeoffTime, arriveTime }: Segment) {
  const minutes = minutesBetween(takeoffTime, arriveTime) % minutesADay
  return Number.isNaN(minutes)
    ? ''
    : i18n.global.t('hourFormat', { hour: Math.trunc(minutes / 60), minute: minutes % 60 })
}
