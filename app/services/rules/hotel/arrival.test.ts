/*
 * Checks which arrival times are proposed, offered and taken as past while the clock stands still.
 * Each case starts the app at its own time first, because the functions read the clock when they
 * are called.
 */
import { expect, it } from 'vitest'
import { startApp } from '@host/testing'
import { arrivalDigits, arrivalTimeOptions, defaultArrivalTime, isArrivalPast } from './arrival'

const today = '2026-01-03'

// At 13:05 the full hours 14 to 23 are ten; with "23:59" and six night hours that makes 17.
it.each([
  ['10:00', '18:00', '12:00', 19],
  ['13:05', '18:00', '14:00', 17],
  ['18:30', '19:00', '19:00', 12],
  ['23:10', '24:00', '次日 01:00', 6],
])('at %s on the day itself proposes %s, which is still to come', (clock, proposed, first, count) => {
  startApp({ now: `${today}T${clock}+08:00` })
  expect(defaultArrivalTime(today)).toBe(proposed)
  expect(isArrivalPast(today, proposed)).toBe(false)
  expect(arrivalTimeOptions(today)[0]).toBe(first)
  expect(arrivalTimeOptions(today)).toHaveLength(count)
  expect([defaultArrivalTime('2026-01-04'), arrivalTimeOptions('2026-01-04').length]).toEqual(['18:00', 19])
})

// The digits drop the day, but the comparison keeps it: "0200" of the next day is still to come.
it.each([
  ['18:00', '1800', true],
  ['23:59', '2359', false],
  ['24:00', '2400', false],
  ['次日 02:00', '0200', false],
])('reads %s at seven in the evening', (time, digits, isPast) => {
  startApp({ now: `${today}T19:00+08:00` })
  expect([arrivalDigits(time), isArrivalPast(today, time)]).toEqual([digits, isPast])
})
