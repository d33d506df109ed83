/*
 * Checks date formatting, day counts, travel times and weekday names on devices in several time
 * zones. Cases that depend on the zone stub `TZ` before they build a date, since the functions
 * read the device's clock at the call. The hook after each test restores the zone and the real
 * timers, so neither leaks into the next case.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import {
  currentDate,
  daysBetween,
  formatDateYmd,
  getCostTime,
  getFormatDate,
  getFormatDateByLong,
  getSmpFormatDate,
  getSpendTime,
  getWeek,
  isDayAfter,
  nextDay,
  weekdayName,
  zoneTime,
} from './dates'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

/**
 * The month counts from 0, so this is 7 March. Built from local fields, it gives the same texts in
 * whatever zone the tests run.
 */
const morning = new Date(2025, 2, 7, 9, 5, 4, 250)

it.each([
  [undefined, '2025-03-07 09:05:04'],
  ['yyyy年MM月dd日', '2025年03月07日'],
  ['yy/M/d h:m, q S', '25/3/7 9:5, 1 250'],
  ['MM-dd MM', '03-07 MM'],
])('formats by the pattern %s', (pattern, text) => expect(getFormatDate(morning, pattern)).toBe(text))

it('formats milliseconds, also as text, and gives nothing for an unreadable time', () => {
  expect(getFormatDateByLong(String(morning.getTime()), 'yyyy-MM-dd')).toBe('2025-03-07')
  expect([getFormatDateByLong('--'), getFormatDateByLong('')]).toEqual(['', ''])
  expect([getSmpFormatDate(morning), getSmpFormatDate(morning, false)]).toEqual([
    '2025-03-07 09:05:04',
    '2025-03-07',
  ])
})

describe('on a device whose clock changes', () => {
  it('counts calendar days', () => {
    vi.stubEnv('TZ', 'America/New_York')
    // Shows that the stub works: midnight of 2 November is still summer time, 240 minutes behind
    // UTC.
    expect(new Date(2025, 10, 2).getTimezoneOffset()).toBe(240)
    expect(nextDay('2025-11-02', 1)).toBe('2025-11-03')
    // Only 47 hours lie between these midnights, as the clock skips one on 9 March; the offset
    // difference of 60 minutes makes it 48.
    expect(daysBetween('2025-03-10', '2025-03-08')).toBe(2)
    // Exactly 24 hours in milliseconds. Corrected for the clock change they would be 23 and count
    // as 0 days.
    expect(daysBetween(Date.UTC(2025, 10, 1, 16), Date.UTC(2025, 10, 2, 16))).toBe(1)
    expect(getSpendTime('2025-03-09', '2025-03-09', '01:00', '03:30')).toBe('2小时30分')
  })

  it('reads a date text as the same date', () => {
    vi.stubEnv('TZ', 'Australia/Sydney')
    expect(formatDateYmd('2020-10-04')).toBe('2020-10-04')
    expect(weekdayName('2020-10-04')).toBe('周日')
  })
})

it.each([
  ['2024-02-28', 1, '2024-02-29'],
  ['2024-12-31', 1, '2025-01-01'],
  ['2025-03-01', -1, '2025-02-28'],
  ['--', 1, ''],
])('%s and %i days', (date, days, result) => expect(nextDay(date, days)).toBe(result))

it('tells whole days between two moments', () => {
  // 25 hours back truncates to -1: not a day after, yet one day apart.
  const later = [23, 25, -25].map((hours) => new Date(morning.getTime() + hours * 3_600_000))
  expect(later.map((moment) => isDayAfter(morning, moment))).toEqual([false, true, false])
  expect(later.map((moment) => daysBetween(morning, moment))).toEqual([0, 1, 1])
})

it('gives the travel time over midnight', () => {
  const night = {
    departureDate: '2025-03-07',
    arrivalDate: '2025-03-08',
    departureTime: '22:30',
    arrivalTime: '01:15',
  }
  expect(getCostTime(night)).toBe('2小时45分')
})

it('shows the clock at UTC+8 and leaves date texts alone', () => {
  vi.stubEnv('TZ', 'Europe/London')
  // 20:00 UTC is 04:00 of 2 July at UTC+8. London stands at UTC+1 then, so the moment moves by
  // only 7 hours for its local fields to show that.
  const shown = zoneTime(Date.UTC(2025, 6, 1, 20)) as Date
  expect([shown.getDate(), shown.getHours()]).toEqual([2, 4])
  expect(zoneTime('2025-03-07')).toBe('2025-03-07')
})

// 16:30 UTC is already 00:30 of the next day in Shanghai, and the 1965 case covers negative
// milliseconds.
it.each([
  [Date.UTC(2025, 2, 6, 16, 30), '2025-03-07'],
  [String(Date.UTC(2025, 2, 6, 16, 30)), '2025-03-07'],
  [Date.UTC(1965, 5, 14, 16), '1965-06-15'],
  ['2025-03-07 10:00:00', '2025-03-07'],
  ['2025/3/7', '2025-03-07'],
  ['', undefined],
  ['长期', undefined],
])('reads %s as the date %s in Asia/Shanghai', (value, date) => {
  vi.stubEnv('TZ', 'America/New_York')
  expect(formatDateYmd(value)).toBe(date)
})

it("names weekdays in Asia/Shanghai, those of a date value in the device's zone", () => {
  vi.stubEnv('TZ', 'America/New_York')
  // Noon on Saturday in New York, 01:00 on Sunday in Shanghai.
  const saturdayHere = Date.UTC(2025, 2, 8, 17)
  expect(weekdayName(saturdayHere)).toBe('周日')
  expect(weekdayName(new Date(saturdayHere))).toBe('周六')
  expect([getWeek('2025-03-09'), getWeek('--'), getWeek('')]).toEqual(['周日', '周日', ''])
})

it("gives today's date on the device", () => {
  // Five past midnight: east of UTC, a date taken from UTC would still be yesterday's.
  vi.useFakeTimers({ now: new Date(2025, 2, 7, 0, 5) })
  expect(currentDate()).toBe('2025-03-07')
})
