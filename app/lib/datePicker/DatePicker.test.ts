/*
 * Opens the picker, turns its wheels by tapping rows and reads the result from the page and from
 * the emitted events. `openPicker` returns helpers that query the wheels again at each call, since
 * turning one wheel can change the rows of those after it.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { DatePicker } from '.'

// Just the date is faked; real timers keep running.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2024-03-15T09:05:00'), toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

async function openPicker(props: InstanceType<typeof DatePicker>['$props']) {
  const picker = mount(DatePicker, { props, attachTo: document.body })
  const show = async () => {
    picker.vm.show()
    await picker.vm.$nextTick()
  }
  await show()
  return {
    show,
    picker,
    wheels: () =>
      picker.findAll('.wheel').map((wheel) => wheel.findAll('.wheel-item').map((row) => row.text())),
    chosen: () => picker.findAll('.wheel').map((wheel) => wheel.attributes('aria-valuetext')),
    tap: (wheel: number, row: number) =>
      picker.findAll('.wheel')[wheel]!.findAll('.wheel-item')[row]!.trigger('click'),
    confirm: () => picker.find('.confirm').trigger('click'),
  }
}

it.each([
  ['date', '2024-03-15', ['2024', '03', '15']],
  ['datemonth', '2024-03', ['2024', '03']],
  ['datehour', '2024-03-15 09:00', ['2024', '03', '15', '09']],
  ['datetime', '2024-03-15 09:05', ['2024', '03', '15', '09', '05']],
  ['time', '09:05', ['09', '05']],
] as const)('type %s gives %s, and reads it again', async (type, selectedText, selectedVal) => {
  const { picker, confirm, show, chosen } = await openPicker({ type })
  await confirm()
  const date = type === 'time' ? null : expect.any(Date)
  expect(picker.emitted('confirm')).toEqual([[{ selectedText, date, selectedVal }]])
  // The keys stand in the order in which the events were first sent, so this checks that `confirm`
  // comes before the model update.
  const events = Object.keys(picker.emitted())
  expect(events.indexOf('confirm')).toBeLessThan(events.indexOf('update:modelValue'))

  // The text that the picker gave goes back in as its value, with a minimum far enough back to
  // leave it in range.
  await picker.setProps({ modelValue: selectedText, minDate: '2000/01/01' })
  await show()
  expect(chosen()).toEqual(selectedVal)
})

it('keeps every wheel within the range', async () => {
  const { picker, wheels, tap } = await openPicker({
    type: 'datetime',
    minDate: '2024-03-15 10:30',
    maxDate: '2024-03-15 12:10',
    modelValue: '1999-01-01 00:00',
  })
  // The first minute on offer, and the number of rows. Hour 10 begins at 30, which leaves 30 rows;
  // hour 11 touches neither end and has all 60; hour 12 stops at 10, which makes 11.
  const minutes = () => [wheels()[4]![0], picker.findAll('.wheel')[4]!.attributes('aria-valuemax')]
  expect(wheels().slice(0, 4)).toEqual([['2024'], ['03'], ['15'], ['10', '11', '12']])
  expect(minutes()).toEqual(['30', '30'])
  await tap(3, 1)
  expect(minutes()).toEqual(['00', '60'])
  await tap(3, 2)
  expect(minutes()).toEqual(['00', '11'])
})

it('reopens on the rows of a cancel, and on a new value', async () => {
  const formatter = { year: '年', month: '月', day: '日' }
  const props = { modelValue: '2024-01-31', minDate: '2020/01/01', maxDate: '2024/12/31', formatter }
  const { tap, chosen, picker, show } = await openPicker(props)
  // From January to February: the day wheel stood on row 30, and the 29 days of February 2024 cap
  // it at row 28, the 29th.
  await tap(1, 1)
  expect(chosen()).toEqual(['2024年', '2月', '29日'])
  await picker.find('.cancel').trigger('click')
  expect(picker.emitted('update:modelValue')).toBeUndefined()
  // A cancel sends nothing but keeps the turned rows, so 31 January doesn't come back. A new value
  // replaces them.
  await show()
  expect(chosen()).toEqual(['2024年', '2月', '29日'])
  await picker.setProps({ modelValue: '2023-05-06' })
  expect(chosen()).toEqual(['2023年', '5月', '6日'])
})
