/*
 * Books train journeys and changes tickets, using the trains and transfers the session found last.
 * Requests name these by index, and `rideOf` turns them into a train with its seat or refuses, for
 * bookings, changes and excess amounts alike. `book` then adds an item to a new or existing
 * journey, while `change` writes the new train onto tickets of a rail order. A search in the same
 * session therefore has to come first.
 */
import type { Train, TrainSeat } from '../../../../app/core/records/train'
import type { TrainOrder } from '../../../../app/services/orders'
import type { TrainChangeRequest } from '../../../../app/services/train'
import { Refusal } from '../../refusal'
import type { Item } from '../../world/order/journeyRecord'
import { createJourney, findJourney } from '../../world/order/journeys'
import { findRailOrder } from '../../world/refund/railOrders'
import { checkTrainAccount } from '../../world/train/trainAccounts'
import { bookedTrain, trainFields, type Ride } from '../../world/train/trainItems'
import { feesOf, flatFees } from '../../world/train/trainSales'
import { personsOf } from '../../world/order/travellers'
import type { World } from '../../world/world'
import type { Answers, Session } from '../answer'
import { foundTrains, foundTransfers } from './train'

/**
 * Takes undefined on purpose: callers pass on whatever their lookup gave, and a lost train or seat
 * ends in this one refusal.
 */
function rideOf(train?: Train, seatIndex?: number | null): Ride {
  const seat = train?.seatList?.find((one) => one.seatIndex === seatIndex)
  if (!train || !seat) throw new Refusal('BIZ_TRAIN_SEARCH_EXPIRED', '车次信息已过期，请重新查询')
  return { train, seat }
}

/**
 * Goes by the trainIndex that the train carries, not by its position in the array.
 */
const foundTrain = (session: Session, index?: number | null) =>
  foundTrains.get(session)?.find(({ trainIndex }) => trainIndex === index)

const directRide = (order: Pick<TrainOrder, 'trainInfoIndex' | 'trainSeatInfoIndex'>, session: Session) =>
  rideOf(foundTrain(session, order.trainInfoIndex), order.trainSeatInfoIndex)

function ridesOf(order: TrainOrder, session: Session) {
  // Tests the type because index 0, the first transfer, is falsy.
  if (typeof order.trainTransferInfoIndex !== 'number') return [directRide(order, session)]
  // The empty array leaves both trains undefined when the transfer is gone, so rideOf refuses
  // instead of the destructuring failing.
  const [first, second] = foundTransfers.get(session)?.[order.trainTransferInfoIndex]?.trainVOList ?? []
  return [rideOf(first, order.sequenceOneSeatIndex), rideOf(second, order.sequenceTwoSeatIndex)]
}

/** A grab costs its dearest seat until a ticket is found. */
function grabFields(order: TrainOrder, { train }: Ride, session: Session) {
  const { grabTrainInfoIndexList, grabTrainSeatVOList, grabCloseTime } = order
  // An alternative no longer among the finds is dropped without a refusal.
  const alternatives = (grabTrainInfoIndexList ?? []).flatMap((index) => foundTrain(session, index) ?? [])
  // The chosen train stands first, so the name of a seat type comes from it before the
  // alternatives.
  const offered = [train, ...alternatives].flatMap(({ seatList }) => seatList ?? [])
  const seats = (grabTrainSeatVOList ?? []).map((seat) => ({
    ...seat,
    seatTypePrice: Number(seat.seatTypePrice),
  }))
  // Seats at 553 and 933 are charged as 933. At least one seat is needed, since Math.max() of none
  // is -Infinity.
  const { ticketPrice: price, ...fees } = feesOf(Math.max(...seats.map((seat) => seat.seatTypePrice)))
  return {
    ...fees,
    price,
    grabTicketFlag: '1',
    grabTicketFee: flatFees.grabFee,
    grabCloseTime,
    grabFirstTrainNOVO: trainFields(train),
    grabTrainNOVOList: alternatives.map(trainFields),
    grabTrainSeatVOList: seats,
    grabSeatType: seats
      .map(({ seatType }) => offered.find((seat) => seat.seatType === seatType)?.seatTypeDes)
      .join('、'),
  }
}

function book(order: TrainOrder, world: World, session: Required<Session>) {
  const { ticketModel, chooseSeats, contactName, contactEmail, contactMobileNo } = order
  if (ticketModel === '1') checkTrainAccount(world, session.user)
  const rides = ridesOf(order, session)
  const travellers = personsOf(world, session.user, order.listTrainPsg, order.apvRuleId)
  // The fields of a grab are spread after those of the booked train, so they win where names
  // coincide; they concern the first ride only.
  const item: Item = {
    ...bookedTrain(world, travellers, rides, order),
    ...(order.grabTicketFlag && grabFields(order, rides[0], session)),
    chooseSeats,
    isMust: order.isMust,
    grabAcceptNoSeat: order.grabAcceptNoSeat,
    contrPolicy: order.isDenyTravelPolicy ?? '0',
    contrContent: order.contrContentCN?.[0],
    contrReason: order.contrReason,
    policyPrice: order.policyPrice,
    contactorName: contactName,
    contactorMobile: contactMobileNo,
  }
  // An existing journey keeps its contact and cost centre; the order sets them only on a new one.
  // The session's bookingType, stored earlier by updatePrivateBooking, decides whether that one is
  // private.
  const journey = order.journeyNo
    ? findJourney(world, order.journeyNo)
    : Object.assign(
        createJourney(world, {
          booker: session.user,
          travellers,
          items: {},
          private: session.bookingType === '2',
        }),
        {
          contactName,
          contactEmail,
          contactTel: contactMobileNo,
          contactMobile: contactMobileNo,
          relatedApprovalNO: order.relatedApprovalNO,
          costCenterInfo: order.costCenterInfo,
        },
      )
  // The item gets its journeyNo only here, as a new journey has none before it is created. Earlier
  // train items stay in front.
  journey.trainItemVOList = [...(journey.trainItemVOList ?? []), { ...item, journeyNo: journey.journeyNo }]
  return String(journey.journeyNo)
}

/** What lies above the policy is the traveller's own. */
function excess({ price, sleeperHighPrice, commonHighPrice, highspeetHighPrice }: TrainSeat) {
  // The first limit present counts, and without one Infinity brings the excess to 0. At a limit of
  // 553, a price of 600 gives 47 and one of 500 gives 0.
  const limit = sleeperHighPrice ?? commonHighPrice ?? highspeetHighPrice ?? Infinity
  return Math.max(0, Number(price) - limit)
}

/** The railway holds the new tickets until they are confirmed; the agent has yet to run for his. */
function change(request: TrainChangeRequest, world: World, session: Required<Session>) {
  const item = findRailOrder(world, request.trainItemId)
  // Model '0' needs no railway account and moves the tickets to state '4'; any other needs one and
  // moves them to '5'.
  const isLegwork = item.ticketModel === '0'
  if (!isLegwork) checkTrainAccount(world, session.user)

  // Resolved before anything is written, so an expired search leaves the order as it was.
  const { train, seat } = directRide(request, session)
  // Ids are compared as numbers, since they may come as text. Without a trainSegmentId, all
  // segments of the named passengers are taken.
  const tickets = item.passengerVOList.filter(
    ({ passengerId, trainSegmentId }) =>
      request.chgPsgIds.map(Number).includes(Number(passengerId)) &&
      (!request.trainSegmentId || trainSegmentId === Number(request.trainSegmentId)),
  )
  // `every` is true for an empty list, hence the separate test of the length. One ticket in
  // another state refuses the whole request before any is changed.
  const areOpen = tickets.every(({ trainBCStatus }) => trainBCStatus === '0' || trainBCStatus === '3')
  if (!tickets.length || !areOpen) throw new Refusal('BIZ_TRAIN_BC_STATE', '该车票当前不可改签')

  const trainBCStatus = isLegwork ? '4' : '5'
  for (const [index, ticket] of tickets.entries()) {
    // Seats count up from 3, so two tickets get 3A and 4A in the same carriage.
    const place = { trainBox: '08', trainSeatNo: `${3 + index}A` }
    const trainChangedTktPO = {
      ...trainFields(train),
      ...place,
      seatType: seat.seatType,
      price: Number(seat.price),
    }
    // The new train goes into a field of its own, beside the ticket's other data.
    Object.assign(ticket, { trainBCStatus, trainChangedTktPO })
  }
  const { applyBCDesc, phoneNo } = request
  // One number serves as bcApplyId and applyId, tying the item to its application.
  const applyId = world.nextNumber()
  Object.assign(item, {
    trainBCStatus,
    bcApplyId: applyId,
    trainBCApplyPO: { applyId, applyBCDesc, phoneNo, dealTime: Date.now() },
  })
}

export const trainOrder: Answers = {
  createTrainItem: book,
  createTrainTransferItem: book,
  // Adds up the rides without booking: a transfer with 47 and 0 above its limits gives 47.
  suppAmountForCreateTrainItem: (order: TrainOrder, _world, session) => ({
    usedSuppAmount: ridesOf(order, session).reduce((total, { seat }) => total + excess(seat), 0),
  }),

  trainSubmitChgApply: change,
  // Counts the new seat alone; the price of the old ticket plays no part.
  supAmountForSubmitTrainChgApply: (request: TrainChangeRequest, _world, session) => ({
    usedSuppAmount: excess(directRide(request, session).seat),
  }),
}
