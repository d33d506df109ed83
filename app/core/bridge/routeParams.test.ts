/*
 * Checks that records survive the trip through an address, and that anything unfit in the query
 * gives the fallback.
 */
import { expect, it } from 'vitest'
import { router } from '@/core/router'
import { paramsOf, queryJson, withParams } from './routeParams'

it('hands a record to a page', () => {
  // Unencoded, `&`, `#` and the like would cut the query value short; resolving `fullPath` again
  // reads it back from the text.
  const record = { id: '88', name: 'A&B=?#中' }
  expect(paramsOf(router.resolve(router.resolve(withParams('OrderDetail', record)).fullPath))).toEqual(record)
})

it.each([null, '', '{"id":', 'null', '5'])('reads %j as an empty record', (routeParams) =>
  expect(paramsOf({ query: { routeParams } })).toEqual({}),
)

// The fallback's kind decides: without a list as fallback, `[1]` doesn't fit.
it.each([
  ['{"id":1}', undefined, { id: 1 }],
  ['[1]', undefined, undefined],
  ['[1]', [], [1]],
  ['{"id":1}', [], []],
  ['{"id":', { id: 0 }, { id: 0 }],
])('reads %s with the fallback %j as %j', (info, fallback, read) =>
  expect(queryJson({ query: { info } }, 'info', fallback!)).toEqual(read),
)
