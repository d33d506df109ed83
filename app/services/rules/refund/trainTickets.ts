/** What refunds and changes read from a train order. Each passenger record is one ticket for one leg. */
import { isTemporary } from '@/core/records/journey'
import type { Train, TrainOrder, TrainPassenger } from '@/core/records/ticket'
import { maskMiddle } from '@/data/masks'
import { isEmptyObject } from '@/data/values'
import { isBarred } from './tickets'

export const passengersOf = (order: TrainOrder) => order.passengerVOList ?? []

export const isTransfer = (order: TrainOrder) => Boolean(order.trainSegmentVOList?.length)

export const changedTicket = ({ trainChangedTktPO }: TrainPassenger) =>
  trainChangedTktPO && !isEmptyObject(trainChangedTktPO) ? trainChangedTktPO : undefined

export const isSameId = (one: unknown, other: unknown) => String(one) === String(other)

const legWhere = (order: TrainOrder, matches: (leg: Train) => boolean): Train =>
  isTransfer(order) ? (order.trainSegmentVOList?.find(matches) ?? {}) : order

/** The train that was booked for a passenger: the order's own, or his leg of a transfer. */
export const legById = (order: TrainOrder, passenger: TrainPassenger) =>
  legWhere(order, (leg) => isSameId(leg.trainSegmentId, passenger.trainSegmentId))

/** The same for the newer lists, whose answers tie passenger and leg by their number. */
export const legByNumber = (order: TrainOrder, passenger: TrainPassenger) =>
  legWhere(order, (leg) => isSameId(leg.sequenceNo, passenger.trainSequenceNo))

/** The train that a passenger of the newer lists travels on. */
export const trainOf = (order: TrainOrder, passenger: TrainPassenger) =>
  changedTicket(passenger) ?? legByNumber(order, passenger)

/** "05车12F", of the new ticket where there is one. */
export function seatOf(passenger: TrainPassenger) {
  const { trainBox, trainSeatNo } = changedTicket(passenger) ?? passenger
  return trainBox && trainSeatNo ? `${trainBox}车${trainSeatNo}` : ''
}

export const priceOf = (passenger: TrainPassenger) => changedTicket(passenger)?.price ?? passenger.trainPrice

/** Only a changed ticket can lack the right. */
export function isTrainTicketBarred(passenger: TrainPassenger) {
  const changed = changedTicket(passenger)
  return changed !== undefined && isBarred(changed)
}

export const hasTrainState = ({ trainBCStatus }: TrainPassenger, ...states: string[]) =>
  states.includes(String(trainBCStatus))

/** Issued, changed, or its refund has failed. */
export const isOpenForRefund = (passenger: TrainPassenger) => hasTrainState(passenger, '0', '3', '8')

export const canRefundTicket = (passenger: TrainPassenger) =>
  isOpenForRefund(passenger) && !isTrainTicketBarred(passenger)

export const orderNumberText = ({ lccPnr, outTicketBillNO }: TrainOrder) =>
  `12306订单号：${lccPnr ? '' : maskMiddle(outTicketBillNO, 3, 4)}`

export const passengerName = (passenger: TrainPassenger) =>
  `${passenger.psgName ?? ''}${isTemporary(passenger) ? '(临客)' : ''}`

/** The order may be another answer than the one the passenger is from, with its passengers in another order. */
export const sameTicketIn = (order: TrainOrder, { passengerId, trainSegmentId }: TrainPassenger) =>
  passengersOf(order).find(
    (one) =>
      isSameId(one.passengerId, passengerId) &&
      (!isTransfer(order) || isSameId(one.trainSegmentId, trainSegmentId)),
  )
