/** How long flights, stops and transfers take: "2h15m". What can't be worked out gives the empty text. */
import { minutesOfClock, minutesOfStop } from '@/data/texts'

function spanText(minutes: number, { zeroHours = true, zeroMinutes = false } = {}) {
  if (!(minutes >= 0)) return ''
  const hours = Math.floor(minutes / 60)
  const rest = Math.floor(minutes % 60)
  return (hours || zeroHours ? `${hours}h` : '') + (rest || zeroMinutes ? `${rest}m` : '')
}

const minutesBetween = (from = NaN, to = NaN) => (to - from) / 60_000

/** "0h45m", "2h" */
export const timeBetween = (from?: number, to?: number) => spanText(minutesBetween(from, to))

/** Abroad the two clocks differ, so the server says how long it takes: in minutes, or as "2:05". */
export const flyTime = (time: number | string = NaN) =>
  spanText(typeof time === 'string' && time.includes(':') ? minutesOfClock(time) : Number(time))

/** "2h0m" */
export const intlTransferTime = (from?: number, to?: number) =>
  spanText(minutesBetween(from, to), { zeroMinutes: true })

/** "45m", from two times of day that may lie on either side of midnight. */
export const stopTime = (arrival?: string, departure?: string) =>
  spanText(minutesOfStop(arrival, departure), { zeroHours: false })
