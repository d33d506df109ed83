/*
 * Checks the label and time that a departure shows as its latest state, and the text that becomes
 * the status line. Each row overrides a flight planned for 08:00 and estimated at 08:40.
 */
import { expect, it } from 'vitest'
import { flightView } from './display'
import type { FlightStatus } from './records'

it.each<[FlightStatus, string, string | null]>([
  [{ prealtime1: '08:05' }, '实际出发', '08:05'],
  [{ prealtime1: '--' }, '预计出发', '08:40'],
  [{ prealtime1: null, pplantime1: '--' }, '预计出发', '--:--'],
  [{ prealtime1: '', pstatus: '取消' }, '实际出发', ''],
  [{ prealtime1: '--', pstatus: '取消' }, '实际出发', '--:--'],
])('the departure of %o', (fields, label, value) => {
  // No row sets a terminal, so it falls back to '--'.
  const [, latest, terminal] = flightView({ pplantime1: '08:00', ptd: '08:40', ...fields }).airports[0].facts
  expect([latest, terminal.value]).toEqual([{ label, value }, '--'])
})

it('the check-in state goes before the deviation', () => {
  expect(flightView({ ckiStatus: '值机截止', offTimeDesc: '准点' }).statusLine).toBe('值机截止')
  expect(flightView({ ckiStatus: '', offTimeDesc: '准点' }).statusLine).toBe('准点')
})
