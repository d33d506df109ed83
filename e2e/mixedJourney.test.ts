/*
 * Follows sample journeys through the order detail page, cancelling one part of a mixed journey,
 * confirming and changing a hotel stay, and issuing an itinerary. The ids come from the samples,
 * and detailOf turns one into the address of its page. Only the first test reaches its journey
 * through the list.
 */
import { expect, it } from 'vitest'
import { sentCode } from '../host/server/world/account/accounts'
import { findJourney } from '../host/server/world/order/journeys'
import { mixed } from '../host/server/world/samples/mixedJourneys'
import { orders } from '../host/server/world/samples/orders'
import { openPhone, press, server } from './phone'

/**
 * The page takes its argument as JSON within the query, so an id of 5 travels as {"id":5}, with
 * URLSearchParams escaping the braces and quotes.
 */
const detailOf = (id: number) =>
  `/order/detail?${new URLSearchParams({ routeParams: JSON.stringify({ id }) })}`

it('opens a mixed journey from the list, cancels its car and submits the rest', async () => {
  const pages = await openPhone({ entry: 'ORDER' })
  const card = pages.getByRole('button', { name: /CA1315.*珠海香洲总站/ })
  // The list loads further pages as its end comes near.
  const isListed = () =>
    pages.evaluate(() => window.scrollTo(0, document.body.scrollHeight)).then(() => card.count())
  await expect.poll(isListed, { timeout: 30_000 }).toBe(1)
  await card.click()

  await pages.getByText('¥3103.00').waitFor()
  await press(/^用车.*展开/)
  await press('取消用车订单')
  await press('确定')
  await pages.getByText('取消费：0.00元').waitFor()
  // The fee is put in an alert of its own. Filtering by its text keeps the press off the 确定 of
  // another alert.
  await pages
    .getByRole('alertdialog')
    .filter({ hasText: '0.00元' })
    .getByRole('button', { name: '确定' })
    .click()
  await press('确认')
  // The fee is 0.00, so the car's whole price comes off the total: 3103.00 - 2932.00 = 171.00.
  await pages.getByText('¥2932.00').waitFor()

  await press('提交')
  await pages.getByRole('textbox', { name: '出差目的' }).click()
  await press('确认')
  await press('确定')
  await pages.getByRole('alertdialog').getByRole('button', { name: '确定' }).click()
  await pages
    .getByRole('region', { name: '订单状态' })
    .getByText(/[待已]订妥/)
    .waitFor()
  // The cancelled car stays on the journey with the status CAN; it isn't removed.
  expect(findJourney(server.world, mixed.everything).carItemVOList).toMatchObject([{ resStatus: 'CAN' }])
})

it("confirms a hotel's guarantee and exchanges two of its guests", async () => {
  const pages = await openPhone({ client: 'android', path: detailOf(mixed.twoRooms) })
  await press('确定')
  // The code is the server's own constant, so no message has to be read for it.
  await pages.getByLabel('验证码').fill(sentCode)
  await press('提交')
  await press(/^酒店.*验证成功/)

  await press('修改订单')
  await press('更换')
  await pages.getByRole('radio', { name: '刘洋' }).click()
  await press('完成')
  await press('确定')
  await press('修改')
  await press(/^酒店.*展开/)
  await press('修改详情')
  await pages.getByText('修改中').waitFor()
  // The locator ".." climbs from the label to its parent, whose text holds both names. The pattern
  // also fixes who is who: 刘洋 checks in and 欧阳若兰 shares the room.
  expect(await pages.getByText('房间: 1').locator('..').textContent()).toMatch(
    /入住人：刘洋.*同住人：欧阳若兰/,
  )
})

it('issues an electronic itinerary and sends it again', async () => {
  const pages = await openPhone({ path: detailOf(orders.withLounge) })
  await press(/电子行程单/)
  await pages.getByRole('heading', { name: '机票 张伟' }).waitFor()
  await pages.getByRole('textbox', { name: '公司配置' }).click()
  await press('确认')
  await press('申请开具')
  await pages.getByText('提交申请成功！').waitFor()

  await press('重发邮件')
  await pages.getByLabel('收件人邮箱').fill('zhangwei@example.com')
  await press('发送')
  await pages.getByText('发送成功！').waitFor()
})
