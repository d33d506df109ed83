/** What the orders of flights, trains, hotels and cars have in common. */
import { stopWithAlert } from '@/core/flow'
import type { JourneyVO } from '@/core/records/journey'
import type { BookingPassenger } from '@/core/records/passenger'
import type { UserVO } from '@/core/records/user'
import type { Contact } from '@/core/stores/booking'
import { validateOnlinePayment } from '@/services/privateBooking'

/** An order goes by the rules and the cost centre of its first traveller. */
export const ruleFields = (first: BookingPassenger) => ({
  travelPolicyId: first.travelProxy?.travelPolicyId,
  apvRuleId: first.apvrule?.apvRuleId,
  costCenterType: first.costCenterType,
  costCenterInfo: first.costCenter,
  costCenterDepartMentId: first.departmentId || first.itemId,
})

export const contactFields = (contact?: Pick<Contact, 'email' | 'parChnName' | 'mobile'>) => ({
  contactEmail: contact?.email,
  contactName: contact?.parChnName,
  contactMobileNo: contact?.mobile,
})

/** What is added to a journey keeps that journey's contact. */
export const journeyContactFields = (journey?: JourneyVO | null) =>
  contactFields({
    email: journey?.contactEmail,
    parChnName: journey?.contactName,
    mobile: journey?.contactMobile || journey?.contactTel,
  })

/** Ends a private booking that the company can't take a payment for. */
export async function checkOnlinePayment({ corpCode }: UserVO) {
  const answer = await validateOnlinePayment({ corpCodeEq: corpCode, privateBookingFrontTypeEq: '2' })
  if (String(answer) !== '1') await stopWithAlert('支付校验失败')
}
