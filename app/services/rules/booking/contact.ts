import { stopAtFault } from '@/core/flow'
import type { BookingPassenger } from '@/core/records/passenger'
import { isEmail, isMobileNo } from '@/data'

type Person = Pick<BookingPassenger, 'parChnName' | 'mobile' | 'email'>

/** Tells the user whose mobile number or e-mail address can't be right, and ends the flow. */
export const checkReachable = ({ parChnName, mobile, email }: Person, { emailOptional = false } = {}) =>
  stopAtFault(
    [
      [!isMobileNo(mobile), '手机号格式错误'],
      [!isEmail(email) && !(emailOptional && !email), '邮箱格式错误'],
    ],
    parChnName ? `${parChnName} ` : '',
  )

/** The last look at an order's contact: tells the user of its first fault and ends the flow. */
export async function checkOrderContact(contact: Person = {}, options?: { emailOptional: boolean }) {
  await checkReachable(contact, options)
  await stopAtFault([[!contact.parChnName, '请输入正确的联系人姓名']])
}
