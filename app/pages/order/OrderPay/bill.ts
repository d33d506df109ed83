/** What a journey costs its payer. */
import type { AirItem, AirSegment, HotelItem, JourneyVO, TrainItem } from '@/core/records/journey'
import { isPrepaid } from '@/services/codes/hotel'
import { isHotelCharged } from '@/services/rules/order/items'
import { groupTrainTicketsByPassenger } from '@/services/rules/train/tickets'

/** The items that the page shows, and that the payment is for. */
export function payableItems({ airItemVOList, trainItemVOList, hotelItemVOList, carItemVOList }: JourneyVO) {
  const applicable = <T extends { applicableScopeFlag?: string }>(items: T[] = []) =>
    items.filter(({ applicableScopeFlag }) => applicableScopeFlag !== '0')
  return {
    flights: applicable(airItemVOList),
    trains: applicable(trainItemVOList),
    hotels: applicable(hotelItemVOList).filter(
      (hotel) => hotel.paymentMethod !== 'T' && isHotelCharged(hotel),
    ),
    cars: carItemVOList ?? [],
  }
}

/** Amounts that are missing count nothing; some come as texts. */
const yuan = (...amounts: unknown[]) => amounts.reduce<number>((sum, one) => sum + (Number(one) || 0), 0)
const sumOf = <T>(list: T[] | undefined, amountOf: (one: T) => number) => yuan(...(list ?? []).map(amountOf))

interface Cost {
  price: number
  /** The management fees. */
  fee: number
}

function railLinkPrice({ segmentRapidrailVOList }: AirSegment) {
  return sumOf(segmentRapidrailVOList, ({ seatAmount, relateRapidrailVOList: related }) =>
    related?.length
      ? sumOf(related, ({ status, payAmount }) =>
          yuan(status === 'SB' ? (payAmount ?? seatAmount) : seatAmount),
        )
      : yuan(seatAmount),
  )
}

function flightCost(item: AirItem): Cost {
  const travellers = item.passengerVOList?.length ?? 0
  const insurances = item.segmentVOList?.flatMap(({ segmentInsureVOList }) => segmentInsureVOList ?? [])
  const insurance = sumOf(insurances, ({ salePrice, insureMaxNum }) => yuan(salePrice) * yuan(insureMaxNum))
  return {
    price:
      yuan(item.totalPrice, item.fuelTax, item.airportTax, insurance) * travellers +
      sumOf(item.segmentVOList, railLinkPrice),
    fee: yuan(item.serviceFee, item.agentServiceFee) * travellers,
  }
}

function trainCost(item: TrainItem): Cost {
  // A traveller has a ticket for each train of a transfer.
  const travellers = groupTrainTicketsByPassenger(item.passengerVOList).length
  const hasService = item.channel === '2' || item.channel === '4'
  return {
    price:
      yuan(
        item.price,
        item.insurePrice,
        hasService && item.sameWayServiceFee,
        hasService && item.grabTicketFlag === '1' && item.grabTicketFee,
      ) * travellers,
    fee:
      yuan(item.serviceFee, item.agentServiceFee, item.ticketModel === '0' && item.trainPurchaseFee) *
      travellers,
  }
}

const hotelCost = ({ roomCount = 1, amount, serviceFee, agentServiceFee }: HotelItem): Cost => ({
  price: yuan(amount) * roomCount,
  fee: yuan(serviceFee, agentServiceFee) * roomCount,
})

export interface PayBill {
  /** "excess": a hotel's price above the travel policy; "repay": what the journey still owes. */
  kind: 'total' | 'repay' | 'excess'
  /** All amounts have two decimals. */
  amount: string
  fee: string
  /** Only when there is one. */
  deliveryFee?: string
}

const text = (amount: number) => amount.toFixed(2)

export function billOf(journey: JourneyVO): PayBill {
  const { flights, trains, hotels } = payableItems(journey)
  const costs = [
    ...flights.map(flightCost),
    ...trains.map(trainCost),
    ...hotels.filter(isPrepaid).map(hotelCost),
  ]
  const fee = sumOf(costs, (cost) => cost.fee)
  const deliveryFee = journey.airItemVOList ? yuan(journey.deliveryFee) : 0
  const shared = { fee: text(fee), deliveryFee: deliveryFee ? text(deliveryFee) : undefined }

  const hasExcess =
    journey.exceedStandardFlag === '1' &&
    hotels.some((item) => isPrepaid(item) && item.hotelSource === '1' && item.exceedStandardAmount)
  if (hasExcess) {
    const excess = sumOf(hotels, (item) => yuan(item.exceedStandardAmount))
    return { ...shared, kind: 'excess', amount: text(excess) }
  }
  if (Number.parseInt(`${journey.airItemPayStatus}`, 10) === 2) {
    const rooms = journey.shouldSeparateOrder === '0' ? (journey.roomCount ?? 1) : 1
    return { ...shared, kind: 'repay', amount: text(yuan(journey.jourRepayVO?.repayAmount) * rooms) }
  }
  return { ...shared, kind: 'total', amount: text(sumOf(costs, (cost) => cost.price) + fee + deliveryFee) }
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
