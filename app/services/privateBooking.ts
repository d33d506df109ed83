import { maybeCall } from '@/core/request/serverCall'

/** "1" business, "2" private; change pages also send "0" for business. */
export const updatePrivateBooking = maybeCall<string, unknown>('updatePrivateBooking')

/** 1, as a number or a text, when this kind of booking may be paid online. */
export const validateOnlinePayment = maybeCall<
  { corpCodeEq?: string; privateBookingFrontTypeEq?: string },
  string | number
>('validateOnlinePayment')
