import { fileURLToPath } from 'node:url'
import { chromium, type Browser, type Frame } from 'playwright-core'
import { build, preview } from 'vite'
import { createServer, type Server } from '../../host/server'
import { hostConfig } from '../../host/vite.config'
import { findChromium } from '../chromium.js'

const folder = fileURLToPath(new URL('dist/host', import.meta.url))
const rounds = 5

/** How long the traveller looks before the next tap, in milliseconds. */
const moment = 1500

/** A day of 500 flights on a slow phone: how soon it is there, how soon it is in another order, and how it scrolls. */
export default async function measureFlightList() {
  let server: Server
  const config = {
    ...hostConfig(() => server),
    configFile: false,
    logLevel: 'warn',
    preview: { port: 0 },
  } as const
  await build({ ...config, build: { ...config.build, outDir: folder } })
  const site = await preview({ ...config, build: { outDir: folder } })
  const browser = await chromium.launch({ executablePath: findChromium() })
  const runs: Run[] = []
  for (let i = 0; i < rounds; i++) {
    server = createServer()
    server.world.flightsADay = 500
    runs.push(await openList(browser, site.resolvedUrls!.local[0]))
  }
  await Promise.all([browser.close(), site.close()])

  const row = (key: keyof Run, aim: string) => {
    const values = runs.map((run) => Math.round(run[key])).sort((a, b) => a - b)
    return { middle: values[Math.floor(rounds / 2)], from: values[0], to: values.at(-1), aim }
  }
  console.table({
    'answer on screen (ms)': row('shown', 'at most 300'),
    'sorted by price (ms)': row('sorted', 'at most 50'),
    'one airline alone (ms)': row('filtered', 'at most 50'),
    'frames a second while scrolling': row('frames', 'at least 50'),
  })
}

type Run = Awaited<ReturnType<typeof openList>>

declare global {
  /** When the page's latest timer went off: an answer comes with one. */
  var lastTimer: number
  /** Resolves with the time once the frame to come is drawn. */
  var frameDrawn: () => Promise<number>
}

/** Runs in each frame of the page before its own scripts. */
function watchClock() {
  const later = window.setTimeout
  window.setTimeout = ((run: (...args: unknown[]) => void, delay?: number, ...args: unknown[]) =>
    later(() => {
      globalThis.lastTimer = performance.now()
      run(...args)
    }, delay)) as typeof window.setTimeout

  // A task of this priority goes before whatever else waits for the frame.
  globalThis.frameDrawn = () =>
    new Promise((resolve) => {
      const tell = () => resolve(performance.now())
      requestAnimationFrame(() => void scheduler.postTask(tell, { priority: 'user-blocking' }))
    })
}

async function openList(browser: Browser, address: string) {
  const context = await browser.newContext({
    viewport: { width: 375, height: 812 },
    isMobile: true,
    hasTouch: true,
  })
  await context.addInitScript(watchClock)
  const page = await context.newPage()
  await page.goto(`${address}?path=/flight/query`)
  const pages = (await (await page.waitForSelector('iframe')).contentFrame())!
  const tap = (name: string) => pages.getByRole('button', { name, exact: true }).first().tap()
  await tap('到达城市')
  await tap('上海')

  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const answered = pages.evaluate(timeAnswer)
  await tap('查 询')
  const shown = await answered
  const sorted = await timeTap(pages, '价格')
  await tap('筛选')
  await pages.getByRole('tab', { name: '航空公司' }).tap()
  await pages.getByText('国航(CA)').tap()
  const filtered = await timeTap(pages, '查看结果')
  await tap('筛选')
  await tap('清空筛选')
  await tap('查看结果')
  await pages.waitForTimeout(moment)
  const frames = await pages.evaluate(countFrames)
  await context.close()
  return { shown, sorted, filtered, frames }
}

/** Runs in the page: from the answer to the first frame with flights. */
const timeAnswer = () =>
  new Promise<number>((resolve) => {
    new MutationObserver(async (_, observer) => {
      if (!document.querySelector('.flight-item')) return
      observer.disconnect()
      const start = globalThis.lastTimer
      resolve((await globalThis.frameDrawn()) - start)
    }).observe(document.body, { childList: true, subtree: true })
  })

/** From a tap on a button to the frame that shows what it did. */
async function timeTap(pages: Frame, name: string) {
  const button = await pages.getByRole('button', { name, exact: true }).elementHandle()
  await pages.waitForTimeout(moment)
  return button!.evaluate(async (element) => {
    const start = performance.now()
    ;(element as HTMLElement).click()
    return (await globalThis.frameDrawn()) - start
  })
}

/** Runs in the page: scrolls through the list for three seconds. */
function countFrames() {
  return new Promise<number>((resolve) => {
    const start = performance.now()
    let frames = 0
    function next() {
      const time = performance.now() - start
      if (time > 3000) return resolve((frames / time) * 1000)
      frames++
      window.scrollBy(0, 40)
      requestAnimationFrame(next)
    }
    requestAnimationFrame(next)
  })
}
