import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import FilterSortBar from './FilterSortBar.vue'
import { type FilterSortState } from './state'

const columns = [
  { text: '出发时间', children: [{ text: '不限' }, { text: '上午' }] },
  {
    text: '车次类型',
    children: [{ text: '不限' }, { text: '高铁', value: '0' }, { text: '快速', value: '5' }],
  },
]

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(window, 'requestAnimationFrame').mockImplementation((run) => Number(setTimeout(run, 16)))
})
afterEach(() => void vi.useRealTimers())

function open(props = {}) {
  const changes: FilterSortState[] = []
  // The bar sends one record, which changes.
  const bar = mount(FilterSortBar, {
    props: { columns, ...props, onChange: (state: FilterSortState) => changes.push({ ...state }) },
  })
  return { bar, changes, tabs: () => bar.findAll('[role=toolbar] button').map((tab) => tab.text()) }
}

it('tells its start twice: at once, and with the first choice of the sheet', async () => {
  const { changes } = open()
  expect(changes).toEqual([{ options: null, fromEarlyToLate: '1', fromLowToHight: null }])
  await vi.advanceTimersByTimeAsync(100)
  expect(changes).toEqual([changes[0], changes[0]])

  const trains = open({ checkGT: true })
  await vi.advanceTimersByTimeAsync(100)
  expect(trains.changes.map(({ options }) => options?.flat().map(({ text }) => text))).toEqual([
    undefined,
    ['不限', '高铁'],
  ])
})

it('sorts by one thing at a time, and turns round at the next tap', async () => {
  const { bar, changes, tabs } = open()
  const seen = [tabs()]
  for (const tab of [2, 2, 1, 1]) {
    await bar.findAll('[role=toolbar] button')[tab].trigger('click')
    seen.push(tabs())
  }
  expect(seen.map((texts) => texts.slice(1))).toEqual([
    ['从早到晚', '价格'],
    ['出发时间', '从低到高'],
    ['出发时间', '从高到低'],
    ['从早到晚', '价格'],
    ['从晚到早', '价格'],
  ])
  expect(changes.at(-1)).toEqual({ options: null, fromEarlyToLate: '2', fromLowToHight: null })
})

it('keeps a limit that is only a toggle', async () => {
  const { bar, changes } = open({ tsFilght: true })
  await vi.advanceTimersByTimeAsync(100)
  const unlimited = columns.map(({ children }) => [children[0]])
  bar.getComponent({ name: 'TreeSelect' }).vm.$emit('confirm', Object.assign(unlimited, { tsFilght: true }))
  await flushPromises()
  expect(changes.at(-1)?.options).toMatchObject({ tsFilght: true })
  expect(bar.get('[role=toolbar] button').attributes('aria-pressed')).toBe('true')
})
