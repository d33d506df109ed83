import type { Frame } from 'playwright-core'
import { expect, it } from 'vitest'
import { openPhone, press } from './phone'

/** The shell's controls stand beside the phone, on a screen that is wide enough. */
async function atDesk(pages: Frame) {
  const page = pages.page()
  await page.setViewportSize({ width: 1280, height: 900 })
  return {
    tap: (name: string) => page.getByRole('button', { name, exact: true }).click(),
    chooseUser: (user: string) => page.getByRole('combobox', { name: 'User' }).selectOption(user),
  }
}

const loadedAt = (pages: Frame) => pages.evaluate(() => performance.timeOrigin)

it('keeps one web view through the home icon, another flow and another user', async () => {
  const pages = await openPhone({ client: 'android', entry: 'FLIGHT' })
  const { tap, chooseUser } = await atDesk(pages)
  await pages.getByText('张伟').waitFor()
  const first = await loadedAt(pages)

  await press('首页')
  await tap('订单')
  await pages.getByText('下单日期').first().waitFor()

  // The same address again, with the last user's orders still on the screen.
  await chooseUser('wanghao')
  expect(await pages.page().locator('.tiles button').allInnerTexts()).not.toContain('机票')
  await tap('订单')
  await pages.getByText('暂无订单').waitFor()

  await press('首页')
  await tap('酒店')
  await pages.getByText('王浩').waitFor()
  expect(await pages.getByText('张伟').count()).toBe(0)
  expect(await loadedAt(pages)).toBe(first)
})

it('opens the flow that the shell asks for while a step back is under way', async () => {
  const pages = await openPhone({ entry: 'ORDER' })
  await pages.getByText('高铁G87').first().click()
  await pages.getByText('行程号').first().waitFor()
  await pages.evaluate("jsMethod.goBack(); jsMethod.routeType('FLY-REMIND')")
  await pages.getByText('乘机提醒').waitFor()
  expect(await pages.evaluate(() => [location.hash, history.state.back])).toEqual(['#/flyRemind', null])
})

it('signs out for nobody, and opens the sign-in', async () => {
  const pages = await openPhone({ client: 'browser', path: '/person' })
  const { tap, chooseUser } = await atDesk(pages)
  await pages.getByText('研发中心').waitFor()

  await chooseUser('')
  const next = pages.page().frameLocator('iframe')
  await next.getByPlaceholder('请输入公司编码').waitFor()
  await tap('我的')
  await next.getByText('成本中心').waitFor()
  expect(await next.getByText('研发中心').count()).toBe(0)
})
