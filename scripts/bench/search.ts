/*
 * Bundles the data module into one script, puts it into an empty page and times the search there
 * on a slowed processor. The script leaves a global behind, which typePlaces reads inside the
 * page. The tables must have loaded before the timing starts, and the results come back as a plain
 * object for printing.
 */
import { fileURLToPath } from 'node:url'
import { chromium } from 'playwright-core'
import { build, type Rolldown } from 'vite'
import { findChromium } from '../chromium.js'

const app = fileURLToPath(new URL('../../app', import.meta.url))

declare global {
  // Has to be a var: let and const would not make it a property of globalThis.
  var data: typeof import('@/data')
}

/** What a key costs while a traveller types the name of a place, on a slow phone. */
export default async function measureSearch() {
  const browser = await chromium.launch({ executablePath: findChromium() })
  try {
    const page = await browser.newPage()
    await page.addScriptTag({ content: await dataScript() })
    // The void drops the awaited value, which would otherwise be copied out of the page.
    await page.evaluate(async () => void (await globalThis.data.tablesReady))
    const devtools = await page.context().newCDPSession(page)
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
    console.table(await page.evaluate(typePlaces))
  } finally {
    // Closes the browser even when a step above throws, so that no process is left behind.
    await browser.close()
  }
}

/** Everything of `@/data` as one script, which sets the global `data`. */
async function dataScript() {
  // A library build leaves process.env.NODE_ENV in the code, and a page has no process, so define
  // fills it in. One format gives one bundle, hence the first of the list.
  const [bundle] = (await build({
    configFile: false,
    logLevel: 'warn',
    resolve: { alias: { '@': app } },
    define: { 'process.env.NODE_ENV': '"production"' },
    build: { write: false, lib: { entry: `${app}/data/index.ts`, name: 'data', formats: ['iife'] } },
  })) as Rolldown.RolldownOutput[]
  return bundle.output[0].code
}

/** Runs in the page. */
function typePlaces() {
  // The function is sent to the page as source text, so it can use globals there but nothing from
  // this module.
  const { pageTables, railStationTable, searchRows } = globalThis.data
  const tables = {
    'hotel cities': pageTables.Data_HotelCity!,
    stations: railStationTable,
    airports: pageTables.Data_Airport!,
  }
  // One query for each key pressed: b, be, bei and so on. The texts have 7 and 6 characters, which
  // makes 13 queries.
  const typed = ['beijing', '北京市朝阳区'].flatMap((text) =>
    Array.from(text, (_, end) => text.slice(0, end + 1)),
  )
  const results = Object.entries(tables).map(([name, rows]) => {
    const times: number[] = []
    for (let round = 0; round < 10; round++) {
      for (const query of typed) {
        const start = performance.now()
        searchRows<string | readonly unknown[]>(rows, query)
        times.push(performance.now() - start)
      }
    }
    times.sort((a, b) => a - b)
    // Ten rounds of 13 queries give 130 sorted times, so 0.5 reads index 65 and 0.95 reads index
    // 123.
    const at = (share: number) => Number(times[Math.floor(times.length * share)].toFixed(1))
    return [name, { rows: rows.length, 'a key (ms)': at(0.5), '95 of 100 (ms)': at(0.95), aim: 8 }]
  })
  return Object.fromEntries(results)
}
