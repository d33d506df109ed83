import { settings } from '@/settings'

/** A point on the provider's map (GCJ-02). The provider's own points are objects with methods: copy the two numbers. */
export interface MapPoint {
  lng: number
  lat: number
}

/** A point as the provider takes it. */
export type MapPosition = [lng: number, lat: number]

/** `distance` is in metres, from the point that was asked about. */
export interface MapPlace {
  name: string
  address: string
  location: MapPoint
  distance?: number
}

export interface MapAddress {
  /** `city` is empty for a city that is a province, too. */
  addressComponent?: { province: string; city: string; district: string }
  formattedAddress?: string
  /** What lies around, in no order; some have an empty address. */
  pois?: MapPlace[]
}

/** A suggestion for a keyword. One that is no place, such as a bus line, has an empty text as its location. */
export interface MapTip {
  name: string
  district: string
  address: string
  location: MapPoint | ''
}

/** `status` is "complete", "no_data" or "error"; with an error the result may be just its name. */
export type MapAnswer<Result> = (status: string, result: ({ info?: string } & Result) | string) => void

export interface MapPixel {
  x: number
  y: number
}

export interface MapMarkerOptions {
  position: MapPosition
  content?: HTMLElement
  /** From the point to the content's upper left corner. */
  offset?: MapPixel
}

export interface MapMarker {
  on(event: 'click', listener: () => void): void
  setTop(isTop: boolean): void
}

export interface MapView {
  on(event: 'complete' | 'dragend', listener: () => void): void
  getCenter(): MapPoint
  setCenter(center: MapPosition): void
  add(markers: MapMarker[]): void
  remove(markers: MapMarker[]): void
  setFitView(
    markers: MapMarker[],
    immediately: boolean,
    margins: [top: number, bottom: number, left: number, right: number],
  ): void
  destroy(): void
}

/** Finds a way and draws it. `distance` is in metres, `time` in seconds. */
export interface MapRouter {
  search(
    from: MapPosition,
    to: MapPosition,
    answer: MapAnswer<{ routes?: { distance: number; time: number }[] }>,
  ): void
  clear(): void
}

export interface MapRouterOptions {
  map: MapView
  hideMarkers?: boolean
  autoFitView?: boolean
}

type PlacesAnswer = MapAnswer<{ poiList?: { pois: MapPlace[] } }>

/** The part of the map provider's API that the pages use. From `Geolocation` on, each constructor comes with its plug-in. */
export interface MapApi {
  plugin(names: string[], ready: () => void): void
  Map: new (
    element: HTMLElement,
    options: { zoom: number; center?: MapPosition; resizeEnable?: boolean },
  ) => MapView
  Marker: new (options: MapMarkerOptions) => MapMarker
  Pixel: new (x: number, y: number) => MapPixel
  Geolocation: new (options: object) => {
    getCurrentPosition(answer: (status: string, result: MapAddress & { position: MapPoint }) => void): void
  }
  Geocoder: new (options: object) => {
    getAddress(
      point: MapPosition,
      answer: (status: string, result: { info?: string; regeocode?: MapAddress }) => void,
    ): void
  }
  AutoComplete: new (options: { city?: string }) => {
    search(keyword: string, answer: MapAnswer<{ tips?: MapTip[] }>): void
  }
  PlaceSearch: new (options: { city?: string; type?: string; pageSize?: number; pageIndex?: number }) => {
    search(keyword: string, answer: PlacesAnswer): void
    searchNearBy(keyword: string, center: MapPosition, radius: number, answer: PlacesAnswer): void
  }
  Driving: new (options: MapRouterOptions) => MapRouter
  Walking: new (options: MapRouterOptions) => MapRouter
}

declare global {
  interface Window {
    AMap?: MapApi
  }
}

const failed = () => new Error('地图加载失败，请检查网络后重试')

const tooLate = () => new Promise<never>((_, reject) => setTimeout(() => reject(failed()), 15_000))

/** One for all pages, until it fails. */
let api: Promise<MapApi> | undefined

async function loadApi(): Promise<MapApi> {
  if (window.AMap) return window.AMap
  if (!settings.mapKey) throw new Error('地图服务未开通')
  const { default: loader } = await import('@amap/amap-jsapi-loader')
  return loader.load({ key: settings.mapKey, version: '2.0' }).catch(() => {
    // Without it the loader would answer every later call with this failure. Its types lack the operation.
    ;(loader as { reset?(): void }).reset?.()
    throw failed()
  })
}

const addPlugins = (map: MapApi, plugins: string[]) =>
  new Promise<MapApi>((resolve) => map.plugin(plugins, () => resolve(map)))

export const mapApiLoader = {
  /** Resolves with the API once these plug-ins, such as "AMap.Geocoder", are there. Rejects with a message for the user. */
  async load(...plugins: string[]): Promise<MapApi> {
    api ??= loadApi()
    try {
      return await Promise.race([api.then((map) => addPlugins(map, plugins)), tooLate()])
    } catch (error) {
      api = undefined
      throw error
    }
  },
}
