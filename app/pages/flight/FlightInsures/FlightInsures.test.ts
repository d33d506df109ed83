/*
 * Drives the insurance page from a booking whose segment already has product 1 confirmed with
 * three copies. The test ticks and counts on the page, then reads the flight store, which should
 * change on a confirmation that is accepted and stay as it was on one that is refused.
 */
import { beforeEach, expect, it } from 'vitest'
import { useFlightStore } from '@/core'
import { openPage, outside, route, startFlightBooking, tap, toasts } from '@host/testing'

const product = (infoId: number, insureMaxNum = 3) => ({
  infoId,
  name: `保险${infoId}`,
  salePrice: 20,
  insureMaxNum,
})
const segment = { depCityName: '北京', arriveCityName: '上海', airportInfo: 'PEKSHA' }

beforeEach(() => {
  startFlightBooking({
    insures: { insureInfoVOList: [product(1), product(2, 1), product(3), product(4)] },
    selInsures: [[{ ...segment, insuresData: [{ ...product(1), count: 3 }] }]],
  })
})

const chosen = () =>
  useFlightStore().flightParams.selInsures![0][0].insuresData.map(({ infoId, count }) => [infoId, count])

it('takes at most three products, each with its copies', async () => {
  const page = await openPage({ name: 'FlightInsures', query: { groupIndex: 0, segIndex: 0 } })
  const boxes = page.findAll('[role=checkbox]')
  expect(boxes.map((box) => box.attributes('aria-checked'))).toEqual(['true', 'false', 'false', 'false'])

  for (const box of boxes.slice(1)) await box.trigger('click')
  await tap('确认')
  expect(toasts()).toContain('最多可勾选三个保险产品')
  expect([chosen(), route().name]).toEqual([[[1, 3]], 'FlightInsures'])

  await boxes[2].trigger('click')
  for (const details of page.findAll('[aria-expanded]')) await details.trigger('click')
  const [more, less] = ['增加', '减少'].map((name) => page.findAll(`[aria-label=${name}]`))
  // Product 1 is already at its limit of 3, so adding does nothing and taking one off leaves 2.
  // Product 2 has a limit of 1 and stays there. Product 4 goes from 1 to 2.
  await more[0].trigger('click')
  await less[0].trigger('click')
  await more[1].trigger('click')
  await more[3].trigger('click')
  await tap('确认')
  expect(chosen()).toEqual([
    [1, 2],
    [2, 1],
    [4, 2],
  ])
  expect(route().path).toBe(outside)
})
