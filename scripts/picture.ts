/*
 * Starts the host's Vite server, drives one Chromium through the listed screens in turn and saves
 * a single PNG of them. For each screen `take` opens a phone-sized page, clicks its way there and
 * returns the shot as an `<img>` with its data inline, so the last sheet loads nothing. Browser
 * and server close only after that sheet is shot.
 */
import { fileURLToPath } from 'node:url'
import { chromium, type Browser } from 'playwright-core'
import { createServer } from 'vite'
import { withParams } from '../app/core/bridge/routeParams.ts'
import { findChromium } from './chromium.js'

/** Takes the README's picture anew: a screen each of five flows, side by side. */

interface Screen {
  user?: string
  path: string
  /** The buttons that lead from there to the screen. */
  presses?: string[]
  /** A text that is there once it has loaded. */
  shows: string
}

const order = new URLSearchParams(withParams('OrderDetail-s', { id: 2_601_170_001 }).query)

const screens: Screen[] = [
  { path: '/home', shows: '酒店' },
  { path: '/flight/query', presses: ['下一步', '到达城市', '上海', '查 询'], shows: '首都' },
  { path: '/hotel/query', presses: ['下一步', '请选择入住城市', '上海', '查 询'], shows: '全季酒店' },
  { path: `/order/detail-s?${order}`, shows: '送审' },
  { user: 'chenjing', path: '/approval/list', shows: '乘机人' },
]

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url))

async function take(
  browser: Browser,
  site: string,
  { user = 'zhangwei', path, presses = [], shows }: Screen,
) {
  const page = await browser.newPage({ viewport: { width: 375, height: 812 }, isMobile: true })
  // The order's path has its own `?` and query; the encoding here keeps it whole as the one
  // parameter `path`.
  await page.goto(`${site}?${new URLSearchParams({ client: 'browser', user, path })}`)
  const pages = page.frameLocator('iframe')
  // One after another, since each press brings up the button that the next one names.
  for (const name of presses) await pages.getByRole('button', { name, exact: true }).first().click()
  // Hidden matches are passed over; `first()` could otherwise settle on one and wait until the
  // timeout.
  await pages.getByText(shows).locator('visible=true').first().waitFor()
  // The loading mask fades, and the last rows are drawn.
  await page.waitForTimeout(2000)
  const picture = await page.screenshot()
  await page.close()
  return `<img src="data:image/png;base64,${picture.toString('base64')}" style="border-radius: 20px">`
}

const site = await createServer({
  configFile: here('../host/vite.config.ts'),
  logLevel: 'warn',
  server: { port: 0 },
})
// Port 0 leaves the choice of a port to the system, and `resolvedUrls` is null until the server
// listens.
await site.listen()
const browser = await chromium.launch({ executablePath: findChromium() })
const pictures = []
for (const screen of screens) pictures.push(await take(browser, site.resolvedUrls!.local[0], screen))

const sheet = await browser.newPage()
await sheet.setContent(
  `<main style="display: flex; gap: 24px; width: max-content; padding: 24px; background: #cfd6e0">${pictures.join('')}</main>`,
)
await sheet.locator('main').screenshot({ path: here('../host/picture.png') })
await browser.close()
await site.close()
