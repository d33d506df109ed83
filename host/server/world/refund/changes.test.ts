/*
 * Checks the two ways in which a flight change gets issued: by the agent's round, which passes
 * over a ticket still waiting for its approver, and by a payment. Each test builds its own world,
 * since both alter the same sample ticket.
 */
import { expect, it } from 'vitest'
import { createWorld } from '..'
import { wishes } from '../../wishes'
import { changeSamples } from '../samples/changeSamples'
import { changeDetail } from './flightChanges'
import { findJourney } from '../order/journeys'
import { payRequests, settlePayment } from '../order/payments'
import { findTicket } from './tickets'

it('issues the changes that wait for no approver', () => {
  const world = createWorld()
  wishes['changes: the agent settles what is open'].grant(world)
  const changed = findTicket(world, `999-${changeSamples.automatic}`)

  // "4" is the state of a change just applied for, so this ticket was left alone.
  expect(findTicket(world, `999-${changeSamples.waitsForApprover}`).bcAppStatus).toBe('4')
  expect(changed).toMatchObject({
    bcAppStatus: '7',
    bcSegmentVOList: [{ isOldSegment: '1' }, { isOldSegment: '0' }],
  })
  expect(changeDetail(changed)).toMatchObject({
    cfee: 43,
    oldSegments: [{ ticketStatus: '4' }],
    oldOtherSegments: [],
  })
})

it('issues a flight change that has been paid for', () => {
  const world = createWorld()
  const ticket = findTicket(world, `999-${changeSamples.automatic}`)
  // The request has to be in place under the journey's number before the payment is settled.
  payRequests(world).set(ticket.journeyNo, { marlundBCOperType: '1', bcTktId: ticket.id } as never)
  settlePayment(world, findJourney(world, ticket.journeyNo))
  expect(ticket.bcAppStatus).toBe('7')
})
