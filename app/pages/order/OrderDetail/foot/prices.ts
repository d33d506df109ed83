/** The amounts of the foot. Coaches add nothing. */
import type { HotelItem, JourneyVO } from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import { isRestrictedUser } from '@/core/stores/login'
import { sumInCents, twoDecimals } from '@/data'
import { isPrepaid } from '@/services/codes/hotel'
import type { PaymentConfig } from '@/services/orgConfig'
import { carCost, flightCost, hotelCost, sumOf, trainCost, yuan } from '@/services/rules/order/costs'
import { isAggregatorItem, isHotelCharged } from '@/services/rules/order/items'

const chargedHotels = ({ hotelItemVOList = [] }: JourneyVO) => hotelItemVOList.filter(isHotelCharged)

/**
 * Every item is first reduced to a price and a fee, which are summed apart. The total holds both,
 * so `managerFee` is a part of `totalPrice` and must not be added to it again.
 */
export function journeyPrices(journey: JourneyVO, user: UserVO) {
  const { airItemVOList: flights = [], trainItemVOList = [], carItemVOList = [], deliveryFee } = journey
  // Hotels and cars are filtered before they are costed; flights and trains all go in.
  const costs = [
    ...flights.map(flightCost),
    ...trainItemVOList.map((item) => trainCost(item, { isRestricted: isRestrictedUser(user) })),
    ...chargedHotels(journey).map(hotelCost),
    ...carItemVOList.filter(({ resStatus }) => resStatus !== 'CAN' && resStatus !== 'INV').map(carCost),
  ]
  const fee = sumOf(costs, (cost) => cost.fee)
  // The delivery counts for each flight item.
  const price = sumOf(costs, (cost) => cost.price) + yuan(deliveryFee) * flights.length
  // `deliveryFee` is the single amount: 20 with two flights shows 20.00 but adds 40 to the total.
  // Without flights it adds nothing.
  return {
    totalPrice: twoDecimals(price + fee),
    managerFee: twoDecimals(fee),
    deliveryFee: deliveryFee ? twoDecimals(deliveryFee) : undefined,
  }
}

const mayHaveOwnShare = (hotel: HotelItem) => isAggregatorItem(hotel) && isPrepaid(hotel)

/** What the traveller pays above the travel standard; nothing where that isn't shown. */
export function hotelPolicyPriceTotal(journey: JourneyVO, payConfig?: PaymentConfig) {
  const hotels = chargedHotels(journey)
  const isGATPay = payConfig?.platformPayConfigList?.some(({ paymentMethod = '' }) =>
    ['g', 'e'].includes(paymentMethod),
  )
  // One qualifying hotel with a share other than zero is enough to show the total.
  const hasOwnShare = hotels.some((hotel) => mayHaveOwnShare(hotel) && yuan(hotel.exceedStandardAmount))
  if (journey.exceedStandardFlag !== '1' || isGATPay || !hasOwnShare) return undefined
  // Sums all charged hotels, not just the qualifying ones: 0.1 on a prepaid hotel and 0.2 on
  // another give 0.3.
  return sumInCents(...hotels.map(({ exceedStandardAmount }) => exceedStandardAmount))
}

export function hotelPriceRows(journey: JourneyVO) {
  const hotels = chargedHotels(journey)
  // Decided once for the whole list, so the rows look alike. Unlike the total, this asks neither
  // for `exceedStandardFlag` nor for an amount.
  const showsOwnShare = hotels.some(mayHaveOwnShare)
  return hotels.map((hotel) => ({
    name: hotel.hotelName,
    price:
      `¥${sumInCents(hotelCost(hotel).price)}` +
      (showsOwnShare ? `\u00a0自付¥${sumInCents(hotel.exceedStandardAmount)}` : ''),
  }))
}
