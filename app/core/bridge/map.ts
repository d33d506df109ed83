import { settings } from '@/settings'

export interface MapAddress {
  addressComponent?: Record<string, unknown>
  formattedAddress?: string
  pois?: unknown[]
}

export interface MapPoint {
  lng: number
  lat: number
}

/** The part of the map provider's API that the pages use; the plug-ins bring its constructors. */
export interface MapApi {
  plugin(names: string[], ready: () => void): void
  Geolocation: new (options: object) => {
    getCurrentPosition(answer: (status: string, result: MapAddress & { position: MapPoint }) => void): void
  }
  Geocoder: new (options: object) => {
    getAddress(
      point: [lng: number, lat: number],
      answer: (status: string, result: { info?: string; regeocode?: MapAddress }) => void,
    ): void
  }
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
