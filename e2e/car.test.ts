/*
 * Orders a car in two ways: a reserved ride between two chosen points, and a pick-up that belongs
 * to a flight already booked. Both share `orderCarTo` for the destination, the type of car and the
 * order itself. The result is polled in `server.world`, since the ride may be entered some time
 * after the last press.
 */
import type { Frame } from 'playwright-core'
import { expect, it } from 'vitest'
import { segmentsOf } from '../host/server/world/cars'
import { findJourney } from '../host/server/world/order/journeys'
import { orders } from '../host/server/world/samples/orders'
import { openPhone, press, server } from './phone'

async function orderCarTo(pages: Frame, keyword: string, place: RegExp) {
  await press(/下车地点/)
  await pages.getByPlaceholder('你要去哪里关键字').fill(keyword)
  await press(place)
  await press(/选择车型/)
  await press(/舒适型 首汽约车/)
  await press('预 订')
  // Both pages have a button 预 订. Waiting for this text makes the second press land on the second
  // page.
  await pages.getByText('用车信息').waitFor()
  await press('预 订')
  await press('确定')
}

it('reserves a ride between two points of the map', { timeout: 90_000 }, async () => {
  const pages = await openPhone({ entry: 'CAR-CHOOSE-PSG' })
  await press('下一步')
  await pages.getByRole('tab', { name: '预约用车' }).click()
  await press(/出发时间/)
  // A later month; in December that takes the next year.
  for (const name of ['月', '年']) await pages.getByRole('spinbutton', { name }).press('ArrowDown')
  await press('确定')

  await press(/上车地点/)
  const pin = pages.locator('.pin')
  // The pin has to have its first address before the map is moved, or the change below would prove
  // nothing.
  await pin.getByText('天安门').waitFor()
  // Puts the mouse on the map, counted from the map's corner; the move below counts from the
  // window's. The five steps make it a drag rather than a jump.
  await pages.locator('.ground').hover({ position: { x: 300, y: 100 } })
  const { mouse } = pages.page()
  await mouse.down()
  await mouse.move(20, 380, { steps: 5 })
  await mouse.up()
  await pin.getByText('天安门').waitFor({ state: 'detached' })
  // The test doesn't know beforehand where the drag ends, so it reads the address and expects the
  // same one in the order.
  const start = (await pin.innerText()).trim()
  await press(new RegExp(`^${start}`))

  await orderCarTo(pages, '中关', /^中关村/)
  await expect
    .poll(() => server.world.journeys[0].carItemVOList, { timeout: 20_000 })
    .toMatchObject([{ serviceType: 'YY', startPosAddress: start, endPosAddress: '中关村', vendorCode: 'SQ' }])

  // This button belongs to the page around the frame, so it isn't looked for in `pages`.
  await pages.page().getByRole('button', { name: '查看订单' }).click()
  await pages.getByText(`${start}-中关村`).waitFor()
})

it('adds a pick-up to the flight of an order', { timeout: 90_000 }, async () => {
  const pages = await openPhone({ entry: 'ORDER-DETAIL', argument: { journeyNo: orders.roundTrip } })
  await press('上海接机')
  // The flight settles where the ride starts, so the user can't change it.
  await pages.getByRole('button', { name: '上海虹桥国际机场T2', disabled: true }).waitFor()
  await orderCarTo(pages, '外滩', /^外滩 上海/)

  const journey = findJourney(server.world, orders.roundTrip)
  const [flight] = segmentsOf(journey)
  // Nobody enters a time: the pick-up takes the flight's arrival.
  await expect
    .poll(() => journey.carItemVOList, { timeout: 20_000 })
    .toMatchObject([{ serviceType: 'JJ', pickupDateTime: flight.arriveTime, endPosAddress: '外滩' }])
  expect(flight.pickUp).toBe('1')
})
