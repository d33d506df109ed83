/** What the measurements of whole pages share: the stand-in, a phone that can be slowed, and the clocks in its pages. */
import { fileURLToPath } from 'node:url'
import { chromium, type Frame } from 'playwright-core'
import { build, preview } from 'vite'
import { createServer, type Server } from '../../../host/server'
import { hostConfig } from '../../../host/vite.config'
import { findChromium } from '../../chromium.js'

const folder = fileURLToPath(new URL('../dist/host', import.meta.url))
const rounds = 5

/** How long the traveller looks before the next tap, in milliseconds. */
export const moment = 1500

export interface Phone {
  world: Server['world']
  /** Takes the query of the shell's address, and gives the frame of the pages. */
  open(query: string): Promise<Frame>
  /** From now on the processor is four times slower. */
  slowDown(): Promise<unknown>
  /** From now on each file of the pages takes so many milliseconds more. */
  slowFiles(delay: number): Promise<unknown>
}

/** Runs a visit several times, each on a new phone in a fresh world, and prints its figures with their titles and aims. */
export async function measureRounds<Key extends string>(
  visit: (phone: Phone) => Promise<Record<Key, number>>,
  figures: Record<NoInfer<Key>, [title: string, aim: string]>,
) {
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
  const runs: Record<Key, number>[] = []
  for (let i = 0; i < rounds; i++) {
    server = createServer()
    const context = await browser.newContext({
      viewport: { width: 375, height: 812 },
      isMobile: true,
      hasTouch: true,
    })
    await context.addInitScript(watchClock)
    const page = await context.newPage()
    const devtools = await context.newCDPSession(page)
    const open = async (query: string) => {
      await page.goto(`${site.resolvedUrls!.local[0]}?${query}`)
      return (await (await page.waitForSelector('iframe')).contentFrame())!
    }
    const slowDown = () => devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
    const slowFiles = (delay: number) =>
      context.route('**/assets/**', async (route) => {
        await new Promise((resolve) => setTimeout(resolve, delay))
        await route.continue()
      })
    runs.push(await visit({ world: server.world, open, slowDown, slowFiles }))
    await context.close()
  }
  await Promise.all([browser.close(), site.close()])

  const rows = (Object.keys(figures) as Key[]).map((key) => {
    const [title, aim] = figures[key]
    const values = runs.map((run) => Math.round(run[key])).sort((a, b) => a - b)
    return [title, { middle: values[Math.floor(rounds / 2)], from: values[0], to: values.at(-1), aim }]
  })
  console.table(Object.fromEntries(rows))
}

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

/** From a tap on a button to the frame that shows what it did. */
export async function timeTap(pages: Frame, name: string) {
  const button = await pages.getByRole('button', { name, exact: true }).elementHandle()
  await pages.waitForTimeout(moment)
  return button!.evaluate(async (element) => {
    const start = performance.now()
    ;(element as HTMLElement).click()
    return (await globalThis.frameDrawn()) - start
  })
}

/** Runs in the page: scrolls through the list for three seconds. */
export function countFrames() {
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

/** Runs in the page: from the answer to the first frame with flights. */
export const timeAnswer = () =>
  new Promise<number>((resolve) => {
    new MutationObserver(async (_, observer) => {
      if (!document.querySelector('.flight-item')) return
      observer.disconnect()
      const start = globalThis.lastTimer
      resolve((await globalThis.frameDrawn()) - start)
    }).observe(document.body, { childList: true, subtree: true })
  })
