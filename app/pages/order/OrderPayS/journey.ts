/** Where this page shows and adds up a journey otherwise than the order's detail. */
import { JourType, type AirItem, type JourneyVO } from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import { renderDataOf } from '@/services/rules/order/detail/sections'
import { flightFees, flightGroups, totalOf, trainGroups } from '@/services/rules/order/fees'
import { productsOf } from '@/services/rules/order/items'

export const itemsToPay = (journey: JourneyVO, user: UserVO) =>
  renderDataOf(journey, user, { hooksPay: true }).JourneyInfo

/** The page has nothing to pay for, as for a lone coach. */
export const isNothingOwed = (journey: JourneyVO) =>
  journey.airItemPayStatus !== '2' && !productsOf(journey).length

/** A round trip is named by its first leg and a one-way trip by its last, also where that follows a transfer. */
function routeName({ jourType, listODAirItemVO = [], segmentVOList = [] }: AirItem, isIntl: boolean) {
  const legs = isIntl
    ? listODAirItemVO.map((trip) => [trip.departureCityName, trip.arrivalCityName])
    : segmentVOList.map((segment) => [segment.takeoffCityName, segment.arriveCityName])
  if (jourType === JourType.roundTrip) return legs[0]?.join('⇋') ?? ''
  return jourType === JourType.oneWay ? (legs.at(-1)?.join('→') ?? '') : ''
}

/** Hotels and the insurance of flights aren't in it. The server charges by its own sum. */
export function priceToPay(journey: JourneyVO, user: UserVO) {
  const trains = journey.trainItemVOList ?? []
  const totalPriceDetail = [
    ...flightGroups(journey, (item, isIntl) => ({
      name: routeName(item, isIntl),
      fee: flightFees(item, journey),
    })),
    ...trains.flatMap((item) => trainGroups(item, user, { purchaseFeeOnce: true })),
  ]
  return { totalPrice: totalOf(totalPriceDetail), totalPriceDetail }
}
