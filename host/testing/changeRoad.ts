/** The steps that the tests of the change pages share. */
import { useRefundStore } from '@/core'
import type { ChangeFare, Ticket } from '@/core/records/ticket'
import { handOverTicket } from '@/services/rules/change/handOver'
import { findTicket, ticketConfig } from '../server/world/refund/tickets'
import { host, openPage, outside } from './app'
import { aFare, aFlight } from './records'
import { goTo, passes } from './user'

/** The server's own record of a sample. */
export const sampleTicket = (journeyNo: number) => findTicket(host.world, `999-${journeyNo}`)

/** As a tap in the list does under the state filter of that place. */
export async function handOverSample(journeyNo: number, fields: Ticket = {}, selectState = 0) {
  await openPage(outside)
  await passes(
    handOverTicket({ ...structuredClone(sampleTicket(journeyNo)), ...fields }, ticketConfig, selectState),
  )
}

export const aLaterFare = (flight = {}) =>
  aFare({
    flightVOForAppList: [aFlight({ departureDate: '2026-02-20', arrivalDate: '2026-02-20', ...flight })],
  })

/** Opens the form for a ticket with one segment, as if this fare had been chosen. */
export async function openChangeForm(
  journeyNo: number,
  fields: Ticket = {},
  fare: ChangeFare = aLaterFare(),
) {
  await handOverSample(journeyNo, fields)
  useRefundStore().updateNewTktVO({ flightType: 'OW', owSolutionGroup: { solutionVOForAppList: [fare] } })
  await goTo({ name: 'AlertFlightDetail' })
}
