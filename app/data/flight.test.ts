/*
 * Checks urgency against a fixed clock, then terminal labels, cabin names and airline badges.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import {
  cabinClassName,
  getCabinTypeMoreByName,
  isUrgentDeparture,
  loadAirlineLogo,
  terminalText,
} from './flight'

// Only `Date` is faked, so real timers keep running for the badge test, which awaits the airline
// table.
beforeEach(() => vi.useFakeTimers({ now: new Date('2025-03-07T10:00:00+08:00'), toFake: ['Date'] }))
afterEach(() => vi.useRealTimers())

// At 10:00, 10:59 is 59 minutes away. 11:00 is exactly 3,600,000 ms away, which is no longer less
// than an hour.
it.each([
  ['10:59', true],
  ['11:00', false],
  ['09:55', true],
])('a departure at %s is urgent: %s', (departureTime, urgent) => {
  expect(isUrgentDeparture({ departureDate: '2025-03-07', departureTime })).toBe(urgent)
})

it('labels terminals', () => {
  expect([' 2 ', '02', 'T3', 'B', '0', '--', undefined].map(terminalText)).toEqual([
    'T2',
    'T02',
    'T3',
    'TB',
    '',
    '',
    '',
  ])
})

it('names cabins and reads their labels', () => {
  expect(['0', 'W', 'S', undefined].map(cabinClassName)).toEqual(['超经舱', '超级经舱', '特殊舱', '特殊舱'])
  expect(['经济舱(Y)', '超经舱(0)', '特殊舱', '经济舱'].map(getCabinTypeMoreByName)).toEqual([
    'Y',
    '0',
    '',
    '',
  ])
})

it('draws a badge for an airline in any case, and the same picture for all it does not know', async () => {
  const [ca, same, mu, unknown, none] = await Promise.all(
    ['CA', 'ca', 'MU', '??', undefined].map(loadAirlineLogo),
  )
  expect(same).toBe(ca)
  expect(none).toBe(unknown)
  // Three different pictures: two airlines, and the plane that unknown and missing codes share.
  expect(new Set([ca, mu, unknown]).size).toBe(3)
})
