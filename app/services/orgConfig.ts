import type { OnlinePayment } from '@/core/records/user'
import { listCall, maybeCall } from '@/core/request/serverCall'

/** The payment configuration, with more in it than the user record keeps. */
export interface PaymentConfig extends OnlinePayment {
  /** 1 offers the company account. */
  vpayFlag?: string | number
  platformPayConfigList?: {
    paymentMethod?: string
    /** "0" any journey, else the journey's `privateBookingType`. */
    bookType?: string
  }[]
}

/** Nothing comes back for a company that pays offline only. */
export const queryOnlinePayment = maybeCall<
  { corpCodeEq?: string; privateBookingTypeEq?: string },
  PaymentConfig
>('queryOnlinePayment', { quiet: true })

/** "1" in the first row: the travel company guarantees the hotel. */
export const hotelOrderCache = listCall<{ corpCodeMsIg?: string }, { tcGuarantee?: string }>(
  'hotelOrderCache',
)
