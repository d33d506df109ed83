/*
 * Handles changes to tickets already issued, for flights and for trains. A flight change runs from
 * the search for new flights through the cost to an application, which is then reissued or
 * cancelled; the ticket carries the state between these requests. A rail change works on held
 * tickets, picked from an order by passenger, which are confirmed once nothing is owed or else
 * cancelled. Both kinds refuse a request that does not fit the current state.
 */
import type { TicketSegment } from '../../../app/core/records/ticket'
import type { ChangeApplication, NewSegment, queryReShopFlight } from '../../../app/services/bctkt'
import { Refusal } from '../refusal'
import { changeOffers } from '../world/refund/changeOffers'
import { applyForChange, changeCost, changeDetail, reissue, salesSite } from '../world/refund/flightChanges'
import {
  cancelTickets,
  confirmTickets,
  heldTickets,
  owed,
  railApplication,
} from '../world/refund/railChanges'
import { allRailOrders, findRailOrder } from '../world/refund/railOrders'
import { cancelApplication } from '../world/refund/ticketApplications'
import { findTicket, ticketConfig } from '../world/refund/tickets'
import { page, type Answers } from './answer'
import { keepFound } from './flight/flight'

/**
 * Names the held tickets of one rail order; heldTickets picks them by these passenger ids.
 */
interface HeldChange {
  trainItemId: number
  chgPsgIds: unknown[]
}

export const change: Answers = {
  /** The company has an agreement with one airline's own sales site. */
  queryPage: ({ airlineCodeEq }: { airlineCodeEq: string }) =>
    airlineCodeEq === 'MU' ? page([{ airlineCode: 'MU', protocolType: '2' }], {}) : {},

  queryBctktChangeFee: () => ticketConfig,

  /** Only direct flights. */
  queryReShopFlight(fields: Parameters<typeof queryReShopFlight>[0], world, session) {
    // Only the first segment of the request is searched.
    const [{ departureAirport, arrivalAirport, queryDeDate }] = fields.reShopFlightSegments
    // The search wants dashes in the date: YYYYMMDD becomes YYYY-MM-DD.
    const groups = changeOffers(world, {
      ...fields,
      departureCode: String(departureAirport),
      arrivalCode: String(arrivalAirport),
      departureDate: queryDeDate.replace(/(....)(..)(..)/, '$1-$2-$3'),
      airlineCodes: [String(fields.airlinecode)],
    })
    // The filter reads the first fare of each group and judges the whole group by it. It has to
    // run before keepFound, so that the groups kept for the session are the ones left after
    // filtering.
    return keepFound(
      session,
      groups.filter(({ solutionVOForAppList: [fare] }) => fare.flightSegType === 'OW'),
    )
  },

  tktPostUpgradeCheck(fields: { oldSegments: TicketSegment[]; applyChgSegments: NewSegment[] }) {
    const { fee, difference } = changeCost(fields.oldSegments, fields.applyChgSegments)
    return {
      totalDiffAmount: fee,
      totalPosturAmount: difference,
      rtnTktPostUpgradeAmountList: [{ diffAmount: fee, posturAmount: difference }],
    }
  },

  /** The company pays for no cabin above economy. */
  supAmountForSubmitFlightChgApply({ tktID, applyChgSegments = [] }: ChangeApplication, world) {
    // One segment in cabin C or F is enough to make the whole fare difference the traveller's,
    // even if the others are economy. With a difference of 400, that gives 400; with economy
    // throughout, 0.
    const isBetter = applyChgSegments.some(({ cabinType }) => cabinType === 'C' || cabinType === 'F')
    const { difference } = changeCost(findTicket(world, tktID).bcSegmentVOList, applyChgSegments)
    return { usedSuppAmount: isBetter ? difference : 0 }
  },

  submitChgApply: (fields: ChangeApplication, world) =>
    applyForChange(world, findTicket(world, fields.tktID), fields).applyId,

  submitB2GChgApply(fields: ChangeApplication, world) {
    const { answer } = salesSite(world)
    // Thrown before the application is made, so a refused ticket stays as it was.
    if (answer === 'refused') throw new Refusal('TMP_B2G_NOT_CHECK_ERROR', '航空公司未通过自动改签校验')
    const ticket = findTicket(world, fields.tktID)
    applyForChange(world, ticket, fields)
    // "changed" reissues the ticket at once and returns code 1. Any other answer leaves the
    // application open with status 9 and returns code 2. The application has to exist before
    // either step.
    if (answer === 'changed') reissue(world, ticket)
    else ticket.bcAppStatus = '9'
    return { returnCode: answer === 'changed' ? '1' : '2' }
  },

  queryChgApplyDetail: (tktId: string, world) => changeDetail(findTicket(world, tktId)),

  cancleChgApply: ({ tktID, applyCancelBCDesc }: ChangeApplication, world) =>
    cancelApplication(findTicket(world, tktID), applyCancelBCDesc),

  autoReIssueBSPTicketForNormalUser({ tktId }: { tktId: string }, world) {
    const ticket = findTicket(world, tktId)
    // Reissue needs status 4 and an approval state other than 1; a page loaded earlier may show a
    // state that no longer holds.
    if (ticket.bcAppStatus !== '4' || ticket.apvState === '1')
      throw new Refusal('BIZ_TKT_STATE_CHANGED', '客票状态已变化，请刷新后重试')
    // Here the automatic change fee is passed along, unlike the reissue after the sales site's
    // answer.
    reissue(world, ticket, ticketConfig.autoChangeServiceFee)
  },

  queryBCApplyInfo(applyId: number, world) {
    // The request has the application's id rather than the order's, so all rail orders are
    // searched for it.
    const order = allRailOrders(world).find(({ bcApplyId }) => bcApplyId === applyId)
    if (!order) throw new Refusal('BIZ_TRAIN_APPLY_NOT_EXISTS', '改签申请不存在')
    return railApplication(order)
  },

  /** The order carries its application. */
  queryTrainChangeDetails: (trainItemId: number, world) => findRailOrder(world, trainItemId),

  queryTrainBcRepayAmount({ trainItemId, chgPsgIds }: HeldChange, world) {
    const order = findRailOrder(world, trainItemId)
    // Counts only the chosen passengers' tickets; submitConfirmChg makes the same calculation to
    // decide whether it may go on.
    return owed(order, heldTickets(order, chgPsgIds))
  },

  submitConfirmChg({ trainItemId, chgPsgIds }: HeldChange, world) {
    const order = findRailOrder(world, trainItemId)
    const tickets = heldTickets(order, chgPsgIds)
    // Any amount other than zero blocks the confirmation, so the difference has to be settled
    // first.
    if (owed(order, tickets)) throw new Refusal('BIZ_TRAIN_BC_UNPAID', '请先支付车票差额')
    confirmTickets(order, tickets)
  },

  cancelChange({ trainItemId, chgPsgIds }: HeldChange, world) {
    const order = findRailOrder(world, trainItemId)
    // Unlike confirming, cancelling does not depend on what is owed.
    cancelTickets(order, heldTickets(order, chgPsgIds))
  },
}
