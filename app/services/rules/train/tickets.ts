import type { TrainTicket } from '@/core/records/journey'

/** "05车12F"; after a change the new seat. */
function seatText(ticket: TrainTicket) {
  const { trainBox, trainSeatNo } = ticket.trainChangedTktPO ?? ticket
  return trainBox ? `${trainBox}车${trainSeatNo ?? ''}` : ''
}

/** Who isn't of the company has no person id, or one that all such travellers share. */
const holderOf = ({ psgParId, psgName, certType, certNo }: TrainTicket) =>
  Number(psgParId) > 0 ? String(psgParId) : JSON.stringify([psgName, certType, certNo])

/** The tickets of each passenger: the company's people by their ids, then the others as they come. */
export function ticketsOfEachPassenger(tickets?: TrainTicket[] | null) {
  // A record lists keys that are whole numbers first, the lowest first.
  const byPassenger: Record<string, TrainTicket[]> = {}
  for (const ticket of tickets ?? []) (byPassenger[holderOf(ticket)] ??= []).push(ticket)
  return Object.values(byPassenger)
}

/** The first ticket of each passenger, with the seats in all trains of the trip: "03车01A/07车11C". */
export function groupTrainTicketsByPassenger(tickets?: TrainTicket[] | null) {
  return ticketsOfEachPassenger(tickets).map((own) => {
    const seats: string[] = []
    for (const ticket of own) {
      const seat = seatText(ticket)
      if (seat) seats[(ticket.trainSequenceNo || 1) - 1] = seat
    }
    return { ...own[0], siteInfo: seats.join('/') }
  })
}
