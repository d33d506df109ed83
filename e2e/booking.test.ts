/*
 * Books flights through the pages, once from the login to the payment and once with the user
 * leaving while the order is out. Both cases end by looking at `server.world.journeys`, where the
 * newest journey stands first. The steps have to keep their order, since each press needs the page
 * that the one before it opened.
 */
import { expect, it } from 'vitest'
import { openPhone, press, searchFlightsTo, server } from './phone'

it('books a flight for a colleague and pays it', async () => {
  const pages = await openPhone({ client: 'browser', user: '', path: '/login' })

  await pages.getByPlaceholder('请输入公司编码').fill('beichen')
  await pages.getByPlaceholder('请输入用户名').fill('liuyang')
  await pages.getByPlaceholder('请输入密码').fill('velmora')
  // Looks for the box that isn't ticked yet, so the click can't take a tick away.
  await pages.getByRole('checkbox', { checked: false }).click()
  await press('登 录')
  await press('机票')

  await press('添加常客')
  await pages.getByRole('checkbox', { name: '张伟' }).click()
  await press('添 加')
  await press('下一步')

  await pages.getByText('因私').click()
  await searchFlightsTo('上海')
  await pages.getByRole('button', { name: '首都' }).first().click()
  await press('订')

  await pages.getByRole('checkbox', { name: '我已确认' }).click()
  await press('预 订')
  // Without an insurance.
  await press('取消')

  await press('支付')
  await pages.getByRole('radio', { name: '支付宝支付' }).click()
  await press('确认并支付')
  await press('确定')
  await press('付款')
  await press('已成功支付')

  await pages.waitForURL(/#\/order\/detail/)
  // Only the colleague travels, not the user who signed in and booked.
  expect(server.world.journeys[0]).toMatchObject({
    allPsgNames: '张伟',
    airItemPayStatus: '1',
    jourState: '5',
  })
})

it('orders a flight once, though the user steps back and forward while the order is out', async () => {
  const pages = await openPhone({ entry: 'FLIGHT' })
  const before = server.world.journeys.length
  const flight = pages.getByRole('button', { name: '首都' }).first()
  await press('下一步')
  await searchFlightsTo('上海')
  await flight.click()
  await press('订')
  await pages.getByRole('checkbox', { name: '我已确认' }).click()

  // Six seconds without an answer leave time for the steps back and forward.
  server.trouble('createJourney', { slow: 6000 })
  await press('预 订')
  await press('取消')
  // Going back any sooner could leave the page before the order is sent.
  await expect.poll(() => server.requests.at(-1)?.url).toContain('createJourney')
  await pages.evaluate(() => history.back())
  await flight.waitFor()
  await pages.evaluate(() => history.go(2))

  // The answer arrives when its page has been left, so the user is told by a message and stays on
  // the list of flights.
  await pages.getByText('订单已生成，请到订单列表查看').waitFor()
  expect(pages.url()).toContain('flightList')
  // Exactly one more: stepping forward must not send the order again.
  expect(server.world.journeys).toHaveLength(before + 1)
})
