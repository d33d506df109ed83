import { account } from './account/account'
import type { Answers } from './answer'
import { applicationApproval } from './approval/applicationApproval'
import { approval } from './approval/approval'
import { forms } from './approval/approvalForms'
import { booking } from './flight/booking'
import { cabin } from './flight/cabin'
import { car } from './car'
import { change } from './change'
import { coach } from './coach'
import { feedback } from './account/feedback'
import { flight } from './flight/flight'
import { home } from './account/home'
import { hotel } from './hotel/hotel'
import { itinerary } from './order/itinerary'
import { journeyItems } from './order/journeyItems'
import { marlund } from './approval/marlund'
import { misc } from './misc'
import { order } from './order/order'
import { orderServices } from './order/orderServices'
import { ownData } from './account/ownData'
import { passwords } from './account/passwords'
import { outsideSignIn } from './account/outsideSignIn'
import { pay } from './order/pay'
import { people } from './people'
import { policy } from './policy'
import { privateBooking } from './privateBooking'
import { refund } from './refund'
import { train } from './train/train'
import { trainAccount } from './train/trainAccount'
import { travelOrder } from './approval/travelOrder'
import { trainOrder } from './train/trainOrder'

/** Every operation that the server answers, from the files of the areas. */
export const answers: Answers = {
  ...account,
  ...outsideSignIn,
  ...people,
  ...ownData,
  ...passwords,
  ...feedback,
  ...policy,
  ...privateBooking,
  ...home,
  ...flight,
  ...cabin,
  ...booking,
  ...order,
  ...orderServices,
  ...journeyItems,
  ...itinerary,
  ...pay,
  ...hotel,
  ...train,
  ...trainAccount,
  ...trainOrder,
  ...coach,
  ...car,
  ...approval,
  ...applicationApproval,
  ...travelOrder,
  ...forms,
  ...marlund,
  ...refund,
  ...change,
  ...misc,
}
