/*
 * Takes a booking through validation, the building of its order, a question about the user's own
 * share and the creation of the journey. The steps are awaited in turn, so a rejection in one
 * keeps the later ones from running. One order object serves both the share request and the
 * creation.
 */
import { isRestrictedUser } from '@/core/stores/login'
import { isFareGone, isMemberWrong } from '@/core/request/decisions'
import { failedWith } from '@/core/request/failure'
import { Dialog } from '@/lib'
import { createCombinationJourney, createJourney, suppAmountForCreateJourney } from '@/services/journey'
import type { CombinedFlightOrder, FlightOrder } from '@/services/orders'
import { confirmOwnShare } from '@/services/rules/booking/orderChecks'
import { placeOrder } from '@/services/rules/booking/placeOrder'
import { currentBooking, type Booking } from './booking'
import { validateFlightBooking } from './checks'
import { buildCombinationJourneyRequest, buildJourneyRequest } from './order'

/** From the press of the button to the journey number, with which the shell or the book-finish page goes on. */
export async function submitFlightBooking() {
  const booking = currentBooking()
  await validateFlightBooking(booking)
  const order = booking.params.internalMuiti
    ? buildCombinationJourneyRequest(booking)
    : buildJourneyRequest(booking)
  await confirmSupplement(booking, order)
  await placeOrder(booking.params, () => create(order)).catch(explainFailure)
}

async function confirmSupplement({ params, userVO }: Booking, order: FlightOrder | CombinedFlightOrder) {
  if (!isRestrictedUser(userVO) || !params.marlundApprovalFormNo) return
  await confirmOwnShare(await suppAmountForCreateJourney(order))
}

/**
 * The `in` test looks for the key and not its value, so a plain order must not carry multiOd at
 * all.
 */
const create = (order: FlightOrder | CombinedFlightOrder) =>
  'multiOd' in order ? createCombinationJourney(order) : createJourney(order)

async function explainFailure(failure: unknown): Promise<never> {
  if (failedWith(failure, isFareGone)) await Dialog.alert('航班可能有变, 请您重新查询！')
  if (failedWith(failure, isMemberWrong))
    await Dialog.alert('会员信息有误，请重新确认会员信息后再次提交或者选择其他舱位')
  // Thrown on even after an alert, so that the caller still learns that no journey was made.
  throw failure
}
