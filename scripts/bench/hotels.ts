/*
 * Walks from the hotel search into one hotel and takes four figures on the way. The size of the
 * world is set before the pages open, and the slowdown waits until the list has loaded all its
 * hotels, so that the frames measure scrolling and not loading.
 */
import { rooms } from '../../host/server/world/hotel/hotelRates'
import { hotelTrade } from '../../host/server/world/hotel/hotels'
import { countFrames, measureRounds, moment, timeTap, type Phone } from './tools/slowPhone'

const hotels = 200
const rates = 300

/** On a slow phone: how a list of 200 hotels scrolls, and how soon a hotel with 300 rates, all unfolded, answers a chip. */
export default function measureHotels() {
  return measureRounds(visit, {
    pictures: ['pictures loaded with the first 20 hotels', 'fewer than 20'],
    frames: ['frames a second while scrolling', 'at least 50'],
    narrowed: ['a chip is set (ms)', 'at most 100'],
    widened: ['the chip is taken back (ms)', 'at most 100'],
  })
}

async function visit({ world, open, slowDown }: Phone) {
  hotelTrade(world).hotelsACity = hotels
  // Rounded up so that copies times rates reaches 300: if the rooms had 7 rates, 43 copies would
  // make 301.
  hotelTrade(world).copiesOfARate = Math.ceil(rates / rooms.flatMap((room) => room.rates).length)
  const pages = await open('entry=HOTEL-CHOOSE-PSG')
  for (const name of ['下一步', '请选择入住城市', '上海', '查 询']) {
    await pages.getByRole('button', { name, exact: true }).first().tap()
  }

  const rows = pages.locator('.hotel-row')
  await rows.first().waitFor()
  await pages.waitForTimeout(moment)
  // The width stays 0 for a picture that has not been fetched, so the filter drops it.
  const pictures = await rows
    .locator('img')
    .evaluateAll((all: HTMLImageElement[]) => all.filter(({ naturalWidth }) => naturalWidth).length)
  // Scrolling to the last row makes the list grow. As nth counts from zero, nth(20) is the 21st
  // row, and waiting for it means that more have come.
  for (let shown = await rows.count(); shown < hotels; shown = await rows.count()) {
    await rows.last().scrollIntoViewIfNeeded()
    await rows.nth(shown).waitFor()
  }
  // countFrames scrolls downwards, so it needs the whole list below it.
  await pages.evaluate(() => window.scrollTo(0, 0))

  await slowDown()
  await pages.waitForTimeout(moment)
  const frames = await pages.evaluate(countFrames)

  await rows.first().tap()
  await pages.locator('.summary').first().waitFor()
  // A dispatched click does not need the room to be scrolled into view, as a tap would.
  for (const room of await pages.locator('.summary').all()) await room.dispatchEvent('click')
  const narrowed = await timeTap(pages, '含早')
  const widened = await timeTap(pages, '含早')
  return { pictures, frames, narrowed, widened }
}
