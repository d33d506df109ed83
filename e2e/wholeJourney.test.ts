/*
 * Takes one journey through the phone pages: four bookings are added in turn, sent for approval,
 * passed by a second user and paid for by the first. The booking functions press what is on the
 * page and open none themselves, so each has to start where the one before has left the pages.
 * Along the way the test compares what the pages show with the server's own record of the journey.
 */
import type { Frame } from 'playwright-core'
import { expect, it } from 'vitest'
import { openPhone, press, server } from './phone'

async function bookFlight(pages: Frame) {
  await press('下一步')
  await press('到达城市')
  await press('上海')
  await press('查 询')
  await press(/首都/)
  await press('订')
  await pages.getByRole('checkbox', { name: '我已确认' }).click()
  await press('预 订')
  // Without an insurance.
  await press('取消')
}

/** City and days are those of the flight. */
async function addHotel(pages: Frame) {
  await press('酒店')
  await press('查 询')
  await press(/全季酒店\(上海中心广场店\)/)
  await press(/高级大床房/)
  await press(/预付 仅剩3间/)
  await pages.getByRole('checkbox', { name: '我已阅读' }).click()
  await press('预订')
}

async function addTrain() {
  await press('火车票')
  await press('选择到达地')
  await press('北京')
  await press('查 询')
  await press(/G2 /)
  await press('订')
  await press('预 订')
}

async function addPickUp(pages: Frame) {
  await press('上海接机')
  await press(/下车地点/)
  await pages.getByPlaceholder('你要去哪里关键字').fill('外滩')
  await press(/^外滩 上海/)
  await press(/选择车型/)
  await press(/舒适型 首汽约车/)
  await press('预 订')
  await pages.getByText('用车信息').waitFor()
  await press('预 订')
  await press('确定')
}

async function passAsApprover(journeyNo: number) {
  const pages = await openPhone({ client: 'ios', user: 'chenjing', entry: 'APPROVAL' })
  const mark = pages.getByRole('checkbox', { name: `选择行程${journeyNo}` })
  // The checkbox carries the journey's number in its name, so it picks out the row whose button is
  // to be clicked.
  await pages.locator('.row', { has: mark }).getByRole('button').click()
  await press('通过')
  await pages.getByRole('textbox', { name: /原因/ }).fill('同意')
  await press('确定')
  await pages.getByText(`您已通过${journeyNo}的行程`).waitFor()
}

const stateIs = (pages: Frame, state: string | RegExp) =>
  pages.getByRole('region', { name: '订单状态' }).getByText(state).waitFor()

async function totalOf(pages: Frame) {
  // A foot that still shows ¥0 has no digit from 1 to 9 and is passed over, so the read waits for
  // a real total.
  const total = pages.locator('.velmora-foot .velmora-price').filter({ hasText: /[1-9]/ })
  return Number((await total.first().innerText()).replace('¥', ''))
}

it('takes a flight, a hotel, a train and a car in one journey through approval and payment', async () => {
  server.wish('business journeys: are paid online')
  const booking = await openPhone({ client: 'android', entry: 'FLIGHT' })
  // The shell has a page of its own after each order.
  const goOn = () => booking.page().getByRole('button', { name: '继续添加' }).click()
  // The flight goes first because the pick-up is offered for its city, 上海. The last booking is
  // followed by goOn as well, and 送审 is pressed on the page that this leads to.
  for (const book of [bookFlight, addHotel, addTrain, addPickUp]) {
    await book(booking)
    await goOn()
  }
  await press('送审')
  await booking.getByRole('textbox', { name: '出差目的' }).click()
  await press('确认')
  await press('确定送审')
  await stateIs(booking, '审批中')

  // This object is kept until after the payment, when airItemPayStatus is read from it, so the
  // server has to change its journeys in place.
  const [journey] = server.world.journeys
  const { journeyNo, airItemVOList, hotelItemVOList, trainItemVOList, carItemVOList } = journey
  expect([airItemVOList, hotelItemVOList, trainItemVOList, carItemVOList]).toMatchObject([
    [{}],
    [{}],
    [{}],
    [{}],
  ])
  await passAsApprover(journeyNo)

  const pages = await openPhone({ client: 'android', entry: 'ORDER' })
  await press(/CA1201.*G2/)
  await stateIs(pages, '已通过')
  // Read before paying, as it is the measure for both later totals. With 3000 in all and a ride of
  // 180 plus a fee of 20, the pay page must show 2800 and the paid order 3000 again.
  const total = await totalOf(pages)
  await press('支付')
  await pages.getByRole('radio', { name: '企业支付' }).click()
  // A ride is settled apart.
  const [{ price, serviceFee = 0 }] = carItemVOList!
  expect(await totalOf(pages)).toBe(total - Number(price) - Number(serviceFee))
  await press('确认并支付')
  await press('确定')
  await pages.getByText('支付成功').waitFor()
  await press('确认')
  await press('返回')

  await stateIs(pages, /[待已]订妥/)
  expect(await totalOf(pages)).toBe(total)
  expect(journey.airItemPayStatus).toBe('1')

  // The pay page is not among those behind.
  await pages.evaluate(() => history.back())
  await pages.waitForURL(/order\/detail.*orderByOthers/)
}, 180_000)
