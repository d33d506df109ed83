import type { TrainItem } from '@/core/records/journey'
import type { JourneyCache } from '@/services/pay'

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
