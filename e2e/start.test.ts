/*
 * Checks how the pages start and end: each platform's way to the server, the opening of a named
 * flow, the first display and an expired login. The error report page serves as a simple page
 * whose query button sends one request.
 */
import { expect, it } from 'vitest'
import type { Client } from '../host/shell/channels'
import { openPhone, server } from './phone'

it.each<Client>(['ios', 'android', 'harmony', 'browser'])(
  'on %s the pages reach the server',
  async (client) => {
    const pages = await openPhone({ client, path: '/error/report' })
    await pages.getByRole('button', { name: '查询' }).click()
    await pages.getByText('ChunkLoadError').waitFor()
  },
)

it('opens the flow that the shell names', async () => {
  const pages = await openPhone({ entry: 'ORDER-DETAIL', argument: { journeyNo: 2601050001 } })
  // The flow's name is turned into a route of the pages, so the address shows which one was
  // opened.
  await pages.waitForURL(/#\/order\/detail-s/)
})

it('shows the first page at once', async () => {
  const pages = await openPhone({ client: 'browser', path: '/home' })
  const main = pages.locator('main').first()
  expect(await main.evaluate((page) => getComputedStyle(page).animationName)).toBe('none')
})

it('tells the user that the login has ended, then leaves to the shell', async () => {
  // Set before the pages open, so the first query already meets the ended session.
  server.trouble('queryException', { code: 'SESSION_INVALIDATE', text: '请重新登录' })
  const pages = await openPhone({ path: '/error/report' })
  await pages.getByRole('button', { name: '查询' }).click()
  await pages.getByText('请重新登录').waitFor()
  await pages.getByRole('button', { name: '确认' }).click()
  // This heading belongs to the outer page: the pages have handed over to the shell.
  await pages.page().getByRole('heading', { name: '登录已失效' }).waitFor()
  // The failed query is still the last request, so nothing was sent after the session ended.
  expect(server.requests.at(-1)).toMatchObject({ url: 'app/exception/queryExceptionPage.json' })
})
