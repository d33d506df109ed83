/** The railway: a few lines between the large cities, and the trains that run on them every day in both directions. */
import type { Train, TrainSeat, TrainTransfer } from '../../../../app/core/records/train'
import type { TrainStop } from '../../../../app/services/train'
import { dateText, day, moment, timeText } from '../clock'

const minute = 60_000

/** By seat type: name, yuan for a kilometre, and the tickets that are usually left. */
const classes: Record<string, [name: string, rate: number, left: number]> = {
  0: ['商务座', 1.42, 4],
  2: ['一等座', 0.7, 18],
  3: ['二等座', 0.42, 99],
  4: ['高级软卧', 0.6, 2],
  5: ['软卧', 0.34, 9],
  6: ['硬卧', 0.22, 35],
  8: ['硬座', 0.12, 99],
  9: ['无座', 0, 60],
  20: ['动卧', 0.52, 12],
}

/** Train type, kilometres an hour, minutes at a stop, and the classes; a standing ticket costs as much as the first. */
const kinds = {
  G: { trainType: '0', speed: 300, stay: 2, seatTypes: ['3', '2', '0'] },
  D: { trainType: '1', speed: 190, stay: 3, seatTypes: ['3', '2', '20', '9'] },
  Z: { trainType: '3', speed: 120, stay: 6, seatTypes: ['8', '6', '5', '4', '9'] },
  K: { trainType: '5', speed: 85, stay: 8, seatTypes: ['8', '6', '5', '9'] },
}

/** The train out has the odd number, the train back the next one. Then the classes that are sold out. */
type Service = [code: string, leaves: string, ...soldOut: string[]]

/** Stations with their kilometres. */
const lines: [stations: Record<string, number>, services: Service[]][] = [
  [
    {
      北京南: 0,
      天津南: 122,
      济南西: 406,
      徐州东: 692,
      南京南: 1023,
      苏州北: 1237,
      上海虹桥: 1318,
      杭州东: 1477,
    },
    [
      ['G1', '07:00'],
      ['G3', '08:00', '3'],
      ['G7', '10:00'],
      ['G11', '12:20', '0'],
      ['G15', '14:00', '3', '2', '0'],
      ['G21', '17:00'],
      ['D701', '09:15', '20'],
      ['D705', '21:20'],
    ],
  ],
  [
    { 北京: 0, 天津西: 148, 济南: 495, 徐州: 814, 南京: 1162, 苏州: 1379, 上海: 1463 },
    [
      ['Z281', '19:10'],
      ['K101', '11:55', '6'],
    ],
  ],
  [
    {
      北京西: 0,
      石家庄: 281,
      郑州东: 693,
      武汉: 1229,
      长沙南: 1591,
      广州南: 2298,
      深圳北: 2400,
      香港西九龙: 2439,
    },
    [
      ['G79', '10:00'],
      ['G335', '07:26', '2'],
      ['D901', '20:10'],
    ],
  ],
  [
    { 北京西: 0, 石家庄: 281, 郑州: 689, 武昌: 1225, 长沙: 1587, 广州: 2294 },
    [
      ['Z35', '11:49'],
      ['K599', '05:14'],
    ],
  ],
  [
    { 北京西: 0, 郑州东: 693, 西安北: 1216, 成都东: 1874, 重庆西: 2176 },
    [
      ['G87', '07:00'],
      ['G89', '15:00', '3'],
    ],
  ],
  [
    { 上海虹桥: 0, 苏州: 84, 南京南: 295, 合肥南: 452, 汉口: 811, 重庆北: 1656, 成都东: 1969 },
    [
      ['D351', '06:30'],
      ['D3073', '08:40'],
      ['G237', '13:10'],
    ],
  ],
  [
    { 上海虹桥: 0, 杭州东: 159, 南昌西: 741, 长沙南: 1083, 广州南: 1790, 深圳北: 1892, 香港西九龙: 1931 },
    [
      ['G99', '14:10'],
      ['G817', '08:00'],
    ],
  ],
]

export const cityOf = (place: string) =>
  ['汉口', '武昌'].includes(place) ? '武汉' : place.replace(/(?<=..)(虹桥|西九龙|[东南西北])$/, '')

/** One train in one direction; the times of its stops are minutes from the midnight before it starts. */
function runOf(stations: [string, number][], trainCode: string, [, start, ...soldOut]: Service) {
  const kind = kinds[trainCode[0] as keyof typeof kinds]
  const [hours, minutes] = start.split(':').map(Number)
  const stops = stations.map(([name, position], index) => {
    const km = Math.abs(position - stations[0][1])
    const leaves = hours * 60 + minutes + Math.round((km / kind.speed) * 60) + index * kind.stay
    return { name, km, leaves, arrives: index ? leaves - kind.stay : leaves }
  })
  return { ...kind, trainCode, stops, soldOut }
}

const runs = lines.flatMap(([line, services]) =>
  services.flatMap((service) => {
    const [code] = service
    const stations = Object.entries(line)
    return [
      runOf(stations, code, service),
      runOf([...stations].reverse(), code[0] + (Number(code.slice(1)) + 1), service),
    ]
  }),
)
type Run = (typeof runs)[number]

/** The best class of each sort that a travel policy pays for. */
export interface TrainPolicy {
  seatTypeHighspeet?: string
  seatTypeSleeper?: string
  seatTypeCommon?: string
}

function seatsOf({ seatTypes, soldOut, trainType }: Run, km: number, policy?: TrainPolicy | null) {
  const priceOf = (type: string) => Math.round(classes[type === '9' ? seatTypes[0] : type][1] * km * 2) / 2

  return seatTypes.map((seatType, seatIndex): TrainSeat => {
    const [seatTypeDes, , left] = classes[seatType]
    const [limitField, allowed] = seatTypeDes.includes('卧')
      ? ['sleeperHighPrice', policy?.seatTypeSleeper]
      : ['0', '1'].includes(trainType)
        ? ['highspeetHighPrice', policy?.seatTypeHighspeet]
        : ['commonHighPrice', policy?.seatTypeCommon]
    const price = priceOf(seatType)
    const isAgainst = allowed && price > priceOf(allowed)
    return {
      seatIndex,
      seatType,
      seatTypeDes,
      price: String(price),
      leftNumber: String(soldOut.includes(seatType) ? 0 : left),
      contrpolicy: isAgainst ? '1' : '0',
      ...(allowed && { [limitField]: priceOf(allowed) }),
      ...(isAgainst && { contraryPolicyVOList: [`最高可预订${classes[allowed][0]}`] }),
    }
  })
}

export const departureOf = ({ fromDate, fromTime }: Train) => moment(fromDate!, fromTime!)
export const arrivalOf = ({ arriveDate, arriveTime }: Train) => moment(arriveDate!, arriveTime!)

export interface TrainWish {
  /** A station stands for its whole city. */
  from: string
  to: string
  date: string
  policy?: TrainPolicy | null
}

/** The direct trains that can still be caught. */
export function trainsOfDay({ from, to, date, policy }: TrainWish): Train[] {
  const trains = runs.flatMap((run) => {
    const { stops, trainCode, trainType } = run
    const [on, off] = [from, to].map((place) => stops.find(({ name }) => cityOf(name) === cityOf(place)))
    if (!on || !off || on.km >= off.km) return []
    const midnight = moment(date, '00:00')
    const leaves = midnight + ((on.leaves * minute) % day)
    const costTime = off.arrives - on.leaves
    const arrives = leaves + costTime * minute
    if (leaves < Date.now() + 30 * minute) return []
    return {
      trainCode,
      trainType,
      startStation: stops[0].name,
      endStation: stops.at(-1)!.name,
      fromStation: on.name,
      fromDate: date,
      fromTime: timeText(leaves),
      arriveStation: off.name,
      arriveDate: dateText(arrives),
      arriveTime: timeText(arrives),
      costTime,
      costDays: Math.floor((arrives - midnight) / day),
      hasNoSeatType: run.seatTypes.includes('9') ? '1' : '0',
      seatList: seatsOf(run, off.km - on.km, policy),
    }
  })
  return trains.map((train, trainIndex) => ({ ...train, trainIndex }))
}

/** No train twice as the first one, and no station more than twice. */
function keepVaried(kept: TrainTransfer[], next: TrainTransfer) {
  const firstCode = ({ trainVOList }: TrainTransfer) => trainVOList![0].trainCode
  const isNew =
    kept.every((one) => firstCode(one) !== firstCode(next)) &&
    kept.filter(({ transferStation }) => transferStation === next.transferStation).length < 2
  return isNew ? [...kept, next] : kept
}

/** The eight quickest ways with one change, which takes between twenty minutes and four hours. */
export function transfersOfDay(wish: TrainWish): TrainTransfer[] {
  const cities = new Set(lines.flatMap(([stations]) => Object.keys(stations).map(cityOf)))
  const pairs = [...cities].flatMap((city) =>
    trainsOfDay({ ...wish, to: city }).flatMap((first) =>
      trainsOfDay({ ...wish, from: city, date: first.arriveDate! }).map((second) => [first, second]),
    ),
  )
  return pairs
    .map(([first, second]) => ({
      fromStation: first.fromStation,
      arriveStation: second.arriveStation,
      transferStation: [...new Set([first.arriveStation, second.fromStation])].join('-'),
      transferStopTime: (departureOf(second) - arrivalOf(first)) / minute,
      totalCostTime: (arrivalOf(second) - departureOf(first)) / minute,
      trainVOList: [first, second].map((train, index) => ({ ...train, sequence: index + 1 })),
    }))
    .filter(({ transferStopTime }) => transferStopTime >= 20 && transferStopTime <= 240)
    .sort((one, other) => one.totalCostTime - other.totalCostTime)
    .reduce(keepVaried, [])
    .slice(0, 8)
    .map((transfer, index) => ({ ...transfer, trainIndex: index, transferTrainIndex: index }))
}

/** Nothing for a train that isn't in the timetable. */
export function stopsOf(trainCode: string): TrainStop[] | undefined {
  const clock = (minutes: number) => timeText(moment('2026-01-01', '00:00') + minutes * minute)
  return runs
    .find((run) => run.trainCode === trainCode)
    ?.stops.map(({ name, arrives, leaves }, index, stops) => ({
      stationno: String(index + 1),
      name,
      arrtime: clock(arrives),
      starttime: clock(leaves),
      interval: String(index === stops.length - 1 ? 0 : leaves - arrives),
    }))
}
