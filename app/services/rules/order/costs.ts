/** What each item of a journey costs for all its travellers, as the classic pages add it up. */
import type { AirItem, CarItem, HotelItem, TrainItem } from '@/core/records/journey'
import { isFullChannel, isGrabOrder, isLegwork } from '@/core/records/train'
import { groupTrainTicketsByPassenger } from '../train/tickets'

/** Amounts that are missing count nothing; some come as texts. */
export const yuan = (...amounts: unknown[]) =>
  amounts.reduce<number>((sum, one) => sum + (Number(one) || 0), 0)
export const sumOf = <T>(list: T[] | undefined, amountOf: (one: T) => number) =>
  yuan(...(list ?? []).map(amountOf))

interface Cost {
  price: number
  /** The management fees. */
  fee: number
}

/** A line for each ticket of the fast trains that connect to the flights. */
export const railLinksOf = ({ segmentVOList }: AirItem) =>
  (segmentVOList ?? [])
    .flatMap(({ segmentRapidrailVOList }) => segmentRapidrailVOList ?? [])
    .flatMap(
      ({ startStationNameCN = '', endStationNameCN = '', seatAmount, relateRapidrailVOList: related }) =>
        (related?.length ? related : [{}]).map(({ status, payAmount, errorMessage }) => ({
          stations: `${startStationNameCN} - ${endStationNameCN}`,
          error: status === 'SB' ? errorMessage : undefined,
          price: status === 'SB' ? (payAmount ?? seatAmount) : seatAmount,
        })),
    )

export function flightCost(item: AirItem): Cost {
  const travellers = item.passengerVOList?.length ?? 0
  const insurances = item.segmentVOList?.flatMap(({ segmentInsureVOList }) => segmentInsureVOList ?? [])
  const insurance = sumOf(insurances, ({ salePrice, insureMaxNum }) => yuan(salePrice) * yuan(insureMaxNum))
  return {
    price:
      yuan(item.totalPrice, item.fuelTax, item.airportTax, insurance) * travellers +
      sumOf(railLinksOf(item), ({ price }) => yuan(price)),
    fee: yuan(item.serviceFee, item.agentServiceFee) * travellers,
  }
}

/** Users of the restricted level see neither the service fee nor the fee for buying. */
export function trainCost(item: TrainItem, { isRestricted = false } = {}): Cost {
  // A traveller has a ticket for each train of a transfer.
  const travellers = groupTrainTicketsByPassenger(item.passengerVOList).length
  const hasService = isFullChannel(item)
  return {
    price:
      yuan(
        item.price,
        item.insurePrice,
        hasService && !isRestricted && item.sameWayServiceFee,
        hasService && isGrabOrder(item) && item.grabTicketFee,
      ) * travellers,
    fee:
      yuan(item.serviceFee, item.agentServiceFee, isLegwork(item) && !isRestricted && item.trainPurchaseFee) *
      travellers,
  }
}

export const hotelCost = ({ roomCount = 1, amount, serviceFee, agentServiceFee }: HotelItem): Cost => ({
  price: yuan(amount) * roomCount,
  fee: yuan(serviceFee, agentServiceFee) * roomCount,
})

export const carCost = ({ price, serviceFee, agentServiceFee }: CarItem): Cost => ({
  price: yuan(price),
  fee: yuan(serviceFee, agentServiceFee),
})
