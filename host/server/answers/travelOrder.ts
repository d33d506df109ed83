/*
 * Answers the requests about travel orders by turning request fields into calls on the travel
 * order functions of the world. Apart from listing and creating, each answer first looks its order
 * up with findTravelOrder and then reads or changes what came back. Creating, updating and
 * submitting answer with the slipId.
 */
import {
  decideTravelOrder,
  findTravelOrder,
  newTravelOrder,
  submitTravelOrder,
  travelOrderRecord,
  travelOrders,
  updateTravelOrder,
  withdrawTravelOrder,
  type TravelDecision,
  type TravelOrderDraft,
} from '../world/travelOrders'
import { page, type Answers } from './answer'

interface OfOrder {
  slipId: number | string
}

export const travelOrder: Answers = {
  biztripPaged(filter: { bookerIdEq?: number; statusEq?: string; currentPage?: number }, world) {
    // Without a statusEq, or with an empty one, orders of every status pass; the booker must match
    // strictly, so a missing bookerIdEq does not widen the list.
    const own = travelOrders(world).filter(
      ({ userId, status }) =>
        userId === filter.bookerIdEq && (!filter.statusEq || status === filter.statusEq),
    )
    return page(
      own.map((order) => travelOrderRecord(world, order)),
      filter,
    )
  },

  travelQueryBySlipId: (id: number | string, world) => travelOrderRecord(world, findTravelOrder(world, id)),

  travelOrderSave(draft: TravelOrderDraft, world) {
    const order = newTravelOrder(world.nextNumber(), draft)
    // Put at the front, so the list runs from the newest order to the oldest.
    travelOrders(world).unshift(order)
    return order.slipId
  },

  travelOrderUpdate(draft: TravelOrderDraft & OfOrder, world) {
    const order = findTravelOrder(world, draft.slipId)
    updateTravelOrder(order, draft)
    return order.slipId
  },

  travelApvSubmit({ slipId, selectedApvers }: OfOrder & { selectedApvers?: string }, world) {
    const order = findTravelOrder(world, slipId)
    // The approvers arrive as one text: '12,15' becomes [12, 15], and a missing text stays
    // undefined.
    submitTravelOrder(world, order, selectedApvers?.split(',').map(Number))
    return order.slipId
  },

  travelApvBack: ({ slipId }: OfOrder, world) => withdrawTravelOrder(findTravelOrder(world, slipId)),

  travelApvHistory: ({ slipIdEq }: { slipIdEq: number | string }, world) =>
    findTravelOrder(world, slipIdEq).history,

  travelApvPass: (decision: TravelDecision & OfOrder, world) =>
    decideTravelOrder(world, findTravelOrder(world, decision.slipId), true, decision),
  travelApvReject: (decision: TravelDecision & OfOrder, world) =>
    decideTravelOrder(world, findTravelOrder(world, decision.slipId), false, decision),
}
