/** A journey's hotel items as their blocks show them. */
import type { HotelGuest, HotelItem } from '@/core/records/journey'
import { maskName } from '@/data'
import { codeText } from '@/services/codes/codeText'
import { isPaidAtHotel } from '@/services/codes/hotel'
import { breakfastText } from '../../hotel/rates'
import { dayText, policyOf, type Fact, type Mark, type Policy } from './common'

export interface HotelInfo extends HotelItem {
  passenger: HotelGuest[]
  policy: Policy
}

/**
 * The flag reads the other way round: '0' means that the stay breaks the policy. A missing flag
 * counts as within it.
 */
const deniedPolicyOf = (item: HotelItem): Policy => ({
  contrPolicy: item.isDenyTravelPolicy === '0',
  contrContent: item.denyTravelPolicyDesc,
  contrReason: item.denyTravelPolicyReason,
  policyPrice: item.policyPrice,
})

export const hotelInfoOf = (item: HotelItem, { hooksApproval, hooksPay }: Mark): HotelInfo => ({
  ...item,
  passenger: (item.passengerVOList ?? []).map((guest) => {
    // Some guests have only `name`; the views read `psgName`, so it is filled from there before
    // masking.
    const name = guest.psgName || guest.name
    return { ...guest, psgName: hooksApproval ? maskName(name) : name }
  }),
  policy: hooksPay ? policyOf(item) : deniedPolicyOf(item),
})

export const internetText = codeText({ Y: '宽带免费', N: '没有宽带', C: '宽带收费' }, '')
/**
 * An unknown or missing status must give undefined, not a text: `paymentFacts` takes that as
 * unpaid, writes "未支付" and shows the deadline.
 */
export const prePayText = codeText({ '1': '已支付', '2': '部分退款', '3': '全部退款' }, undefined)

/**
 * Leaves out empty parts together with their dot: 2 rooms and 3 nights without a room type give
 * "2间·3晚".
 */
const dotted = (...parts: unknown[]) => parts.filter(Boolean).join('·')

export const roomBrief = ({ roomBedType, meal, internet }: HotelItem) =>
  dotted(roomBedType, breakfastText(meal), internetText(internet))

export function stayFacts(hotel: HotelItem): Fact[] {
  const { roomCount, livingNights, roomType, arriveLastTime } = hotel
  return [
    ['酒店房型：', dotted(roomCount && `${roomCount}间`, livingNights && `${livingNights}晚`, roomType)],
    ['入住时间：', `${dayText(hotel.checkinDate)} ${arriveLastTime || '18:00'}后`],
    ['离店时间：', `${dayText(hotel.checkoutDate)} 12:00前`],
  ]
}

export function paymentFacts(hotel: HotelItem): Fact[] {
  const atHotel = isPaidAtHotel(hotel)
  // The guarantee by TC comes first, so a credit card guarantee beside it isn't mentioned. With
  // neither, the value is `false` and `dotted` drops it.
  const guarantee = hotel.isTcGuarantee === '1' ? 'TC代担保' : hotel.creditcardAssureStatus === 1 && '已担保'
  const paid = prePayText(hotel.prePayStatus)
  return [
    ['支付信息：', atHotel ? dotted('现付', guarantee) : dotted('预付', guarantee, paid ?? '未支付')],
    ['支付时限：', !atHotel && !paid && (hotel.paymentDeadLine || false)],
  ]
}

/**
 * The fallback "暂无" keeps all these lines visible; an empty value would otherwise stand there
 * without a text.
 */
export const hotelPolicyFacts = (hotel: HotelItem): Fact[] => [
  ['取消政策：', hotel.cancelHotelPolicy || '暂无'],
  ['预订政策：', hotel.bookHotelPolicy || '暂无'],
  ['担保政策：', hotel.hotelPolicy || '暂无'],
  ['附加费用：', hotel.appendFee || '暂无'],
]
