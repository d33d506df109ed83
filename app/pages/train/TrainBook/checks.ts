/** The checks of the form, in their order: the user is told of the first thing that is wrong, and the flow ends. */
import { stopAtFault } from '@/core'
import { isPrivateBooking } from '@/core/records/booking'
import type { BookingPassenger } from '@/core/records/passenger'
import { isFullChannel } from '@/core/records/train'
import { isIdCardNo, isMobileNo, isOtherCertNo, isPassportNo, isPassportType } from '@/data'
import { certTypesByProduct } from '@/services/codes/passenger'
import { checkOrderContact } from '@/services/rules/booking/contact'
import { checkCover } from '@/services/rules/booking/cover'
import { checkOnlinePayment } from '@/services/rules/booking/order'
import { checkCertificatesDiffer, checkTempPassengers } from '@/services/rules/booking/orderChecks'
import { defaultCertificate } from '@/services/travellers'
import { checkApprovalFormItems } from './approvalCheck'
import type { Booking } from './booking'
import { isGrabAllowed } from './grab'

/**
 * Each check is awaited before the next starts, so a rejection skips the rest and the user sees
 * one message at a time.
 */
export async function validateTrainOrder(booking: Booking) {
  const { params, travellers, isByAgent } = booking
  const count = travellers.length
  const chosenSeats = params.bookSelectSeat?.length ?? 0

  // The head count comes first because buildTrainOrderRequest later reads the first traveller
  // without a guard and would throw on an empty list.
  await stopAtFault([
    [count < 1 || count > 9, '每次预订人数必须在1至9之间'],
    [Boolean(params.isTicketGrab) && !isGrabAllowed(params), '火车出发前3小时内不可抢票'],
  ])
  // One after another, not in parallel, so that the first traveller with a fault is the one
  // reported.
  for (const traveller of travellers) await checkTraveller(traveller, booking)
  await checkTempPassengers(travellers, 'parChnName')
  // A booking added to a journey takes its contact from that journey, as contactOf does in the
  // order, so the default contact isn't checked.
  if (!params.addJourney) await checkOrderContact(booking.contact)
  // No picked seats pass, as picking is optional; but two travellers with one seat are stopped.
  await stopAtFault([
    [chosenSeats > 0 && chosenSeats !== count, `请选择${count}个座位`],
    [!isByAgent && !params.trainAccount, '请关联12306账号，再进行预订'],
  ])
  if (isPrivateBooking(params)) await checkOnlinePayment(booking.userVO)
  await checkCover(booking)
  await checkApprovalFormItems(booking)
  await checkCertificatesDiffer(travellers, 'train')
}

/** By certificate type; the numbers of other types have no rule. */
const numberRules: Record<string, ((certNO?: string | null) => boolean) | undefined> = {
  '1': isIdCardNo,
  '2': isPassportNo,
  '3': isOtherCertNo,
  '4': isOtherCertNo,
}
const expiringTypes = ['2', '4', '8', '10', '11']

/**
 * The list is built whole before stopAtFault sees it, so each entry must bear a missing
 * certificate; hence the empty type and the empty record. A type without a number rule, such as
 * "8", yields undefined rather than false and passes that entry, but still needs an expiry date.
 */
function checkTraveller(traveller: BookingPassenger, { certList, params }: Booking) {
  const cert = defaultCertificate(traveller)
  const type = cert?.type ?? ''
  const { certNO, expiryDate, nation, birthDate } = cert ?? {}
  const needsRealName = isFullChannel(params.tickets)
  return stopAtFault(
    [
      [!cert, '证件未选择'],
      [!certNO, '证件号码格式为空'],
      [!certTypesByProduct[certList].includes(type), '证件类型无效'],
      [numberRules[type]?.(certNO) === false, '证件号码格式有误'],
      [expiringTypes.includes(type) && !expiryDate, '证件有效期不能为空'],
      [isPassportType(type) && !nation, '国籍/地区不能为空'],
      [!isMobileNo(traveller.mobile), '手机号格式错误'],
      [needsRealName && !birthDate, '出生日期不能为空'],
      [needsRealName && !traveller.gender, '性别不能为空'],
    ],
    `${traveller.parChnName} `,
  )
}
