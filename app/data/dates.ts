/** Dates and times in the device's own time zone; the last three functions work in Asia/Shanghai. */
import { dayjs, shanghai } from './day'
import { fullDuration } from './texts'

const weekdays = ['周日', '周一', '周二', '周三', '周四', '周五', '周六']

type Moment = Date | number | string

/** Numbers and numeric texts are milliseconds; other texts are dates in the device's time zone. */
const isMilliseconds = (value: Moment) => !(value instanceof Date) && !Number.isNaN(Number(value || NaN))

/** A missing value, which a server's record may hold, gives no date. */
const toDate = (value: Moment) =>
  isMilliseconds(value) ? new Date(Number(value)) : dayjs(value ?? null).toDate()

/**
 * Writes a date by the letters y, M, d, h (0 to 23), m, s, q (quarter) and S (milliseconds). Only the first run of each
 * letter counts; everything else stays as it is. A date that can't be read gives the empty text.
 */
export function getFormatDate(date = new Date(), pattern = 'yyyy-MM-dd hh:mm:ss') {
  if (Number.isNaN(date.getTime())) return ''
  const month = date.getMonth() + 1
  const fields = {
    M: month,
    d: date.getDate(),
    h: date.getHours(),
    m: date.getMinutes(),
    s: date.getSeconds(),
    q: Math.ceil(month / 3),
  }
  let text = pattern.replace(/y+/, (run) => String(date.getFullYear()).slice(-run.length))
  for (const [letter, value] of Object.entries(fields)) {
    text = text.replace(new RegExp(`${letter}+`), (run) =>
      String(value).padStart(Math.min(run.length, 2), '0'),
    )
  }
  return text.replace('S', String(date.getMilliseconds()))
}

export const getFormatDateByLong = (ms: number | string, pattern?: string) =>
  getFormatDate(toDate(ms), pattern)

export const getSmpFormatDate = (date?: Date, withTime = true) =>
  getFormatDate(date, withTime ? undefined : 'yyyy-MM-dd')

/** @spare */
export const getSmpFormatDateByLong = (ms: number | string, withTime?: boolean) =>
  getSmpFormatDate(toDate(ms), withTime)

/** The date so many calendar days later, or earlier for a negative number. */
export const nextDay = (date: string, days: number) =>
  getFormatDate(dayjs(date).add(days, 'day').toDate(), 'yyyy-MM-dd')

export const currentDate = () => dayjs().format('YYYY-MM-DD')

export function getWeek(date?: Date | string | null) {
  return date ? (weekdays[dayjs(date).day()] ?? weekdays[0]) : ''
}

/** A date whose local fields show the clock at UTC+8. A text with a "-" in it is a date already and comes back as it is. */
export function zoneTime(value: number | string) {
  if (typeof value === 'string' && value.includes('-', 1)) return value
  const ms = Math.trunc(Number(value))
  return new Date(ms + (new Date(ms).getTimezoneOffset() + 8 * 60) * 60_000)
}

/**
 * Whole days of 24 hours. Between two dates on the device's clock the day of a clock change counts as one too;
 * milliseconds are what they are.
 */
function wholeDays(from: Moment, to: Moment) {
  const [start, end] = [from, to].map(toDate)
  const clockChange = [from, to].some(isMilliseconds)
    ? 0
    : end.getTimezoneOffset() - start.getTimezoneOffset()
  const seconds = Math.floor(end.getTime() / 1000) - Math.floor(start.getTime() / 1000)
  return Math.trunc((seconds - clockChange * 60) / 86_400)
}

export const isDayAfter = (first: Moment, second: Moment) => wholeDays(first, second) > 0

export const daysBetween = (first: Moment, second: Moment) => Math.abs(wholeDays(first, second))

/** The time from departure to arrival, as the two clocks show it: "2小时45分". */
export function getSpendTime(
  departureDate: string,
  arrivalDate: string,
  departureTime: string,
  arrivalTime: string,
) {
  const departure = dayjs.utc(`${departureDate} ${departureTime}`)
  const minutes = dayjs.utc(`${arrivalDate} ${arrivalTime}`).diff(departure, 'minute')
  return Number.isNaN(minutes) ? '' : fullDuration(minutes)
}

export const getCostTime = (segment: {
  departureDate: string
  arrivalDate: string
  departureTime: string
  arrivalTime: string
}) => getSpendTime(segment.departureDate, segment.arrivalDate, segment.departureTime, segment.arrivalTime)

/** @spare */
export const commonFilterDate = () => ['0:00-24:00', '0:00-6:00', '6:00-12:00', '12:00-18:00', '18:00-24:00']

/** "YYYY-MM-DD" in Asia/Shanghai. A number, or a text that reads as one, is milliseconds. */
export function formatDateYmd(value?: number | string | null) {
  if (!value) return undefined
  const ms = Number(value)
  const date = shanghai(Number.isNaN(ms) ? value : ms)
  return date.isValid() ? date.format('YYYY-MM-DD') : undefined
}

/** "YYYY-MM-DD" in Asia/Shanghai, wherever the device is. */
export const today = () => shanghai().format('YYYY-MM-DD')

/** "HH:mm" in Asia/Shanghai. */
export const formatClock = (ms?: number) => (ms ? shanghai(ms).format('HH:mm') : '')

/** "周日" to "周六" in Asia/Shanghai; a date value keeps the device's own time zone. */
export function weekdayName(value?: Date | number | string | null) {
  if (!value) return undefined
  const date = value instanceof Date ? dayjs(value) : shanghai(value)
  return date.isValid() ? weekdays[date.day()] : undefined
}

/** @spare Second names. */
export { nextDay as addByTransDate }
