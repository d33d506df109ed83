/*
 * Checks that the shell and the pages in its web view stay in step while one covers the other, the
 * flow changes or the user does. atDesk reaches the shell's controls, while the Frame called pages
 * reaches the web view. loadedAt tells whether the document was loaded anew, and nextVisibility
 * what the pages hear about being covered. nextVisibility has to be called before the action it
 * watches, because it hears only later changes.
 */
import type { Frame } from 'playwright-core'
import { expect, it } from 'vitest'
import { openPhone, press } from './phone'

/** The shell's controls stand beside the phone, on a screen that is wide enough. */
async function atDesk(pages: Frame) {
  const page = pages.page()
  await page.setViewportSize({ width: 1280, height: 900 })
  return {
    // exact keeps 机票 from also matching 国际机票. Playwright ignores it for a regular expression,
    // which is how the longer labels are found by their beginning.
    tap: (name: string | RegExp) => page.getByRole('button', { name, exact: true }).click(),
    chooseUser: (user: string) => page.getByRole('combobox', { name: 'User' }).selectOption(user),
  }
}

/**
 * timeOrigin is fixed when a document starts to load, so two equal readings mean that the same
 * document is still there.
 */
const loadedAt = (pages: Frame) => pages.evaluate(() => performance.timeOrigin)

/** What the pages are told when the shell has covered them, or shows them again. */
const nextVisibility = (pages: Frame) =>
  pages.evaluate(
    () =>
      new Promise((resolve) =>
        document.addEventListener('visibilitychange', () => resolve(document.visibilityState), {
          once: true,
        }),
      ),
  )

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
  // allInnerTexts doesn't wait, so the tiles must already be those of the new user, who is offered
  // no flights.
  expect(await pages.page().locator('.tiles button').allInnerTexts()).not.toContain('机票')
  await tap('订单')
  await pages.getByText('暂无订单').waitFor()

  await press('首页')
  await tap('酒店')
  await pages.getByText('王浩').waitFor()
  // count doesn't wait either, so it is read after 王浩 has appeared. The earlier traveller must be
  // gone although the document was never reloaded.
  expect(await pages.getByText('张伟').count()).toBe(0)
  expect(await loadedAt(pages)).toBe(first)
})

it('opens the flow that the shell asks for while a step back is under way', async () => {
  const pages = await openPhone({ entry: 'ORDER' })
  await pages.getByText('高铁G87').first().click()
  await pages.getByText('行程号').first().waitFor()
  // Both calls sit in one script, so nothing can settle between the step back and the request for
  // another flow.
  await pages.evaluate("jsMethod.goBack(); jsMethod.routeType('FLY-REMIND')")
  await pages.getByText('乘机提醒').waitFor()
  // A null in history.state.back means that no earlier page is recorded beneath the new flow, so
  // it doesn't sit on top of the order list.
  expect(await pages.evaluate(() => [location.hash, history.state.back])).toEqual(['#/flyRemind', null])
})

it('signs out for nobody, and opens the sign-in', async () => {
  const pages = await openPhone({ client: 'browser', path: '/person' })
  const { tap, chooseUser } = await atDesk(pages)
  await pages.getByText('研发中心').waitFor()

  await chooseUser('')
  // A frame locator finds the iframe anew at each use, so it doesn't depend on the Frame that was
  // there before the sign-out.
  const next = pages.page().frameLocator('iframe')
  await next.getByPlaceholder('请输入公司编码').waitFor()
  await tap('我的')
  await next.getByText('成本中心').waitFor()
  // 成本中心 has shown that the person page is drawn, so a count of 0 means that nothing of the last
  // user's department is left on it.
  expect(await next.getByText('研发中心').count()).toBe(0)
})

it("lays the pages over the shell's own booking, which takes the edited passenger back", async () => {
  const pages = await openPhone()
  const { tap } = await atDesk(pages)
  const first = await loadedAt(pages)
  await tap('国际机票')
  await tap(/^乘机人/)
  const mobile = pages.getByRole('textbox', { name: '手机号码' })
  await mobile.click()
  await mobile.fill('13911112222')
  await press('确定')
  const covered = nextVisibility(pages)
  await press('确认无误')

  await pages.page().getByRole('button', { name: '乘机人 ZHANG/WEI 护照 E10203040 13911112222' }).waitFor()
  // Hidden with an unchanged load time means that the pages were covered, not closed or reloaded.
  expect([await covered, await loadedAt(pages)]).toEqual(['hidden', first])
  await tap('Back key')
  await pages.page().getByRole('button', { name: '机票', exact: true }).waitFor()
})

it("lays the shell's own page over the pages, and takes it away without an entry", async () => {
  const pages = await openPhone({ entry: 'TRAVEL-DETAIL', argument: '70201' })
  const { tap } = await atDesk(pages)
  const covered = nextVisibility(pages)
  await press('去预订')
  await pages.page().getByRole('heading', { name: '从出差单预订' }).waitFor()
  expect(await covered).toBe('hidden')

  const shown = nextVisibility(pages)
  await tap('Back key')
  expect(await shown).toBe('visible')
  // A trial click checks that the button could be hit without pressing it, so it fails if
  // something of the shell still lies over the pages.
  await pages.getByRole('button', { name: '去预订' }).click({ trial: true })
})

it('leaves a picture of the open sheet, as far as it is scrolled, until the shell has covered it', async () => {
  const pages = await openPhone({ entry: 'INTER-BOOK-MODIFY-PSG', argument: 'zh' })
  await pages.getByText('国籍/地区').first().click()
  // The trial click waits until the row stands still, so the sheet has finished opening before its
  // list is scrolled.
  await pages.getByText('爱尔兰').click({ trial: true })
  await pages.evaluate(() => {
    document.querySelector('[aria-modal] .letter-list-rows')!.scrollTop = 500
    // The handler is replaced by one that does nothing, so what the pages post to it goes nowhere.
    // The shell then doesn't cover them, and the picture stays long enough to be measured.
    Object.assign(window.webkit!.messageHandlers!, { nativeMethod: { postMessage() {} } })
  })
  await pages.evaluate('jsMethod.goBack()')
  const list = pages.locator('.picture .letter-list-rows')
  // One client rectangle means that the copied list is laid out; a hidden one has none. A fresh
  // copy of an element starts at scrollTop 0, so 500 shows that the position was carried over.
  expect(await list.evaluate((rows) => [rows.getClientRects().length, rows.scrollTop])).toEqual([1, 500])
})

it("leads from an order back to the shell's own list", async () => {
  const pages = await openPhone({ client: 'android' })
  const { tap } = await atDesk(pages)
  await tap('我的订单')
  await tap(/^2601180003/)
  await pages.getByText('行程号：2601180003').waitFor()
  await tap('Back key')
  // The second card can be tapped only if the Back key stopped at the list and went no further.
  await tap(/^2601180002/)
  await pages.getByText('行程号：2601180002').waitFor()
})
