/*
 * Takes sample orders through approval, withdrawal, cancelling, submission and the start of a
 * payment. cardOf and scrollTo find an order in the list, stateIs waits for the state that its
 * page shows, and findJourney gives the server's own record to compare with. The longer flows wait
 * for a new state or message before they go on, so a press doesn't meet the page of the step
 * before.
 */
import type { Frame, Locator } from 'playwright-core'
import { expect, it } from 'vitest'
import { findJourney } from '../host/server/world/order/journeys'
import { mixed } from '../host/server/world/samples/mixedJourneys'
import { orders } from '../host/server/world/samples/orders'
import { firstPayPwd } from '../host/server/world/order/submissions'
import { dateText } from '../host/server/world/clock'
import { openPhone, press, server } from './phone'

const stateIs = (pages: Frame, state: string | RegExp) =>
  pages.getByRole('region', { name: '订单状态' }).getByText(state, { exact: true }).waitFor()

/** The list's card of a journey, known by its first flight and that flight's day. */
function cardOf(pages: Frame, journeyNo: number, flight: string) {
  // Needs a journey with at least one flight; without one, the destructuring throws. The day in
  // the label tells apart two orders for the same flight number.
  const [{ departureDate }] = findJourney(server.world, journeyNo).airItemVOList!
  return pages.getByRole('button', { name: `${flight} ${dateText(Number(departureDate))}` })
}

/** The list loads further pages as its end comes near. */
async function scrollTo(pages: Frame, card: Locator) {
  const isListed = async () => {
    await pages.evaluate(() => window.scrollTo(0, document.body.scrollHeight))
    return card.count()
  }
  // Exactly one match is asked for, so a label shared by two cards fails here and doesn't open the
  // wrong order.
  await expect.poll(isListed, { timeout: 30_000 }).toBe(1)
}

/** The purposes load quietly behind the form, and the row opens its wheel once they are there. */
async function choosePurpose(pages: Frame) {
  const wheel = pages.getByRole('spinbutton')
  const opens = async () => {
    // The field is clicked only while no wheel is open, so a later round doesn't click behind the
    // sheet. Before the purposes have arrived the click opens nothing, the count stays 0, and the
    // poll tries again after 500 ms.
    if (!(await wheel.count())) await pages.getByRole('textbox', { name: '出差目的' }).click()
    return wheel.count()
  }
  await expect.poll(opens, { interval: 500, timeout: 30_000 }).toBe(1)
  await press('确认')
}

it('finds an order, sends it for approval, withdraws it and cancels it', async () => {
  const pages = await openPhone({ entry: 'ORDER' })
  await pages.getByText('下单日期').first().waitFor()
  await press(/所有状态/)
  await press('计划中')
  const card = cardOf(pages, orders.roundTrip, 'MU5104')
  await scrollTo(pages, card)
  await card.click()

  await press('送审')
  await choosePurpose(pages)
  await press('确定送审')
  await pages.getByText('提交送审成功！').waitFor()
  await press('确认')
  await stateIs(pages, '审批中')

  await press('撤回送审')
  await pages.getByPlaceholder('撤回送审原因').fill('会议改期')
  await press('确定')
  await press('确认')
  await stateIs(pages, '计划中')

  await press('取消')
  await press('确定')
  await press('确认')
  await stateIs(pages, '已取消')
  // The purpose sent for approval stays on the journey through both the withdrawal and the
  // cancelling.
  expect(findJourney(server.world, orders.roundTrip)).toMatchObject({
    jourState: '0',
    travelPurpose: '客户拜访',
  })
})

it('submits a flight with its purpose and the password, and finds it booked in the list', async () => {
  const routeParams = JSON.stringify({ id: orders.withPassword })
  const pages = await openPhone({
    client: 'harmony',
    path: `/order/detail-s?${new URLSearchParams({ routeParams })}`,
  })
  await pages.getByText('PEK 首都国际机场T3').waitFor()

  await press('提交')
  await choosePurpose(pages)
  await press('提交订单')
  await press('确定')
  const gate = pages.getByRole('dialog', { name: '请输入交易密码' })
  // The search stays inside the dialog, because the detail page has a button named 提交 as well.
  await gate.getByLabel('交易密码').fill(firstPayPwd)
  await gate.getByRole('button', { name: '提交' }).click()
  await pages.getByText('提交订单成功！').waitFor()
  await press('确认')
  await stateIs(pages, /[待已]订妥/)

  // The detail page was opened by its address, so 返回 has to lead to the list although the test
  // never visited it.
  await press('返回')
  const card = cardOf(pages, orders.withPassword, 'CZ3102')
  await scrollTo(pages, card)
  expect(await card.textContent()).toMatch(/[待已]订妥/)
})

it("doesn't let a double tap on a hotel's cancel button answer its question", async () => {
  const routeParams = JSON.stringify({ id: mixed.everything })
  const pages = await openPhone({ path: `/order/detail?${new URLSearchParams({ routeParams })}` })
  await pages.getByText('入住时间').first().click()
  const cancel = pages.getByRole('button', { name: '取消订单' })
  const confirm = pages.getByRole('button', { name: '确定', exact: true })

  // Where "确定" comes up; the page is then scrolled until the hotel's button lies there.
  await cancel.click()
  // The trial click waits until the button has come to rest, without answering. Escape then closes
  // the question, so the booking is still untouched.
  await confirm.click({ trial: true })
  const target = (await confirm.boundingBox())!
  await pages.page().keyboard.press('Escape')
  await confirm.waitFor({ state: 'hidden' })
  const place = (await cancel.boundingBox())!
  // Scrolling down moves the button up by the same distance. With the hotel's button at 900 and 确定
  // at 600, the page scrolls by 300 and the two share one height.
  await pages.evaluate((distance) => window.scrollBy(0, distance), place.y - target.y)

  const { touchscreen } = pages.page()
  const finger = [place.x + 10, target.y + 20] as const
  await touchscreen.tap(...finger)
  // Being in the document is enough here, so the second tap falls while the question is still
  // coming up. Waiting until the button could be hit would miss that moment.
  await confirm.waitFor({ state: 'attached' })
  await touchscreen.tap(...finger)
  await confirm.click({ trial: true })
  // This is the server's own object, through which the poll below sees the status change.
  const [hotel] = findJourney(server.world, mixed.everything).hotelItemVOList!
  expect(hotel.hotelBookStatus).not.toBe('CAN')

  // The same point now cancels the booking, which shows that the finger was over 确定 for the
  // earlier tap too.
  await touchscreen.tap(...finger)
  await expect.poll(() => hotel.hotelBookStatus).toBe('CAN')
})

it('brings the pay methods into view when it asks for one', async () => {
  // The status is set before the page opens, so the page already loads the journey with it.
  Object.assign(findJourney(server.world, mixed.everything), { airItemPayStatus: '0' })
  const routeParams = JSON.stringify({ journeyNo: mixed.everything })
  const pages = await openPhone({ path: `/order/pay?${new URLSearchParams({ routeParams })}` })
  // On so small a screen the pay methods start out behind or below the foot. The first check makes
  // sure of that; otherwise the second would prove nothing.
  await pages.page().setViewportSize({ width: 320, height: 568 })
  const methods = pages.getByRole('radiogroup', { name: '支付方式' })
  async function isAboveFoot() {
    const { y, height } = (await methods.boundingBox())!
    // The methods are clear of the foot when their lower edge is not below its top. With the foot
    // at 500 and a height of 120, a y of 400 gives 520 and fails, while 300 gives 420 and passes.
    return y + height <= (await pages.locator('footer').boundingBox())!.y
  }
  expect(await isAboveFoot()).toBe(false)
  await press('确认并支付')
  await pages.getByText('请选择支付方式').waitFor()
  expect(await isAboveFoot()).toBe(true)
})
