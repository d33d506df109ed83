/*
 * Builds the side pages once, then tests them in two ways: inside the phone's side frame on iOS
 * and Android, and opened straight from disk as files. In the frame, openSide gives helpers that
 * show a page and press its buttons. From disk, openFile stands in for the shell by making its
 * call at the load event, and fails the test on any error that the page reports. The build must
 * finish first, since both ways read its output.
 */
import { readFile, writeFile } from 'node:fs/promises'
import { fileURLToPath, pathToFileURL } from 'node:url'
import { chromium, type Browser, type Page } from 'playwright-core'
import { afterAll, beforeAll, describe, expect, it, onTestFinished, vi } from 'vitest'
import type { Client } from '../host/shell/channels'
import { periodRecord } from '../host/side/dashboard'
import { sampleDocument } from '../host/side/document'
import { delayedFlight, followedText, resultPage, statusReply } from '../host/side/flights'
import { longFootprint } from '../host/side/footprints'
import type { SidePageName } from '../host/side/sideShell'
import { findChromium } from '../scripts/chromium.js'
import { buildSidePages } from '../scripts/side/pages'
import { openPhone } from './phone'

/**
 * The URL ends in a slash and so does the path, which is why the folders below are joined without
 * one.
 */
const host = fileURLToPath(new URL('../host/', import.meta.url))
const built = `${host}dist/side/`
const patience = { timeout: 30_000 }

// No other test needs these pages, so the host's own build does without them.
beforeAll(async () => {
  // The build runs as production and the variable is put back right after it, so the tests
  // themselves keep their own environment.
  vi.stubEnv('NODE_ENV', 'production')
  await buildSidePages({ outDir: built, envDir: host })
  vi.unstubAllEnvs()
})

it('builds the dashboard without its test figures', async () => {
  const script = await readFile(`${built}chart/main.js`, 'utf8')
  // The first check proves that the right script was read. Without it an empty file would pass as
  // free of test figures.
  expect([script.includes('昨日运营概况'), script.includes('11111111111111')]).toEqual([true, false])
})

async function openSide(client: Client, name: SidePageName) {
  // openPhone returns the frame of the main pages; the side frame hangs on the outer page, so the
  // test steps up to that first.
  const phone = (await openPhone({ client })).page()
  const side = phone.frameLocator('[name=side]')
  const show = (next: SidePageName) => phone.evaluate((given) => window.sideShell!.open(given), next)
  await show(name)
  // This press searches the side frame, unlike the one in phone.ts, and a name here also matches
  // as part of a longer one.
  return { phone, side, show, press: (name: string) => side.getByRole('button', { name }).first().click() }
}

type Point = [x: number, y: number]

/**
 * Sends raw touches over the DevTools protocol, so the page sees a finger that moves in steps.
 * From [180, 200] by [0, 200] the touch starts at y 200, moves to 220, 240 and so on, and ends at
 * 400.
 */
async function swipe(phone: Page, [x, y]: Point, [right, down]: Point) {
  const devtools = await phone.context().newCDPSession(phone)
  for (let step = 0; step <= 10; step++) {
    const touchPoints = [{ x: x + (right * step) / 10, y: y + (down * step) / 10 }]
    await devtools.send('Input.dispatchTouchEvent', { type: step ? 'touchMove' : 'touchStart', touchPoints })
  }
  // The end of a touch carries no points: the list names the fingers that are still down.
  await devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

describe.each<Client>(['ios', 'android'])('on %s', (client) => {
  it('a flight of the list is followed in its detail and unfollowed on its card', async () => {
    const { phone, side, show, press } = await openSide(client, 'Flights: city pair')
    await side.getByText('CA1521').waitFor()
    // Pulling the list down by 200 pixels brings in CA1501; the upward swipe further on is what
    // brings MU1543 within reach.
    await swipe(phone, [180, 200], [0, 200])
    await side.getByText('CA1501').waitFor()
    await side.getByText('9H1539').evaluate((row) => row.scrollIntoView())
    await swipe(phone, [180, 600], [0, -200])
    await press('MU1543')
    await press('关注航班')
    await side.getByText('亲！你已关注了3条航班信息').waitFor()

    await show('Flights: followed')
    await side.getByText('东方航空MU1543').waitFor()
    // Each swipe waits for its own card number, as a second swipe during the first one's movement
    // could be lost.
    for (const card of [2, 3]) {
      await swipe(phone, [300, 330], [-150, 0])
      await side.getByRole('img', { name: `第${card}个，共3个` }).waitFor()
    }
    // The card is found by its flight number, so the deletion doesn't depend on the order of the
    // cards.
    await side.locator('article', { hasText: 'MU1543' }).getByRole('button', { name: '删除' }).click()
    await press('确定')
    await side.getByRole('img', { name: '第1个，共2个' }).waitFor()

    // Opening the page again shows that the deletion outlives the page and wasn't just removed
    // from the screen.
    await show('Flights: followed')
    await side.getByText('MU2335').waitFor()
    expect(await side.locator('h2').allInnerTexts()).toEqual(['中国国航CA1531', '东方航空MU2335'])
  })

  it('the dashboard signs in, then changes period and side', async () => {
    const { side, press } = await openSide(client, 'Dashboard: login')
    await side.getByPlaceholder('公司编码').fill('beichen')
    await side.getByPlaceholder('用户名').fill('zhangwei')
    await side.getByPlaceholder('密码').fill('velmora')
    // The two platforms share this test, so each takes one of the two ways to send the form: the
    // button or the Enter key.
    await (client === 'ios' ? press('登录') : side.getByPlaceholder('密码').press('Enter'))

    const hotels = side.getByRole('region', { name: '酒店运营数据' })
    await hotels.getByRole('tab', { name: '近1年' }).click()
    await hotels.getByText('（近1年）').waitFor()
    // Only the hotels moved to a year. The other three regions must still show a week, so a period
    // shared by all would fail here.
    expect(await side.getByText('（近1周）').count()).toBe(3)

    await press('代理')
    await side.getByRole('region', { name: '火车运营数据' }).getByText('华北商旅').waitFor()
    // Changing the side also puts the hotels back from a year to a week.
    await hotels.getByText('（近1周）').waitFor()
  })
})

describe('opened as a file', () => {
  // These tests need no server, so they have a browser apart from the one that phone.ts keeps to
  // itself.
  let browser: Browser
  beforeAll(async () => void (browser = await chromium.launch({ executablePath: findChromium() })))
  afterAll(() => browser.close())

  /** Makes the shell's call at the load event. Any error of the page, a missing file too, fails the test. */
  async function openFile(address: string, call = '', from = browser) {
    const page = await from.newPage({ viewport: { width: 375, height: 812 } })
    const faults: unknown[] = []
    page.on('pageerror', (fault) => faults.push(fault))
    page.on('console', (line) => line.type() === 'error' && faults.push(line.text()))
    // Accepting lets a page that asks for confirmation carry on as if the user had agreed.
    page.on('dialog', (dialog) => dialog.accept())
    // Registered before the page loads, so the page is closed and its faults are checked even when
    // a later step throws.
    onTestFinished(async () => {
      await page.close()
      expect(faults).toEqual([])
    })
    // An init script runs before the page's own scripts, so the version function is there from the
    // start. The call is pasted in as source text; an empty one leaves a listener that does
    // nothing.
    await page.addInitScript(`getclientversion = () => '4.2.0'; addEventListener('load', () => { ${call} })`)
    // The address is appended as it stands, so its query and percent escapes reach the page
    // unchanged.
    await page.goto(pathToFileURL(built).href + address)
    return page
  }

  // Writes a call as source text, with JSON doing the quoting: call('showList', 'a') gives
  // showList(...["a"]).
  const call = (entry: string, ...args: unknown[]) => `${entry}(...${JSON.stringify(args)})`

  const week = periodRecord('agent', '1', '0')
  const reply = statusReply([delayedFlight])
  const flights = JSON.stringify(resultPage(2))

  // Each row holds the page, the shell's call and a text that can appear only once the data is
  // drawn. The row with tags in its notice expects them as visible text.
  it.each([
    ['chart/index-ios.html', call('jsMethod.setMoreCharts', week), '华北商旅'],
    ['chart/index-android.html', call('jsMethod.setTotalCharts', '{"operatingNumber":1489}'), '1489'],
    ['src/pages/search/index.html', call('render', 'iphone', reply, followedText([delayedFlight])), 'CA1531'],
    ['src/pages/list/index.html', call('render', 'iphone', flights, '', '0'), 'CA1531'],
    ['src/pages/detail/index.html', call('render', 'android', reply, ''), '预计延误45分'],
    ['html/android/list.html', call('showList', flights), 'CA1531'],
    ['html/android/detail.html', call('showDetail', reply), '北京首都机场'],
    ['html/checkin/index.html', call('loaddata', '不用'), '4.2.0'],
    ['html/checkin/FlightList.html', call('loaddata', '<b>航班</b>'), '<b>航班</b>'],
    ['html/myFoot_new/index.html', call('loadDate', longFootprint), '86%'],
  ])('%s shows its data', async (address, call, text) => {
    const page = await openFile(address, call)
    await page.getByText(text).waitFor()
    // Waits for the fonts and for every image, so that a file which fails late is still reported
    // before the page closes.
    await page.evaluate(() =>
      Promise.all([document.fonts.ready, ...[...document.images].map((image) => image.decode())]),
    )
  })

  it('a name in a tooltip is plain text', async () => {
    const name = '<img src=x>'
    // The name has no double quotes, so the record remains valid JSON after the swap.
    const record = JSON.stringify(week).replace('华北商旅', name)
    const page = await openFile('chart/index-ios.html', call('jsMethod.setMoreCharts', record))
    await page.getByText(name).waitFor()
    await page.getByRole('img', { name: '机票' }).hover()
    // Read as markup, the name would become an image and no span would contain its text.
    await page.locator('span', { hasText: name }).waitFor()
  })

  it('the check-in notice begins anew at the second call', async () => {
    const page = await openFile('html/checkin/FlightList.html')
    await page.evaluate(call('loaddata', '航班'))
    await page.getByRole('button', { name: '航班' }).waitFor()
    // The timer lets evaluate return before the call runs, so a page that loads anew during the
    // call can't break off the evaluation.
    await page.evaluate(`setTimeout(() => ${call('loaddata', '')})`)
    await page.getByRole('button', { name: '点击查看' }).waitFor()
  })

  it('the PDF viewer draws the Chinese text of every page', async () => {
    // As a shell does, so that the viewer may read the document and its character maps.
    const args = ['--allow-file-access-from-files']
    // The flag holds for a whole browser process, so this test starts one of its own.
    const reading = await chromium.launch({ executablePath: findChromium(), args })
    onTestFinished(() => reading.close())
    // The space and the percent sign are there on purpose: the address writes them as %20 and %25,
    // and the viewer must decode them once, neither twice nor not at all.
    await writeFile(`${built}50% off.pdf`, sampleDocument())
    const page = await openFile('pdf/index.html?../50%25%20off.pdf?a=1&b=2', '', reading)

    const surfaces = () =>
      page.locator('canvas').evaluateAll((canvases: HTMLCanvasElement[]) =>
        canvases.map((canvas) => {
          const { data } = canvas.getContext('2d')!.getImageData(0, 0, 1190, 400)
          // Every fourth value is the red of a pixel, and the value three places on is its alpha.
          // An untouched canvas is all zeros, which looks dark, so only a dark pixel that isn't
          // transparent counts as ink.
          const hasInk = data.some((value, index) => index % 4 === 0 && value < 128 && data[index + 3] > 0)
          return [canvas.width, canvas.height, hasInk]
        }),
      )
    // Pages are drawn one after another in their own time, so the whole list is polled until three
    // canvases have their size and their ink.
    await expect.poll(surfaces, patience).toEqual(Array.from({ length: 3 }, () => [1190, 1684, true]))
  })
})
