import { measureRounds, moment, type Phone } from './tools/slowPhone'

/** A button that each flow's page shows once it can be used. */
const buttons = { ORDER: '首页', FLIGHT: '下一步' }

/**
 * On a slow phone, what a user waits for: from the start of the pages to a flow's page with its controls, and from the
 * shell's call on loaded pages, the first time and the second. Files come at once, or after 80 ms each.
 */
export default async function measureStart() {
  for (const delay of [0, 80]) {
    console.log(`Each file after ${delay} ms`)
    await measureRounds((phone) => visit(phone, delay), {
      start: ['from the start to the order list (ms)', ''],
      first: ['the travellers of a flight, opened for the first time (ms)', ''],
      second: ['the same again (ms)', ''],
    })
  }
}

async function visit({ open, slowDown, slowFiles }: Phone, delay: number) {
  if (delay) await slowFiles(delay)
  await slowDown()
  const pages = await open('entry=ORDER')
  const start = await pages.evaluate(timeUntil, { button: buttons.ORDER })
  // Those who open the app look at the shell's home for a while.
  await pages.waitForTimeout(10 * moment)
  const first = await pages.evaluate(timeUntil, { button: buttons.FLIGHT, entry: 'FLIGHT' })
  await pages.evaluate(timeUntil, { button: buttons.ORDER, entry: 'ORDER' })
  await pages.waitForTimeout(moment)
  const second = await pages.evaluate(timeUntil, { button: buttons.FLIGHT, entry: 'FLIGHT' })
  return { start, first, second }
}

/** Runs in the page: opens the flow, and waits for its button. Without a flow it counts from the page's own start. */
async function timeUntil({ button, entry }: { button: string; entry?: string }) {
  const start = entry ? performance.now() : 0
  if (entry) window.jsMethod!.routeType(entry)
  const isThere = () =>
    [...document.querySelectorAll('button')].some((one) =>
      [one.textContent?.trim(), one.ariaLabel].includes(button),
    )
  let now
  do now = await globalThis.frameDrawn()
  while (!isThere())
  return now - start
}
