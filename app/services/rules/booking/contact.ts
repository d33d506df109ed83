import { stopAtFault } from '@/core/flow'
import type { BookingPassenger } from '@/core/records/passenger'
import { isEmail, isMobileNo } from '@/data'

/** The last look at an order's contact: tells the user of its first fault and ends the flow. */
export function checkOrderContact(
  { parChnName, mobile, email }: Pick<BookingPassenger, 'parChnName' | 'mobile' | 'email'> = {},
  { emailOptional = false } = {},
) {
  const name = parChnName ? `${parChnName} ` : ''
  return stopAtFault([
    [!isMobileNo(mobile), `${name}手机号格式错误`],
    [!isEmail(email) && !(emailOptional && !email), `${name}邮箱格式错误`],
    [!parChnName, '请输入正确的联系人姓名'],
  ])
}
