/** The page-wide tables, and look-ups in them: the first matching row decides, a miss gives the empty text. */
import { shallowReactive } from 'vue'
import { keepTrying } from './keepTrying'
import { rowsOf } from './rows'

export type AirportRow = readonly [
  code: string,
  cityCode: string,
  city: string,
  englishCity: string,
  name: string,
  englishName: string,
  /** A number, unlike the flags of the server. */
  domestic: 0 | 1,
]

/** `data`: name, code, English name and, for an airport, its city's code, joined by "||". */
export interface InterCity {
  name: string
  data: string
}

interface PageTables {
  Data_Airport: readonly AirportRow[]
  /** Each row: name, city code, PINYIN, parent city, PARENT PINYIN and, on hot cities, "hot", joined by "|". */
  Data_HotelCity: readonly string[]
  /** Under "热门", then "A" to "Z". */
  Data_InterCity: Readonly<Record<string, readonly InterCity[]>>
  /** Each row: designator, ICAO code, English name, country, Chinese name. */
  Data_AirLines: { rows: readonly (readonly string[])[] }
}

/** The tables by name, each absent until it has loaded. What a template looked up too early appears by itself. */
export const pageTables = shallowReactive<Partial<PageTables>>({})

const cells = (row: string) => row.split('\t')

function airportRow(row: string) {
  const values: (string | number)[] = cells(row)
  values[6] = Number(values[6])
  return values as unknown as AirportRow
}

function interCities(rows: readonly string[]) {
  const groups: Record<string, InterCity[]> = {}
  for (const [letter, name, data] of rows.map(cells)) (groups[letter] ??= []).push({ name, data })
  return groups
}

/** Each table is a chunk of its own, so that none holds up the first page for long. */
const rowsFrom = async (load: () => Promise<{ default: string }>) => rowsOf((await keepTrying(load)).default)

const loading = [
  rowsFrom(() => import('./tables/airports.tsv?raw')).then((rows) => {
    pageTables.Data_Airport = rows.map(airportRow)
  }),
  rowsFrom(() => import('./tables/hotel-cities.txt?raw')).then((rows) => {
    pageTables.Data_HotelCity = rows
  }),
  rowsFrom(() => import('./tables/intl-cities.tsv?raw')).then((rows) => {
    pageTables.Data_InterCity = interCities(rows)
  }),
  rowsFrom(() => import('./tables/airlines.tsv?raw')).then((rows) => {
    pageTables.Data_AirLines = { rows: rows.map(cells) }
  }),
]

/** For code that needs the tables at once: `const { Data_Airport } = await tablesReady`. */
export const tablesReady = Promise.all(loading).then(() => pageTables as PageTables)

type Text = string | null | undefined

/** The Chinese city name of an airport or city code. */
export const airportCityName = (code: Text) =>
  pageTables.Data_Airport?.find(([airport, city]) => airport === code || city === code)?.[2] ?? ''

/** The name shown before a flight number. */
export const airlineName = (designator: Text) =>
  pageTables.Data_AirLines?.rows.find(([code]) => code === designator)?.[4] ?? ''

/** The hotel cities write Beijing as "PEK", everything else as "BJS". */
export const toHotelCode = (code = '') => (code === 'BJS' ? 'PEK' : code)
export const toFlightCode = (code = '') => (code === 'PEK' ? 'BJS' : code)

const hotelCityRow = (code: string) =>
  pageTables.Data_HotelCity?.find((row) => row.startsWith(`|${code}|`, row.indexOf('|')))

/** The city of a hotel city code; a flight code is named by `flightCityName`. */
export function hotelCityName(code: Text) {
  const [name, , , parent] = hotelCityRow(toHotelCode(code ?? ''))?.split('|') ?? []
  return (parent === 'null' ? name : parent) ?? ''
}

/**
 * The city of an address, or of the name of a city or district: the one that the text begins with after its province,
 * else the first row of which any part stands in the text.
 */
export function hotelCityCode(text: Text) {
  const place = text?.replace(/^(.{2,3}省|.{2,5}自治区)/, '')
  const rows = pageTables.Data_HotelCity
  if (!place || !rows) return ''
  const leads = (row: string) => place.startsWith(row.slice(0, row.indexOf('|')))
  const stands = (part: string) => part !== 'null' && part !== 'hot' && place.includes(part)
  const row =
    rows.find((city) => city.includes('|null|') && leads(city)) ??
    rows.find(leads) ??
    rows.find((any) => any.split('|').some(stands))
  return toFlightCode(row?.split('|')[1])
}

// Flights and hotels number their cities differently: DAQ is 大庆 for a hotel, DQA for a flight.

/** The city of a flight's airport or city code. */
export const flightCityName = (code: Text) => airportCityName(code) || hotelCityName(code)

/** The code under which flights of a city are searched. */
export function flightCityCode(cityName: Text) {
  const name = cityName?.replace(/市$/, '')
  return pageTables.Data_Airport?.find(([, , city]) => city === name)?.[1] ?? hotelCityCode(cityName)
}

/** Cities that approval forms and travel orders show under another name, by the code of their airport. */
const displayNames: Record<string, string> = {
  SWA: '汕头/揭阳',
  CHG: '辽宁朝阳',
  PUY: '濮阳',
  SIP: '四平',
  LSH: '丽水',
  HUI: '淮南',
  CUZ: '滁州',
  LUA: '六安',
  NPN: '南平市',
  PIX: '萍乡',
  TIM: '天门',
  FAC: '防城港',
  LBN: '来宾',
  ZIG: '自贡',
  SHL: '商洛',
  HDS: '海东',
  JGS: '吉安',
  YIW: '金华',
  ACX: '黔西南',
}

interface TripCities {
  departureCityCode?: string
  departureCityName?: string
  arrivalCityCode?: string
  arrivalCityName?: string
}

export const displayCityNames = (trip: TripCities) => ({
  departureCityName: displayNames[trip.departureCityCode ?? ''] ?? trip.departureCityName,
  arrivalCityName: displayNames[trip.arrivalCityCode ?? ''] ?? trip.arrivalCityName,
})
