import { letterGroups, pageTables, railStationTable, searchRows, type AirportRow } from '@/data'
import type { LetterGroup, LetterRow } from '@/widgets/common/LetterList.vue'

/** A choice for a flight. */
export interface FlightPlace {
  /** Name, code and English name, joined by "||". */
  city: string
  /** "1": outside of the mainland. */
  international: string
}

interface PlaceSource {
  placeholder: string
  historyKey: string
  /** What makes two choices the same place. */
  idOf: (place: LetterRow) => string
  hot: () => LetterRow[]
  groups: () => LetterGroup[]
  find: (text: string) => LetterRow[]
}

const hotCities = [
  '北京||BJS||BeiJing',
  '上海||SHA||ShangHai',
  '广州||CAN||GuangZhou',
  '深圳||SZX||ShenZhen',
  '成都||CTU||ChengDu',
  '杭州||HGH||HangZhou',
  '武汉||WUH||WuHan',
  '西安||SIA||XiAn',
  '重庆||CKG||ChongQing',
  '青岛||TAO||QingDao',
  '长沙||CSX||ChangSha',
  '南京||NKG||NanJing',
  '厦门||XMN||XiaMen',
  '昆明||KMG||KunMing',
  '大连||DLC||DaLian',
  '天津||TSN||TianJin',
  '郑州||CGO||ZhengZhou',
  '三亚||SYX||SanYa',
  '济南||TNA||JiNan',
  '福州||FOC||FuZhou',
]

const hotStations = (
  '北京 北京北 北京东 北京南 北京西 重庆 重庆北 重庆南 重庆西 广州东 广州南 杭州 杭州东 杭州南 兰州 兰州东 兰州西 ' +
  '上海 上海虹桥 上海南 上海西 天津 天津北 天津南 天津西 厦门 厦门北 厦门高崎 西安 西安北'
).split(' ')

// Flights: the `data` of a city or an airport is what the choice carries as `city`.

const domesticAirports = () => pageTables.Data_Airport?.filter((row) => row[6] === 1) ?? []

const toPlace = (...fields: [name: string, code: string, english: string]): LetterRow => ({
  name: fields[0],
  data: fields.join('||'),
})

/** One entry for each city, from its first airport. */
function flightCities(): LetterGroup[] {
  const firstRows = new Map<string, AirportRow>()
  for (const row of domesticAirports()) if (!firstRows.has(row[2])) firstRows.set(row[2], row)
  return [...letterGroups([...firstRows.values()], ([, , , english]) => english)]
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([letter, rows]) => ({
      letter,
      rows: rows.map(([, code, city, english]) => toPlace(city, code, english)),
    }))
}

const flight: PlaceSource = {
  placeholder: '搜索机场/城市中英文或拼音',
  historyKey: 'flightCityHistory',
  idOf: ({ name }) => name,
  hot: () => hotCities.map((data) => ({ name: data.split('||')[0], data })),
  groups: flightCities,
  find: (text) => [
    ...flightCities().flatMap(({ rows }) => rows.filter(({ data }) => data.includes(text.toUpperCase()))),
    ...searchRows(domesticAirports(), text).map(([code, , , , name, english]) =>
      toPlace(name, code, english),
    ),
  ],
}

// Trains and hotels: `data` is a row of the table, or a station's name alone when it comes from the history.

const stationName = (row: string) => row.split('|')[0]
const toName = (data: string): LetterRow => ({ name: stationName(data), data })

/** With the city's code, or the city that a district belongs to. */
function toRow(data: string): LetterRow {
  const [name, , , city] = data.split('|')
  return { name: city === 'null' ? name : `${name} (${city})`, data }
}

const tableGroups = (table: readonly string[]): LetterGroup[] =>
  [...letterGroups(table, (row) => row.split('|')[2])].map(([letter, rows]) => ({
    letter,
    rows: rows.map(toRow),
  }))

const stationRow = (name: string) => railStationTable.find((row) => row.startsWith(`${name}|`)) ?? ''

const train: PlaceSource = {
  placeholder: '北京/bj/beijing',
  historyKey: 'trainCityHistory',
  idOf: ({ data }) => stationName(data),
  hot: () => hotStations.map(stationRow).map(toName),
  groups: () => tableGroups(railStationTable),
  find: (text) => searchRows(railStationTable, text).map(toRow),
}

const hotelPlaces = () => pageTables.Data_HotelCity ?? []

const hotel: PlaceSource = {
  placeholder: '国内城市/区域/位置',
  historyKey: 'hotelCityHistory',
  idOf: ({ data }) => data,
  hot: () =>
    hotelPlaces()
      .filter((row) => row.endsWith('|hot'))
      .map(toName),
  groups: () => tableGroups(hotelPlaces()),
  find: (text) => searchRows(hotelPlaces(), text).map(toRow),
}

export const placeSources = { flight, train, hotel }

/** The city code of a station's row or name. */
export const stationCity = (station: string) => stationRow(stationName(station)).split('|')[3] ?? ''

// The history holds the whole entry of a flight as JSON, and of the others what tells them apart.

export const readHistory = (entries: string[]) =>
  entries.map((entry): LetterRow => (entry.startsWith('{') ? JSON.parse(entry) : toName(entry)))

/** The last eight places, the newest first. One that is among them stays where it is. */
export function addToHistory(entries: string[], place: LetterRow, type: keyof typeof placeSources) {
  const { idOf } = placeSources[type]
  if (readHistory(entries).some((earlier) => idOf(earlier) === idOf(place))) return entries
  const { name, data } = place
  return [type === 'flight' ? JSON.stringify({ name, data }) : idOf(place), ...entries.slice(0, 7)]
}
