/*
 * Handles requests on business trip orders, from draft through submission to the approver's
 * decision. Handlers that work on an existing order first get it through findTravelOrder and then
 * pass it to the world's functions, so the rules of each step live there. The paged lists turn
 * orders into records with travelOrderRecord before paging.
 */
import { checkIsOwn, isOnTab, type ApproverTab } from '../../world/approval/approvals'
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
} from '../../world/approval/travelOrders'
import type { World } from '../../world/world'
import { page, type Answers, type Session } from '../answer'

interface OfOrder {
  slipId: number | string
}

/**
 * Builds the handler for one verdict: decide(true) passes an order, decide(false) rejects it.
 * checkIsOwn runs first, so if it throws, no decision is recorded.
 */
const decide =
  (passed: boolean) =>
  (decision: TravelDecision & OfOrder, world: World, { user }: Required<Session>) => {
    checkIsOwn(decision, user)
    decideTravelOrder(world, findTravelOrder(world, decision.slipId), passed, decision)
  }

export const travelOrder: Answers = {
  biztripPaged(filter: { bookerIdEq?: number; statusEq?: string; currentPage?: number }, world) {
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
    // Put at the front, so that lists taken from this array show the newest order first.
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
    // The approvers come as comma-separated text: "12,15" becomes [12, 15], and without a
    // selection undefined is passed on.
    submitTravelOrder(world, order, selectedApvers?.split(',').map(Number))
    return order.slipId
  },

  travelApvBack: ({ slipId }: OfOrder, world) => withdrawTravelOrder(findTravelOrder(world, slipId)),

  travelApvHistory: ({ slipIdEq }: { slipIdEq: number | string }, world) =>
    findTravelOrder(world, slipIdEq).history,

  travelStateQueryPaged(tab: ApproverTab, world) {
    // One matching step is enough, and an order with several matching steps is still listed once.
    const listed = travelOrders(world).filter(({ history }) => history.some((step) => isOnTab(step, tab)))
    return page(
      listed.map((order) => travelOrderRecord(world, order)),
      tab,
    )
  },

  travelApvPass: decide(true),
  travelApvReject: decide(false),
}
