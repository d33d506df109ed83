/*
 * Bundles a page with a long picker into a script and a style, and loads both into a new context
 * for each round. A round first times the opening of the sheet, then counts frames in the page
 * while touches are sent to it from outside. The medians of the rounds are printed beside their
 * aims.
 */
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { chromium, type Browser } from 'playwright-core'
import { build, type Rolldown } from 'vite'
import { findChromium } from '../chromium.js'

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url))
const rounds = 5

/** A sheet with 3,000 rows on a slow phone: how long it takes to open, and how smoothly a finger spins its wheel. */
export default async function measureWheel() {
  const site = await buildPage()
  const browser = await chromium.launch({ executablePath: findChromium() })
  const runs: { open: number; frames: number }[] = []
  for (let i = 0; i < rounds; i++) runs.push(await spin(browser, site))
  await browser.close()

  // Five sorted runs have their middle at index 5 >> 1 = 2. The odd number of rounds makes this a
  // true median.
  const median = (key: 'open' | 'frames') => runs.map((run) => run[key]).sort((a, b) => a - b)[rounds >> 1]
  console.table({
    'open a sheet (ms)': { measured: median('open'), aim: 'under 100' },
    'frames in a second of spinning': { measured: median('frames'), aim: 'over 50' },
  })
}

async function buildPage() {
  const [{ output }] = (await build({
    configFile: false,
    logLevel: 'warn',
    plugins: [vue()],
    resolve: { alias: { '@': here('../../app') } },
    define: { 'process.env.NODE_ENV': '"production"' },
    build: { write: false, lib: { entry: here('tools/wheelPage.ts'), name: 'page', formats: ['iife'] } },
  })) as Rolldown.RolldownOutput[]
  const style = output.find((file) => file.type === 'asset')!.source.toString()
  return { script: output[0].code, style }
}

async function spin(browser: Browser, { script, style }: Awaited<ReturnType<typeof buildPage>>) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, hasTouch: true })
  const page = await context.newPage()
  // The style goes in before the script, which mounts the page as soon as it runs.
  await page.addStyleTag({ content: style })
  await page.addScriptTag({ content: script })
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const open = await page.evaluate(openSheet)

  // Keeps the work of opening the sheet out of the frame count.
  await page.waitForTimeout(1000)
  // Not awaited here: the count runs in the page for two seconds while the touches below are sent.
  const frames = page.evaluate(countFrames)
  // A touchEnd comes without y and so sends an empty list of points, as the protocol demands for a
  // lifted finger.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: y ? [{ x: 180, y }] : [] })
  for (let fling = 0; fling < 4; fling++) {
    // One fling: the finger goes down at 740, moves up in five steps from 700 to 540, and lifts.
    // The pause after it lets the wheel run on before the next one.
    await touch('touchStart', 740)
    for (let y = 700; y >= 540; y -= 40) await touch('touchMove', y)
    await touch('touchEnd')
    await page.waitForTimeout(300)
  }
  const result = { open, frames: await frames }
  await context.close()
  return result
}

/** Runs in the page: the time from the tap to the frame that shows the sheet. */
async function openSheet() {
  const start = performance.now()
  document.querySelector<HTMLElement>('.velmora-row-value')!.click()
  // The frame callback runs before the frame is painted. A timer set inside it ends the wait
  // later, so that the work of that frame can count too.
  await new Promise((done) => requestAnimationFrame(() => setTimeout(done)))
  return Math.round(performance.now() - start)
}

/** Runs in the page. */
function countFrames() {
  return new Promise<number>((done) => {
    const start = performance.now()
    let frames = 0
    // Divides by the time that really passed, since the last frame comes a little after two
    // seconds: 100 frames in 2,010 ms give 49.75, printed as 50.
    requestAnimationFrame(function count(now) {
      frames++
      if (now - start < 2000) requestAnimationFrame(count)
      else done(Math.round((frames * 1000) / (now - start)))
    })
  })
}
