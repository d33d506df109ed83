/** What lies around a hotel, and the ways from it and to it. */
import { hybridNavigation, mapApiLoader, type MapPlace, type MapPosition, type MapRouter } from '@/core'
import type { Hotel } from '@/core/records/hotel'
import { durationText } from '@/data'
import type { ShownMap } from '@/widgets/hotel/map/shownMap'

/** Each tab with the provider's kinds of places. */
export const placeKinds = {
  交通: '机场|火车站|地铁|轻轨',
  景点: '风景名胜',
  美食: '餐饮服务',
  购物: '购物服务',
  娱乐: '娱乐场所',
}

export type PlaceKind = keyof typeof placeKinds

export const kilometres = (metres = 0) => (metres / 1000).toFixed(2)

/** Empty when the search fails, too. */
export async function placesNear(hotel: MapPosition, kind: PlaceKind) {
  const api = await mapApiLoader.load('AMap.PlaceSearch').catch(() => undefined)
  if (!api) return []
  const search = new api.PlaceSearch({ type: placeKinds[kind], pageSize: 10, pageIndex: 1 })
  return new Promise<MapPlace[]>((resolve) =>
    search.searchNearBy(kind, hotel, 10_000, (status, result) =>
      resolve((status === 'complete' && typeof result === 'object' && result.poiList?.pois) || []),
    ),
  )
}

export interface Way {
  end: MapPosition
  middle: MapPosition
  /** "步行距离1.20公里 16分钟" */
  text: string
}

/** Kilometres as the crow flies. */
const longestWalk = 2

/** Gives the function that draws the way to a place in place of the one before, and tells what to write on it. */
export function wayFinder({ api, map }: ShownMap, hotel: MapPosition) {
  const options = { map, hideMarkers: true, autoFitView: true }
  const routers: Record<string, MapRouter> = {
    步行: new api.Walking(options),
    驾车: new api.Driving(options),
  }
  return ({ location, distance }: MapPlace) => {
    const means = Number(kilometres(distance)) > longestWalk ? '驾车' : '步行'
    const end: MapPosition = [location.lng, location.lat]
    for (const router of Object.values(routers)) router.clear()
    return new Promise<Way | undefined>((resolve) =>
      routers[means].search(hotel, end, (status, result) => {
        const route = status === 'complete' && typeof result === 'object' && result.routes?.[0]
        if (!route) {
          console.warn('No route was found', result)
          return resolve(undefined)
        }
        const time = durationText(Math.max(Math.round(route.time / 60), 1))
        const middle: MapPosition = [(hotel[0] + end[0]) / 2, (hotel[1] + end[1]) / 2]
        resolve({ end, middle, text: `${means}距离${kilometres(route.distance)}公里 ${time}` })
      }),
    )
  }
}

/** The shell knows each by its position here. */
export const mapApps = ['百度地图', '高德地图']

/** The shells read the longitude from `lat` and the latitude from `lng`, both in BD-09. */
export const navigateTo = ({ longitude, latitude, hotelNameEN }: Hotel, mapApp: number) =>
  hybridNavigation({
    type: mapApp,
    lat: longitude,
    lng: latitude,
    hotelName: hotelNameEN,
    wayType: 0,
    endLng: '',
    endLat: '',
    endName: '',
  })
