/*
 * Lists refundable flight and train tickets and takes the applications to refund them. For a
 * flight, applyTktRefund quotes the fees and tells whether the refund can be automatic;
 * applyTktSave then opens the application and may settle it at once, and cancelling or withdrawing
 * acts on that same ticket. A train refund instead changes the state of passengers within a rail
 * order. Both lists filter by viewer, kind and journey before `page` cuts them.
 */
import type { RefundApplication } from '../../../app/core/records/ticket'
import type { TicketQuery } from '../../../app/services/bctkt'
import type { TrainOrderQuery } from '../../../app/services/train'
import { Refusal } from '../refusal'
import { allRailOrders, findRailOrder } from '../world/refund/railOrders'
import {
  cancelApplication,
  handlingFee,
  openApplication,
  refundDesk,
  settleRefund,
  withdrawApplication,
} from '../world/refund/ticketApplications'
import { allTickets, findTicket, isListedFor, shownTicket, ticketConfig } from '../world/refund/tickets'
import { checkTrainAccount } from '../world/train/trainAccounts'
import { page, type Answers } from './answer'

/**
 * A wanted kind of '0', also the default, accepts every ticket, even one without a kind.
 */
const isOfKind = (kind: string | undefined, wanted = '0') => wanted === '0' || kind === wanted
/**
 * An empty or missing wanted number accepts every journey; otherwise both are compared as text, so
 * 7 equals "7".
 */
const isOfJourney = (journeyNo: unknown, wanted: unknown) => !wanted || String(journeyNo) === String(wanted)

/** The states of train tickets in the refund list ("0") and the change list ("1"), by the filter that finds them. */
const trainStates: Record<string, Record<string, string[]>> = {
  0: { 0: ['0', '8'], 1: ['1'], 2: ['2', '10'], 3: ['3'] },
  1: { 0: ['0', '8'], 4: ['4', '5', '6'], 7: ['7'], 8: ['8'], 9: ['9'] },
}

interface TrainRefund {
  trainItemId: number
  refundMethod: string
  passengerId?: number
}

export const refund: Answers = {
  queryBCConfig: () => ticketConfig,

  refundList(query: TicketQuery, world, { user }) {
    // A ticket without a hostName never passes, even when no name is asked for; any other name
    // contains the empty text that stands in for a missing query.
    const tickets = allTickets(world).filter(
      (ticket) =>
        query.bcAppStatusList.includes(ticket.bcAppStatus) &&
        isListedFor(user, ticket.bookerId, [ticket.psgParId], query.includeOrderByOthers) &&
        isOfKind(ticket.privateBookingType, query.privateBookingFrontTypeEq) &&
        isOfJourney(ticket.journeyNo, query.journeyNoEq) &&
        ticket.hostName?.includes(query.psgNameEq ?? ''),
    )
    const shown = tickets.map((ticket) => shownTicket(ticket, user, query.isOldSegmentEq))
    return { bcConfigVO: ticketConfig, pageResult: page(shown, query) }
  },

  queryBcTktHis: (
    query: { journeyNoEq: number; ticketNoEq: string; isOldSegmentEq?: string },
    world,
    { user },
  ) => shownTicket(findTicket(world, query.ticketNoEq, query.journeyNoEq), user, query.isOldSegmentEq),

  queryAllOperDetailByTktId: (tktId: string, world) =>
    findTicket(world, tktId).bcApplyInfoVOList.filter(({ applyType }) => applyType === '0'),

  queryHasVipRoom: (journeyNo: string, world) =>
    allTickets(world)
      .filter((ticket) => ticket.hasLounge && isOfJourney(ticket.journeyNo, journeyNo))
      .map(({ hostName }) => ({ journeyNo, hostName })),

  applyTktRefund({ tktId, hiddenAutoRefund }: { tktId: string; hiddenAutoRefund: string }, world) {
    const ticket = findTicket(world, tktId)
    // A hiddenAutoRefund of '1' rules automatic refunds out; otherwise a b2gOrderID or an
    // autoTktStatus of '0' is enough.
    const isAutomatic = hiddenAutoRefund !== '1' && (ticket.b2gOrderID || ticket.autoTktStatus === '0')
    return {
      bcApplyInfo: {},
      applyBOperFee: ticket.lccPnr ? null : handlingFee(ticket),
      applyBServiceFee: Number(ticketConfig.bOperServiceFee),
      autoRefundServiceFee: Number(ticketConfig.autoRefundServiceFee),
      allowUserAutoRefund: isAutomatic ? '1' : '0',
      autoRefund: isAutomatic ? '1' : '0',
      b2gRefund: ticket.b2gOrderID ? '1' : '0',
      refundRules: '起飞前收取票面价10%的退票费，起飞后收取30%。',
      refundGroupList: [{ segmentIds: ticket.segmentIds }],
    }
  },

  applyTktSave(fields: RefundApplication, world) {
    const isAutomatic = fields.autoRefund === '1' && !fields.selectedApvers
    // The manual flag wins, then the desk's own result, then the choice between automatic and
    // manual. `??` lets an empty result from the desk through, where `||` would replace it. With
    // no flag and no desk result, autoRefund '1' gives '1', but '2' once approvers are selected.
    const result =
      fields.b2gManualFlag === '1' ? '2' : (refundDesk(world).result ?? (isAutomatic ? '1' : '2'))
    // These two results end the request before an application is opened.
    if (result === '0' || result === '') return result
    const ticket = findTicket(world, fields.tktID)
    openApplication(world, ticket, '0', fields)
    // Settles the application opened just above; with '2' it is left as opened.
    if (result === '1') settleRefund(ticket, true)
    return result
  },

  applyTktCancel: (fields: { tktID: string; applyCancelBCDesc: string }, world) =>
    cancelApplication(findTicket(world, fields.tktID), fields.applyCancelBCDesc),

  bckApprovalBack: ({ tktId, apvComm }: { tktId: string; apvComm: string }, world) =>
    withdrawApplication(findTicket(world, tktId), apvComm),

  trainRefundList(query: TrainOrderQuery, world, { user }) {
    // bcType must be '0' or '1', the two keys of the table. An unknown state filter falls back to
    // all states of that list: for '1' these are 0, 8, 4, 5, 6, 7 and 9, with 8 named twice.
    const byFilter = trainStates[query.bcType]
    const states = byFilter[query.trainBCStatusEq] ?? Object.values(byFilter).flat()
    // State and name must match on the same passenger, yet the order is then returned with all its
    // passengers.
    const orders = allRailOrders(world).filter(
      ({ bookerId, passengerVOList: passengers, privateBookingType, journeyNo }) =>
        isListedFor(
          user,
          bookerId,
          passengers.map(({ psgParId }) => psgParId),
          query.includeOrderByOthers,
        ) &&
        isOfKind(privateBookingType, query.privateBookingTypeEq) &&
        isOfJourney(journeyNo, query.journeyNoEq) &&
        passengers.some(
          (one) => states.includes(one.trainBCStatus ?? '') && one.psgName?.includes(query.psgNameEq ?? ''),
        ),
    )
    // orderByOthers is '0' on the user's own bookings and '1' on those of others.
    return page(
      orders.map((order) => ({ ...order, orderByOthers: order.bookerId === user.userId ? '0' : '1' })),
      query,
    )
  },

  trainApplyDetail: (query: { journeyNoEq: number; outTicketBillNOEq: string }, world) =>
    findRailOrder(world, query.outTicketBillNOEq, query.journeyNoEq),

  trainRefundTicket({ trainItemId, refundMethod, passengerId }: TrainRefund, world, { user }) {
    const order = findRailOrder(world, trainItemId)
    // Comes before any state changes, so a refusal here leaves the tickets as they were.
    if (order.ticketModel === '1') checkTrainAccount(world, user)
    // Method '1' takes all tickets in a refundable state, any other method only that of
    // passengerId. With states '0', '1' and '3', method '1' picks the first and the third.
    const tickets = order.passengerVOList.filter(
      (one) =>
        ['0', '3', '8'].includes(one.trainBCStatus ?? '') &&
        (refundMethod === '1' || one.passengerId === passengerId),
    )
    // A repeated request ends here, since the first one moved its tickets to '1', which is not
    // among the refundable states.
    if (!tickets.length) throw new Refusal('BIZ_TRAIN_STATE_CHANGED', '车票状态已变化，请刷新后重试')
    for (const ticket of tickets) ticket.trainBCStatus = '1'
  },
}
