/** The cars that the platforms offer for a trip, and the flights that they meet. */
import type { CarProduct, CarQuery } from '../../../app/core/records/car'
import type { AirItem } from '../../../app/core/records/journey'
import type { CarAirport, CarFlight } from '../../../app/services/car'
import { cityNamed, landmarksOf, metresBetween } from '../../map/places'
import { cities, distance, findCity } from './flight/airports'
import { dateText, day, moment, timeText } from './clock'
import { subject, type World } from './world'

interface Offer {
  trip: CarQuery
  classCode: string
  product: CarProduct
}

export const carTrade = subject(() => ({
  hasCars: true,
  /** By `productUuid`, which is all that an order says of car and trip. */
  offers: new Map<string, Offer>(),
}))

/** Code, name, and price in tenths of the plainest. */
const classes = [
  ['EC', '畅享型', 10],
  ['CO', '舒适型', 13],
  ['BU', '商务型', 19],
  ['LU', '豪华型', 32],
] as const

/** Code, name, kind of price, yuan above the usual, and the classes it has. */
const platforms = [
  ['CC', '曹操出行', 'F', 4, 'EC CO BU'],
  ['CC', '曹操出行', 'E', 0, 'EC CO'],
  ['DD', '滴滴出行', 'E', 0, 'EC CO BU LU'],
  ['SQ', '首汽约车', 'F', 9, 'CO BU LU'],
  ['SZ', '神州专车', 'E', 7, 'CO BU'],
  ['QV', '代理人租车', 'F', 20, 'BU'],
] as const

const descriptions = [
  { type: 'RES', text: '下单后立即派单，司机接单后以短信告知车牌与电话。' },
  { type: 'CAN', text: '司机出发前可免费取消；出发后取消收取15元。' },
  { type: 'WAI', text: '接机免费等待60分钟，其他服务15分钟；超时每分钟1元。' },
]

const charterFares: Record<string, number | undefined> = { BR: 260, ZR: 480 }

function plainFare({ serviceId, slng, slat, elng, elat }: CarQuery) {
  const metres = metresBetween(
    { lng: Number(slng), lat: Number(slat) },
    { lng: Number(elng), lat: Number(elat) },
  )
  return charterFares[serviceId] ?? 14 + Math.round((metres || 20_000) / 400)
}

/** A policy that names no class allows all; any other the two plain ones. */
export function carsFor(trip: CarQuery, world: World) {
  const fare = plainFare(trip)
  const priceOf = (tenths: number) => Math.round((fare * tenths) / 10)
  const limit = trip.travelPolicyVO && trip.travelPolicyVO.carDetail ? classes[1][2] : Infinity
  return classes.map(([classCode, className, tenths]) => ({
    classCode,
    className,
    productVOs: platforms
      .filter(([, , , , offered]) => offered.includes(classCode))
      .map(([vendorCode, vendorName, priceType, extra]) => {
        const product: CarProduct = {
          productUuid: `car-${world.nextNumber()}`,
          vendorCode,
          vendorName,
          priceType,
          amount: priceOf(tenths) + extra,
          serviceFee: 3,
          images: [],
          descriptions: vendorCode === 'QV' ? [] : descriptions,
          hasContraryPolicy: tenths > limit ? '1' : '0',
          ...(tenths > limit && {
            policyPrice: priceOf(tenths) + extra - priceOf(limit),
            contraryPolicyVOList: [{ reasonDesc: '车型高于差旅标准' }],
          }),
        }
        carTrade(world).offers.set(product.productUuid, { trip, classCode, product })
        return product
      }),
  }))
}

/** Some airports have no terminals, and so no coordinates. */
function airportOf(airportCode = '', terminal?: string): CarAirport | undefined {
  const city = findCity(airportCode, true)
  if (!city) return undefined
  const [{ name, terminals }] = city.airports
  const airports = landmarksOf(cityNamed(city.name)!).filter(({ kind }) => kind === '机场')
  const { location } = airports.find((place) => place.name === name) ?? airports[0]
  return {
    airportCode,
    airportName: name,
    cityCode: city.code,
    terminals: (terminal ? [terminal] : terminals).map((own) => ({
      terminalName: name + own,
      latitude: location.lat,
      longitude: location.lng,
    })),
  }
}

const dateTimeText = (time: number) => `${dateText(time)} ${timeText(time)}:00`

export const segmentsOf = (journey: World['journeys'][number]) =>
  ((journey.airItemVOList ?? []) as AirItem[]).flatMap(({ segmentVOList }) => segmentVOList ?? [])

/** The second flight of a transfer is asked for under the day of the first. */
function bookedFlight(world: World, number: string, date: string): CarFlight | undefined {
  const segment = world.journeys.flatMap(segmentsOf).find(({ marketAirline, marketFltNo, takeoffTime }) => {
    const days = [0, day].map((earlier) => dateText(Number(takeoffTime) - earlier))
    return `${marketAirline}${marketFltNo}` === number && days.includes(date)
  })
  return (
    segment && {
      departureAirport: airportOf(segment.takeoffStn, segment.takeoffTerminal),
      arriveAirport: airportOf(segment.arriveStn, segment.arriveTerminal),
      departureDateTime: dateTimeText(Number(segment.takeoffTime)),
      arriveDateTime: dateTimeText(Number(segment.arriveTime)),
    }
  )
}

/** Any other number of four digits flies every evening, between two cities that its digits pick. */
function dailyFlight(number: string, date: string): CarFlight | undefined {
  const digits = Number(/^\w\w(\d{4})$/.exec(number)?.[1])
  if (!digits) return undefined
  const to = cities[digits % cities.length]
  const from = cities[to === cities[1] ? 0 : 1]
  const leaves = moment(date, '19:30')
  return {
    departureAirport: airportOf(from.airports[0].code),
    arriveAirport: airportOf(to.airports[0].code),
    departureDateTime: dateTimeText(leaves),
    arriveDateTime: dateTimeText(leaves + Math.round(distance(from, to) / 13 + 40) * 60_000),
  }
}

export const flightByNumber = (world: World, number: string, date: string) =>
  bookedFlight(world, number, date) ?? dailyFlight(number, date)
