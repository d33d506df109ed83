import { fileURLToPath } from 'node:url'
import { chromium } from 'playwright-core'
import { createServer } from 'vite'
import { findChromium } from './chromium.js'

/** Takes the README's picture anew: the home page beside what shell and pages tell each other. */
const config = fileURLToPath(new URL('../host/vite.config.ts', import.meta.url))
const site = await createServer({ configFile: config, logLevel: 'warn', server: { port: 0 } })
await site.listen()
const browser = await chromium.launch({ executablePath: findChromium() })
const page = await browser.newPage({ viewport: { width: 1280, height: 880 } })
await page.goto(`${site.resolvedUrls!.local[0]}?client=browser&user=zhangwei&path=/home`, {
  waitUntil: 'networkidle',
})
await page.screenshot({ path: fileURLToPath(new URL('../host/picture.png', import.meta.url)) })
await browser.close()
await site.close()
