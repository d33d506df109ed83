/*
 * Answers the map's searches from the tables and made-up corners of places.ts: the address of a
 * point, tips for a keyword, and places by name or nearby. The plain functions gather the places,
 * and the classes bring them into the provider's shapes. Results are worked out at once but handed
 * over by a timer, so a callback runs after the call has returned.
 */
import type { MapAddress, MapApi, MapPlace, MapPoint, MapTip } from '../../app/core/bridge/map'
import {
  cityAt,
  cityNamed,
  cornersAround,
  districtAt,
  landmarksOf,
  mapCities,
  metresBetween,
  type MapCity,
  type Place,
} from './places'

/** Typed as a keyword, it brings the provider's answer for a day whose quota is used up. */
const quotaKeyword = '配额用尽'

/**
 * 广州 gives 广东省, 广州市 and the district; 北京, which has no province, gives 北京市 as the province and an
 * empty city. The order of the keys matters, since regionText joins the values as they come.
 */
function regionOf(city: MapCity, point: MapPoint) {
  const district = districtAt(city, point)
  const fullName = `${city.name}市`
  return city.province
    ? { province: city.province, city: fullName, district }
    : { province: fullName, city: '', district }
}

const regionText = (city: MapCity, point: MapPoint) => Object.values(regionOf(city, point)).join('')

/**
 * The blocks limit which corners are made up at all, and the radius then cuts by distance. One
 * block is 0.004 degrees, about 445 m from north to south, so a wider radius needs more blocks to
 * fill it.
 */
function placesAround(point: MapPoint, blocks: number, radius: number) {
  const city = cityAt(point)
  if (!city) return []
  return [...cornersAround(city, point, blocks), ...landmarksOf(city)]
    .map((place) => ({ ...place, distance: metresBetween(point, place.location) }))
    .filter(({ distance }) => distance <= radius)
}

/**
 * Drops the city and the kind, and copies the location so that a caller cannot change the tables
 * through it.
 */
const toPoi = ({ name, address, location, distance }: MapPlace): MapPlace => ({
  name,
  address,
  location: { ...location },
  distance,
})

/** Nothing for a point far from every city. */
export function addressAt(point: MapPoint): MapAddress | undefined {
  const city = cityAt(point)
  if (!city) return undefined
  return {
    addressComponent: regionOf(city, point),
    formattedAddress: regionText(city, point),
    pois: placesAround(point, 1, 1000).map(toPoi),
  }
}

const placesOf = (city: MapCity) => [...landmarksOf(city), ...cornersAround(city, city.center, 3)]

/** The places with the keyword in their name, those of the given city first. */
function placesNamed(keyword: string, cityName?: string) {
  const home = cityNamed(cityName)
  // Other cities give only their landmarks, the home city its corners as well. Without a known
  // home, the landmarks of all cities are searched.
  const elsewhere = mapCities.filter((city) => city !== home).flatMap(landmarksOf)
  return [...(home ? placesOf(home) : []), ...elsewhere].filter(({ name }) => name.includes(keyword))
}

/** A city is found by its name, an airport also by its English one. */
function findPlaces(keyword: string, cityName?: string): MapPlace[] {
  const city = cityNamed(cityName)
  if (city && [city.name, `${city.name}市`].includes(keyword)) {
    return [{ name: `${city.name}市`, address: '', location: city.center }]
  }
  // A keyword in Latin letters is taken for an airport. In 上海 "Shanghai Pudong" finds the one
  // marked PUDONG, while "Shanghai" alone matches no mark and brings all the city's airports.
  if (city && /^[\w\s'./-]+$/.test(keyword)) {
    const airports = landmarksOf(city).filter(({ kind }) => kind === '机场')
    const meant = airports.filter(({ english }) => english && keyword.toUpperCase().includes(english))
    return meant.length ? meant : airports
  }
  return placesNamed(keyword, cityName)
}

const toTip = ({ city, name, address, location }: Place): MapTip => ({
  name,
  district: regionText(city, location),
  address,
  location: { ...location },
})

export const Geocoder: MapApi['Geocoder'] = class {
  getAddress: InstanceType<MapApi['Geocoder']>['getAddress'] = ([lng, lat], answer) => {
    const regeocode = addressAt({ lng: Number(lng), lat: Number(lat) })
    setTimeout(() => answer(regeocode ? 'complete' : 'no_data', { info: 'OK', regeocode }))
  }
}

export const AutoComplete: MapApi['AutoComplete'] = class {
  constructor(private options: { city?: string }) {}

  search: InstanceType<MapApi['AutoComplete']>['search'] = (keyword, answer) => {
    // Nine at most, so that the bus line makes ten. That last tip has no location, which callers
    // must expect, and it does not come without other tips.
    const tips = placesNamed(keyword.trim(), this.options.city).slice(0, 9).map(toTip)
    const busLine: MapTip = { name: `${keyword}专线`, district: '', address: '', location: '' }
    setTimeout(() => {
      if (keyword === quotaKeyword) answer('error', 'USER_DAILY_QUERY_OVER_LIMIT')
      else if (tips.length) answer('complete', { info: 'OK', tips: [...tips, busLine] })
      else answer('no_data', {})
    })
  }
}

type Search = InstanceType<MapApi['PlaceSearch']>

export const PlaceSearch: MapApi['PlaceSearch'] = class {
  constructor(private options: ConstructorParameters<MapApi['PlaceSearch']>[0]) {}

  search: Search['search'] = (keyword, answer) => this.tell(findPlaces(keyword, this.options.city), answer)

  searchNearBy: Search['searchNearBy'] = (_, [lng, lat], radius, answer) => {
    const kinds = this.options.type?.split('|')
    // Without a type every kind is let through; otherwise the kinds are separated by "|".
    const places = placesAround({ lng, lat }, 3, radius).filter(({ kind }) => kinds?.includes(kind) ?? true)
    // Sorted before tell cuts the list to the page size, so that the nearest places are the ones
    // kept.
    places.sort((a, b) => a.distance - b.distance)
    this.tell(places, answer)
  }

  private tell(places: MapPlace[], answer: Parameters<Search['search']>[1]) {
    const pois = places.slice(0, this.options.pageSize ?? 10).map(toPoi)
    setTimeout(() =>
      pois.length ? answer('complete', { info: 'OK', poiList: { pois } }) : answer('no_data', {}),
    )
  }
}
