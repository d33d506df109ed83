import type { MapAddress, MapApi, MapPoint } from '../app/core/bridge/map'

/** Where the devices are that ask the stand-in. */
export const deviceAt: MapPoint = { lng: 116.397, lat: 39.908 }

/** All that the map knows. A city that is a province, too, has its name only there. */
const places: (MapPoint & { province: string; city: string; district: string; near: [string, string][] })[] =
  [
    {
      ...deviceAt,
      province: '北京市',
      city: '',
      district: '东城区',
      near: [
        ['天安门', '东长安街'],
        ['国家博物馆', '东长安街16号'],
      ],
    },
    {
      lng: 113.324,
      lat: 23.106,
      province: '广东省',
      city: '广州市',
      district: '海珠区',
      near: [
        ['广州塔', '阅江西路222号'],
        ['赤岗塔', '艺苑路36号'],
      ],
    },
  ]

/** Nothing for a point far from every place. */
function addressAt({ lng, lat }: MapPoint): MapAddress | undefined {
  const place = places.find((one) => Math.hypot(one.lng - lng, one.lat - lat) < 5)
  if (!place) return undefined
  const { province, city, district, near } = place
  return {
    addressComponent: { province, city, district },
    formattedAddress: [province, city, district, near[0][0]].join(''),
    // The provider doesn't sort them.
    pois: near
      .map(([name, address], index) => ({
        name,
        address,
        distance: 20 + index * 300,
        location: { lng: place.lng + index * 0.003, lat: place.lat },
      }))
      .reverse(),
  }
}

/** The map provider's API for a device at a point. A constructor is there once its plug-in is loaded. */
export function createMapApi(device = deviceAt) {
  const constructors: Omit<MapApi, 'plugin'> = {
    Geolocation: class {
      getCurrentPosition: InstanceType<MapApi['Geolocation']>['getCurrentPosition'] = (answer) => {
        const address = addressAt(device)
        setTimeout(() => answer(address ? 'complete' : 'error', { ...address, position: device }))
      }
    },
    Geocoder: class {
      getAddress: InstanceType<MapApi['Geocoder']>['getAddress'] = ([lng, lat], answer) => {
        const regeocode = addressAt({ lng, lat })
        setTimeout(() => answer(regeocode ? 'complete' : 'no_data', { info: 'OK', regeocode }))
      }
    },
  }
  const api: Pick<MapApi, 'plugin'> = {
    plugin(names, ready) {
      const loaded = names.map((name) => name.replace('AMap.', '') as keyof typeof constructors)
      for (const name of loaded) Object.assign(api, { [name]: constructors[name] })
      setTimeout(ready)
    },
  }
  return api as MapApi
}
