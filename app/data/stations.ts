import stations from './tables/rail-stations.txt?raw'
import { rowsOf } from './rows'

/** Each row: name, telegraph code, PINYIN, city code, and the code of the airport that serves the city, joined by "|". */
export const railStationTable = /* @__PURE__ */ rowsOf(stations)

const cells = () => railStationTable.map((row) => row.split('|'))

export const stationNamesOfCity = (cityCode?: string | null) =>
  cityCode ? cells().flatMap(([name, , , city]) => (city === cityCode ? name : [])) : []

/** Whether flights serve the city; its first station decides, and a city without stations counts as served. */
export function stationCityFlag(cityCode?: string | null) {
  const first = cityCode && railStationTable.find((row) => row.split('|')[3] === cityCode)
  return !first || !first.endsWith('|')
}
