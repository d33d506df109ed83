import { samples } from '../../host/server/world/samples/ticketSamples'
import { countFrames, measureRounds, moment, timeAnswer, type Phone } from './tools/slowPhone'

/** 500 flights to change a ticket to, on a slow phone: how soon they are there, and how they scroll. */
export default function measureChangeList() {
  return measureRounds(openList, {
    shown: ['answer on screen (ms)', 'at most 300'],
    frames: ['frames a second while scrolling', 'at least 50'],
  })
}

async function openList({ world, open, slowDown }: Phone) {
  // A ticket is offered the flights of its own airline, which is one of nine.
  world.flightsADay = 500 * 9
  const pages = await open('path=/change/list')
  const ticket = pages.getByRole('button', { name: String(samples.twoLevels) })
  await ticket.scrollIntoViewIfNeeded()

  await slowDown()
  const answered = pages.evaluate(timeAnswer)
  await ticket.tap()
  const shown = await answered
  await pages.waitForTimeout(moment)
  return { shown, frames: await pages.evaluate(countFrames) }
}
