import type { MapApi, MapPoint } from '../../app/core/bridge/map'
import { Driving, Walking } from './routes'
import { addressAt, AutoComplete, Geocoder, PlaceSearch } from './search'
import { Marker, View } from './view'

/** Where the devices are that ask the stand-in. */
export const deviceAt: MapPoint = { lng: 116.397, lat: 39.908 }

class Pixel {
  constructor(
    readonly x: number,
    readonly y: number,
  ) {}
}

/** The map provider's API for a device at a point. A plug-in's constructor is there once it is loaded. */
export function createMapApi(device = deviceAt) {
  const Geolocation: MapApi['Geolocation'] = class {
    getCurrentPosition: InstanceType<MapApi['Geolocation']>['getCurrentPosition'] = (answer) => {
      const address = addressAt(device)
      setTimeout(() => answer(address ? 'complete' : 'error', { ...address, position: { ...device } }))
    }
  }
  const plugins = { Geolocation, Geocoder, AutoComplete, PlaceSearch, Driving, Walking }
  const api: Omit<MapApi, keyof typeof plugins> = {
    Map: View,
    Marker,
    Pixel,
    plugin(names, ready) {
      const loaded = names.map((name) => name.replace('AMap.', '') as keyof typeof plugins)
      for (const name of loaded) Object.assign(api, { [name]: plugins[name] })
      setTimeout(ready)
    },
  }
  return api as MapApi
}
