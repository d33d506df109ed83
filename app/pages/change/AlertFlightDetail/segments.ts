/** The old and the new flights of a change, and what was bought with them. */
import { i18n } from '@/core/i18n'
import type { Flight } from '@/core/records/flight'
import type { Segment, Ticket } from '@/core/records/ticket'
import { airlineName, ckeckoutDataIsNull, nullStr } from '@/data'
import { isSameCity } from '@/services/rules/change/tickets'
import { fareMark, flightName, hasState, segmentsOf } from '@/services/rules/refund/tickets'
import { isSameId } from '@/services/rules/refund/trainTickets'
import type { NewFlight } from '@/widgets/refund/detail/segmentCard'
import type { Visit } from './visit'

/** The catalogue keys of the states in which an application is laid out. */
export const stateKeys: Record<string, string | undefined> = {
  4: 'RescheduledForMeal',
  5: 'applyCancelChange',
  6: 'exchanged',
  7: 'exchanged',
  9: 'RescheduledForMeal',
}

const asNewFlight = (flight: Flight): NewFlight => ({
  ...flight,
  flyTime: undefined,
  takeOffTerminal: nullStr(flight.departureTerm),
  arriveTerminal: nullStr(flight.arrivalTerm),
})

/** A segment that the change leaves alone, as the card of a current flight reads it. */
export const asCurrentFlight = (segment: Segment): NewFlight => ({
  ...segment,
  price: undefined,
  marketAirLine: segment.marketAirline,
  takeOffCity: segment.takeoffCity,
  arriveTime: Number(segment.arriveTime),
})

/** The server may list two new segments the other way round. */
function besideOldOnes(entries: NewFlight[], old: Segment[]) {
  if (entries.length !== 2 || old.length !== 2) return entries
  const [first, second] = entries
  const isSwapped = isSameCity(first.arriveCity ?? first.arriveStn, old[1].arriveCity ?? old[1].arriveStn)
  return isSwapped ? [second, first] : entries
}

export function shownSegments({ record, flightState, solutionVO, segmentsToChange }: Visit) {
  if (!record)
    return { old: segmentsToChange, others: [], fresh: solutionVO?.flightVOForAppList.map(asNewFlight) ?? [] }
  const others = record.oldOtherSegments ?? []
  if (!stateKeys[flightState]) return { old: [], others, fresh: [] }
  const old = record.oldSegments ?? []
  const entries = (record.applyChgSegments ?? []).map((entry) => ({
    ...entry,
    takeOffTerminal: nullStr(entry.takeOffTerminal),
    arriveTerminal: nullStr(entry.arriveTerminal),
  }))
  return { old, others, fresh: besideOldOnes(entries, old) }
}

type Marked = Pick<Segment, 'accountCode' | 'protocolType' | 'flightTypeTag' | 'isB2GProtocal' | 'fareType'>

/** The class of the mark for the kind of a segment's fare. */
export function configGPImge(ticket: Ticket, segment: Marked) {
  const { accountCode, flightTypeTag } = segment
  if (ckeckoutDataIsNull(accountCode)) return fareMark(ticket, segment)
  if (!flightTypeTag) return ''
  if (flightTypeTag === '2') return 'velmora-icon-tongyong'
  if (flightTypeTag === '1' || flightTypeTag === '3') return 'velmora-icon-dazhengcai'
  if (segment.isB2GProtocal) return 'velmora-icon-b2g'
  return segment.fareType === 'PRO' ? 'velmora-icon-xieyijia' : ''
}

function newFlightName(flight: NewFlight) {
  const carrier = flight.marketAirLine || flight.airlineCode
  return [flight.airlineShortName || airlineName(carrier), carrier, flight.marketFltNo || flight.fltNo].join(
    '',
  )
}

/** Old and new flights go in pairs, the shorter list repeating its last. Until a change is done its policy stays. */
export function setupInsurance(ticket: Ticket, old: Segment[], fresh: NewFlight[]) {
  const pairs = old.length ? Math.max(old.length, fresh.length) : 0
  return Array.from({ length: pairs }, (_, place) => {
    const segment = old[place] ?? old.at(-1)
    const flight = fresh.at(place) ?? fresh.at(-1)
    const oAirLineCode = flightName(segment)
    const nAirLineCode = flight && !hasState(ticket, '0', '4', '5') ? newFlightName(flight) : oAirLineCode
    return (segment.bcSegmentInsureList ?? [])
      .filter(({ name }) => name)
      .map((insurance) => ({ ...insurance, oAirLineCode, nAirLineCode }))
  }).flat()
}

function segmentName({ marketAirline, marketAirLine, marketFltNo }: Segment) {
  const carrier = airlineName(marketAirline) ? marketAirline : (marketAirLine ?? marketAirline)
  return [airlineName(carrier), carrier, marketFltNo].join('')
}

/** The services of the old ticket, once its change is shown, then the one that comes with the new flight. */
export function enjoyFlyingLines({ ticket, record, solutionVO }: Visit, fresh: NewFlight[]) {
  const ofTicket = (record ? (ticket.enjoyFlyingAirInfoVOList ?? []) : []).map((product) => {
    const segment = segmentsOf(ticket).find(({ id }) => isSameId(id, product.bcSegmentId))
    return { ...product, flight: segment ? segmentName(segment) : '' }
  })
  const chosen = solutionVO?.enjoyFlyingPrice
  const ofChange = (chosen ? [chosen] : (record?.applyEnjoyFlyingList ?? [])).map((product) => ({
    ...product,
    flight: fresh.length ? newFlightName(fresh[0]) : '',
  }))
  return [...ofTicket, ...ofChange]
}

export const stateText = (state: string) => (stateKeys[state] ? i18n.global.t(stateKeys[state]) : '')
