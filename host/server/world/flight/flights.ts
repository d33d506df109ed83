import type { Flight, FlightSolution, SolutionGroup } from '../../../../app/core/records/flight'
import { cities, distance, type City } from './airports'
import { dateText, moment, timeText } from '../clock'

const minute = 60_000

/** What a traveller's policy says of flights. */
export interface FlightPolicy {
  highestCabin?: string
  discount?: number
}

interface Search {
  from: City
  to: City
  /** "YYYY-MM-DD" */
  date: string
  policy?: FlightPolicy | null
  /** How many flights the day has, those included that have left. */
  count: number
}

const airlines = [
  { code: 'CA', name: '国航', crafts: ['中 73U', '大 789'], partner: 'ZH' },
  { code: 'MU', name: '东航', crafts: ['中 32N', '大 77W'], partner: 'FM' },
  { code: 'CZ', name: '南航', crafts: ['中 32Q', '大 359'], partner: 'MF' },
  { code: 'HU', name: '海航', crafts: ['中 738', '大 33A'] },
  { code: '3U', name: '川航', crafts: ['中 321', '大 350'] },
  { code: 'ZH', name: '深航', crafts: ['中 320'], partner: 'CA' },
  { code: 'HO', name: '吉祥', crafts: ['中 321', '大 789'] },
  { code: 'SC', name: '山航', crafts: ['中 73E'] },
  { code: '9C', name: '春秋', crafts: ['-- 320'] },
]

/** Cabin type, booking class, and price in tenths of the full economy fare. */
type Cabin = [type: string, code: string, discount: number]

const economy: Cabin[] = [
  ['Y', 'V', 3.8],
  ['Y', 'L', 4.6],
  ['Y', 'K', 5.5],
  ['Y', 'H', 6.4],
  ['Y', 'M', 7.5],
  ['Y', 'B', 8.7],
  ['Y', 'Y', 10],
]
const better: Cabin[] = [
  ['W', 'W', 11.5],
  ['C', 'J', 23],
  ['F', 'F', 34],
]
const special: Cabin = ['', 'X', 3.3]

/** Each kind of fare stands on every so manieth flight, as its cheapest: the marks of the fare and of its flights. */
const kinds: [every: number, first: number, fare: Partial<FlightSolution>, flight?: Partial<Flight>][] = [
  [9, 1, { isB2GProtocal: '1' }],
  [9, 4, { accountCode: 'BC2601' }, { fareType: 'PRO' }],
  [14, 6, { fliggy: '1' }],
  [17, 9, { flightTypeTag: '2' }],
  [19, 3, { flightTypeTag: '1' }],
  [13, 5, { daddReduceFeeTKTId: 7701 }],
  [16, 2, {}, { customCainText: '北辰尊享' }],
  [8, 5, {}, { isEnjoyFlying: '1' }],
  [21, 12, { specialCabinTag: '1', avSeats: 0 }],
]

/** Whether a flight, by its number in the day, is one that has a feature. */
const isOn = (index: number, every: number, first: number) => index % every === first

const pick = <T>(list: T[], index: number): T | undefined => list[index % list.length]

/** The cities between two others, the best placed first. */
const citiesBetween = (from: City, to: City) =>
  cities
    .filter(({ code }) => code !== from.code && code !== to.code)
    .map((city) => ({ city, way: distance(from, city) + distance(city, to) }))
    .sort((a, b) => a.way - b.way)
    .map(({ city }) => city)

function fly(from: City, to: City, leaves: number, index: number): Flight {
  const airline = pick(airlines, index * 5 + (index >> 3))!
  const [sizeCn, craftCode] = pick(airline.crafts, index >> 1)!.split(' ')
  const start = pick(from.airports, index >> 1)!
  const end = pick(to.airports, index)!
  const stops = isOn(index, 11, 7) ? citiesBetween(from, to).slice(0, 1) : []
  const tpm = distance(from, to)
  const flyTime = Math.round((tpm / 13 + 40) / 5) * 5 + stops.length * 65
  const lands = leaves + flyTime * minute
  return {
    airlineCode: airline.code,
    airlineShortName: airline.name,
    fltNo: String(1201 + index * 7),
    ...(airline.partner &&
      isOn(index, 4, 2) && { codeShareAirline: airline.partner, codeShareFltNo: String(4301 + index * 3) }),
    departureCity: from.code,
    departureCityName: from.name,
    departureAirport: start.code,
    departureAirportName: start.name,
    departureAirportShortName: start.shortName,
    departureTerm: pick(start.terminals, index) ?? '--',
    departureDate: dateText(leaves),
    departureTime: timeText(leaves),
    arrivalCity: to.code,
    arrivalCityName: to.name,
    arrivalAirport: end.code,
    arrivalAirportName: end.name,
    arrivalAirportShortName: end.shortName,
    arrivalTerm: pick(end.terminals, index) ?? '--',
    arrivalDate: dateText(lands),
    arrivalTime: timeText(lands),
    flyTime,
    tpm,
    stopCityList: stops.map(({ name }) => ({ cityName: name })),
    sizeCn,
    craftCode,
    punctualityRate: isOn(index, 10, 9) ? '' : `${72 + ((index * 7) % 27)}%`,
    mealName: pick(['', '点心', '正餐'], index),
  }
}

/** The rules of the traveller's policy that a cabin breaks. */
export function breachesOf([type, , discount]: Cabin, policy: Search['policy']) {
  if (policy?.highestCabin !== 'Y') return []
  if ('CF'.includes(type || '-')) return [{ reasonDesc: '舱位高于差旅标准：经济舱' }]
  const limit = policy.discount ?? 10
  return discount > limit ? [{ reasonDesc: `折扣高于差旅标准：${limit}折` }] : []
}

/** The cabins that a flight still has, the cheapest first. */
function cabinsOf({ airlineCode, sizeCn }: Flight, index: number) {
  const cheapest = (index * 3 + (index >> 2)) % 7
  return [
    ...(isOn(index, 15, 11) ? [special] : []),
    ...economy.slice(cheapest, cheapest + 3),
    ...(airlineCode === '9C' ? [] : better.slice(sizeCn === '大' ? 0 : 1, sizeCn === '大' ? 3 : 2)),
  ]
}

/** The cheapest seats are for members. */
const lowCostName = (discount: number) =>
  discount < 4 ? '超惠飞(会员专享座)' : discount < 6 ? '轻享座' : '乐享座'

/** All fares of a flight, of a transfer or of a pair there and back. */
function toGroup(
  legs: Flight[],
  index: number,
  policy: Search['policy'],
  kind: 'OW' | 'TS' | 'RT',
): SolutionGroup {
  const fullFare = legs.reduce((sum, { tpm }) => sum + Number(tpm) * 0.95 + 300, 0)
  const hasRights = isOn(index, 6, 1)
  const isLowCost = legs[0].airlineCode === '9C'
  const marks = kinds.filter(([every, first]) => isOn(index, every, first))

  const fares = cabinsOf(legs[0], index).map((cabin, solutionIndex): FlightSolution => {
    const [cabinType, cabinCode, discount] = cabin
    const own = solutionIndex === 0 ? marks : []
    const broken = breachesOf(cabin, policy)
    const seats = 1 + ((index * 7 + solutionIndex * 4) % 13)
    return {
      solutionIndex,
      flightSegType: kind,
      price: Math.round((fullFare * discount) / (kind === 'OW' ? 100 : 115)) * 10,
      discount,
      avSeats: seats > 9 ? 'A' : seats,
      cnTax: 50 * legs.length,
      yqTax: 20 * legs.length,
      serviceFee: 10,
      hasContraryPolicy: broken.length ? '1' : '0',
      contraryPolicyVOList: broken,
      flightTypeTag: '0',
      source: isLowCost ? 'LCC_NDC' : 'BSP',
      ...(kind === 'TS' && {
        transferVO: transferOf(legs),
        flightAirportType: legs[0].arrivalAirport === legs[1].departureAirport ? '1' : '2',
      }),
      ...Object.assign({}, ...own.map(([, , fare]) => fare)),
      flightVOForAppList: legs.map((leg) => ({
        ...leg,
        cabinType,
        cabinCode,
        discount,
        ...(hasRights && cabinType === 'Y' && { fareRight: '1' }),
        ...(isLowCost && {
          cabinCodeName: lowCostName(discount),
          lccCustomerRegulationList: ['行李#不含免费托运行李，随身行李限7公斤', '餐食#机上售卖'],
        }),
        ...Object.assign({}, ...own.map(([, , , flight]) => flight)),
      })),
    }
  })
  return {
    solutionGroupIndex: index,
    solutionVOForAppList: fares,
    ...(hasRights && { fareRight: index % 4 === 3 ? '贵宾休息室,优先登机,免费改期一次' : '贵宾休息室' }),
  }
}

function transferOf([first, second]: Flight[]) {
  const lands = moment(first.arrivalDate, first.arrivalTime)
  const transferDuration = (moment(second.departureDate, second.departureTime) - lands) / minute
  return {
    transferCityName: first.arrivalCityName,
    transferDuration,
    totalFlyTime: Number(first.flyTime) + transferDuration + Number(second.flyTime),
  }
}

/** The flights of a day from half past six to eleven in the evening; each eighth is a transfer. */
function legsOfDay({ from, to, date, count }: Search) {
  const hubs = citiesBetween(from, to).slice(0, 4)
  return Array.from({ length: count }, (_, index) => {
    const leaves = moment(date, '06:30') + Math.round((index * 198) / count) * 5 * minute
    if (!isOn(index, 8, 3)) return [fly(from, to, leaves, index)]
    const hub = pick(hubs, index >> 3)!
    const first = fly(from, hub, leaves, index)
    const wait = 90 + (index % 5) * 25
    const next = moment(first.arrivalDate, first.arrivalTime) + wait * minute
    return [first, fly(hub, to, next, index + 100)]
  }).filter(([first]) => moment(first.departureDate, first.departureTime) > Date.now())
}

/** The same cities and day always have the same flights. */
export const flightsOfDay = (search: Search) =>
  legsOfDay(search).map((legs, index) => toGroup(legs, index, search.policy, legs.length > 1 ? 'TS' : 'OW'))

/** Each flight there with one back, at a price for both. */
export function roundTripsOf(search: Search, returnDate: string) {
  const direct = (legs: Flight[]) => legs.length === 1
  const there = legsOfDay(search).filter(direct)
  const back = legsOfDay({ ...search, from: search.to, to: search.from, date: returnDate }).filter(direct)
  return there.map(([flight], index) =>
    toGroup([flight, pick(back, index * 7 + 3)![0]], index, search.policy, 'RT'),
  )
}

/** A premium fare has the index of the plain one, counted from here on. */
export const premiumFrom = 100

const rights = {
  cabinLabel: '贵宾休息室',
  detailsPage:
    '凭登机牌可使用出发机场贵宾休息室一次，含简餐、饮料与淋浴。<br/>请于起飞前两小时内使用，过期不补。',
}

/** A group as the cabin page gets it: with the premium fares, and with a cheaper flight of the same hours if there is one. */
export function withOffers(group: SolutionGroup, day: SolutionGroup[]): SolutionGroup {
  const premium = group.solutionVOForAppList.filter(({ flightVOForAppList: [first] }) => first.fareRight)
  return {
    ...group,
    rightSolutionVOForAppList: premium.map((fare) => ({
      ...fare,
      solutionIndex: premiumFrom + fare.solutionIndex!,
      price: Number(fare.price) + 120,
      flightVOForAppList: fare.flightVOForAppList.map((flight) => ({ ...flight, fareLegalRightVO: rights })),
    })),
    refSolutionGroupVO: cheaperFlight(group, day),
  }
}

function cheaperFlight({ solutionVOForAppList: [own] }: SolutionGroup, day: SolutionGroup[]) {
  const leaves = ({ flightVOForAppList: [flight] }: FlightSolution) =>
    moment(flight.departureDate, flight.departureTime)
  const near = day.filter(({ solutionVOForAppList: [fare] }) => {
    const hours = Math.abs(leaves(fare) - leaves(own)) / (60 * minute)
    return fare.flightSegType === 'OW' && hours <= 2 && Number(fare.price) < Number(own.price)
  })
  const [best] = near.sort(
    (a, b) => Number(a.solutionVOForAppList[0].price) - Number(b.solutionVOForAppList[0].price),
  )
  return {
    refGPSolutionGroupIndex: -1,
    refGPSolutionIndex: -1,
    refSolutionGroupIndex: best?.solutionGroupIndex ?? -1,
    refSolutionIndex: best ? 0 : -1,
  }
}
