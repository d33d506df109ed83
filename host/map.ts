import type { MapAddress, MapApi, MapPoint } from '../app/core/bridge/map'

/** Where the devices are that ask the stand-in. */
export const deviceAt: MapPoint = { lng: 116.397, lat: 39.908 }

interface Place extends MapPoint {
  province: string
  /** Empty for a city that is a province, too. */
  city: string
  district: string
  /** What lies around it, with the distance in metres; unsorted, as the provider gives it. */
  around: [name: string, address: string, distance: number][]
}

/** All that the map knows. */
const places: Place[] = [
  {
    ...deviceAt,
    province: '北京市',
    city: '',
    district: '东城区',
    around: [
      ['国家博物馆', '东长安街16号', 320],
      ['天安门', '东长安街', 20],
    ],
  },
  {
    lng: 113.324,
    lat: 23.106,
    province: '广东省',
    city: '广州市',
    district: '海珠区',
    around: [
      ['赤岗塔', '艺苑路36号', 900],
      ['广州塔', '阅江西路222号', 30],
    ],
  },
]

/** Nothing for a point far from every place. */
function addressAt({ lng, lat }: MapPoint): MapAddress | undefined {
  const place = places.find((one) => Math.hypot(one.lng - lng, one.lat - lat) < 5)
  if (!place) return undefined
  const { province, city, district, around } = place
  return {
    addressComponent: { province, city, district },
    formattedAddress: province + city + district,
    pois: around.map(([name, address, distance]) => ({ name, address, distance, location: { lng, lat } })),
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
