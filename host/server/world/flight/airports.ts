/** The cities that have flights: code, name, place on the map, and airports with their terminals. */
const table = `
BJS 北京 39.9 116.4 PEK/首都国际/T3/T2 PKX/大兴国际
SHA 上海 31.2 121.4 SHA/虹桥国际/T2 PVG/浦东国际/T1/T2
CAN 广州 23.1 113.3 CAN/白云国际/T2/T1
SZX 深圳 22.5 114.1 SZX/宝安国际/T3
CTU 成都 30.6 104.1 TFU/天府国际/T2/T1 CTU/双流国际/T2
HGH 杭州 30.3 120.2 HGH/萧山国际/T4/T3
WUH 武汉 30.6 114.3 WUH/天河国际/T3
SIA 西安 34.3 108.9 XIY/咸阳国际/T5/T3
CKG 重庆 29.6 106.5 CKG/江北国际/T3
TAO 青岛 36.1 120.4 TAO/胶东国际
CSX 长沙 28.2 112.9 CSX/黄花国际/T2
XMN 厦门 24.5 118.1 XMN/高崎国际/T3
KMG 昆明 25.0 102.7 KMG/长水国际
SYX 三亚 18.3 109.5 SYX/凤凰国际/T1
URC 乌鲁木齐 43.8 87.6 URC/天山国际/T4`

/**
 * One parsed row of the table. An airport's terminals may be an empty list, for which the flights
 * show "--".
 */
export interface City {
  code: string
  name: string
  north: number
  east: number
  airports: { code: string; name: string; shortName: string; terminals: string[] }[]
}

/**
 * Split on single spaces and line breaks, so no name in the table may contain a space.
 */
export const cities = table
  .trim()
  .split('\n')
  .map((row): City => {
    const [code, name, north, east, ...airports] = row.split(' ')
    return {
      code,
      name,
      north: Number(north),
      east: Number(east),
      airports: airports.map((airport) => {
        // "PEK/首都国际/T3/T2" in the row of 北京 gives the name "北京首都国际机场", the short name "首都机场" and
        // the terminals T3 and T2.
        const [airportCode, title, ...terminals] = airport.split('/')
        const shortName = `${title.replace('国际', '')}机场`
        return { code: airportCode, name: `${name}${title}机场`, shortName, terminals }
      }),
    }
  })

/** A city by its code, or with one airport alone by that airport's. */
export function findCity(code: string, isAirport = false): City | undefined {
  // The caller must say which kind of code it has, as some serve for both: SHA is all of 上海 as a
  // city, but 虹桥 alone as an airport.
  if (!isAirport) return cities.find((city) => city.code === code)
  const here = (city: City) => city.airports.filter((airport) => airport.code === code)
  const city = cities.find((one) => here(one).length)
  // A copy, so that the shared city keeps all its airports: PVG gives 上海 with 浦东 alone. An unknown
  // code gives undefined.
  return city && { ...city, airports: here(city) }
}

/** Kilometres. */
export const distance = (from: City, to: City) =>
  Math.round(Math.hypot((from.north - to.north) * 111, (from.east - to.east) * 95))
