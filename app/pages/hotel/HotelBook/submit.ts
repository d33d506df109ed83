import { withCleanUp } from '@/core'
import { isPrivateBooking } from '@/core/records/booking'
import { Dialog } from '@/lib'
import { bookHotel } from '@/services/journey'
import { placeOrder } from '@/services/rules/booking/placeOrder'
import { isForceGuaranteed, type Booking } from './booking'
import { validateHotelOrder } from './checks'
import { buildHotelOrderRequest } from './order'

/** A button of the form. */
export interface SubmitMode {
  name: string
  paymentMode: 'A' | 'M'
  isAllowed: boolean
  /** What the user has to confirm before the order leaves. */
  question?: string
}

/** One way for most rooms, two for one that is guaranteed at once. */
export function submitModes(booking: Booking): SubmitMode[] {
  const { userForceGuarantee, balanceForceGuarantee, manualForceGuarantee } =
    booking.userVO.corpConfigVO ?? {}
  if (!isForceGuaranteed(booking) || userForceGuarantee !== '1') {
    return [{ name: '预订', paymentMode: 'M', isAllowed: true }]
  }
  return [
    {
      name: '余额预订',
      paymentMode: 'A',
      isAllowed: !isPrivateBooking(booking.params) && balanceForceGuarantee === '1',
      question: '即保酒店"余额预订"的同时会使用代理人的支付宝或账户余额扣交房费，一旦预订不退不改！',
    },
    {
      name: '手工预订',
      paymentMode: 'M',
      isAllowed: isPrivateBooking(booking.params) || manualForceGuarantee === '1',
      question: '即保酒店"手工预订"提交之后，请联系差旅服务商付款！',
    },
  ]
}

/** From the press of a button to the journey number, with which the shell or the book-finish page goes on. */
export async function submitHotelOrder(booking: Booking, { paymentMode, question }: SubmitMode) {
  await validateHotelOrder(booking)
  const order = buildHotelOrderRequest(booking, paymentMode)
  if (question) await Dialog.confirm(question)
  const { params, plan } = booking
  await placeOrder(plan, () =>
    withCleanUp(bookHotel(order), ({ journeyNo }) => {
      params.isDraft = true
      delete params.guaranteeInfo
      return journeyNo
    }),
  )
}
