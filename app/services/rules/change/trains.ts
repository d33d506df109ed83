/** Which train tickets can be changed, and the way to the form for it. */
import { FlowEnded, stopAtFault } from '@/core/flow'
import { i18n } from '@/core/i18n'
import { withoutNulls } from '@/core/records/nulls'
import type { Train, TrainOrder, TrainPassenger } from '@/core/records/ticket'
import { isGrabOrder, isLegwork } from '@/core/records/train'
import { isRestrictedUser } from '@/core/stores/login'
import { router } from '@/core/router'
import { useRefundStore } from '@/core/stores/booking'
import { rounded } from '@/data/money'
import { Dialog } from '@/lib/dialog'
import { trainLegworkRefundChangeNotice } from '@/services/codes/trainNotices'
import { formatInstant, millisecondsOf } from '../refund/times'
import { hasTrainState, isTransfer, legById, passengersOf, sameTicketIn } from '../refund/trainTickets'

const { t } = i18n.global
const aDay = 24 * 3_600_000
const sleepers = ['4', '5', '6', '11', '12']

/** What a card shows: 0 a ticket that has not been changed, 1 the old ticket of a change, 2 its new one. */
export type TicketMark = 0 | 1 | 2

/** The change waits for the traveller to confirm or cancel it. */
export const isHeld = (passenger: TrainPassenger) => hasTrainState(passenger, '5', '9')

/** Whether the order, as it was last read, holds the changes of all these passengers. */
export const areStillHeld = (order: TrainOrder, passengers: TrainPassenger[]) =>
  passengers.every((passenger) => isHeld(sameTicketIn(order, passenger) ?? {}))

export function isShowAllAlert(order: TrainOrder) {
  const passengers = passengersOf(order)
  const isAlike = (passenger: TrainPassenger) =>
    passenger.trainSeatType === passengers[0].trainSeatType && hasTrainState(passenger, '0', '3')
  return (
    ['2', '4'].includes(String(order.channel)) &&
    !isTransfer(order) &&
    !sleepers.includes(String(order.seatType)) &&
    !isGrabOrder(order) &&
    passengers.length > 1 &&
    passengers.every(isAlike)
  )
}

export const isShowAllAlertConfirm = (order: TrainOrder) =>
  passengersOf(order).length > 1 && passengersOf(order).every(isHeld)

function checkDepartureDay({ fromTime }: Train) {
  const midnight = millisecondsOf(formatInstant(fromTime, 'YYYY-MM-DD')) + aDay
  return stopAtFault([[Date.now() > midnight, '已过发车当天24时，无法进行改签。']])
}

async function openForm(order: TrainOrder, passengers: TrainPassenger[]) {
  const store = useRefundStore()
  store.updateAlertPassengerVO(passengers)
  store.updateAlertInfoVO({})
  store.updateAlertJourneyVO({})
  if (isLegwork(order)) {
    const fee = rounded(order.trainChangeServiceFee)
    const closed = await Dialog.choose({
      title: '改签说明',
      message: trainLegworkRefundChangeNotice(fee, passengers.length, '改签', isRestrictedUser()),
      confirmText: '关闭',
      cancelText: '跑腿改签',
    })
    if (closed) throw new FlowEnded()
  }
  await router.push({ name: 'AlertTrainSubmit' })
}

export async function changeAllTickets(order: TrainOrder) {
  await checkDepartureDay(order)
  await stopAtFault([[isGrabOrder(order), t('cannotSupportReschedule')]])
  await openForm(order, passengersOf(order))
}

export async function changeOneTicket(order: TrainOrder, passenger: TrainPassenger) {
  // What a leg of a transfer doesn't say of itself, its order says.
  const ride: TrainOrder = { ...order, ...(withoutNulls(legById(order, passenger)) as Train) }
  await checkDepartureDay(ride)
  await stopAtFault([
    [isGrabOrder(ride) && ride.channel === '1', t('cannotSupportReschedule')],
    [passengersOf(order).some((one) => !hasTrainState(one, '0', '2', '8')), t('trainChangeUnfinishedNotice')],
  ])
  await openForm(ride, [passenger])
}
