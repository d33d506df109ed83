/** What `OrderCard` is given for a journey and for a refund or change application. */
import { isGovernmentFare } from '@/core/records/flight'
import { isAgainstPolicy, isSentUrgently, type JourneyRow } from '@/core/records/journey'
import type { ApplicationRow } from '@/services/bctkt'
import { jourStateText } from '@/services/codes/order'
import { protocolLabel } from '@/services/rules/flight/protocolLabels'
import {
  entriesOf,
  flightEntry,
  headingOf,
  namesText,
  productHeadings,
  type Entry,
} from '@/services/rules/order/entries'
import { apvStateText } from '@/services/rules/refund/states'

/**
 * The entries are worded for an approver, which the `forApprover` option asks for.
 */
export const journeyCard = (journey: JourneyRow) => ({
  journey,
  heading: headingOf(journey),
  entries: entriesOf(journey, { forApprover: true }),
  state: jourStateText(journey),
  isUrgent: isSentUrgently(journey),
})

/**
 * Taken from `journeyCard`, so a field added there must be supplied by `applicationCard` too, or
 * it no longer compiles.
 */
export type Card = ReturnType<typeof journeyCard>

export function applicationCard(ticket: ApplicationRow): Card {
  const { journeyNo, jourState, orderByOthers, dataFrom, privateBookingType, bcSegmentVOList = [] } = ticket
  // Traveller, policy and fare right belong to the ticket, not to a segment. They are spread last
  // and so replace what `flightEntry` makes of a bare segment.
  const ofTicket: Partial<Entry> = {
    travellers: `乘机人：${namesText([ticket.psgName])}`,
    breaksPolicy: isAgainstPolicy(ticket),
    protocol: {
      fareRight: Boolean(ticket.agentFareLegalRightVO),
      protocolVO: protocolLabel([['government', isGovernmentFare(ticket)]]),
    },
  }
  // Each segment becomes an entry of its own: two segments give two entries with the same
  // traveller, and a ticket without segments gives none.
  return {
    journey: { journeyNo, jourState, orderByOthers, dataFrom, privateBookingType },
    heading: productHeadings.flight,
    entries: bcSegmentVOList.map((segment) => ({ ...flightEntry([segment]), ...ofTicket })),
    state: apvStateText(ticket.apvState),
    isUrgent: isSentUrgently(ticket),
  }
}
