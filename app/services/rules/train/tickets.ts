import type { TrainTicket } from '@/core/records/journey'

/** "05车12F"; after a change the new seat. */
function seatText(ticket: TrainTicket) {
  const { trainBox, trainSeatNo } = ticket.trainChangedTktPO ?? ticket
  return trainBox ? `${trainBox}车${trainSeatNo ?? ''}` : ''
}

/** The first ticket of each passenger, with the seats in all trains of the trip: "03车01A/07车11C". */
export function groupTrainTicketsByPassenger(tickets?: TrainTicket[] | null) {
  // A record lists keys that are whole numbers first, the lowest first; that is the order of the passengers, too.
  const byPassenger: Record<string, TrainTicket[]> = {}
  for (const ticket of tickets ?? []) (byPassenger[String(ticket.psgParId)] ??= []).push(ticket)
  return Object.values(byPassenger).map((own) => {
    const seats: string[] = []
    for (const ticket of own) {
      const seat = seatText(ticket)
      if (seat) seats[(ticket.trainSequenceNo || 1) - 1] = seat
    }
    return { ...own[0], siteInfo: seats.join('/') }
  })
}
