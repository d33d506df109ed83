/** What several change pages read from a flight ticket. */
import type { Ticket } from '@/core/records/ticket'
import { rounded } from '@/data/money'
import { airportCityName } from '@/data/places'
import { supplementNotice } from '../booking/supplementNotice'
import { changesAutomatically } from '../refund/fees'
import { hasState } from '../refund/tickets'

/** The change runs by itself, at an estimated fee. That works only once for a ticket. */
export const isAutoTkt = (ticket: Ticket) =>
  changesAutomatically(ticket) && !hasState(ticket, '7') && !ticket.ticketNoOld

/** A ticket may name a city by its own code or by that of an airport. */
export const isSameCity = (one?: string | null, other?: string | null) =>
  Boolean(one && other) && (airportCityName(one) || one) === (airportCityName(other) || other)

/** "YYYY-MM-DD HH:mm" of a segment or a flight. */
export const departureOf = (leg: { departureDate?: string | null; departureTime?: string | null }) =>
  [leg.departureDate, leg.departureTime].join(' ')

export function ticketSupplementNotice({ suppAmountValid }: Ticket) {
  if (!suppAmountValid) return ''
  const availableAmount = Number(suppAmountValid.availableSuppAmount ?? 0)
  const minAmount = rounded(availableAmount + Number(suppAmountValid.usedSuppAmount ?? 0))
  return supplementNotice({ marlundSupplementAmount: { minAmount, availableAmount } })
}
