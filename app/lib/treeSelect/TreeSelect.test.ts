/*
 * Drives the sheet by the texts on its buttons and options, and compares what it confirms with
 * positions in `items`. `tap` searches the whole document, so the sheet is attached to the body
 * and unmounted at the end of a test; a sheet left behind would be found first by the next one.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { TreeSelect } from '.'

const column = (text: string) => ({
  text,
  children: ['不限', '一', '二'].map((name) => ({ text: name, value: text + name })),
})
const items = [column('甲'), column('乙')]

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

async function tap(text: string) {
  const elements = [
    ...document.querySelectorAll<HTMLElement>('.velmora-treeSelect :is(button, .treeSelect-select-item)'),
  ]
  elements.find((element) => element.textContent?.trim() === text)!.click()
  await flushPromises()
}

function mountSheet(props: Record<string, unknown> = {}) {
  const sheet = mount(TreeSelect, { props: { items, ...props }, attachTo: document.body })
  // Reads the payload of the latest confirm, and throws if there was none.
  return { sheet, confirmed: () => sheet.emitted('confirm')!.at(-1)![0] as unknown[] }
}
/**
 * Takes one list of positions per column: `options([2, 1], [0])` is 二 and 一 of 甲, then 不限 of 乙.
 */
const options = (...positions: number[][]) =>
  positions.map((chosen, index) => chosen.map((position) => items[index].children[position]))

it('confirms once by itself, then at "查看结果" in the order chosen', async () => {
  const { sheet, confirmed } = mountSheet({ tsFilght: true })
  expect(sheet.emitted()).toEqual({})
  // The sheet's own first confirm waits for a timer of 0 ms, so mounting alone emits nothing.
  vi.advanceTimersByTime(0)
  expect(confirmed()).toEqual(options([0], [0]))
  expect(sheet.emitted('update:show')).toEqual([[false]])

  // In 甲 the taps give [2, 1]. In 乙 the second tap on 一 takes it back, and the column returns to
  // 不限, position 0.
  for (const text of ['二', '一', '乙', '一', '一', '中转', '查看结果']) await tap(text)
  // The confirmed array carries `tsFilght` as a property beside its columns; the spread compares
  // the columns alone.
  expect([...confirmed()]).toEqual(options([2, 1], [0]))
  expect(confirmed()).toMatchObject({ tsFilght: true })
  expect(confirmed()).not.toHaveProperty('hideShare')

  await tap('清空筛选')
  await tap('查看结果')
  expect(confirmed()).toEqual(options([0], [0]))
  sheet.unmount()
})

it('works on the list of its caller', async () => {
  const defaultValue = [[1], [0]]
  const { sheet } = mountSheet({ defaultValue })
  const clear = document.querySelector('.treeSelect-bottom > button')!
  // A choice that comes with `defaultValue` leaves the button gray; the tap on 二 makes it plain.
  expect(clear.className).toContain('gray')
  await tap('二')
  expect(defaultValue).toEqual([[1, 2], [0]])
  expect(clear.className).toContain('plain')
  await tap('不限')
  // 不限 excludes the other options of its column, so [1, 2] becomes [0], still in the caller's own
  // array.
  expect(defaultValue).toEqual([[0], [0]])
  sheet.unmount()
})

it('shows the columns that the page gives it later', async () => {
  const { sheet, confirmed } = mountSheet({ items: [] })
  await sheet.setProps({ items })
  await tap('一')
  await tap('查看结果')
  expect([...confirmed()]).toEqual(options([1], [0]))
  sheet.unmount()
})
