import { account } from './account'
import type { Answers } from './answer'
import { applicationApproval } from './applicationApproval'
import { approval } from './approval'
import { forms } from './approvalForms'
import { booking } from './booking'
import { cabin } from './cabin'
import { car } from './car'
import { change } from './change'
import { coach } from './coach'
import { feedback } from './feedback'
import { flight } from './flight'
import { home } from './home'
import { hotel } from './hotel'
import { itinerary } from './itinerary'
import { journeyItems } from './journeyItems'
import { marlund } from './marlund'
import { misc } from './misc'
import { order } from './order'
import { orderServices } from './orderServices'
import { ownData } from './ownData'
import { passwords } from './passwords'
import { outsideSignIn } from './outsideSignIn'
import { pay } from './pay'
import { people } from './people'
import { policy } from './policy'
import { privateBooking } from './privateBooking'
import { refund } from './refund'
import { train } from './train'
import { trainAccount } from './trainAccount'
import { travelOrder } from './travelOrder'
import { trainOrder } from './trainOrder'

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
