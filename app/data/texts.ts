/** Texts from the shell and the server, made ready to read or to show. */
import { isEmpty } from './values'

const escapes: Record<string, string> = {
  '\\': '005C',
  '\t': '0009',
  '\n': '000A',
  '\v': '000B',
  '\f': '000C',
  '\r': '000D',
  '<': '003c',
  '>': '003e',
  '&': '0026',
  '=': '003d',
  "'": '0027',
}

/**
 * Makes a JSON text of the shell readable. The shell writes no escapes of its own: a backslash means itself, and line
 * breaks stand raw inside values. "《" and "》" stand for "<" and ">".
 */
export function handEscapeChr<T>(text: T) {
  if (typeof text !== 'string') return text
  return text
    .replace(/[\\\t\n\v\f\r<>&=']/g, (character) => `\\u${escapes[character]}`)
    .replace(/《/g, '<')
    .replace(/》/g, '>')
}

const numerals = ['零', '一', '二', '三', '四', '五', '六', '七', '八', '九', '十']

/** 0 to 10; any other number gives the empty text. */
export function chineseNumeral(value?: number | string | null) {
  return isEmpty(value) ? undefined : (numerals[Number(value)] ?? '')
}

/** As `chineseNumeral`, but nothing for any other number. */
export const toChinesNum = (value?: number | string | null) => chineseNumeral(value) || undefined

/** Hours and minutes; nothing for a missing value, 0, and what is no number. */
function hoursAndMinutes(minutes?: number | string | null) {
  const total = Number(minutes)
  return minutes && !Number.isNaN(total) ? [Math.floor(total / 60), total % 60] : undefined
}

/** "2时15分", "2小时", "15分钟", or "2h15m", "2h", "15m" in English. Takes minutes, or a text such as "2:15". */
export function durationText(value?: number | string | null, english = false) {
  const [, h, m] = /^(\d+):(\d+)/.exec(String(value)) ?? []
  const parts = hoursAndMinutes(h ? String(Number(h) * 60 + Number(m)) : value)
  if (!parts) return undefined
  const [hours, minutes] = parts
  if (!hours && minutes) return minutes + (english ? 'm' : '分钟')
  if (hours && !minutes) return hours + (english ? 'h' : '小时')
  return english ? `${hours}h${minutes}m` : `${hours}时${minutes}分`
}

/** "2h15m", also "0h45m". */
export function minutesToHm(value?: number | string | null) {
  const parts = hoursAndMinutes(value)
  return parts && `${parts[0]}h${parts[1]}m`
}

/** "2小时45分", also "0小时45分" and "2小时0分". */
export const fullDuration = (minutes: number) => `${Math.trunc(minutes / 60)}小时${minutes % 60}分`

/** The minutes of "2:05", a time of day as well as a duration. */
export function minutesOfClock(text?: string | null) {
  const [hours, minutes] = (text ?? '').split(':').map(Number)
  return hours * 60 + minutes
}

/** The minutes between two times of day that may lie on either side of midnight. */
export function minutesOfStop(arrival?: string | null, departure?: string | null) {
  const minutesADay = 24 * 60
  return (minutesOfClock(departure) - minutesOfClock(arrival) + minutesADay) % minutesADay
}

/** At most two decimals, without trailing zeros. A text that begins with no number comes back as it is. */
export function toTwoDecimals(value?: number | string | null) {
  if (!value) return ''
  const amount = Number.parseFloat(String(value))
  return Number.isNaN(amount) ? String(value) : String(Number(amount.toFixed(2)))
}

/** "//北京//上海/" becomes "北京，上海". */
export const slashesToCommas = (text?: string | null) => (text ?? '').split('/').filter(Boolean).join('，')

/** "张三(成人),李四(儿童)" becomes "张三 李四". */
export const stripParentheses = (text: string) => text.replace(/\([^)]*\)/g, '').replace(/,/g, ' ')
