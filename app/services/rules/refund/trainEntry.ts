/** Whether a train ticket or a whole order may go on to the refund form. Where it may not, the flow ends. */
import { FlowEnded, stopWithAlert } from '@/core/flow'
import type { Train, TrainOrder, TrainPassenger } from '@/core/records/ticket'
import { isGrabOrder, isLegwork, usesOwnAccount } from '@/core/records/train'
import { isRestrictedUser } from '@/core/stores/login'
import { useRefundStore } from '@/core/stores/booking'
import { rounded } from '@/data/money'
import { Dialog } from '@/lib/dialog'
import { trainLegworkRefundChangeNotice } from '@/services/codes/trainNotices'
import { amountOwed, openRepayment } from './repayment'
import { millisecondsOf, type Instant } from './times'
import {
  changedTicket,
  hasTrainState,
  isTrainTicketBarred,
  isTransfer,
  passengersOf,
  sameTicketIn,
} from './trainTickets'

const threeHours = 3 * 3_600_000

async function checkNotDeparted(departure: Instant) {
  if (millisecondsOf(departure) < Date.now()) await stopWithAlert('已过发车时间，无法进行退票')
}

async function checkThreeHoursLeft(departure: Instant) {
  if (millisecondsOf(departure) - Date.now() < threeHours) {
    await stopWithAlert('目前系统暂不支持发车前3小时内火车票退票，请您使用12306 App进行退票。')
  }
}

/** Somebody takes the ticket to the station, for a fee that may have to be paid first. */
async function agreeToLegwork(order: TrainOrder, passenger: TrainPassenger) {
  const { journeyNo, trainRefundServiceFee } = order
  const isFree = isRestrictedUser()
  const closed = await Dialog.choose({
    title: '退票说明',
    message: trainLegworkRefundChangeNotice(rounded(trainRefundServiceFee), 1, '退票', isFree),
    confirmText: '关闭',
    cancelText: '跑腿退票',
  })
  if (closed) throw new FlowEnded()

  const payer = sameTicketIn(order, passenger)
  if (isFree || payer?.trainRefundRepayFlag !== '1') return
  const record = {
    journeyNo,
    trainItemVO: { ...order, passengerVOList: [payer] },
    trainRefundRepayFlag: true,
    repayAmount: await amountOwed(trainRefundServiceFee),
  }
  await openRepayment(record, 'refund')
  throw new FlowEnded()
}

/** Leaves the passenger in the store. `leg` is his part of a transfer. */
export async function enterTicketRefund(order: TrainOrder, passenger: TrainPassenger, leg: Train = order) {
  const departure = (changedTicket(passenger) ?? leg).fromTime
  if (isLegwork(order)) {
    await checkThreeHoursLeft(departure)
    await agreeToLegwork(order, passenger)
  } else if (usesOwnAccount(order)) {
    await checkNotDeparted(departure)
  } else {
    throw new FlowEnded()
  }
  useRefundStore().updateRefundPassengerVO({ ...passenger })
}

export function offersWholeRefund(order: TrainOrder) {
  const passengers = passengersOf(order)
  const isGrabbed = isGrabOrder(order) && order.channel === '1'
  if (isTransfer(order) || isLegwork(order) || isGrabbed || passengers.length < 2) return false
  const openStates = order.channel === '1' ? ['0'] : ['0', '8']
  return passengers.every(
    (passenger) => hasTrainState(passenger, ...openStates) && !isTrainTicketBarred(passenger),
  )
}

/** Leaves an empty passenger in the store, or the only one. */
export async function enterWholeRefund(order: TrainOrder) {
  if (usesOwnAccount(order)) await checkNotDeparted(order.fromTime)
  await checkThreeHoursLeft(order.fromTime)
  const passengers = passengersOf(order)
  useRefundStore().updateRefundPassengerVO(passengers.length === 1 ? { ...passengers[0] } : {})
}
