import { measureRounds, moment, type Phone } from './tools/slowPhone'

/** What a user sees of a flow's page first that he can use. */
const flows = { ORDER: '.velmora-tabs', HOTEL: '.velmora-foot button' }

/**
 * On a slow phone, what a user waits for: from the start of the pages to a flow's page with its controls, and from the
 * shell's call on loaded pages, the first time and the second. Files come at once, or after 80 ms each.
 */
export default async function measureStart() {
  for (const delay of [0, 80]) {
    console.log(`Each file after ${delay} ms`)
    await measureRounds((phone) => visit(phone, delay), {
      start: ['from the start to the order list (ms)', ''],
      first: ['the hotel search, opened for the first time (ms)', ''],
      second: ['the same again (ms)', ''],
    })
  }
}

async function visit({ open, slowDown, slowFiles }: Phone, delay: number) {
  if (delay) await slowFiles(delay)
  await slowDown()
  const pages = await open('entry=ORDER')
  const start = await pages.evaluate(timeUntil, { selector: flows.ORDER })
  // Those who open the app look at the shell's home for a while.
  await pages.waitForTimeout(10 * moment)
  const first = await pages.evaluate(timeUntil, { selector: flows.HOTEL, entry: 'HOTEL' })
  await pages.evaluate(timeUntil, { selector: flows.ORDER, entry: 'ORDER' })
  await pages.waitForTimeout(moment)
  const second = await pages.evaluate(timeUntil, { selector: flows.HOTEL, entry: 'HOTEL' })
  return { start, first, second }
}

/** Runs in the page: opens the flow, and waits until it shows the control. Without one, it counts from the page's own start. */
async function timeUntil({ selector, entry }: { selector: string; entry?: string }) {
  const start = entry ? performance.now() : 0
  if (entry) window.jsMethod!.routeType(entry)
  let now
  do now = await globalThis.frameDrawn()
  while (!document.querySelector(selector))
  return now - start
}
