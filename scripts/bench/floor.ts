/*
 * Builds the application and a minimal page with the same settings, opens both again and again in
 * one browser, and prints their figures side by side. For each site, publish gives an address and
 * the set of scripts that its first page awaits, and open turns that address into one run. The
 * lowest figures of the runs are compared, and the application's set then shows which scripts it
 * loaded beyond those it awaited. Both servers must stay up until the last run is over.
 */
import { readFileSync, statSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { chromium, type Browser } from 'playwright-core'
import { build, loadConfigFromFile, preview, type InlineConfig, type Manifest } from 'vite'
import { findChromium } from '../chromium.js'

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url))
const rounds = 9
const slowdown = 4

/** The start of the application beside the floor, both built as for a release and opened on a slow phone. */
export default async function measureFloor() {
  const configFile = here('../../vite.config.ts')
  const { config } = (await loadConfigFromFile({ command: 'build', mode: 'production' }, configFile))!
  const app = await publish(config, 'app', here('../../app/index-ios.html'), 'core/pages/Error/index.vue')
  // Just the root and the entry differ from the application's build, so the ratio compares the
  // code of the sites and not their build settings.
  const floor = await publish(
    { ...config, root: here('floor') },
    'floor',
    here('floor/index.html'),
    'page.ts',
  )
  const browser = await chromium.launch({ executablePath: findChromium() })
  const runs = { app: [] as Run[], floor: [] as Run[] }
  // The sites take turns, so that a slow spell of the machine falls on both.
  for (let i = 0; i < rounds; i++) {
    runs.app.push(await open(browser, app.address))
    runs.floor.push(await open(browser, floor.address))
  }
  await Promise.all([browser.close(), app.close(), floor.close()])

  // Whatever else the machine does only adds to a run.
  const best = (key: 'time' | 'memory') =>
    [runs.app, runs.floor].map((site) => Math.min(...site.map((run) => run[key]))) as [number, number]
  console.table({
    'script that the first page awaits (kB)': row(app.awaited, floor.awaited, 1.6),
    'first page on screen (ms)': row(...best('time'), 1.5),
    'memory (MB)': row(...best('memory')),
  })
  const beside = runs.app[0].scripts.filter((file) => !app.files.has(file))
  console.log('Loaded beside the first page (kB):')
  console.table(Object.fromEntries(beside.map((file) => [file, app.size(file)])))
}

/** Builds a site, serves it, and tells which scripts its page needs. */
async function publish(base: InlineConfig, name: string, entry: string, page: string) {
  const folder = here(`dist/${name}`)
  // The base already holds what the config file says. With configFile left on, Vite could load
  // that file again and add its plugins twice.
  const config: InlineConfig = {
    ...base,
    configFile: false,
    logLevel: 'warn',
    build: { ...base.build, outDir: folder, manifest: true, rollupOptions: { input: entry } },
    preview: { port: 0 },
  }
  await build(config)
  // Port 0 lets the system pick a free port, so two previews can run at once. The address
  // therefore has to be read from the server.
  const server = await preview(config)

  const file = entry.split('/').at(-1)!
  const html = readFileSync(`${folder}/${file}`, 'utf8')
  const manifest: Manifest = JSON.parse(readFileSync(`${folder}/.vite/manifest.json`, 'utf8'))
  // Takes the scripts that the HTML itself names, as paths from the output folder:
  // src="./assets/a.js" gives assets/a.js.
  const files = new Set(Array.from(html.matchAll(/(?:src|href)="\.\/(.+?\.js)"/g), ([, script]) => script))
  // The floor's route loads its page by import(), so the HTML does not name that script. The walk
  // through the manifest adds it.
  addImports(manifest, page, files)
  const size = (script: string) => Math.round(statSync(`${folder}/${script}`).size / 1000)
  return {
    address: `${server.resolvedUrls!.local[0]}${file}#/error`,
    close: () => server.close(),
    files,
    size,
    awaited: [...files].reduce((sum, script) => sum + size(script), 0),
  }
}

/** Adds the scripts that a module needs before it runs. */
function addImports(manifest: Manifest, module: string, files: Set<string>) {
  // The manifest lists static imports under this key and those made by import() under another, so
  // scripts loaded on demand are not counted as awaited.
  const { file, imports = [] } = manifest[module]
  // A file that is already in the set is not walked again, which also ends the walk when modules
  // import each other in a circle.
  if (files.has(file)) return
  files.add(file)
  for (const name of imports) addImports(manifest, name, files)
}

type Run = Awaited<ReturnType<typeof open>>

/** One start on an empty cache. */
async function open(browser: Browser, address: string) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
  const scripts: string[] = []
  // Listening has to begin before the page is opened, or its first scripts would be missing from
  // the list.
  page.on('response', (response) => {
    // The path /assets/a.js becomes assets/a.js, the form that the manifest uses, so that
    // measureFloor can look it up in the set.
    const path = new URL(response.url()).pathname.slice(1)
    if (path.endsWith('.js')) scripts.push(path)
  })
  await page.goto(address, { waitUntil: 'networkidle' })
  // Nothing has content before the first page, so the first content is the page.
  const paint = await page.waitForFunction(() => performance.getEntriesByName('first-contentful-paint')[0])
  // The entry's time counts from the start of the navigation, so loading the scripts is part of
  // it.
  const time = Math.round(await paint.evaluate(({ startTime }) => startTime))
  // Without this, the figure would include garbage that merely waits to be collected.
  await devtools.send('HeapProfiler.collectGarbage')
  const { usedSize } = await devtools.send('Runtime.getHeapUsage')
  await context.close()
  // Bytes become megabytes with one decimal: 12,345,678 gives 123 after rounding, and then 12.3.
  return { time, memory: Math.round(usedSize / 100_000) / 10, scripts }
}

/**
 * With 150 for the application and 100 for the floor, the ratio is 1.5. The aim is printed beside
 * it and not checked.
 */
const row = (ofApp: number, ofFloor: number, aim: number | string = '') => ({
  app: ofApp,
  floor: ofFloor,
  ratio: Number((ofApp / ofFloor).toFixed(2)),
  aim,
})
