import { Refusal } from '../refusal'
import type { Answers } from './answer'

export const privateBooking: Answers = {
  /** What the next searches are for: "1" business, "2" private; pages that change a journey send "0" for business. */
  updatePrivateBooking(type: string, _world, session) {
    if (!['0', '1', '2'].includes(type))
      throw new Refusal('BIZ_PRIVATE_BOOKING_TYPE', '出行性质有误，请重新选择')
    session.bookingType = type
    return true
  },
}
