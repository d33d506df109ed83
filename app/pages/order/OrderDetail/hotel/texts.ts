/** What a hotel item says of its booking, its room and its payment. */
import { isBookedByOthers, type HotelItem, type HotelReview, type JourneyVO } from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import { isRestrictedUser } from '@/core/stores/login'
import { formatDateYmd, sumInCents, twoDecimals } from '@/data'
import { codeText } from '@/services/codes/codeText'
import { isPaidAtHotel } from '@/services/codes/hotel'
import { breakfastText } from '@/services/rules/hotel/rates'
import { hotelCost } from '@/services/rules/order/costs'
import type { Fact } from '@/services/rules/order/detail/common'
import { internetText, prePayText } from '@/services/rules/order/detail/hotels'
import { isAggregatorItem } from '@/services/rules/order/items'

/** The catalogue's key of a state's picture. It doesn't have them all. */
export const stampKey = codeText(
  {
    CON: 'icConfirmed',
    RES: 'icApplying',
    MOD: 'icUpdated',
    CAN: 'icCancelled',
    HAC: 'icRejected',
    TST: 'icTest',
    XXX: 'icCustomerCancel',
    RCM: 'icRoomConfirmation',
    TRY: 'icApplyForPayment',
    SUM: 'icCommiting',
    FAI: 'icCommitFailed',
    SCHEDULED: 'icBooking',
    FAILURE: 'icBookFailure',
    NEW: 'icCacheOrder',
  },
  undefined,
)

/**
 * `|| false` turns an empty or missing number into false, as does the wrong state. A cancellation
 * number therefore counts only in state CAN, and an error message only in FAILURE or FAI.
 */
export const bookingFacts = ({ hotelBookStatus: state = '', ...hotel }: HotelItem): Fact[] => [
  ['酒店单号：', hotel.hotelBookNo || false],
  ['酒店确认号：', (state === 'CON' && hotel.hotelReservationId) || false],
  ['取消确认号：', (state === 'CAN' && hotel.hotelCancelNo) || false],
  ['失败原因：', (['FAILURE', 'FAI'].includes(state) && hotel.errorMessage) || false],
]

/**
 * The patterns must stay without the g flag: `test` would then remember its position between calls
 * and miss matches.
 */
const amenities = [
  { codes: /WF/, icon: 'icon-hotel-wifi', name: '无线网络' },
  { codes: /TC/, icon: 'icon-hotel-p', name: '停车场' },
  { codes: /JS/, icon: 'icon-hotel-gym', name: '健身房' },
  { codes: /ZC|XC|KF/, icon: 'icon-hotel-food', name: '餐厅' },
  { codes: /HY/, icon: 'icon-hotel-office', name: '会议室' },
  { codes: /JJ/, icon: 'icon-hotel-jieji', name: '接机' },
]

/**
 * Gives the table's order, whatever the order of the codes. A hotel with both ZC and KF still gets
 * one restaurant icon.
 */
export const amenitiesOf = ({ hotelAmenities = '' }: HotelItem) =>
  amenities.filter(({ codes }) => codes.test(hotelAmenities))

export function roomFacts({ roomBedType, meal, internet, ...hotel }: HotelItem): Fact[] {
  // A missing meal or internet code drops out of the joined text, while a code without a known
  // text reads 其他.
  const comforts = [
    roomBedType,
    meal && (breakfastText(meal) || '其他'),
    internet && (internetText(internet) || '其他'),
  ]
  return [
    ['房间数量：', `${hotel.roomCount ?? ''}`],
    ['房型：', hotel.roomType ?? ''],
    ['房间信息：', comforts.filter(Boolean).join('-')],
    ['酒店地址：', hotel.hotelAddress ?? ''],
    ['酒店电话：', hotel.hotelTel ?? ''],
  ]
}

/** A fee drops out only where its flag says no and the other's says yes. */
function serviceFeeOf({ hasServiceFee, hasAgentServiceFee, ...hotel }: HotelItem) {
  // With neither flag at '1' there is no fee at all, which is kept apart from a fee of 0.
  if (hasServiceFee !== '1' && hasAgentServiceFee !== '1') return undefined
  // With fees of 5 and 3 and `hasServiceFee` at '1', a missing agent flag still gives 8; only '0'
  // brings it down to 5.
  const fee = sumInCents(
    hasServiceFee !== '0' && hotel.serviceFee,
    hasAgentServiceFee !== '0' && hotel.agentServiceFee,
  )
  // Only '0' multiplies by the rooms: a fee of 8 for 2 rooms gives 16. With any other value, or no
  // room count, it stays 8.
  return fee * (hotel.shouldSeparateOrder === '0' ? (hotel.roomCount ?? 1) : 1)
}

/**
 * The agent's guarantee outranks the card's state. The comparison is strict, so only the number 1
 * reads as guaranteed, not the text '1'.
 */
function guaranteeState({ isTcGuarantee, creditcardAssureStatus }: HotelItem) {
  if (isTcGuarantee === '1') return 'TC代担保'
  return creditcardAssureStatus === 1 ? '已担保' : '未担保'
}

/**
 * Deadline and pay state belong to prepaid hotels and are false for those paid at the hotel. A
 * prepaid hotel whose state has no text reads 未支付.
 */
export function chargeFacts(hotel: HotelItem): Fact[] {
  const isPaidBefore = !isPaidAtHotel(hotel)
  const fee = serviceFeeOf(hotel)
  // The fee is tested against undefined, not for truth, so a fee of 0 still shows as an amount.
  return [
    ['支付方式：', isPaidBefore ? '预付' : '现付'],
    ['支付时限：', (isPaidBefore && hotel.paymentDeadLine) || false],
    ['房费：', `￥${twoDecimals(hotelCost(hotel).price)}`],
    ['管理费：', fee !== undefined && `￥${twoDecimals(fee)}`],
    ['支付状态：', isPaidBefore && (prePayText(hotel.prePayStatus) ?? '未支付')],
    ['担保状态：', guaranteeState(hotel)],
  ]
}

/**
 * All four conditions must hold together; a hotel with orders split per `shouldSeparateOrder` of
 * '1' is never without an invoice by this rule.
 */
export const hasNoInvoice = ({ shouldSeparateOrder, invoiceMode, paymentMethod, vendorCode }: HotelItem) =>
  shouldSeparateOrder !== '1' && invoiceMode === 'H' && paymentMethod === 'S' && vendorCode === 'ELONG'

export const changeStateText = codeText({ 0: '修改中', 1: '修改成功', 2: '修改失败' }, '')

/**
 * The fallback is undefined here but an empty text in `changeStateText`, so callers have to expect
 * a missing value for unknown codes.
 */
const checkStateText = codeText(
  { NML: '入住正常', NNN: '待审', INN: '入住中', MOR: '延住', MDF: '房型变更' },
  undefined,
)

/**
 * The templates make text of numbers: 0 stays "0", and a missing value becomes empty instead of
 * "undefined".
 */
export const reviewFacts = (review: HotelReview): Fact[] => [
  ['审核单号：', `${review.resid ?? ''}`],
  ['审核状态：', checkStateText(review.checkstatus)],
  ['实际房间数：', `${review.checkinfoRoomquantity ?? ''}`],
  ['实际间夜数：', `${review.checkinfoRoomnigh ?? ''}`],
  ['实际入住日期：', formatDateYmd(review.checkinfoStart) ?? ''],
  ['实际离店日期：', formatDateYmd(review.checkinfoEnd) ?? ''],
  ['审核总房价：', `${review.totalrateAmount ?? ''}`],
  ['审核货币类型：', review.checkinfoCurrency ?? ''],
]

/** Under a travel policy the dates are fixed, so one room leaves nothing to change. */
export const showModifyOrder = (hotel: HotelItem, journey: JourneyVO, user: UserVO) =>
  user.corpConfigVO?.partialCheckOutFlag === '1' &&
  !isRestrictedUser(user) &&
  !isBookedByOthers(journey) &&
  isAggregatorItem(hotel) &&
  !['CAN', 'HAC', 'TST'].includes(hotel.hotelBookStatus ?? '') &&
  !(journey.travelPolicyId && hotel.roomCount === 1) &&
  !hotel.jourHotelitemHistoryVO
