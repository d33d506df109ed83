/** The flight tickets of the issued journeys: one for each traveller of each fare. */
import type {
  ApvRecord,
  FlightTicket,
  RailTicket,
  RefundApplication,
  TicketSegment,
} from '../../../../app/core/records/ticket'
import { Refusal } from '../../refusal'
import { dateText, timeText } from '../clock'
import type { Journey } from '../order/journeyRecord'
import { findJourney, type bookedFare } from '../order/journeys'
import type { User } from '../account/users'
import { subject, type World } from '../world'

/** A refund ("0") or a change ("1") with the fields that were sent for it. */
export interface Application extends RefundApplication {
  applyId: number
  applyType: '0' | '1'
  /** The ticket's state before, to which a withdrawal or a rejection brings it back. */
  srcStatusApp: string
  bcApplyInfo: NonNullable<RefundApplication['bcApplyInfo']>
}

export interface Ticket extends FlightTicket {
  id: number
  ticketNo: string
  journeyNo: number
  bookerId: number
  bcAppStatus: string
  createtime: number
  price: number
  /** The journey has a lounge order. */
  hasLounge?: boolean
  bcSegmentVOList: TicketSegment[]
  /** The oldest first; both histories have the newest first. */
  bcApplyInfoVOList: Application[]
  bcOperHistoryVOList: NonNullable<FlightTicket['bcOperHistoryVOList']>
  bcApvHistoryVOList: (ApvRecord & { apverLevel: string })[]
}

/** What the company allows and charges. The user's record and every list of tickets carry it. */
export const ticketConfig = {
  refundPermission: '1',
  changePermission: '1',
  privateBookingType: '0',
  openRefundApv: '1',
  involuntaryRefundApproval: '1',
  openChangedApv: '1',
  userAutoRefundFlag: '1',
  autoRefundServiceFee: '5',
  showBServiceFeeFlag: '1',
  showBCommissionFlag: '1',
  showCServiceFeeFlag: '1',
  showCCommissionFlag: '1',
  showApvRefundFee: '1',
  showApvChangedFee: '1',
  bOperServiceFee: '20',
  cOperServiceFee: '20',
  cFeeNote: '管理费按张收取，改签费与舱位差价以航空公司实际收取为准',
  userAutoChangeFlag: '1',
  autoChangeServiceFee: '5',
}

type Fare = ReturnType<typeof bookedFare>

/** A segment of a journey as a ticket has it. */
export function ticketSegment(
  world: World,
  tktId: number,
  flight: Fare['segmentVOList'][number],
  place: number,
) {
  const id = world.nextNumber()
  return {
    ...flight,
    id,
    idForIos: id,
    tktId,
    sequenceNo: place + 1,
    isOldSegment: '0',
    ticketStatus: flight.takeoffTime < Date.now() ? '3' : '1',
    departureDate: dateText(flight.takeoffTime),
    departureTime: timeText(flight.takeoffTime),
    arrivalDate: dateText(flight.arriveTime),
    arrivalTime: timeText(flight.arriveTime),
  } as TicketSegment
}

function issue(world: World, journey: Journey, fare: Fare, holder: Fare['passengerVOList'][number]): Ticket {
  const id = world.nextNumber()
  const segments = fare.segmentVOList.map((flight, place) => ({
    ...ticketSegment(world, id, flight, place),
    accountCode: fare.accountCode ?? undefined,
    price: fare.totalPrice / fare.segmentVOList.length,
  }))
  return {
    id,
    ticketNo: holder.ticketNumber || `999-21000${id}`,
    journeyNo: journey.journeyNo,
    bookerId: journey.bookerId,
    createtime: journey.createtime,
    di: journey.di,
    privateBookingType: journey.privateBookingType,
    ...({
      corpCode: journey.corpCode,
      agentId: journey.agentId,
      apvRuleId: journey.apvruleId,
      travelPolicyId: journey.travelPolicyId,
      contactName: journey.contactName,
      contactTel: journey.contactTel,
      psgName: journey.bookerName,
      bookerMobile: journey.bookerTel,
    } as FlightTicket),
    parId: holder.psgParId,
    psgParId: holder.psgParId,
    hostName: holder.hostName,
    mobile: holder.mobile,
    price: fare.totalPrice,
    flightSegType: fare.flightSegType ?? 'OW',
    pnrNo: `HX${id % 10_000}`,
    officeNO: 'PEK099',
    playTktNo: '1',
    autoTktStatus: '1',
    attachExpired: '0',
    changeAndRefundAuth: true,
    bcAppStatus: '0',
    bcStatus: '0',
    segmentIds: segments.map((segment) => segment.id).join(','),
    bcSegmentVOList: segments,
    bcApplyInfoVOList: [],
    bcOperHistoryVOList: [],
    bcApvHistoryVOList: [],
  } as Ticket
}

const issued = subject(() => new Map<Journey, Ticket[]>())

/** Issues them at the first look. */
export function ticketsOf(world: World, journey: Journey) {
  if (!issued(world).has(journey)) {
    const fares = (journey.airItemVOList ?? []) as Fare[]
    const tickets = fares.flatMap((fare) =>
      fare.passengerVOList.map((holder) => issue(world, journey, fare, holder)),
    )
    issued(world).set(journey, tickets)
  }
  return issued(world).get(journey)!
}

/** A journey as its lists and details have it: with what has become of its tickets. */
export function withTicketStates(world: World, journey: Journey) {
  const tickets = issued(world).get(journey) ?? []
  const railTickets = (journey.trainItemVOList ?? []).flatMap(
    (order) => (order.passengerVOList ?? []) as RailTicket[],
  )
  const states = [
    ...tickets.map(({ bcAppStatus }) => bcAppStatus),
    ...railTickets.map(({ trainBCStatus }) => trainBCStatus ?? '0'),
  ]
  if (states.every((state) => state === '0')) return journey

  // They were issued in this order.
  const inTurn = [...tickets]
  const withTicket = (holder: object, ticket?: Ticket) =>
    ticket
      ? {
          ...holder,
          ticketNumber: ticket.ticketNo,
          tktIdSign: String(ticket.id),
          bcAppStatus: ticket.bcAppStatus,
        }
      : holder
  const airItemVOList = (journey.airItemVOList as Fare[] | undefined)?.map((fare) => ({
    ...fare,
    passengerVOList: fare.passengerVOList.map((holder) => withTicket(holder, inTurn.shift())),
  }))
  return { ...journey, airItemVOList, hasRefundOrChange: true }
}

export const issuedJourneys = (world: World) =>
  world.journeys.filter(({ journeyNo }) => findJourney(world, journeyNo).jourState === '6')

/** The newest first. */
export const allTickets = (world: World) =>
  issuedJourneys(world).flatMap((journey) => ticketsOf(world, journey))

/** By its id, or by its number within a journey. */
export function findTicket(world: World, key: unknown, journeyNo?: unknown) {
  const tickets = journeyNo ? ticketsOf(world, findJourney(world, Number(journeyNo))) : allTickets(world)
  const ticket = tickets.find(({ id, ticketNo }) => id === Number(key) || ticketNo === key)
  if (!ticket) throw new Refusal('BIZ_TKT_NOT_EXISTS', '客票不存在')
  return ticket
}

/** What `includeOrderByOthers` lets through: "0" the user's own bookings, "1" those made for him, "2" both. */
export function isListedFor(user: User, bookerId: number, travellerIds: unknown[], source = '0') {
  if (bookerId === user.userId) return source !== '1'
  return source !== '0' && travellerIds.includes(user.parId)
}

/** A ticket as an answer has it. */
export const shownTicket = (ticket: Ticket, user: User, isOldSegmentEq?: string) => ({
  ...ticket,
  orderByOthers: ticket.bookerId === user.userId ? '0' : '1',
  bcSegmentVOList: ticket.bcSegmentVOList.filter(
    ({ isOldSegment }) => !isOldSegmentEq || isOldSegment === isOldSegmentEq,
  ),
})
