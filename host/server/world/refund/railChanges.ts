/** A train change after its application: held until it is paid for or confirmed, or cancelled. */
import type { TrainItem } from '../../../../app/core/records/journey'
import type { RailTicket } from '../../../../app/core/records/ticket'
import { Refusal } from '../../refusal'
import type { Journey } from '../order/journeyRecord'
import { railOrdersOf, type IssuedOrder } from './railOrders'

/** What the agent takes for each ticket that he carries to the station. */
const legwork = { trainChangeMarkup: 5, trainChangeRunErrandsFee: 10 }

const isHeld = ({ trainBCStatus }: RailTicket) => trainBCStatus === '5' || trainBCStatus === '9'

const isAmong = (passengerIds: unknown[], { passengerId }: RailTicket) =>
  passengerIds.map(Number).includes(Number(passengerId))

export function heldTickets(order: IssuedOrder, passengerIds: unknown[]) {
  const tickets = order.passengerVOList.filter((ticket) => isHeld(ticket) && isAmong(passengerIds, ticket))
  if (!tickets.length) throw new Refusal('BIZ_TRAIN_STATE_CHANGED', '车票状态已变化，请刷新后重试')
  return tickets
}

const difference = ({ trainChangedTktPO, trainPrice }: RailTicket) =>
  Math.max(0, (trainChangedTktPO?.price ?? 0) - (trainPrice ?? 0))

/** Dearer tickets are paid for first, and the agent's fee with them. */
export function owed(order: IssuedOrder, tickets: RailTicket[]) {
  const dearer = tickets.reduce((sum, ticket) => sum + difference(ticket), 0)
  const fee = order.ticketModel === '0' ? (order.trainChangeServiceFee ?? 0) * tickets.length : 0
  return dearer && dearer + fee
}

export function railApplication(order: IssuedOrder) {
  const held = order.passengerVOList.filter(isHeld)
  const errands = order.ticketModel === '0' ? held.length : 0
  return {
    applyId: order.bcApplyId,
    repayFlag: owed(order, held) ? '1' : '0',
    trainChangeMarkup: String(legwork.trainChangeMarkup * errands),
    trainChangeRunErrandsFee: String(legwork.trainChangeRunErrandsFee * errands),
  }
}

export function confirmTickets(order: IssuedOrder, tickets: RailTicket[]) {
  for (const ticket of tickets) {
    Object.assign(
      ticket,
      { trainBCStatus: '8', fee: difference(ticket) },
      order.ticketModel === '0' && legwork,
    )
    Object.assign(ticket.trainChangedTktPO!, { changeAndRefundAuth: true })
  }
  order.trainBCStatus = '8'
}

export function cancelTickets(order: IssuedOrder, tickets: RailTicket[]) {
  for (const ticket of tickets) Object.assign(ticket, { trainBCStatus: '0', trainChangedTktPO: undefined })
  if (!order.passengerVOList.some(isHeld)) Object.assign(order, { trainBCStatus: '0', bcApplyId: undefined })
}

/** The payment confirms the change of the passengers that it names. */
export function settlePaidChange(journey: Journey, applyId: unknown, paidFor?: TrainItem) {
  const order = railOrdersOf(journey).find(({ bcApplyId }) => bcApplyId === Number(applyId))
  const passengerIds = paidFor?.passengerVOList?.map(({ passengerId }) => passengerId) ?? []
  const tickets = order?.passengerVOList.filter((ticket) => isHeld(ticket) && isAmong(passengerIds, ticket))
  if (order && tickets?.length) confirmTickets(order, tickets)
}

/** The agent comes back from the station: what was applied for is held, and what was given up is cancelled. */
export function workOffRailChanges(orders: IssuedOrder[]) {
  for (const order of orders) {
    for (const ticket of order.passengerVOList) {
      if (ticket.trainBCStatus === '4') ticket.trainBCStatus = '5'
      if (ticket.trainBCStatus === '7') cancelTickets(order, [ticket])
    }
  }
}
