/** Today's flights as the flight-status SDK knows them. */
import type { FlightStatus, FollowedFlight, ResultPage } from '../../side/src/records'
import { at, dateText, timeText } from '../server/world/clock'

const airports = {
  PEK: { city: '北京', name: '首都', terminal: 'T3', weather: '晴', temperature: '8℃' },
  SHA: { city: '上海', name: '虹桥', terminal: 'T2', weather: '小雨', temperature: '13℃' },
  XIY: { city: '西安', name: '咸阳', terminal: 'T5', weather: '多云', temperature: '6℃' },
  LXA: { city: '拉萨', name: '贡嘎', terminal: '', weather: '阵雪', temperature: '-2℃' },
}

/**
 * The keys are the first two characters of a flight number. Their order counts too, since
 * `cityPair` deals its flights out to the airlines in turn.
 */
const airlines: Record<string, string> = {
  CA: '中国国航',
  MU: '东方航空',
  CZ: '南方航空',
  HU: '海南航空',
  '9H': '长安航空',
}

/** The line under each status, and how many of the two actual times it has. */
const statuses: Record<string, [line: string, actualTimes: number]> = {
  到达: ['提前12分到达', 2],
  备降: ['因天气原因备降南京', 1],
  返航: ['因机械原因返航', 1],
  起飞: ['预计提前12分到达', 1],
  取消: ['航班已取消', 0],
  延误: ['预计延误45分', 0],
  计划: ['预计准点起飞', 0],
  暂无: ['暂无航班动态', 0],
}

type Code = keyof typeof airports

const minute = 60_000

export const today = () => dateText(Date.now())

/**
 * `leaves` is the planned departure in milliseconds, and `pstatus` has to be a key of `statuses`,
 * or the lookup fails. Each flight is planned to take 135 minutes. One that leaves at 09:15 should
 * land at 11:30; with the status 起飞 it has really left at 09:21 and is expected at 11:18, the
 * twelve minutes early that its status line promises.
 */
function flight(pflycode: string, from: Code, to: Code, leaves: number, pstatus: string): FlightStatus {
  const [offTimeDesc, actualTimes] = statuses[pstatus]
  const [dept, dest] = [airports[from], airports[to]]
  const after = (minutes: number) => timeText(leaves + minutes * minute)
  // A delay moves both expected times but not the planned ones: planned for 14:00 to 16:15, the
  // flight is expected at 14:45 and 17:00.
  const late = pstatus === '延误' ? 45 : 0
  return {
    pflycode,
    airlineChnName: airlines[pflycode.slice(0, 2)],
    pdate1: today(),
    pstatus,
    offTimeDesc,
    ckiStatus: pstatus === '计划' ? '正在办理值机' : '',
    pairport1: from,
    pairport2: to,
    pcity1: dept.city,
    pcity2: dest.city,
    deptCityName: dept.city,
    destCityName: dest.city,
    deptAirportChnName: dept.city + dept.name,
    destAirportChnName: dest.city + dest.name,
    aliasName1: dept.name,
    aliasName2: dest.name,
    pplantime1: after(0),
    pplantime2: after(135),
    prealtime1: actualTimes > 0 ? after(6) : '',
    prealtime2: actualTimes > 1 ? after(123) : '',
    ptd: after(late),
    pta: after(pstatus === '起飞' ? 123 : 135 + late),
    pterminal1: dept.terminal,
    pterminal2: dest.terminal,
    pgate1: 'C28',
    ckiCounter: 'F01-F12',
    baggageTurn: pstatus === '到达' ? '17' : '',
    ontime: '92.6%',
    preflightstatus: late ? '前序航班CA1501已到达' : '暂无前序航班信息',
    preflightno: late ? 'CA1501' : '',
    pdesc1: dept.weather,
    pdesc2: dest.weather,
    ptemp1: dept.temperature,
    ptemp2: dest.temperature,
    deptraffic: late ? '小面积延误' : '正常',
    arrtraffic: '正常',
    planetype: 'A330',
    planeage: '5.2年',
  }
}

const pageLength = 10

/** Three pages from 北京 to 上海, in the order of a day. The middle one has every status. */
const cityPair = [...Array(pageLength).fill('到达'), ...Object.keys(statuses), ...Array(12).fill('计划')].map(
  (status, index) => {
    // The number rises by 2 with each flight, so none occurs twice: index 0 gives CA1501, index 1
    // MU1503, index 29 9H1559.
    const flightNo = `${Object.keys(airlines)[index % 5]}${1501 + 2 * index}`
    return flight(flightNo, 'PEK', 'SHA', at(0, '06:30') + index * 30 * minute, status)
  },
)

/**
 * Both legs share a flight number, so `findLegs` returns the pair unless it's told the airport.
 */
export const twoLegs = [
  flight('MU2335', 'SHA', 'XIY', at(0, '09:15'), '起飞'),
  flight('MU2335', 'XIY', 'LXA', at(0, '12:40'), '计划'),
]

/**
 * This is CA1531, at index 15, and the very object in `cityPair`, which lets the followed list
 * recognise it when it's found again by number.
 */
export const delayedFlight = cityPair.find(({ pstatus }) => pstatus === '延误')!

/**
 * `pageSize` holds the number of pages, not their length: 30 flights make "3". The flights have to
 * fill whole pages, or it would become a fraction. Pages count from 1, and one past the last has
 * an empty `pcont`.
 */
export const resultPage = (page: number): ResultPage => ({
  page: String(page),
  pageSize: String(cityPair.length / pageLength),
  pcont: cityPair.slice((page - 1) * pageLength, page * pageLength),
})

/** The legs of a flight number; with an airport, the one that leaves there. */
export const findLegs = (flightNo?: string | null, from?: string | null) =>
  [...cityPair, ...twoLegs].filter(
    ({ pflycode, pairport1 }) => pflycode === flightNo?.toUpperCase() && (!from || pairport1 === from),
  )

export const statusReply = (flights: FlightStatus[]) => JSON.stringify({ pflystatus: flights })

/**
 * Here `pcity1` and `pcity2` carry airport codes, whereas in a `FlightStatus` the same names hold
 * cities.
 */
export const followedText = (flights: FlightStatus[]) =>
  JSON.stringify(
    flights.map(({ pdate1, pflycode, pairport1, pairport2 }): FollowedFlight => ({
      pdate1,
      pflycode,
      pcity1: pairport1,
      pcity2: pairport2,
    })),
  )
