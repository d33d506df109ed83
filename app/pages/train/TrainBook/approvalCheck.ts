import type { ChosenSeats, TrainSeat } from '@/core/records/train'
import { checkAgainstApprovalForm } from '@/services/rules/booking/cover'
import type { Booking } from './booking'
import { alternativesOrBooked } from './grab'

/** Whether a direct train, its price and the travellers keep to the chosen approval form. */
export async function checkApprovalFormItems({ formToCheck, travellers, params }: Booking) {
  if (!formToCheck) return
  await checkAgainstApprovalForm(formToCheck, travellers, {
    approvalControlTrainItem: {
      trainItemId: formToCheck.controlItemId ?? null,
      ...buildApprovalControlTrainItem(params),
    },
    arriveStation: params.arriveStation,
    journeyTime: params.depDate,
  })
}

export const buildApprovalControlTrainItem = (params: ChosenSeats) => ({
  unitPrice: params.totalPrice,
  trainDeparture: params.depStation,
  trainArrival: params.arriveStation,
  trainDepartureDate: params.depDate,
  arriveStation: params.arriveStation,
  ...(params.isTicketGrab ? bestOfGrab(params) : bookedClass(params)),
})

const bookedClass = ({ trainVO, trainSeatVO: [seat] }: ChosenSeats) => ({
  trainNumber: trainVO.trainType === '0' ? '0' : '2',
  seatType: seat.seatType,
})

/** The lower the code, the better the class; but "20", 动卧, lies between 软卧 and 硬卧. */
const rankOf = ({ seatType }: TrainSeat) => (seatType === '20' ? 5.5 : Number(seatType))

/** The best train and seat that the grab may come to. */
function bestOfGrab(params: ChosenSeats) {
  const [best] = [...(params.ticketGrabSeatList ?? [])].sort((one, other) => rankOf(one) - rankOf(other))
  return {
    trainNumber: Math.min(...alternativesOrBooked(params).map(({ trainType }) => Number(trainType))),
    seatType: best?.seatType === '20' ? '20' : best ? rankOf(best) : null,
  }
}
