/** The coach stations, and the coaches between them. */
import type { CoachRules, CoachSchedule, CoachStation } from '../../../app/core/records/coach'
import { moment } from './clock'

/** Province, region, its name, and its stations. Coaches run between the regions of a line. */
const lines = [
  `110000 110100 北京 六里桥客运主枢纽 赵公口客运站 四惠长途汽车站
   120000 120100 天津 天津通莎客运站 天环客运站
   130000 130600 保定 保定客运中心
   130000 130800 承德 承德汽车东站`,
  `310000 310100 上海 上海长途客运总站 上海长途客运南站 虹桥客运西站
   320000 320500 苏州 苏州北广场汽车站 苏州汽车南站
   330000 330100 杭州 杭州客运中心 杭州汽车西站
   340000 340300 蚌埠 蚌埠汽车中心站`,
  `440000 440100 广州 天河客运站 广州南汽车站
   440000 440300 深圳 福田汽车站
   350000 350200 厦门 枋湖客运中心
   430000 430100 长沙 长沙汽车南站`,
  `510000 510100 成都 新南门汽车站 茶店子客运站
   500000 500100 重庆 陈家坪汽车站
   510000 511100 乐山 乐山客运中心站`,
]

/**
 * Regions cut from one table share its index as `line`, which decides what can be reached from
 * where. Station codes are the region code, "0" and the place in the row, so 六里桥客运主枢纽 is
 * "11010001".
 */
export const coachRegions = lines.flatMap((table, line) =>
  table.split('\n').map((row) => {
    // Rows after the first carry the template's indentation; untrimmed, the split would yield
    // empty cells and shift every code and name.
    const [provinceCode, code, name, ...names] = row.trim().split(' ')
    const stations = names.map((station, index): CoachStation => ({
      code: `${code}0${index + 1}`,
      name: station,
      regionCode: code,
      provinceCode,
    }))
    return { line, code, name, stations }
  }),
)

const regionOf = (stationCode?: string) =>
  coachRegions.find(({ stations }) => stations.some(({ code }) => code === stationCode))

export const coachStation = (code?: string) => regionOf(code)?.stations.find((one) => one.code === code)

/**
 * Stations of the departure's own region are left out. An unknown or absent code finds no home, so
 * no line matches and the list is empty.
 */
export function arrivalsFrom(stationCode?: string) {
  const home = regionOf(stationCode)
  return coachRegions
    .filter((region) => region.line === home?.line && region !== home)
    .flatMap(({ stations }) => stations.map(({ code, name }) => ({ code, name })))
}

const departures = '05:40 06:00 07:20 08:30 09:50 11:10 12:00 13:30 15:00 16:40 18:00 19:30 22:15'.split(' ')

/** Type, level, and what it costs above the plainest. */
const vehicles = [
  ['LAC', 'H1L', 12],
  ['MIC', 'INL', 0],
  ['LAC', 'H2L', 25.5],
  ['SMC', 'NOL', 6],
  ['LSC', 'H3L', 48],
] as const

/** The coaches of a day that have not left yet; one of them is sold out. */
export function schedulesOf(depDate: string, depStationCode?: string, arrStationCode?: string) {
  // Also keeps unknown codes away from the fare, where they could give NaN.
  if (!arrivalsFrom(depStationCode).some(({ code }) => code === arrStationCode)) return []
  // The sum makes both directions cost the same, from 45 to 111 yuan before the vehicle's extra.
  // For "11010001" and "12010001" the remainder is 8, so the fare is 53.
  const fare = 45 + ((Number(depStationCode) + Number(arrStationCode)) % 67)
  // Departed coaches are filtered out only after the mapping, so a coach keeps its vehicle and
  // seats all day; index 4, the 09:50, is the one sold out.
  return departures
    .map((depTime, index) => {
      const [vehicleType, vehicleLevel, extra] = vehicles[index % vehicles.length]
      return {
        scheduleCode: `KC${depTime.replace(':', '')}`,
        scheduleType: '全票',
        depDate,
        depTime,
        depStationCode,
        arrStationCode,
        vehicleType,
        vehicleLevel,
        fullPrice: fare + extra,
        remainSeats: index === 4 ? 0 : 5 + ((index * 11) % 38),
      } satisfies CoachSchedule
    })
    .filter(({ depTime }) => moment(depDate, depTime) > Date.now())
}

export function coachRules(depStationCode?: string): CoachRules {
  // The station must be known, or this throws. "&" parts the cells and each row brings its own
  // closing "|", hence the join without a separator.
  const rows = regionOf(depStationCode)!.stations.map(({ name }) => `${name}&15天&发车前1小时|`)
  return {
    bcRulesCommon: '未取票的订单可在发车前2小时在线退票；已取票的请到出发车站窗口办理。汽车票不支持改签。',
    bcRulesContent: '退票手续费\r\n发车前24小时以上收取票价的5%，2至24小时收取10%，发车后不予退票。',
    bcRulesRight: '以上规则以车站当日公告为准。',
    bookNoticeArea: '请凭购票时使用的证件原件到出发车站取票，并至少提前30分钟到站。每张订单最多5名乘客。',
    bookNoticeTime: `售票时间\r\n各车站的预售期与停售时间如下：|车站&预售期&停售时间|${rows.join('')}`,
  }
}
