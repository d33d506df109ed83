/*
 * Stores each value, then reads it back: 0 and the empty text return undefined.
 */
import { expect, it } from 'vitest'
import { getLocalData, setLocalData } from './storage'

it.each([
  [{ id: 1 }, { id: 1 }],
  [0, undefined],
  ['', undefined],
])('reads %j as %j', async (value, read) => {
  setLocalData('key', value)
  expect(await getLocalData('key')).toEqual(read)
})
