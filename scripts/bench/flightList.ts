/*
 * Plays one visit to the flight search and returns its four figures to measureRounds under the
 * same keys as their titles. The taps that lead to the search run at full speed, and the slowdown
 * sets in just before the query is sent. Each later figure builds on the state that the taps
 * before it left.
 */
import { countFrames, measureRounds, moment, timeAnswer, timeTap, type Phone } from './tools/slowPhone'

/** A day of 500 flights on a slow phone: how soon it is there, how soon it is in another order, and how it scrolls. */
export default function measureFlightList() {
  return measureRounds(openList, {
    shown: ['answer on screen (ms)', 'at most 300'],
    sorted: ['sorted by price (ms)', 'at most 50'],
    filtered: ['one airline alone (ms)', 'at most 50'],
    frames: ['frames a second while scrolling', 'at least 50'],
  })
}

async function openList({ world, open, slowDown }: Phone) {
  world.flightsADay = 500
  const pages = await open('path=/flight/query')
  const tap = (name: string) => pages.getByRole('button', { name, exact: true }).first().tap()
  await tap('下一步')
  await tap('到达城市')
  await tap('上海')

  await slowDown()
  // Not awaited yet: the observer must be watching before the tap, or it could miss the flights.
  const answered = pages.evaluate(timeAnswer)
  await tap('查 询')
  const shown = await answered
  const sorted = await timeTap(pages, '价格')
  await tap('筛选')
  await pages.getByRole('tab', { name: '航空公司' }).tap()
  await pages.getByText('国航(CA)').tap()
  const filtered = await timeTap(pages, '查看结果')
  // The filter is emptied again so that the scrolling is measured on the whole day, not on one
  // airline.
  await tap('筛选')
  await tap('清空筛选')
  await tap('查看结果')
  await pages.waitForTimeout(moment)
  const frames = await pages.evaluate(countFrames)
  return { shown, sorted, filtered, frames }
}
