import type { TrainItem } from '@/core/records/journey'
import type { JourneyCache } from '@/services/pay'
import { sameTicketIn } from '@/services/rules/refund/trainTickets'
import { queryBCApplyInfo, trainApplyDetail } from '@/services/train'

/** Whether there is more than the ids that the record is found by. */
export const isWhole = ({ trainItemVO: item }: JourneyCache) => !item?.outTicketBillNO || !!item.trainCode

/** The record that the address names, as the server has it now. */
export async function findRecord(ids: JourneyCache): Promise<JourneyCache> {
  const { outTicketBillNO, ticketModel, passengerVOList = [] } = ids.trainItemVO!
  const order = await trainApplyDetail({ journeyNo: ids.journeyNo, outTicketBillNO })
  const paying = passengerVOList.flatMap((ticket) => sameTicketIn(order, ticket) ?? [])
  const trainItemVO = { ...order, ticketModel, passengerVOList: paying } as TrainItem
  if (ids.trainRefundRepayFlag || !order.bcApplyId) return { ...ids, trainItemVO }
  return { ...ids, trainItemVO, trainBCTktApplyVO: await queryBCApplyInfo(Number(order.bcApplyId)) }
}

const rideFields = [
  'arriveStation',
  'arriveTime',
  'contrPolicy',
  'costDayNum',
  'costTime',
  'createTime',
  'fromStation',
  'fromTime',
  'price',
  'trainCode',
  'trainCodeType',
  'trainItemId',
]

/** What is paid for: after a change the new train, for a refund the ticket as it was booked. */
export function configTrainItem({
  trainItemVO: item,
  trainRefundRepayFlag,
}: JourneyCache): TrainItem | undefined {
  const newTicket = item?.passengerVOList?.[0]?.trainChangedTktPO
  if (trainRefundRepayFlag || !newTicket) return item
  const ride = rideFields.map((field) => [field, Reflect.get(newTicket, field)])
  return { ...item, ...Object.fromEntries(ride) }
}

/** The server gets the item with its old seat class, but the new train has its own. */
export function shownItem(record: JourneyCache): TrainItem | undefined {
  const item = configTrainItem(record)
  const newTicket = item?.passengerVOList?.[0]?.trainChangedTktPO
  return record.trainRefundRepayFlag || !newTicket ? item : { ...item, seatType: newTicket.seatType }
}
