import { expect, it } from 'vitest'
import { router } from '@/core/router'
import { paramsOf, withParams } from './routeParams'

it('hands a record to a page', () => {
  const record = { id: '88', name: 'A&B=?#中' }
  expect(paramsOf(router.resolve(router.resolve(withParams('OrderDetail', record)).fullPath))).toEqual(record)
})

it.each([null, '', '{"id":', 'null', '5'])('reads %j as an empty record', (routeParams) =>
  expect(paramsOf({ query: { routeParams } })).toEqual({}),
)
