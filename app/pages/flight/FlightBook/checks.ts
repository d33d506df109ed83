/**
 * What has to hold before the journey is created, in this order: the user is told of the first thing that is wrong, or
 * asked where a booking is doubtful. What fails or is cancelled ends the flow.
 */
import { FlowEnded, stopAtFault, stopWithAlert } from '@/core'
import { isBusinessBooking, isPrivateBooking } from '@/core/records/booking'
import { hasTransfer, isOneWay, searchesOneWay, type LccMember } from '@/core/records/flight'
import { choosesFlightFirst, isExemptUser } from '@/core/stores/login'
import { isEmail, isIdCardNo, isMobileNo, shanghai } from '@/data'
import { Dialog } from '@/lib'
import { checkCover } from '@/services/rules/booking/cover'
import { checkOnlinePayment } from '@/services/rules/booking/order'
import { checkCertificatesDiffer, checkTempPassengers } from '@/services/rules/booking/orderChecks'
import { acceptSpecialCabin } from '@/services/rules/flight/fareQuestions'
import { validateFlightPassenger } from '@/services/rules/travellers/passengers'
import { defaultCertificate, travellerLimit } from '@/services/travellers'
import { checkApprovalFormItems } from './approvalCheck'
import { chosenInsurances, type Booking } from './booking'
import { confirmRepeatBooking } from './repeatBooking'

/**
 * Taken from `stopAtFault`, so the lists below follow its parameter: a condition that is true when
 * something is wrong, and the text for it.
 */
type Rules = Parameters<typeof stopAtFault>[0]

/**
 * Returns nothing: getting to the end means the booking may be ordered, and a stop is thrown. Each
 * step is awaited, so no two dialogs compete and no later check runs after a stop.
 */
export async function validateFlightBooking(booking: Booking) {
  await stopAtFault(formRules(booking))
  if (booking.isLccMemberFare) await validateLccMember(booking.params.lccMemberInfo)
  await checkCertificates(booking)
  await checkTempPassengers(booking.passengers, 'hostName')
  // Flights added to a journey use that journey's contact and get no delivery, so neither is
  // checked here.
  if (!booking.params.addJourney) await stopAtFault(contactRules(booking))
  if (isPrivateBooking(booking.params)) await checkOnlinePayment(booking.userVO)
  await confirmSpecialCabin(booking)
  await checkCover(booking)
  await checkApprovalFormItems(booking)
  await warnShortTransfer(booking)
  await confirmRepeatBooking(booking)
  await suggestInsurance(booking)
  await checkCertificatesDiffer(booking.passengers, 'flight')
}

/**
 * The whole list is evaluated before the first fault is picked, so each condition must also cope
 * with states that an earlier one refuses, such as no travellers.
 */
const formRules = (booking: Booking): Rules => [
  [booking.passengers.length > travellerLimit('flight'), '您目前的乘客人数大于9人，不能添加机票'],
  [!booking.passengers.length, '请选择乘客'],
  [!booking.params.agreeNotice, '请确认乘客信息及退改签规则，并认真阅读并同意遵守'],
  [isBelowMinPreBookTime(booking), '当前时间小于起飞时间, 请重新选择航班'],
]

/** The company may want some minutes between the booking and the departure of a one-way flight. */
function isBelowMinPreBookTime({ params, fares: [fare], flights: [flight], userVO }: Booking) {
  // Round trips and multi-leg trips pass unchecked. A one-way search needs a chosen fare with a
  // flight, as both are read here.
  if (!searchesOneWay(params) || !isOneWay(fare)) return false
  // Reads the departure as Shanghai time, whatever zone the device is in. The result has whole
  // minutes, cut towards zero, and is negative after the departure.
  const minutes = shanghai(`${flight.departureDate} ${flight.departureTime}`).diff(Date.now(), 'minute')
  // Without a setting the limit is 0, so flights that left a minute or more ago are refused.
  return minutes < Number(userVO.corpConfigVO?.minpreBookTime || 0)
}

/**
 * A missing member counts as an empty one and stops at the first rule. Each field is tested for
 * presence before its format, so an empty field gets the message that asks for it.
 */
const validateLccMember = (member: LccMember = {}) =>
  stopAtFault([
    [!member.agreeRule, '请确认同意使用以上信息注册/认证春秋会员'],
    [!member.givenName, '请填写春秋会员注册/认证姓'],
    [!member.surName, '请填写春秋会员注册/认证名'],
    [!member.identityDocID, '请填写春秋会员注册/认证身份证号'],
    [!isIdCardNo(member.identityDocID), '春秋会员注册/认证身份证号格式有误'],
    [!member.phoneNumber, '请填写春秋会员注册/认证手机号'],
    [!isMobileNo(member.phoneNumber), '春秋会员注册/认证手机号格式有误'],
  ])

async function checkCertificates({ passengers }: Booking) {
  // One traveller after the other, so the first with a problem ends the flow and the others are
  // not reported.
  for (const passenger of passengers) {
    const certificate = defaultCertificate(passenger)
    // `stopWithAlert` ends the flow, so the validation below is not reached without a certificate.
    if (!certificate) await stopWithAlert(`${passenger.hostName} 证件未选择`)
    await validateFlightPassenger(passenger, certificate, 'book')
  }
}

/**
 * The contact may be missing; its name is then empty and the mobile number undefined. An email is
 * optional and checked only when filled in, and an address only when delivery is both offered and
 * wanted.
 */
function contactRules({ params, contact }: Booking): Rules {
  const { mobile, email } = contact ?? {}
  const parChnName = contact?.parChnName ?? ''
  const { showDelivery, needDelivery, contactName } = params.deliveryInfo ?? {}
  return [
    [!isMobileNo(mobile), `${parChnName} 手机号格式错误`],
    [Boolean(email) && !isEmail(email), `${parChnName} 邮箱格式错误`],
    [!parChnName, '请输入正确的联系人姓名'],
    [Boolean(showDelivery && needDelivery) && !contactName, '请选择配送地址'],
  ]
}

/** Where flights come before travellers, the rules of these were unknown when the cabin was chosen. */
async function confirmSpecialCabin({ params, userVO, flights }: Booking) {
  // All four conditions must hold; exempt users and flights added to a journey are not asked.
  const isAsked =
    isBusinessBooking(params) && choosesFlightFirst(userVO) && !isExemptUser(userVO) && !params.addJourney
  if (isAsked && flights.some(({ cabinType }) => !cabinType)) await acceptSpecialCabin()
}

async function warnShortTransfer({ fares }: Booking) {
  // Less than 121 lets 120 minutes count as short. `NaN` stands in for an unknown duration because
  // any comparison with it is false, whereas `Number(null)` would be 0 and bring the notice.
  const isShort = fares.some(
    (fare) =>
      hasTransfer(fare) &&
      (Number(fare.transferVO?.transferDuration ?? NaN) < 121 || fare.flightAirportType === '2'),
  )
  // What follows is a notice only: the flow goes on once it is closed.
  if (!isShort) return
  await Dialog.alert(
    '您好，您预订的航班中转时间不足两小时或中转机场不同。请与机场或航空公司确认，以确保转机时间充足。',
  )
}

/** Asks once; who wants insurance stays on the form. */
async function suggestInsurance(booking: Booking) {
  const { insures } = booking.params
  if (insures?.userTips !== '1' || chosenInsurances(booking).length) return
  const stays = await Dialog.choose('您尚未添加出行保障，为使家人更安心，是否购买保险？')
  // Set before the throw and in the store's own object, so the next attempt passes without the
  // question even if the user stayed and chose nothing.
  insures.userTips = '0'
  if (stays) throw new FlowEnded()
}
