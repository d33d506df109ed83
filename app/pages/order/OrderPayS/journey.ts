/** Where this page shows and adds up a journey otherwise than the order's detail. */
import type { AirItem, JourneyVO } from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import { policyOf } from '@/services/rules/order/detail/common'
import { tripOf } from '@/services/rules/order/detail/flights'
import { renderDataOf, type JourneyInfo } from '@/services/rules/order/detail/sections'
import { flightFees, totalOf, trainGroups, type FeeGroup } from '@/services/rules/order/fees'

function domesticTrips({ jourType, segmentVOList: segments = [], listODAirItemVO }: AirItem) {
  if (jourType === 'OW' && segments.length) return [tripOf(segments, segments.length > 1)]
  if (jourType !== 'RT1' && listODAirItemVO?.length) return listODAirItemVO
  return segments.map((segment) => tripOf([segment], false))
}

export function itemsToPay(journey: JourneyVO, user: UserVO): JourneyInfo {
  const info = renderDataOf(journey, user).JourneyInfo
  return {
    ...info,
    flightInfo: info.flightInfo.map((item, place) =>
      item.isIntl ? item : { ...item, listODAirItemVO: domesticTrips(journey.airItemVOList![place]) },
    ),
    hotelInfo: info.hotelInfo.map((hotel) => ({ ...hotel, policy: policyOf(hotel) })),
  }
}

/** A round trip is named by its first leg and a one-way trip by its last, also where that follows a transfer. */
function routeName({ jourType, listODAirItemVO = [], segmentVOList = [] }: AirItem, isIntl: boolean) {
  const legs = isIntl
    ? listODAirItemVO.map((trip) => [trip.departureCityName, trip.arrivalCityName])
    : segmentVOList.map((segment) => [segment.takeoffCityName, segment.arriveCityName])
  if (jourType === 'RT') return legs[0]?.join('⇋') ?? ''
  return jourType === 'OW' ? (legs.at(-1)?.join('→') ?? '') : ''
}

function flightGroups(journey: JourneyVO): FeeGroup[] {
  const { di, airItemVOList = [] } = journey
  if (di !== 'd' && di !== 'i') return []
  return airItemVOList.map((item) => ({
    type: di === 'i' ? '国际飞机票' : '国内飞机票',
    name: routeName(item, di === 'i'),
    fee: flightFees(item, journey),
  }))
}

/** Hotels and the insurance of flights aren't in it. The server charges by its own sum. */
export function priceToPay(journey: JourneyVO, user: UserVO) {
  const trains = journey.trainItemVOList ?? []
  const totalPriceDetail = [
    ...flightGroups(journey),
    ...trains.flatMap((item) => trainGroups(item, user, { purchaseFeeOnce: true })),
  ]
  return { totalPrice: totalOf(totalPriceDetail), totalPriceDetail }
}
