/** What a journey costs its payer. */
import type { JourneyVO } from '@/core/records/journey'
import { amountIn } from '@/data'
import { isPaidAtHotel, isPrepaid } from '@/services/codes/hotel'
import { flightCost, hotelCost, sumOf, trainCost, yuan } from '@/services/rules/order/costs'
import { isAggregatorItem, isHotelCharged } from '@/services/rules/order/items'

/** The items that the page shows, and that the payment is for. */
export function payableItems({ airItemVOList, trainItemVOList, hotelItemVOList, carItemVOList }: JourneyVO) {
  const applicable = <T extends { applicableScopeFlag?: string }>(items: T[] = []) =>
    items.filter(({ applicableScopeFlag }) => applicableScopeFlag !== '0')
  return {
    flights: applicable(airItemVOList),
    trains: applicable(trainItemVOList),
    hotels: applicable(hotelItemVOList).filter((hotel) => !isPaidAtHotel(hotel) && isHotelCharged(hotel)),
    cars: carItemVOList ?? [],
  }
}

export interface PayBill {
  /** "excess": a hotel's price above the travel policy; "repay": what the journey still owes. */
  kind: 'total' | 'repay' | 'excess'
  /** All amounts have two decimals. This one is missing where the server names no repayment. */
  amount?: string
  fee: string
  /** Only when there is one. */
  deliveryFee?: string
  /** The page has nothing to pay for, as for a lone coach. A stay that is paid at the hotel is booked by a payment of 0. */
  isEmpty?: boolean
}

const text = (amount: number) => amount.toFixed(2)

export function billOf(journey: JourneyVO): PayBill {
  const { flights, trains, hotels, cars } = payableItems(journey)
  const costs = [
    ...flights.map(flightCost),
    ...trains.map((item) => trainCost(item)),
    ...hotels.filter(isPrepaid).map(hotelCost),
  ]
  const fee = sumOf(costs, (cost) => cost.fee)
  const deliveryFee = journey.airItemVOList ? yuan(journey.deliveryFee) : 0
  const shared = { fee: text(fee), deliveryFee: deliveryFee ? text(deliveryFee) : undefined }

  const hasExcess =
    journey.exceedStandardFlag === '1' &&
    hotels.some((item) => isPrepaid(item) && isAggregatorItem(item) && yuan(item.exceedStandardAmount))
  if (hasExcess) {
    const excess = sumOf(hotels, (item) => yuan(item.exceedStandardAmount))
    return { ...shared, kind: 'excess', amount: text(excess) }
  }
  if (Number.parseInt(`${journey.airItemPayStatus}`, 10) === 2) {
    const rooms = journey.shouldSeparateOrder === '0' ? (journey.roomCount ?? 1) : 1
    const owed = amountIn(journey.jourRepayVO?.repayAmount)
    return { ...shared, kind: 'repay', amount: owed === undefined ? undefined : text(owed * rooms) }
  }
  const total = sumOf(costs, (cost) => cost.price) + fee + deliveryFee
  const stays = journey.hotelItemVOList?.filter(isHotelCharged) ?? []
  const hasItems = [flights, trains, stays, cars].some((items) => items.length)
  return { ...shared, kind: 'total', amount: text(total), isEmpty: !hasItems && !deliveryFee }
}

/** What the payer should know before. */
export function warmTips({ airItemVOList, trainItemVOList, orderType }: JourneyVO) {
  const reasons = [
    (airItemVOList?.length || !trainItemVOList?.length) && '航班价格变动频繁',
    trainItemVOList?.length && '列车余票数量紧张',
  ].filter(Boolean)
  return [
    `温情提示:${reasons.join('，')}，请核对您的订单后及时付款以免影响您的行程!`,
    ...(String(orderType) === '1' ? ['政府采购机票请务必选择公务卡进行支付！'] : []),
  ]
}
