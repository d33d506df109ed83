/*
 * Opens the picker through its `show` method, turns wheels by tap or by scrolling, and checks the
 * rows displayed and the arguments of `confirm`. Fake timers separate a wheel that is still
 * turning from one that has come to rest. Several tests open the same picker twice, because its
 * rows have to outlast a closing.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Picker } from '.'
import type { PickerColumn } from './columns'

/**
 * The depth differs on purpose: 东莞市 has no children, so choosing it leaves two wheels instead of
 * three.
 */
const areas = [
  { name: '北京', children: [{ name: '北京市', children: [{ name: '东城区' }, { name: '西城区' }] }] },
  { name: '广东', children: [{ name: '广州市', children: [{ name: '天河区' }] }, { name: '东莞市' }] },
]

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

async function openPicker(columns: PickerColumn[], selectedIndex?: number[]) {
  const picker = mount(Picker, {
    props: { title: '请选择', columns, selectedIndex },
    attachTo: document.body,
  })
  const show = async () => {
    ;(picker.vm as unknown as { show(): void }).show()
    await picker.vm.$nextTick()
  }
  await show()
  return {
    show,
    picker,
    wheels: () =>
      picker.findAll('.wheel').map((wheel) => wheel.findAll('.wheel-item').map((row) => row.text())),
    tap: (wheel: number, row: number) =>
      picker.findAll('.wheel')[wheel]!.findAll('.wheel-item')[row]!.trigger('click'),
    // Puts the wheel at a row, at 44 pixels each, and sends one scroll event. No time passes here,
    // so the wheel still counts as spinning afterwards.
    async spin(wheel: number, row: number) {
      const { element } = picker.findAll('.wheel')[wheel]!
      element.scrollTop = row * 44
      element.dispatchEvent(new Event('scroll'))
    },
    // `pop` takes the event out of the record, so a later look at `confirm` shows only what came
    // after. Without an event the result is undefined, as in the case with no columns.
    async confirm() {
      await picker.find('.confirm').trigger('click')
      return picker.emitted('confirm')?.pop()
    },
  }
}

// Each case gives the columns, the taps as wheel and row, and the arguments expected from
// `confirm`. An empty value yields the whole record while 0 is a value like any other, and lists
// of `values` answer in texts, so 2027 becomes "2027". In the linked case no time passes before
// the confirm, yet the answer already follows the new province.
it.each<[string, PickerColumn[], [number, number][], unknown]>([
  [
    'records',
    [
      { name: '飞机', value: 'F' },
      { name: '火车', value: 'T' },
    ],
    [[0, 1]],
    ['T', 1],
  ],
  ['a record with an empty value', [{ name: '不限', value: '' }], [], [{ name: '不限', value: '' }, 0]],
  ['a record with the value 0', [{ name: '女', value: 0 }], [], [0, 0]],
  ['texts', ['08:00', '09:00'], [[0, 1]], ['09:00', 1]],
  [
    'values',
    [{ values: ['01', '02'] }, { values: [2026, 2027] }],
    [
      [0, 1],
      [1, 1],
    ],
    [
      ['02', '2027'],
      [1, 1],
    ],
  ],
  [
    'linked wheels',
    areas,
    [[0, 1]],
    [
      ['广东', '广州市', '天河区'],
      [1, 0, 0],
    ],
  ],
  ['nothing', [], [], undefined],
])('confirms a choice from %s', async (_, columns, taps, answer) => {
  const { tap, confirm } = await openPicker(columns)
  for (const [wheel, row] of taps) await tap(wheel, row)
  expect(await confirm()).toEqual(answer)
})

it('links wheels 20 ms after a turn, and their number may change', async () => {
  const { picker, wheels, tap } = await openPicker(areas, [0, 0, 1])
  // `advanceTimersByTime` returns `vi`, which is truthy, so the expression gives the promise of
  // the next tick to wait for.
  const pass = (time: number) => vi.advanceTimersByTime(time) && picker.vm.$nextTick()
  const before = [['北京', '广东'], ['北京市'], ['东城区', '西城区']]
  expect(wheels()).toEqual(before)
  await tap(0, 1)
  await pass(19)
  expect(wheels()).toEqual(before)
  await pass(1)
  expect(wheels()).toEqual([['北京', '广东'], ['广州市', '东莞市'], ['天河区']])
  await tap(1, 1)
  await pass(20)
  expect(wheels()).toEqual([
    ['北京', '广东'],
    ['广州市', '东莞市'],
  ])
})

it('counts a spinning wheel as the row it rested on', async () => {
  const { spin, confirm, show, picker } = await openPicker(['一', '二', '三', '四'], [1])
  await spin(0, 3)
  // Taken before the confirm, to tap the same button again while the sheet is going away. That
  // second tap must not answer again.
  const sinking = picker.get<HTMLElement>('.confirm').element
  expect(await confirm()).toEqual(['二', 1])
  sinking.click()
  expect(picker.emitted('confirm')).toEqual([])

  await show()
  await spin(0, 3)
  // After 100 ms without another scroll event the wheel has come to rest on row 3. The interrupted
  // spin before it reported no change.
  vi.advanceTimersByTime(100)
  expect(picker.emitted('change')).toEqual([[0, 3]])
  expect(await confirm()).toEqual(['四', 3])
})

it('has rows wherever a long spin gets to', async () => {
  // With this many rows, only the presence of row 2000 is checked, not how many rows are rendered.
  const { spin, wheels, picker } = await openPicker(Array.from({ length: 3000 }, (_, row) => row))
  await spin(0, 2000)
  await picker.vm.$nextTick()
  expect(wheels()[0]).toContain('2000')
})

it('keeps the rows of an earlier opening, also after a cancel', async () => {
  const { tap, show, confirm, picker } = await openPicker(['一', '二', '三'], [2])
  // Row 1 was tapped before the cancel, so it wins over the initial row 2 at the next opening.
  await tap(0, 1)
  await picker.find('.velmora-mask').trigger('click')
  expect(picker.emitted('cancel')).toHaveLength(1)
  await show()
  expect(await confirm()).toEqual(['二', 1])
})

it('opens above whatever has opened since', async () => {
  const { picker, show } = await openPicker(['一'])
  await picker.find('.cancel').trigger('click')
  // Added after the first opening, so an order kept from then would be too low; 500 + 1 gives 501.
  document.body.insertAdjacentHTML('beforeend', '<div style="z-index: 500"></div>')
  await show()
  expect(picker.find<HTMLElement>('.velmora-wheel-sheet').element.style.zIndex).toBe('501')
})

it('keeps the tapped row when the wheel stalls on its way there', async () => {
  const { tap, spin, confirm } = await openPicker(['08:00', '09:00', '10:00'])
  await tap(0, 2)
  // The scroll stops at row 1, short of the tapped row 2, and the tap still decides.
  await spin(0, 1)
  await vi.advanceTimersByTimeAsync(200)
  expect(await confirm()).toEqual(['10:00', 2])
})
