/** What is particular to the change of a flight ticket; its life as an application is that of a refund. */
import type { RefundApplication, TicketSegment } from '../../../../app/core/records/ticket'
import type { ChangeApplication, ChangeDetail, NewSegment } from '../../../../app/services/bctkt'
import { Refusal } from '../../refusal'
import { cities } from '../flight/airports'
import { dateText, day } from '../clock'
import { openApplication, settleChange } from './ticketApplications'
import { ticketConfig, type Application, type Ticket } from './tickets'
import { subject, type World } from '../world'

export type Change = Application & ChangeApplication

/** How the airline's own sales site answers the next changes. */
export const salesSite = subject(() => ({ answer: 'changed' as 'changed' | 'unpaid' | 'refused' }))

/**
 * Applications are kept oldest first and refunds stand among them, so the search runs from the end
 * for type "1". It gives undefined for a ticket that was never changed.
 */
const latestChange = (ticket: Ticket) =>
  ticket.bcApplyInfoVOList.findLast(({ applyType }) => applyType === '1') as Change | undefined

/** An application that names none is for all that the ticket had then. */
function replacedSegments({ bcSegmentVOList }: Ticket, { oldSegments, applySegments }: Change) {
  // Recorded `oldSegments` win, matched by id, so the answer holds even after later changes.
  // Without them the flags decide: before the change is settled the current segments ("0") are
  // meant, and once `applySegments` is there those already replaced ("1").
  return bcSegmentVOList.filter(({ id, isOldSegment }) =>
    oldSegments ? oldSegments.some((old) => old.id === id) : isOldSegment === (applySegments ? '1' : '0'),
  )
}

/**
 * `later` moves the timestamps and the dates, but the clock times are copied as text, so it has to
 * be a whole number of days. The entry carries no price, which `total` counts as 0.
 */
const asEntry = (segment: TicketSegment, later = 0): NewSegment => ({
  sequenceNo: segment.sequenceNo,
  marketAirLine: segment.marketAirline,
  marketFltNo: segment.marketFltNo,
  takeOffCity: segment.takeoffCity,
  takeOffStn: segment.takeoffStn,
  takeOffStnCn: segment.takeoffAirprotName,
  takeOffTerminal: segment.takeoffTerminal,
  takeOffTime: Number(segment.takeoffTime) + later,
  departureDate: dateText(Number(segment.takeoffTime) + later),
  departureTime: segment.departureTime,
  arriveCity: segment.arriveCity,
  arriveStn: segment.arriveStn,
  arriveStnCn: segment.arriveAirportName,
  arriveTerminal: segment.arriveTerminal,
  arriveTime: Number(segment.arriveTime) + later,
  arrivalDate: dateText(Number(segment.arriveTime) + later),
  arrivalTime: segment.arrivalTime,
  cabinType: segment.cabinType,
  cabinCode: segment.cabinCode,
  cabinDiscount: '10',
})

/** An application that names no new flights is for the same ones a day later. */
const newFlights = (ticket: Ticket, change: Change) =>
  change.applyChgSegments ??
  change.applySegments?.map((segment) => asEntry(segment)) ??
  replacedSegments(ticket, change).map((segment) => asEntry(segment, day))

/**
 * The name is looked up among the ticket's own segments, so an airline that is new to the ticket
 * gets none.
 */
const airlineOf = ({ bcSegmentVOList }: Ticket, { marketAirLine }: NewSegment) =>
  bcSegmentVOList.find(({ marketAirline }) => marketAirline === marketAirLine)?.airlineShortName

function asSegment(world: World, ticket: Ticket, entry: NewSegment): TicketSegment {
  const id = world.nextNumber()
  const cityName = (code?: string) => cities.find((city) => city.code === code)?.name
  // The entry is spread first so that the fields below win. Entries and segments spell several
  // names differently, such as `takeOffCity` and `takeoffCity`, and both spellings end up on the
  // segment. A terminal of "--" becomes empty.
  return {
    ...entry,
    stopCityList: undefined,
    id,
    idForIos: id,
    tktId: ticket.id,
    isOldSegment: '0',
    ticketStatus: '1',
    marketAirline: entry.marketAirLine,
    airlineShortName: airlineOf(ticket, entry),
    takeoffCity: entry.takeOffCity,
    takeoffCityName: cityName(entry.takeOffCity),
    takeoffStn: entry.takeOffStn,
    takeoffAirprotName: entry.takeOffStnCn,
    takeoffTerminal: entry.takeOffTerminal?.replace('--', ''),
    takeoffTime: entry.takeOffTime,
    arriveCityName: cityName(entry.arriveCity),
    arriveAirportName: entry.arriveStnCn,
    arriveTerminal: entry.arriveTerminal?.replace('--', ''),
  }
}

const total = (rows: { price?: unknown }[]) => rows.reduce((sum, { price }) => sum + Number(price ?? 0), 0)

/** The airline keeps a twentieth of the old price, and takes what the new flights cost more. */
export const changeCost = (oldSegments: TicketSegment[], entries: NewSegment[]) => ({
  fee: Math.round(total(oldSegments) / 20),
  difference: Math.max(0, total(entries) - total(oldSegments)),
})

export function applyForChange(world: World, ticket: Ticket, fields: ChangeApplication) {
  // This replaces any `bcApplyInfo` among the sent fields; `openApplication` then adds the ids. It
  // also refuses a ticket whose state isn't "0", "6" or "7".
  const bcApplyInfo = { applyCServiceFee: Number(ticketConfig.cOperServiceFee) }
  return openApplication(world, ticket, '1', { ...(fields as RefundApplication), bcApplyInfo })
}

/** Issues the new flights. The ticket may be changed again. */
export function reissue(world: World, ticket: Ticket, managementFee = ticketConfig.cOperServiceFee) {
  // The caller has to make sure that the ticket has a change application; there is no refusal here
  // as in `changeDetail`.
  const change = latestChange(ticket)!
  // Both are worked out before anything is written, because they depend on the flags and fields
  // that the steps below alter.
  const [replaced, entries] = [replacedSegments(ticket, change), newFlights(ticket, change)]
  // Old segments of 860 in total give a fee of 43. New flights for 1000 add a difference of 140,
  // and cheaper ones add 0.
  const { fee, difference } = changeCost(replaced, entries)
  // A fee given by the supplier goes before the computed one, even when it is 0.
  const cFee = Number(change.applySupplierCFee ?? fee)
  // Storing the segments and entries fixes them: from now on `replacedSegments` and `newFlights`
  // return these instead of deriving them again.
  Object.assign(change, { oldSegments: replaced, applyChgSegments: entries, cFee, cUpClassFee: difference })
  Object.assign(change.bcApplyInfo, {
    cserviceFee: Number(managementFee),
    cfee: cFee,
    cupClassFee: difference,
  })
  // One flight may take the place of two.
  for (const segment of replaced) Object.assign(segment, { isOldSegment: '1', ticketStatus: '4' })
  // Adds the new segments, keeps them as `applySegments` and moves the ticket to "7", a state from
  // which `openApplication` accepts another change.
  settleChange(
    ticket,
    entries.map((entry) => asSegment(world, ticket, entry)),
  )
  ticket.isBackUpd = '0'
}

/** Those that wait for no approver are issued. */
export function settleFlightChanges(world: World, tickets: Ticket[]) {
  for (const ticket of tickets) {
    // An `apvState` of "1" means an approver has yet to decide. A rejected or withdrawn change
    // needs no test, as its ticket has already gone back to its earlier state.
    if (['4', '9'].includes(ticket.bcAppStatus) && ticket.apvState !== '1') reissue(world, ticket)
  }
}

/** One of the ticket's changes as it stands. */
export function changeDetail(ticket: Ticket, change = latestChange(ticket)): ChangeDetail {
  if (!change) throw new Refusal('BIZ_TKT_APPLY_NOT_EXISTS', '改签申请不存在')
  const replaced = replacedSegments(ticket, change)
  // `settleChange` puts the same objects into the ticket and into `applySegments`, so `includes`
  // can tell them by identity. Before that the list is empty.
  const brought: unknown[] = change.applySegments ?? []
  const isAtSalesSite = ticket.bcAppStatus === '9' && ticket.b2gOrderID
  // Later spreads win: the fees in `bcApplyInfo` go over those of the change, and the fields below
  // over both. Segments marked "B2G" are copies, so the ticket's own stay unmarked.
  return {
    ...change,
    ...change.bcApplyInfo,
    attachExpired: ticket.attachExpired,
    oldSegments: replaced.map((segment) => (isAtSalesSite ? { ...segment, accountCode: 'B2G' } : segment)),
    oldOtherSegments: ticket.bcSegmentVOList.filter(
      (one) => !replaced.includes(one) && !brought.includes(one),
    ),
    applyChgSegments: newFlights(ticket, change).map((entry) => ({
      ...entry,
      airlineShortName: airlineOf(ticket, entry),
    })),
    bcTktVO: ticket,
  }
}
