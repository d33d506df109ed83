/*
 * Walks hotel bookings from the traveller choice to the order, then checks the outcome on the
 * screen and in the server's journeys or requests. openQuery leaves a test on the query form with
 * Shanghai chosen, choosePrepaidRoom goes on from such a form to a prepaid rate, and agreeAndOrder
 * accepts the terms and presses the booking button. They have to run in that order, since each
 * presses what the step before it has brought up.
 */
import type { Frame } from 'playwright-core'
import { expect, it } from 'vitest'
import { openPhone, press, server } from './phone'

const slow = { timeout: 90_000 }

/** From the traveller choice to a query for Shanghai. */
async function openQuery(client: 'ios' | 'android' | 'browser', ...names: string[]) {
  const pages = await openPhone({ client, user: 'liuyang', path: '/hotel/query' })
  await press('添加常客')
  for (const name of names) await pages.getByRole('checkbox', { name }).click()
  await press('添 加')
  await press('下一步')
  await press('请选择入住城市')
  await press('上海')
  return pages
}

async function agreeAndOrder(pages: Frame) {
  await pages.getByRole('checkbox', { name: '我已阅读' }).click()
  await press('预订')
}

it('books a room above the cap, with a reason', slow, async () => {
  const pages = await openQuery('browser', '张伟')
  await press('查 询')
  await press(/全季酒店\(上海中心广场店\)/)
  await press(/行政套房/)
  await press('¥660.00 违背')

  // This first attempt has to be refused, because the rate breaks the policy and no reason is
  // given yet. The terms are not ticked again afterwards, so the second press of 预订 relies on the
  // tick made here.
  await agreeAndOrder(pages)
  await pages.getByText('请填写违背原因').waitFor()
  await press('确认')
  await press(/请选择违背原因/)
  await press('确认')
  await press('预订')

  await pages.getByText('全季酒店(上海中心广场店) 共1晚').waitFor()
  const [journey] = server.world.journeys
  expect(pages.url()).toContain(`journeyNo=${journey.journeyNo}`)
  // A rate that breaks the policy is stored with isDenyTravelPolicy '0', not '1', next to the
  // chosen reason.
  expect(journey.hotelItemVOList).toMatchObject([
    {
      amount: 660,
      policyPrice: '160.00',
      isDenyTravelPolicy: '0',
      denyTravelPolicyReason: '标准内酒店已满房',
    },
  ])
})

it('books two rooms with a card as their guarantee', slow, async () => {
  const pages = await openQuery('ios', '张伟', '刘洋')
  await press('增加房间')
  await press('查 询')
  await press(/全季酒店\(上海中心广场店\)/)
  await press(/商务双床房/)
  await press('¥400.00 现付')

  await press(/酒店担保/)
  // Each of these fields opens a dialog that already has a choice in place, so 确认 alone fills it.
  // Without the wait for the dialog to be hidden, the next click could still meet the closing one.
  for (const title of ['信用卡类型', '发卡行', '证件类型', '有效期至']) {
    await pages.getByRole('textbox', { name: title }).click()
    await press('确认')
    await pages.getByRole('dialog').waitFor({ state: 'hidden' })
  }
  const card = {
    卡号: '6222020000000001',
    持卡人姓名: '刘洋',
    证件编号: '110105199003070211',
    CVV: '123',
    电话号码: '13800010002',
  }
  for (const [name, value] of Object.entries(card)) await pages.getByRole('textbox', { name }).fill(value)
  // A double tap, which must not step back past the booking form.
  await pages.getByRole('button', { name: '完成' }).evaluate((button: HTMLElement) => {
    // The second click comes from a timer, so it runs in a later task, when the handlers of the
    // first click have finished. Clicks made inside the page also skip Playwright's wait for a
    // button that can be hit.
    button.click()
    setTimeout(() => button.click())
  })
  await agreeAndOrder(pages)

  // The journey reaches the server some time after the press, so it is polled instead of read
  // once. Two travellers in two rooms must get the room numbers 1 and 2.
  await expect
    .poll(() => server.world.journeys[0].hotelItemVOList, { timeout: 20_000 })
    .toMatchObject([
      {
        roomCount: 2,
        roomType: '商务双床房',
        passengerVOList: [{ roomSerialNumber: 1 }, { roomSerialNumber: 2 }],
      },
    ])
  // page() is the outer page, so this looks for the number in the shell's own document and not in
  // the pages' frame.
  await pages.page().getByText(String(server.world.journeys[0].journeyNo)).first().waitFor()
})

it('finds a hotel by a keyword and on the map, and the way from it', slow, async () => {
  const pages = await openQuery('android', '张伟')
  await press('查 询')
  await press('关键词/酒店名称/位置')
  await pages.getByPlaceholder('地点/品牌/酒店名称').fill('如家')
  await press('如家 品牌')
  await press('地图')
  const marker = pages.getByRole('button', { name: '¥158' })
  // Hovering scrolls the marker into view and waits until it stands still, so the box measured
  // next is its resting place.
  await marker.hover()
  const { mouse } = pages.page()
  const { x, y } = (await marker.boundingBox())!
  // The drag runs from (60, 700) to (90, 660), which is 30 to the right and 40 up, so the marker
  // must move by +30 and -40. closeTo with precision 0 accepts less than half a pixel of
  // difference.
  await mouse.move(60, 700)
  await mouse.down()
  await mouse.move(90, 660, { steps: 2 })
  await mouse.up()
  expect(await marker.boundingBox()).toMatchObject({
    x: expect.closeTo(x + 30, 0),
    y: expect.closeTo(y - 40, 0),
  })
  await marker.click()
  await press(/如家酒店\(上海科技园店\)/)

  await press(/查看地图/)
  await pages.getByRole('tab', { name: '美食' }).click()
  await press('从酒店出发')
  await pages.getByText(/步行距离.+公里 \d+分钟/).waitFor()
})

async function choosePrepaidRoom() {
  await press('查 询')
  await press(/全季酒店\(上海中心广场店\)/)
  await press(/高级大床房/)
  await press(/预付 仅剩3间/)
}

it(
  'offers no form of other nights on a step forward, and no room of a finished order on a step back',
  slow,
  async () => {
    const pages = await openQuery('browser', '张伟')
    // history.go returns before the move has happened, so each step is paired with a wait for the
    // page it leads to.
    const step = (delta: number) => pages.evaluate((steps) => history.go(steps), delta)
    await choosePrepaidRoom()
    await pages.getByRole('checkbox', { name: '我已阅读' }).waitFor()
    await step(-1)
    await pages.getByRole('button', { name: /高级大床房/ }).waitFor()
    await press(/1晚/)
    const days = pages.getByRole('dialog').getByRole('button', { name: /\d+月\d+日/, disabled: false })
    // The indexes count from zero among the days that can be chosen. From index 3 to index 8 is
    // five nights, which the page must then show as 5晚.
    await days.nth(3).click()
    await days.nth(8).click()
    await pages.getByText('5晚', { exact: true }).first().waitFor()
    // The entry ahead still has the booking address, but its form was made for one night. The room
    // and the rate must therefore be on offer again, now for five nights.
    await Promise.all([pages.waitForURL(/hotelBook/), step(1)])
    await press(/高级大床房/)
    await press(/预付 仅剩3间/)
    await agreeAndOrder(pages)

    await pages.getByText('全季酒店(上海中心广场店) 共5晚').waitFor()
    // One step back from the finished order has to reach the query form, passing over the room
    // list and the booking form.
    await step(-1)
    await pages.getByRole('button', { name: '查 询' }).waitFor()
  },
)

it('books the stay of a travel order’s plan', slow, async () => {
  const pages = await openPhone({ client: 'browser' })
  await press('出差单')
  await press(/待使用/)
  // The second button, index 1, leads to a hotel query that the plan has already filled in, so 查 询
  // can be pressed without choosing a city.
  await pages.getByRole('button', { name: '去预订' }).nth(1).click()
  await choosePrepaidRoom()
  await agreeAndOrder(pages)

  await pages.getByText('全季酒店(上海中心广场店) 共5晚').waitFor()
  // The link to the travel order is checked in the request that was sent. If no such request came,
  // the optional chaining gives undefined and the match fails.
  expect(
    server.requests.find(({ url }) => url.includes('createHotelItem'))?.data?.requestObject,
  ).toMatchObject({
    bizTripSlipId: 70_201,
    bizTripSlipHotelId: 7_020_130,
  })
})

it('adds a second stay to a private journey, and pays for both', slow, async () => {
  const pages = await openQuery('browser', '张伟')
  await press('因私')
  await choosePrepaidRoom()
  await agreeAndOrder(pages)

  await press('酒店')
  await press('请选择入住城市')
  await press('上海')
  await choosePrepaidRoom()
  await agreeAndOrder(pages)

  await press('支付')
  // The second stay joined the first one's journey, so a single payment has to cover both.
  await pages.getByText('¥700.00').waitFor()
  await pages.getByRole('radio', { name: '支付宝支付' }).click()
  await press('确认并支付')
  await press('付款')
  await press('已成功支付')
  await pages.waitForURL(/#\/order\/detail/)
  expect(server.world.journeys[0]).toMatchObject({
    airItemPayStatus: '1',
    hotelItemVOList: [
      { prePayStatus: '1' },
      { prePayStatus: '1', arriveLastTime: expect.stringMatching(/^\d\d:00$/) },
    ],
  })
})
