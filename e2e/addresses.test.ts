import type { Frame } from 'playwright-core'
import { expect, it } from 'vitest'
import { routeTable } from '../app/core/router/routeTable'
import type { Client } from '../host/shell/channels'
import { entries } from '../host/shell/entries'
import { openPhone } from './phone'

const clients: Client[] = ['ios', 'android', 'harmony', 'browser']
const phonesAtOnce = 3

/** Longer than the beat at which a call takes its answer. */
const calmTime = 1000

/** What the page says once it says something, has no call under way and has stopped changing. */
async function textAtRest(pages: Frame) {
  const read = () =>
    pages.evaluate(() => (document.querySelector('.velmora-indicator') ? '' : document.body.innerText.trim()))
  // A countdown never rests.
  const withoutDigits = (text: string) => text.replace(/\d/g, '')
  let last = ''
  async function isAtRest() {
    const before = last
    last = await read()
    return last && withoutDigits(last) === withoutDigits(before)
  }
  await expect
    .poll(isAtRest, { interval: calmTime, timeout: 30_000, message: `${pages.url()} stays white or busy` })
    .toBeTruthy()
  return last
}

/** A few phones share the work, and each opens one after the other. Gives what they show. */
async function visit<Start>(
  client: Client,
  starts: Start[],
  open: (pages: Frame, start: Start) => Promise<unknown>,
) {
  const waiting = [...starts]
  const seen: { start: Start; address: string; text: string }[] = []
  async function takeTurns() {
    const pages = await openPhone({ client, path: '/person/about' })
    // Now the user is kept for a reload.
    await textAtRest(pages)
    for (let start = waiting.shift(); start; start = waiting.shift()) {
      await open(pages, start)
      const text = await textAtRest(pages)
      seen.push({ start, address: pages.url(), text })
    }
  }
  await Promise.all(Array.from({ length: phonesAtOnce }, takeTurns))
  return seen
}

/** Counts into the address, since a browser doesn't reload for a change behind the "#". */
let reloads = 0

/** The pages begin anew there, with nothing in the stores but the user. */
const reloadAt = (pages: Frame, path: string) =>
  pages.goto(new URL(`/app/index-android.html?${++reloads}#${path}`, pages.url()).href)

const hasGap = ({ text }: { text: string }) =>
  /undefined|null|NaN|Invalid Date|\[object|测试服务器/.test(text)

/** "Fake" is white on purpose: there the shell lets the pages wait. */
const paths = routeTable.filter(([name]) => name !== 'Fake').map(([, path]) => path.replace('/:flag?', ''))

it.each(clients)('opens its share of all addresses on %s, with empty stores', async (client) => {
  const share = paths.filter((_, index) => clients[index % clients.length] === client)
  const seen = await visit(client, share, reloadAt)
  expect(seen.filter(hasGap)).toEqual([])
})

it('opens a page for every entry of the shell', async () => {
  const seen = await visit('ios', Object.entries(entries), async (pages, entry) => {
    await reloadAt(pages, '/error')
    await textAtRest(pages)
    await pages.page().evaluate(([type, argument]) => window.standIn!.open(type, argument), entry)
    await pages.waitForURL((url) => url.hash !== '#/error')
  })
  expect(seen.filter(hasGap)).toEqual([])
  expect(seen.filter(({ address, text }) => address.endsWith('/notFound') || text.includes('失败'))).toEqual(
    [],
  )
})
