/*
 * Checks, over the issued journeys of a new world, that no number is used twice, not even by a
 * ticket and a train order.
 */
import { expect, it } from 'vitest'
import { createWorld } from '..'
import { allRailOrders } from './railOrders'
import { allTickets } from './tickets'

it('gives each ticket and each railway order a number of its own', () => {
  const world = createWorld()
  const numbers = [
    ...allTickets(world).map(({ ticketNo }) => ticketNo),
    ...allRailOrders(world).map(({ outTicketBillNO }) => outTicketBillNO),
  ]
  // Keeps the repeated numbers, so a failure shows which they are.
  expect(numbers.filter((number, place) => numbers.indexOf(number) !== place)).toEqual([])
})
