import { gcjToBd09 } from '../../../../app/data/coordinates'
import { cityNamed, districtAt, landmarksOf, shifted } from '../../../map/places'
import { policies } from '../company'
import { subject, type World } from '../world'

/** What a test, a measurement or a wish can change. */
export const hotelTrade = subject(() => ({
  hotelsACity: 50,
  /** How often each rate of a hotel is on offer. */
  copiesOfARate: 1,
  agencyGuarantees: false,
}))

/** The cities that have hotels, by tier. */
export const cityTiers: Record<string, string>[] = [
  { PEK: '北京', SHA: '上海', CAN: '广州', SZX: '深圳', HKG: '香港' },
  { HGH: '杭州', NKG: '南京', CTU: '成都', TSN: '天津' },
  { WUH: '武汉', SIA: '西安', CKG: '重庆', TAO: '青岛' },
]

const cityNames: Record<string, string | undefined> = Object.assign({}, ...cityTiers)

export const hotelCityName = (code = '') => cityNames[code]

const hotelCity = (code?: string) => cityNamed(hotelCityName(code))

/** A policy's caps from the first tier to the sixth; none for an unknown policy. */
export function capsOf(travelPolicyId?: string | number) {
  const policy = policies.find((one) => one.travelPolicyId === Number(travelPolicyId))
  if (!policy) return []
  const { hotelBigCity, secondTierCity, thirdTierCity, fourthTierCity, fifthTierCity, hotelSmallCity } =
    policy
  return [hotelBigCity, secondTierCity, thirdTierCity, fourthTierCity, fifthTierCity, hotelSmallCity]
}

/** A city of no tier counts as the last. */
export const capOf = (cityCode = '', travelPolicyId?: string | number) =>
  capsOf(travelPolicyId).at(cityTiers.findIndex((tier) => cityCode in tier))

/** Code, name, stars and the usual lowest price. */
export const brands = [
  ['QJ7', '全季', 3, 340],
  ['HT', '汉庭', 1, 189],
  ['YDJD', '亚朵', 4, 430],
  ['RJSL', '如家', 2, 158.9],
  ['XGLL', '香格里拉', 5, 880],
  ['JZJX', '桔子精选', 3, 298],
  ['MJ2', '美爵', 4, 560],
] as const

const neighbourhoods = '中心广场 火车站 会展中心 科技园 大学城 滨河路 体育馆 金融街 文化宫 老城 软件园'.split(
  ' ',
)
const streets = '建设 人民 中山 解放 和平'.split(' ')
const facilities = ['WF#TC', 'WF', 'WF#ZC', 'WF#TC#ZC#JS', 'WF#TC#ZC#JS#HY']

/** The same hotels whenever they are asked for. */
export function hotelsIn(world: World, cityCode = '') {
  const city = hotelCity(cityCode)
  if (!city) return []
  return Array.from({ length: hotelTrade(world).hotelsACity }, (_, index) => {
    const [brandCode, brand, stars, usualPrice] = brands[index % brands.length]
    // A spiral spreads them evenly, up to some ten kilometres from the centre.
    const reach = 0.012 * Math.sqrt(index + 0.5)
    const point = shifted(city.center, reach * Math.cos(index * 2.4), reach * Math.sin(index * 2.4))
    const district = districtAt(city, point)
    const neighbourhood = neighbourhoods[index % neighbourhoods.length]
    return {
      index,
      code: `${cityCode}${1000 + index}`,
      cityCode,
      city,
      name: `${brand}酒店(${city.name}${neighbourhood}店)`,
      brandCode,
      stars,
      price: usualPrice + Math.floor(index / brands.length) * 10,
      district,
      neighbourhood,
      address: `${district}${streets[index % streets.length]}路${18 + index * 7}号`,
      point: gcjToBd09(point.lng, point.lat),
      facilities: facilities[stars - 1],
      /** The company's agreement through its agency, or the agency's own. */
      specType: ['3S', undefined, undefined, '2S', undefined][index % 5],
      takesPrepayment: index % 4 !== 3,
      pictureCount: index % 9 === 8 ? 0 : 6,
    }
  })
}

export type KnownHotel = ReturnType<typeof hotelsIn>[number]

/** Hotels with which the company has contracts itself. */
export const ownHotelsIn = (world: World, cityCode?: string): KnownHotel[] =>
  hotelsIn(world, cityCode)
    .slice(0, 24)
    .map((hotel) => ({
      ...hotel,
      code: `${hotel.code}OWN`,
      name: `${hotel.city.name}${hotel.neighbourhood}${['迎宾馆', '商务酒店', '公寓'][hotel.index % 3]}`,
      price: Math.round(hotel.price * 0.8),
    }))

export const areas = { BIZ: '商圈', ADA: '行政区', TRF: '机场车站', SBW: '地铁站' }

/** What a search can go around or keep within, with its point in BD-09. */
export function placesIn(cityCode?: string) {
  const city = hotelCity(cityCode)
  if (!city) return []
  const around = (step: number, turn: number) =>
    shifted(city.center, 0.008 * step * Math.cos(turn), 0.008 * step * Math.sin(turn))
  const places = [
    ...landmarksOf(city).map(({ name, kind, location }) => ({
      name,
      area: ['机场', '火车站'].includes(kind) ? 'TRF' : 'BIZ',
      location,
    })),
    ...neighbourhoods.map((name, index) => ({ name, area: 'BIZ', location: around(index + 1, index) })),
    ...city.districts.map((name) => ({ name, area: 'ADA', location: city.center })),
    ...['1号线', '2号线', '10号线'].flatMap((subway, line) =>
      streets.map((street, stop) => ({
        name: `${street}${'东西北'[line]}路站`,
        area: 'SBW',
        subway,
        location: around(2 * stop - 4, line),
      })),
    ),
  ]
  return places.map(({ location, ...place }) => ({
    subway: 'NONE',
    ...place,
    point: gcjToBd09(location.lng, location.lat),
  }))
}
