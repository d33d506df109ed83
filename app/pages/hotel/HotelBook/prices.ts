/** What a stay costs, and how much of it lies above the policy. */
import { isPrivateBooking } from '@/core/records/booking'
import { isPrepaidPlan } from '@/core/records/hotel'
import { nextDay, unique } from '@/data'
import { isAggregator } from '@/services/rules/hotel/params'
import type { PriceItem } from '@/widgets/booking/prices'
import type { Booking } from './booking'

const cents = (amount: unknown) => Math.round((Number(amount) || 0) * 100)

/** The price of one room, night by night. */
const nightPrices = ({ params, plan }: Booking) =>
  Array.from({ length: params.checkNights }, (_, night) =>
    Number((isAggregator(params) ? plan.roomRates?.[night]?.price : plan.price) || 0),
  )

/** For all rooms. Cheap nights offset dear ones. */
export function hotelOverStandardAmount(booking: Booking) {
  const { params, plan, needPolicy } = booking
  const cap = cents(params.rateLimited)
  if (!needPolicy || !cap || plan.corpfarePriceFirst === '1') return 0
  const excess = nightPrices(booking).reduce((sum, price) => sum + cents(price) - cap, 0)
  return Math.max(excess * params.roomCount, 0) / 100
}

export function hotelPolicyReasons({ params, plan }: Booking) {
  if (!isAggregator(params)) return [plan.contraryPolicy ?? '']
  return [unique((plan.reasons ?? []).flatMap(({ chineseResson }) => chineseResson ?? [])).join(';')]
}

/** What the traveller pays himself: the excess, where the company has it so. */
export function selfPayAmount(booking: Booking) {
  const { params, plan, userVO } = booking
  const { paymentType, platformPayConfigList } = userVO.onlinePaymentVO ?? {}
  const hasPlatform = platformPayConfigList?.some(
    ({ paymentMethod }) => paymentMethod === 'g' || paymentMethod === 'e',
  )
  const isSelfPaid = paymentType === '1' && !isPrivateBooking(params) && !hasPlatform && isPrepaidPlan(plan)
  return isSelfPaid ? hotelOverStandardAmount(booking) : undefined
}

function feeTotal({ plan }: Booking) {
  const serviceFee = plan.hasServiceFee === '1' ? cents(plan.serviceFee) : 0
  const agentFee = plan.hasAgentServiceFee === '1' ? cents(plan.agentServiceFee) : 0
  return (serviceFee + agentFee) / 100
}

/** The lines of one room. */
export function hotelPriceRows(booking: Booking): PriceItem[][] {
  const { checkIn, checkNights } = booking.params
  const selfPay = selfPayAmount(booking)
  const nights = nightPrices(booking).map((price, night) => ({
    name: nextDay(checkIn, night),
    value: price.toFixed(2),
    policyPrice: selfPay && cents(selfPay / checkNights) / 100,
  }))
  const fee = feeTotal(booking)
  return [fee ? [...nights, { name: '管理费', value: fee.toFixed(2) }] : nights]
}
