/*
 * Drives the mounted calendar through its day cells, found by their aria labels, with the clock
 * held at the evening of 15 March 2024. `openCalendar` shows it and returns helpers that read the
 * page anew at each call, so they can be used before and after a tap. The tests cover the three
 * ways of choosing: one day, a range and several days.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Calendar } from '.'

beforeEach(() => void vi.useFakeTimers({ now: new Date('2024-03-15T22:00:00') }))
afterEach(() => void vi.useRealTimers())

async function openCalendar(props: Record<string, unknown> = {}) {
  const calendar = mount(Calendar, { props, attachTo: document.body })
  const show = () => (calendar.vm as unknown as { show(): Promise<void> }).show()
  await show()
  const day = (label: string) => calendar.find(`[aria-label="2024年 ${label}"]`)
  return {
    show,
    calendar,
    day,
    tap: (label: string) => day(label).trigger('click'),
    marks: () => calendar.findAll('.item-active, .item-range').map((marked) => marked.text()),
    // `flat` takes off the argument list of each event: a single choice gives texts, a range gives
    // pairs. Undefined as long as nothing was sent.
    sent: () => calendar.emitted('update:modelValue')?.flat(),
  }
}

it('offers today to six months later, and closes 50 ms after a choice', async () => {
  const { calendar, day, tap, sent } = await openCalendar()
  expect(calendar.findAll('.calendar-month').map((month) => month.text())).toHaveLength(7)
  // 1 March 2024 is a Friday, so five blank cells stand before it in a week that begins on Sunday.
  expect(calendar.findAll('.calendar-days')[0]!.findAll('span:empty:not([class])')).toHaveLength(5)
  const enabled = ['3月14日', '3月15日', '9月15日', '9月16日'].map(
    (one) => !day(one).attributes().hasOwnProperty('disabled'),
  )
  expect(enabled).toEqual([false, true, true, false])

  // A day before today sends nothing, so the April day is the sole value below.
  await tap('3月14日')
  await tap('4月1日')
  expect(sent()).toEqual(['2024-04-01'])
  vi.advanceTimersByTime(50)
  await calendar.vm.$nextTick()
  expect(calendar.find('.velmora-calendar').exists()).toBe(false)
})

it('takes a range: an earlier second day becomes the first, the same day does nothing', async () => {
  const formatter = { start: '入住', end: '离店' }
  const { calendar, tap, marks, sent, show } = await openCalendar({
    type: 'range',
    formatter,
    modelValue: ['2024-03-20', '2024-03-22'],
  })
  expect(marks()).toEqual(['20入住', '21', '22离店'])
  // With a full range set, a tap begins a new one at the 5th. The 3rd is earlier and replaces it,
  // and the next tap on the 5th completes the range.
  await tap('4月5日')
  await tap('4月5日')
  expect(marks()).toEqual(['5入住'])
  await tap('4月3日')
  expect(marks()).toEqual(['3入住'])
  expect(sent()).toBeUndefined()
  await tap('4月5日')
  expect(sent()).toEqual([['2024-04-03', '2024-04-05']])

  vi.advanceTimersByTime(50)
  await calendar.setProps({ modelValue: ['2024-04-03', '2024-04-05'] })
  await show()
  expect(marks()).toEqual(['3入住', '4', '5离店'])
})

it('sends several days in date order', async () => {
  const { calendar, tap, sent } = await openCalendar({ type: 'multiple', modelValue: ['2024-03-20'] })
  // The 20th was already chosen, so its tap takes it out.
  for (const day of ['4月2日', '3月18日', '3月20日']) await tap(day)
  await calendar.find('.calendar-confirm').trigger('click')
  expect(sent()).toEqual([['2024-03-18', '2024-04-02']])
})
