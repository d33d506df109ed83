/** The city from where the device is. The answer comes later, in `AMapLocation` of the working record. */
import { getLocation, stillOnPage } from '@/core'
import type { HotelCity, Located } from '@/core/records/hotel'
import { arraySort, hotelCityCode, tablesReady, toHotelCode } from '@/data'
import { Toast } from '@/lib'
import type { HotelQuery } from '@/services/rules/hotel/params'
import { takeCity } from '@/services/rules/hotel/stay'

/** A place nearer than so many metres gives the address. */
const nearby = 50

const locating = '定位中...'

export const isLocating = ({ address }: HotelCity) => address === locating

/** The city from before stays, whatever the device may answer yet. */
export function stopLocating({ cityInfo }: HotelQuery) {
  if (isLocating(cityInfo)) cityInfo.address = cityInfo.cityName
}

function fail(query: HotelQuery, message: string) {
  query.cityInfo.address = null
  Toast(message)
}

export async function locate(query: HotelQuery) {
  query.cityInfo.address = locating
  try {
    await stillOnPage(Promise.resolve(getLocation()))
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

/** A position counts only while the page waits for one: a late one would change the city under a search or a plan. */
export async function takeLocation(query: HotelQuery, located: Located) {
  await stillOnPage(tablesReady)
  if (!isLocating(query.cityInfo)) return
  if (located.state === '0') fail(query, '定位失败,请检查网络或定位权限')
  else takeCity(query, locatedCity(located))
}
