/** The list of airports by city, and the point of one of them. */
import { mapApiLoader, stopWithAlert } from '@/core'
import type { CarPoint } from '@/core/records/car'
import type { AirportRow } from '@/data'
import { searchPlace, waitForMap } from '../shared/points'

const hotAirports: AirportRow[] = [
  ['PEK', 'BJS', '北京', 'BEIJING', '北京首都机场T1', 'CAPITALAIRPORT', 1],
  ['PEK', 'BJS', '北京', 'BEIJING', '北京首都机场T2', 'CAPITALAIRPORT', 1],
  ['PEK', 'BJS', '北京', 'BEIJING', '北京首都机场T3', 'CAPITALAIRPORT', 1],
  ['SHA', 'SHA', '上海', 'SHANGHAI', '上海虹桥机场T1', 'HONGQIAOAIRPORT', 1],
  ['SHA', 'SHA', '上海', 'SHANGHAI', '上海虹桥机场T2', 'HONGQIAOAIRPORT', 1],
  ['PVG', 'SHA', '上海', 'SHANGHAI', '上海浦东机场T2', 'PUDONGAIRPORT', 1],
  ['CAN', 'CAN', '广州', 'GUANGZHOU', '广州白云机场T1', 'BAIYUNAIRPORT', 1],
  ['CAN', 'CAN', '广州', 'GUANGZHOU', '广州白云机场T2', 'BAIYUNAIRPORT', 1],
  ['SZX', 'SZX', '深圳', 'SHENZHEN', '深圳宝安机场', 'BAOANAIRPORT', 1],
]

/** No name in pinyin begins with I or V. */
const letters = [...'ABCDEFGHJKLMNOPQRSTUWXYZ']

/** The domestic airports; a search looks among the foreign ones too. */
export function listAirports(table: readonly AirportRow[], text: string) {
  const wanted = text.trim().toUpperCase()
  const holds = (...names: string[]) => names.some((name) => name.toUpperCase().includes(wanted))
  const found = table.filter(
    ([, , city, englishCity, name, , domestic]) =>
      city && name && (wanted ? holds(city, name, englishCity) : domestic === 1),
  )
  return {
    hot: hotAirports.filter(([, , , , name, englishName]) => holds(name, englishName)),
    groups: letters.map((letter) => ({
      letter,
      airports: found.filter(([, , , englishCity]) => englishCity.toUpperCase().startsWith(letter)),
    })),
  }
}

/** Asks the map where the airport lies. Where it can't tell, the user is told and the flow ends. */
export async function locateAirport(row: AirportRow): Promise<CarPoint> {
  const [airportCode, cityCode, cityName, , name, englishName] = row
  const search = mapApiLoader
    .load('AMap.PlaceSearch')
    .then((api) => searchPlace(api, englishName, { city: cityName, pageSize: 10, pageIndex: 1 }))
  const spot = await waitForMap(search).catch((error: Error) => stopWithAlert(error.message))
  if (!spot) return stopWithAlert('获取地标失败')
  const point = { lng: String(spot.lng), lat: String(spot.lat) }
  return { name, point, airportCode, airportName: name, cityCode, cityName }
}
