import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { reactive } from 'vue'
import type { BookingParams } from '@/core/records/booking'
import TravelOrderCell from './TravelOrderCell.vue'

it.each<[BookingParams, text: string, required: boolean | undefined, change: unknown[] | undefined]>([
  [{}, '非必填', false, []],
  [{ isfromTravelOrderToBook: true }, '必填', true, undefined],
  [{ isfromTravelOrderToBook: true, travelOrderId: 7 }, '7', undefined, undefined],
  [{ travelOrderId: 7 }, '7', undefined, []],
  [{ travelOrderId: 7, addJourney: true }, '7', undefined, [7]],
])('for %o shows "%s"', async (params, text, required, change) => {
  const moduleParams = reactive(params)
  const cell = mount(TravelOrderCell, { props: { moduleParams } })
  expect(cell.get('.velmora-row-value').text()).toBe(text)
  expect(moduleParams.isRequiredTravelorder).toBe(required)
  await cell.get('.velmora-row-main').trigger('click')
  expect(cell.emitted('change')).toEqual(change && [change])
})

it('forgets the order with its item', async () => {
  const moduleParams = reactive<BookingParams>({ travelOrderId: 7, travelOrderItemId: 70 })
  await mount(TravelOrderCell, { props: { moduleParams } }).get('[aria-label=删除出差单]').trigger('click')
  expect(moduleParams).toEqual({ isRequiredTravelorder: false })
})
