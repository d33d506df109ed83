/** The city from where the device is. The answer comes later, in `AMapLocation` of the working record. */
import { getLocation } from '@/core'
import type { HotelCity, Located } from '@/core/records/hotel'
import { arraySort, hotelCityCode, tablesReady, toHotelCode } from '@/data'
import { Toast } from '@/lib'
import type { HotelQuery } from '@/services/rules/hotel/params'

/** A place nearer than so many metres gives the address. */
const nearby = 50

function fail(query: HotelQuery, message: string) {
  query.cityInfo.address = null
  Toast(message)
}

export async function locate(query: HotelQuery) {
  query.cityInfo.address = '定位中...'
  try {
    await getLocation()
  } catch (error) {
    fail(query, (error as Error | undefined)?.message || '定位失败')
  }
}

function locatedCity({ pois = [], addressComponent, formattedAddress, position }: Located): HotelCity {
  const [nearest] = arraySort([...pois], 'distance')
  const street = (Number(nearest?.distance) < nearby && nearest.address) || formattedAddress
  const cityName = addressComponent?.city || addressComponent?.province
  return {
    address: `${cityName}, ${street}`,
    cityCode: toHotelCode(hotelCityCode(formattedAddress)),
    cityName,
    location: position,
  }
}

export async function takeLocation(query: HotelQuery, located: Located) {
  if (located.state === '0') return fail(query, '定位失败,请检查网络或定位权限')
  await tablesReady
  query.cityInfo = locatedCity(located)
}
