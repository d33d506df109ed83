/** The train items of the issued journeys, as the railway's orders. They are the journeys' own records, completed. */
import type { RailOrder, RailTicket } from '../../../../app/core/records/ticket'
import { Refusal } from '../../refusal'
import type { Journey } from '../order/journeyRecord'
import { findJourney } from '../order/journeys'
import { issuedJourneys } from './tickets'
import type { World } from '../world'

export type IssuedOrder = RailOrder & { bookerId: number; passengerVOList: RailTicket[] }

/** Sets what the record has no value for. */
function complete(record: object, defaults: object) {
  const fields = record as Record<string, unknown>
  for (const [field, value] of Object.entries(defaults)) fields[field] ??= value
}

export function railOrdersOf(journey: Journey) {
  const orders = (journey.trainItemVOList ?? []) as unknown as IssuedOrder[]
  for (const order of orders) {
    // A sample's items are made now, however long ago its journey was booked.
    order.createTime = journey.createtime
    complete(order, {
      journeyNo: journey.journeyNo,
      bookerId: journey.bookerId,
      corpCode: journey.corpCode,
      privateBookingType: journey.privateBookingType,
      preBookingName: journey.bookerName,
      preBookingMobile: journey.bookerTel,
      contactorTel: journey.contactTel,
      outTicketBillNO: `E2601${order.trainItemID}`,
      ticketModel: '1',
      channel: '2',
      trainRefundServiceFee: 15,
      trainChangeServiceFee: 15,
    })
    for (const leg of order.trainSegmentVOList ?? []) {
      complete(leg, { trainSegmentId: Number(order.trainItemID) * 10 + Number(leg.sequenceNo) })
    }
    for (const passenger of order.passengerVOList) {
      const { psgParId, trainSequenceNo = 1 } = passenger
      const leg = order.trainSegmentVOList?.find(({ sequenceNo }) => sequenceNo === trainSequenceNo)
      complete(passenger, {
        // It stands for the ticket: whoever changes trains has one for each leg.
        passengerId: Number(trainSequenceNo) > 1 ? Number(`${psgParId}${trainSequenceNo}`) : psgParId,
        trainSegmentId: leg?.trainSegmentId,
        trainBCStatus: '0',
        trainRefundRepayFlag: order.ticketModel === '0' && journey.privateBookingType === '2' ? '1' : '0',
      })
    }
  }
  return orders
}

/** The newest first. */
export const allRailOrders = (world: World) => issuedJourneys(world).flatMap(railOrdersOf)

/** By the id of its train item, or by the railway's number within a journey. */
export function findRailOrder(world: World, key: unknown, journeyNo?: unknown) {
  const orders = journeyNo ? railOrdersOf(findJourney(world, Number(journeyNo))) : allRailOrders(world)
  const order = orders.find((one) => one.trainItemID === Number(key) || one.outTicketBillNO === key)
  if (!order) throw new Refusal('BIZ_TRAIN_ORDER_NOT_EXISTS', '火车票订单不存在')
  return order
}

/** The legwork fee of these passengers, whose ids are joined by ",", has been paid. */
export function clearLegworkFee(journey: Journey, passengerIds: string) {
  for (const passenger of railOrdersOf(journey).flatMap((order) => order.passengerVOList)) {
    if (passengerIds.split(',').includes(String(passenger.passengerId))) passenger.trainRefundRepayFlag = '0'
  }
}

/** The railway pays the refunds that were applied for, less a twentieth. */
export function payRailRefunds(orders: IssuedOrder[]) {
  for (const passenger of orders.flatMap((order) => order.passengerVOList)) {
    if (passenger.trainBCStatus !== '1') continue
    const price = passenger.trainChangedTktPO?.price ?? passenger.trainPrice ?? 0
    Object.assign(passenger, { trainBCStatus: '2', trainRefundAmount: price - Math.round(price / 20) })
  }
}
