/*
 * Checks which fifteen days the strip shows and when it reports a change, with today held at 15
 * March 2024.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { DateNav } from '.'

beforeEach(() => void vi.useFakeTimers({ now: new Date('2024-03-15T09:00:00') }))
afterEach(() => void vi.useRealTimers())

function strip(props: InstanceType<typeof DateNav>['$props']) {
  const nav = mount(DateNav, { props })
  const days = () => nav.findAll('.velmora-dateNav-item')
  const state = () => [days().length, days()[0]!.text(), nav.find('.velmora-dateNav-item--active').text()]
  return { nav, days, state }
}

// The 18th is three days after the first day on offer, so the strip begins on the 15th. The 25th
// has room for seven days before it. 12 September has three days left after it, so the strip
// begins 14 - 3 = 11 days earlier.
it.each([
  ['2024-03-15', '03-15周五'],
  ['2024-03-18', '03-15周五'],
  ['2024-03-25', '03-18周一'],
  ['2024-09-12', '09-01周日'],
])('holds fifteen days around %s', (defaultDate, first) => {
  const { state } = strip({ defaultDate })
  expect(state()).toEqual([15, first, expect.stringContaining(defaultDate.slice(5))])
})

it('moves to a tapped day or to one that the page sets, and tells it', async () => {
  const { nav, days, state } = strip({ defaultDate: '2024-03-25' })
  // The strip begins on the 18th, so index 8 is the 26th, which then moves to the middle.
  await days()[8]!.trigger('click')
  expect(state()).toEqual([15, '03-19周二', '03-26周二'])
  await nav.setProps({ defaultDate: '2024-04-10' })
  expect(nav.emitted('change')).toEqual([['2024-03-26'], ['2024-04-10']])

  await nav.setProps({ disabled: true })
  await days()[0]!.trigger('click')
  await nav.find('.velmora-dateNav-icon').trigger('click')
  expect(nav.emitted('change')).toHaveLength(2)
  expect(nav.find('.velmora-calendar').exists()).toBe(false)
})
