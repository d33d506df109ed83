/*
 * Tests the parts that pages share, apart from a booking: the markup filter of dialogs, the picker
 * wheel, keyboard focus in sheets and dialogs, and a foot that is slow to take taps. openGallery
 * leaves the shell for the gallery page, where those parts can be opened directly. The filter is
 * tested in the pages instead, with a failure text that the server is told to send.
 */
import { expect, it } from 'vitest'
import { openPhone, server } from './phone'

async function openGallery() {
  const page = (await openPhone()).page()
  // The leading slash keeps only the origin of the current address, so the gallery comes from the
  // same host and port as the shell.
  await page.goto(new URL('/gallery/', page.url()).href)
  return page
}

// Each pair is the text that is sent and the markup that may remain. Plain tags stay without their
// attributes, tel: and https: links keep their href, and a javascript: link keeps only its words.
// A script goes with its content, while a form and its button leave their words behind.
it.each([
  ['<b class="x" onclick="steal()">余额不足</b><br onclick="steal()">请重试', '<b>余额不足</b><br>请重试'],
  ['<img src=x onerror=steal()>行程<script>steal()</script>', '行程'],
  [
    '<a href="tel:10086">客服</a><a href="javascript:steal()">领奖</a>',
    '<a href="tel:10086">客服</a><a>领奖</a>',
  ],
  [
    '<a href="https://velmora.example/?a=1" target="_top">详情</a>',
    '<a href="https://velmora.example/?a=1">详情</a>',
  ],
  ['<form action="https://evil.example"><button>登录</button></form> 价格 < 500', '登录 价格 &lt; 500'],
])('a dialog filters %s', async (text, markup) => {
  server.trouble('queryException', { code: 'OTHER', text })
  const pages = await openPhone({ path: '/error/report' })
  await pages.getByRole('button', { name: '查询' }).click()
  // :not(:empty) passes over a message element without content, so the markup is read only once a
  // text has been put in.
  const message = pages.locator('.dialog-message:not(:empty)')
  await message.waitFor()
  expect(await message.innerHTML()).toBe(markup)
})

it('a wheel follows the finger and rests on a row', async () => {
  const page = await openGallery()
  await page.getByText('证件类型').tap()
  const wheel = page.getByRole('spinbutton')
  await wheel.click({ trial: true })
  const box = (await wheel.boundingBox())!
  const devtools = await page.context().newCDPSession(page)
  // Playwright's touchscreen can only tap, so the drag is sent through the Chrome DevTools
  // Protocol. A touchEnd carries no points, which is why y can be left out.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    devtools.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: y ? [{ x: box.x + 50, y: box.y + y }] : [],
    })
  await touch('touchStart', 150)
  // The finger goes from 150 to 50 in ten moves. These 100 pixels are about 2.3 rows of 44, so the
  // wheel has to settle by itself for the remainder below to be 0.
  for (let y = 140; y >= 50; y -= 10) await touch('touchMove', y)
  await touch('touchEnd')
  await page.waitForFunction(() => document.querySelector('[role=spinbutton]')!.ariaValueNow !== '1')
  expect(await wheel.evaluate((element) => element.scrollTop % 44)).toBe(0)
})

it('a sheet keeps the keyboard and gives it back', async () => {
  const page = await openGallery()
  const focused = () => page.evaluate(() => document.activeElement!.textContent!.trim())
  await page.getByRole('button', { name: '证件类型' }).press('Enter')
  await page.getByRole('spinbutton').press('ArrowDown')
  const stops = []
  for (let i = 0; i < 3; i++) {
    await page.keyboard.press('Tab')
    stops.push(await focused())
  }
  // The third Tab comes back to the wheel with its rows, so the focus goes round inside the sheet.
  // Escape then has to return it to the cell that opened the sheet.
  expect(stops).toEqual(['取消', '确认', expect.stringContaining('护照')])
  await page.keyboard.press('Escape')
  expect(await focused()).toContain('证件类型')
})

it('a dialog that opens by itself frames its button only for the keyboard', async () => {
  const page = await openGallery()
  await page
    .getByRole('button', { name: '提示', exact: true })
    .evaluate((cell) => (cell as HTMLElement).click())
  await page.waitForSelector('.dialog-btn-text:focus')
  const outline = () => page.evaluate(() => getComputedStyle(document.activeElement!).outlineStyle)
  expect(await outline()).toBe('none')
  await page.keyboard.press('Tab')
  expect(await outline()).toBe('solid')
})

it('a foot takes no tap in its first moments on the screen', async () => {
  const page = await openGallery()
  const takesTaps = await page.evaluate(async () => {
    document.body.innerHTML = '<footer class="velmora-foot"><button>预 订</button></footer>'
    const button = document.querySelector('button')!
    const { x, y } = button.getBoundingClientRect()
    const isHit = () => document.elementFromPoint(x + 5, y + 5) === button
    const atFirst = isHit()
    // elementFromPoint names what a tap would reach. At first that must not be the button, and
    // once the running animations have finished it must be.
    await Promise.all(document.getAnimations().map(({ finished }) => finished))
    return [atFirst, isHit()]
  })
  expect(takesTaps).toEqual([false, true])
})
