/** What a journey's card in the list says. */
import type { AirItem, AirSegment, JourneyRow, TrainItem } from '@/core/records/journey'
import { airlineName, airportCityName, formatDateYmd } from '@/data'
import { airItemProtocolTag, airRouteText, carOrderTypeText, type ProtocolTag } from '@/services/codes/order'
import { trainTypeName } from '@/services/codes/train'
import { productsOf } from '@/services/rules/order/items'

/** A leg, a stay or a ride. */
export interface Entry {
  name?: string
  remark: string
  cabin?: string
  protocol?: Partial<ProtocolTag>
  travellers?: string
  breaksPolicy?: boolean
}

const products = {
  flight: { title: '机票', icon: 'icon-plane' },
  train: { title: '火车', icon: 'icon-train' },
  hotel: { title: '酒店', icon: 'icon-hotel' },
  car: { title: '用车', icon: 'icon-car' },
}

/** Of a journey that is listed, and so has a product besides coaches. */
export function headingOf(journey: JourneyRow) {
  const [product, ...others] = productsOf(journey)
  if (others.length) return { title: '组合订单', icon: 'icon-order' }
  return journey.coachItemVOList?.length ? { ...products[product], icon: 'icon-coach' } : products[product]
}

const dateOf = (time?: number) => formatDateYmd(time) ?? ''
const between = (...places: (string | undefined)[]) => places.filter(Boolean).join(' —— ')

const flightRemark = ({ marketAirline = '', marketFltNo = '' }: AirSegment = {}, time?: number) =>
  `${airlineName(marketAirline)}${marketAirline}${marketFltNo} ${dateOf(time)}`

function flightLegs(item: AirItem, di?: string): Entry[] {
  if (di !== 'd') {
    return (item.listODAirItemVO ?? []).map((trip) => ({
      name: between(airportCityName(trip.takeoffStn), airportCityName(trip.arriveStn)),
      remark: flightRemark(trip.segmentVOList?.[0], trip.departureDate),
    }))
  }
  return (item.jourType === 'RT1' ? ['o', 'i'] : ['o']).map((direction) => {
    const segment = item.segmentVOList?.at(direction === 'o' ? 0 : -1)
    return {
      name: airRouteText(item, true, direction),
      remark: flightRemark(segment, segment?.takeoffTime),
      cabin: segment?.cabinCodeName,
    }
  })
}

function trainLegs(item: TrainItem): Entry[] {
  const segments = item.trainSegmentVOList ?? []
  return (segments.length > 1 ? segments : [item]).map((leg) => ({
    name: between(leg.fromStation, leg.arriveStation),
    remark: `${trainTypeName(leg.trainCodeType)}${leg.trainCode ?? ''} ${dateOf(leg.fromTime)}`,
  }))
}

/** In the list of what others have booked, every entry names all travellers of the journey. */
export function entriesOf(journey: JourneyRow, namesAll: boolean): Entry[] {
  const { airItemVOList, trainItemVOList, hotelItemVOList, carItemVOList, coachItemVOList } = journey
  const names = (...own: (string | undefined)[]) =>
    (namesAll ? [journey.allPsgNames] : own).filter(Boolean).join('、').replace(/,/g, '、')

  const flights = airItemVOList?.flatMap((item) =>
    flightLegs(item, journey.di).map((leg) => ({
      ...leg,
      protocol: airItemProtocolTag(item),
      travellers: `乘机人：${names(item.parGuestname)}`,
      breaksPolicy: item.contrPolicy === '1',
    })),
  )
  const trains = trainItemVOList?.flatMap((item) =>
    trainLegs(item).map((leg) => ({
      ...leg,
      travellers: `旅客姓名：${names(item.allPsgName)}`,
      breaksPolicy: item.contrPolicy === '1',
    })),
  )
  const hotels = hotelItemVOList?.map((item) => ({
    name: item.hotelName,
    remark: `${dateOf(item.checkinDate)} 至  ${dateOf(item.checkoutDate)} 共${item.livingNights ?? ''}晚`,
    travellers: `入住人：${names(item.guestName, item.checkInName)}`,
    breaksPolicy: item.isDenyTravelPolicy === '0',
  }))
  const cars = carItemVOList?.map((item) => ({
    name: between(item.startPosAddress, item.endPosAddress),
    remark: `用车数量：1辆  ${carOrderTypeText(item.serviceType)} ${dateOf(item.pickupDateTime)}`,
    breaksPolicy: item.contrPolicy === '1',
  }))
  const coaches = coachItemVOList?.map((item) => ({
    name: between(item.startStationName, item.reachStationName),
    remark: `${item.seatType ?? ''}${item.ticketType ?? ''} ${dateOf(item.createTime)}`,
  }))
  return [flights, trains, hotels, cars, coaches].flatMap((entries): Entry[] => entries ?? [])
}
