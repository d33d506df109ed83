/*
 * Pins down which values count as missing or empty, and what the small list and record operations
 * promise. One shared list of samples runs through the four predicates of the table, whose rows
 * name the samples that pass, in sample order. The remaining tests build their own input.
 */
import { expect, it, vi } from 'vitest'
import {
  _debounce,
  arraySort,
  ckeckoutDataIsNull,
  deepCopy,
  hasValue,
  isEmpty,
  isEmptyObject,
  isNotEmptyArray,
  nullStr,
  nullStrToEmpty,
} from './values'

const values = [undefined, null, '', [], {}, 0, false, 'a', ['a'], { a: undefined }, { a: null }]

// The comparison is strict because `toEqual` would take `{ a: undefined }` for `{}`.
it.each([
  ['isEmpty', isEmpty, [undefined, null, '', []]],
  ['isEmptyObject', isEmptyObject, [undefined, null, '', [], {}, 0, false]],
  ['isNotEmptyArray', isNotEmptyArray, [['a']]],
  ['ckeckoutDataIsNull', ckeckoutDataIsNull, ['', [], 0, false, 'a', ['a'], { a: null }]],
])('%s', (_, test, passing) => expect(values.filter(test)).toStrictEqual(passing))

it('takes the texts "null" and "undefined" for missing values', () => {
  expect([null, 'null', 'undefined', '', '0', 0].map(hasValue)).toEqual([
    false,
    false,
    false,
    true,
    true,
    true,
  ])
})

it('replaces missing values, and "--" only where asked', () => {
  expect([null, '--', 0].map(nullStrToEmpty)).toEqual(['', '--', 0])
  expect([null, '--', 0].map(nullStr)).toEqual(['', '', 0])
})

it('copies dates, shared records and cycles', () => {
  const day = new Date(2025, 2, 7)
  const shared = { day }
  const source = { list: [shared, shared], day, self: {} }
  source.self = source
  const copy = deepCopy(source)
  expect(copy).toEqual(source)
  expect(copy.self).toBe(copy)
  expect(copy.list[0]).toBe(copy.list[1])
  expect(copy.list[0]).not.toBe(shared)
  expect(copy.day).not.toBe(day)
  // The same date is reached through the list and directly, and still gets a single copy.
  expect(copy.list[0].day).toBe(copy.day)
})

it('lets only the last call of a burst through', () => {
  vi.useFakeTimers()
  const search = vi.fn()
  const typed = _debounce<string>(search, 300)
  typed('b')
  // One millisecond short of the delay: 'bj' cancels the timer of 'b' and starts a new wait of
  // 300.
  vi.advanceTimersByTime(299)
  typed('bj')
  vi.advanceTimersByTime(300)
  expect(search.mock.calls).toEqual([['bj']])
  vi.useRealTimers()
})

it('sorts by number, not by text, and keeps equal ones in order', () => {
  // As texts, '1000' would come before '90'. The second call gets the list already sorted by the
  // first, and the two prices of 90 still keep their order.
  const list = [{ price: '1000' }, { price: '90', id: 1 }, { price: 90, id: 2 }]
  expect(arraySort(list, 'price').map(({ id }) => id)).toEqual([1, 2, undefined])
  expect(arraySort(list, 'price', false).map(({ id }) => id)).toEqual([undefined, 1, 2])
})
