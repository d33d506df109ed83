/** What the page shows of a traveller's footprint. */
import dayjs from 'dayjs'

/** The server also writes a missing value as the text "null". */
type Maybe<Value> = Value | 'null' | null

/**
 * One journey by air or rail. `route` and `journeyLine` read both kinds through this shape.
 */
interface Trip {
  fromCity?: string | null
  arriveCity?: string | null
  /** Minutes. */
  costTime?: number | null
}

/**
 * One hotel stay. Days are not in the record; `stayLine` derives them from the nights.
 */
interface Stay {
  arriveCity?: string | null
  hotelName?: string | null
  livingNights?: number | null
}

/** A city's code, or its record. */
export type City = string | { cityCode?: string | null } | null | undefined

/**
 * The record as the server sends it. Every field may be absent, and `readFootprint` decides for
 * each whether the old value stays or an empty one takes its place.
 */
export interface FootprintRecord {
  /**
   * Becomes `trips`, pairs of departure and destination. The destination may be a code or a whole
   * record, which is sorted out when the map's lines are made.
   */
  footPrintsTripVoList?: { deptCityCode?: string | null; returnCityVO?: City }[] | null
  imgUrl?: string | null
  useDays?: Maybe<number>
  createTime?: Maybe<number>
  /** The server's word for none is "undifined". */
  airLines?: string[] | 'undifined' | null
  /**
   * Feeds three lists: the airline lines, the flight lines and, before any trains, the journey
   * lines.
   */
  ticketInfos?: (Trip & { marketAirLine?: string | null })[] | null
  trainInfos?: Trip[] | null
  hotelInfos?: Stay[] | null
  /** Minutes. */
  journeyTime?: number | null
  /**
   * The number shown is this one and not the length of `citys`, so the two may differ.
   */
  cityNo?: number | null
  citys?: string[] | null
  parChnName?: string | null
  /** The share of the company that has travelled less. */
  percentage?: string | null
  /**
   * Only the text "1" lets the department line show, and only along with a share.
   */
  isShowDeptPer?: string | null
  percentageForDept?: string | null
}

/** So many lines of a list are shown at first. */
export const firstLines = 5

/** Before the shell has called. */
export const emptyFootprint = {
  trips: [] as [from: City, to: City][],
  picture: '',
  name: '这是昵称',
  companyShare: '0%',
  departmentShare: '0%',
  showsDepartment: true,
  days: 0,
  joined: '0000年00月00日',
  hours: 0,
  cityCount: 0,
  cityNames: '',
  airlineNames: '暂无',
  airlineLines: [] as string[],
  journeyLines: [] as string[],
  flightLines: [] as string[],
  trainLines: [] as string[],
  stayLines: [] as string[],
  stayTotal: '0个共计0夜',
}

/**
 * Derived from the starting values, so a new field begins there, and the type check then demands
 * it of `readFootprint`.
 */
export type Footprint = typeof emptyFootprint

/**
 * Turns null and the text "null" into undefined, so that callers can supply a fallback with `??`.
 * A real 0 or an empty text passes through.
 */
const given = <Value>(value?: Maybe<Value>) => (value === 'null' ? undefined : (value ?? undefined))

/** Rounded to so many decimals; 0 for what is no number. */
const decimal = (value: number, places: number) => Number((value || 0).toFixed(places))

/** No time at all stands for now. */
const getFormatDateByLong = (ms?: Maybe<number>) => dayjs(Number(ms) || Date.now()).format('YYYY年MM月DD日')

/**
 * Counts from 1 within the list it gets, so a list must be cut before it is numbered.
 */
const numbered = (lines: string[]) => lines.map((line, index) => `${index + 1}、${line}`)

/**
 * A missing city leaves its side of the dash empty.
 */
const route = ({ fromCity, arriveCity }: Trip) => `${fromCity ?? ''}-${arriveCity ?? ''}`

/**
 * 135 minutes read as 2时15分, and a missing time as 0时0分.
 */
function journeyLine(trip: Trip) {
  const minutes = trip.costTime ?? 0
  return `${route(trip)}:${Math.floor(minutes / 60)}时${minutes % 60}分`
}

/**
 * The conversion keeps the sum in `staysOf` an addition even if a count arrives as text.
 */
const nightsOf = (stay: Stay) => Number(stay.livingNights ?? 0)

/**
 * A stay has one day more than nights: 2 nights give 3天2晚, and none give 1天0晚.
 */
const stayLine = (stay: Stay) =>
  `${stay.arriveCity ?? ''}：${stay.hotelName ?? ''}(${nightsOf(stay) + 1}天${nightsOf(stay)}晚)`

/**
 * Without airlines both parts are emptied, even if there are tickets. With airlines but no
 * tickets, the names are new and the earlier lines stay.
 */
function airlinesOf({ airLines, ticketInfos }: FootprintRecord, before: Footprint) {
  if (!Array.isArray(airLines) || !airLines.length) return { airlineNames: '暂无', airlineLines: [] }
  const flights = (ticketInfos ?? []).slice(0, firstLines)
  const lines = flights.map((flight) => `${flight.marketAirLine ?? ''}(${route(flight)})`)
  // At most five names, each followed by a space, the last one too: six airlines A to F give "A B
  // C D E ".
  return {
    airlineNames: `${airLines.slice(0, firstLines).join(' ')} `,
    airlineLines: lines.length ? numbered(lines) : before.airlineLines,
  }
}

/**
 * The title counts the stays and adds up their nights: nights of 2, 2 and 0 make 3个4夜. Without
 * stays it returns to the starting text.
 */
function staysOf(stays: Stay[]) {
  const nights = stays.reduce((sum, stay) => sum + nightsOf(stay), 0)
  return {
    stayLines: numbered(stays.map(stayLine)),
    stayTotal: stays.length ? `${stays.length}个${nights}夜` : emptyFootprint.stayTotal,
  }
}

/** Some values that a record lacks stay as they were shown before, and a hidden department line never returns. */
export function readFootprint(record: FootprintRecord, before: Footprint): Footprint {
  // A missing list is treated as an empty one, so the earlier flight and train lines do not stay.
  const flights = record.ticketInfos ?? []
  const trains = record.trainInfos ?? []
  // Undefined unless the flag is "1" and a share is present. Below, this both hides the line for
  // good and leaves the earlier share in place.
  const departmentShare = record.isShowDeptPer === '1' ? given(record.percentageForDept) : undefined
  // The operators matter: the picture uses `||`, so an empty text keeps the old one, while name,
  // share and city count use `??`, so an empty text or 0 replaces them. A missing journey time
  // becomes NaN, which `decimal` turns into 0. The journey lines take trains only when there are
  // no flights; the two are never mixed.
  return {
    trips: (record.footPrintsTripVoList ?? []).map((trip) => [trip.deptCityCode, trip.returnCityVO]),
    picture: given(record.imgUrl) || before.picture,
    name: record.parChnName ?? before.name,
    companyShare: record.percentage ?? before.companyShare,
    departmentShare: departmentShare ?? before.departmentShare,
    showsDepartment: before.showsDepartment && departmentShare !== undefined,
    days: given<number>(record.useDays) ?? 0,
    joined: getFormatDateByLong(record.createTime),
    hours: decimal(Number(record.journeyTime) / 60, 2),
    cityCount: record.cityNo ?? before.cityCount,
    cityNames: (record.citys ?? []).join(' . '),
    journeyLines: numbered((flights.length ? flights : trains).slice(0, firstLines).map(journeyLine)),
    flightLines: numbered(flights.map(route)),
    trainLines: numbered(trains.map(route)),
    ...airlinesOf(record, before),
    ...staysOf(record.hotelInfos ?? []),
  }
}

/**
 * Flights and trains are counted by their lines, so those lists must arrive here uncut. The first
 * item has no `none` text because its one line is always there.
 */
export const footprintItems = (shown: Footprint) => [
  {
    icon: 'icon-velmora-calendar',
    title: '入队时间：',
    value: `${shown.days}天`,
    lines: [`${shown.joined}Velmora开始为你服务`],
  },
  {
    icon: 'icon-ticket',
    title: '常用航司：',
    value: shown.airlineNames,
    lines: shown.airlineLines,
    none: '暂无数据~',
  },
  {
    icon: 'icon-clock',
    title: '行军时长：',
    value: `${shown.hours}小时`,
    lines: shown.journeyLines,
    none: '您暂无行军记录~',
  },
  {
    icon: 'icon-map-pin',
    title: '我的城池：',
    value: `${shown.cityCount}座`,
    lines: shown.cityNames ? [shown.cityNames] : [],
    none: '暂无数据~',
  },
  {
    icon: 'icon-plane',
    title: '空中突击：',
    value: `${shown.flightLines.length}次`,
    lines: shown.flightLines,
    none: '您还未参加过空中突击~',
  },
  {
    icon: 'icon-train',
    title: '陆地突击：',
    value: `${shown.trainLines.length}次`,
    lines: shown.trainLines,
    none: '您还未参加过陆地突击~',
  },
  {
    icon: 'icon-hotel',
    title: '占领基地：',
    value: shown.stayTotal,
    lines: shown.stayLines,
    none: '您还未占领过任何基地~',
  },
]
