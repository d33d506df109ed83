/*
 * Takes a booking from the pressed button to a placed order: checks, request, a payment question
 * for some users, then the create call. The order of steps matters, because the request is built
 * on what the checks have assured. A failure while placing may lead to linking the railway account
 * anew, but still reaches the caller.
 */
import { h } from 'vue'
import { isRestrictedUser } from '@/core/stores/login'
import { wantsNewLink } from '@/core/request/decisions'
import { failedWith } from '@/core/request/failure'
import { Dialog } from '@/lib'
import { createTrainItem, createTrainTransferItem, suppAmountForCreateTrainItem } from '@/services/journey'
import { confirmOwnShare } from '@/services/rules/booking/orderChecks'
import { placeOrder } from '@/services/rules/booking/placeOrder'
import { editTrainAccount } from '../shared/account'
import type { Booking } from './booking'
import { validateTrainOrder } from './checks'
import { buildTrainOrderRequest } from './order'
import RelinkReasons from './RelinkReasons.vue'

/** From the press of the button to the journey number, with which the shell or the book-finish page goes on. */
export async function submitTrainOrder(booking: Booking) {
  await validateTrainOrder(booking)
  const order = buildTrainOrderRequest(booking)
  if (isRestrictedUser() && order.marlundApprovalFormNo)
    await confirmOwnShare(await suppAmountForCreateTrainItem(order))
  const create = booking.isTransfer ? createTrainTransferItem : createTrainItem
  // The catch covers placeOrder alone, so a failed check or a declined share never brings up the
  // relink dialog.
  await placeOrder(booking.params, () => create(order)).catch((failure: unknown) =>
    offerRelink(failure, booking),
  )
}

async function offerRelink(failure: unknown, { params }: Booking): Promise<never> {
  if (failedWith(failure, wantsNewLink)) {
    await Dialog.confirm({
      content: h(RelinkReasons, { text: failure.envelope.messageDescription ?? '' }),
      className: 'custom-dialog',
      confirmText: '解绑并重新绑定',
      cancelText: '取消',
    })
    await editTrainAccount(params.trainAccount)
  }
  // Thrown even after the account was edited: the order was not placed, and the caller must not go
  // on as if it were.
  throw failure
}
