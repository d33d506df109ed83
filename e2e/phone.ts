import { chromium, type Browser, type Frame } from 'playwright-core'
import { preview, type PreviewServer } from 'vite'
import { afterAll, afterEach, beforeAll, beforeEach, expect } from 'vitest'
import { createServer, type Server } from '../host/server'
import { findTicket } from '../host/server/world/refund/tickets'
import type { Client } from '../host/shell/channels'
import { hostConfig } from '../host/vite.config'
import { findChromium } from '../scripts/chromium.js'

interface Options {
  /** The platform whose shell opens the pages. */
  client?: Client
  /** Who is signed in; '' is nobody. */
  user?: string
  /** The flow that the shell opens, with its argument. */
  entry?: string
  argument?: unknown
  /** An address of the pages, such as "/login", in place of a flow. */
  path?: string
  /** The query before the "#" of that address. */
  search?: string
}

/** The server of the running test: each begins with a fresh world. */
export let server: Server

let site: PreviewServer
let browser: Browser
let pages: Frame
const faults: Error[] = []

beforeAll(async () => {
  site = await preview({
    ...hostConfig(() => server),
    configFile: false,
    preview: { port: 0 },
    logLevel: 'warn',
  })
  browser = await chromium.launch({ executablePath: findChromium() })
})

afterAll(async () => {
  await browser.close()
  await site.close()
})

beforeEach(() => {
  server = createServer()
  faults.length = 0
})

afterEach(async () => {
  await Promise.all(browser.contexts().map((context) => context.close()))
  expect(faults).toEqual([])
})

/** Opens the pages on a phone of their own and gives their frame. */
export async function openPhone({
  client = 'ios',
  user = 'zhangwei',
  entry,
  argument,
  path,
  search,
}: Options = {}) {
  const context = await browser.newContext({
    viewport: { width: 375, height: 812 },
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
  })
  const page = await context.newPage()
  page.on('pageerror', (fault) => faults.push(fault))
  const query = new URLSearchParams({ client, user })
  if (entry) query.set('entry', entry)
  if (argument) query.set('argument', typeof argument === 'string' ? argument : JSON.stringify(argument))
  if (path) query.set('path', path)
  if (search) query.set('search', search)
  await page.goto(`${site.resolvedUrls!.local[0]}?${query}`)
  // The shell signs in before it opens the pages.
  const frame = await page.locator('iframe').elementHandle()
  pages = (await frame!.contentFrame())!
  return pages
}

/** Presses the first button of just that name on the phone that was opened last. */
export const press = (name: string | RegExp) =>
  pages.getByRole('button', { name, exact: true }).first().click()

/** On the flight query. */
export async function searchFlightsTo(city: string) {
  await pages.getByText('到达城市', { exact: true }).click()
  await press(city)
  await press('查 询')
}

export const ticketOf = (journeyNo: number) => findTicket(server.world, `999-${journeyNo}`)
