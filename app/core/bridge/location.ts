import type { Located } from '@/core/records/hotel'
import { useHotelStore } from '@/core/stores/booking'
import { mapApiLoader, type MapAddress, type MapPoint } from './map'

/** A new record each time: pages wait for a change, also after a second failure. */
const nowhere = (): Located => ({ state: '0' })

const setLocation = (location: Located) => (useHotelStore().hotelParams.AMapLocation = location)

const located = (
  { pois, addressComponent, formattedAddress }: MapAddress,
  { lng, lat }: MapPoint,
): Located => ({
  pois,
  addressComponent,
  position: { lng, lat },
  formattedAddress,
})

/** Asks the browser where the device is. Rejects with a message for the user when the map can't be loaded. */
export async function locateInPage() {
  const map = await mapApiLoader.load('AMap.Geolocation')
  const geolocation = new map.Geolocation({
    extensions: 'all',
    timeout: 5000,
    needAddress: true,
    getCityWhenFail: true,
    maximumAge: 5000,
  })
  geolocation.getCurrentPosition((status, result) => {
    const isFound = status === 'complete' && result.addressComponent && result.formattedAddress
    setLocation(isFound ? located(result, result.position) : nowhere())
  })
}

/** Takes a position that the shell found, or none, and finds its address. */
export async function locateAt(point?: MapPoint) {
  if (!point) return setLocation(nowhere())
  try {
    const map = await mapApiLoader.load('AMap.Geocoder')
    new map.Geocoder({ extensions: 'all' }).getAddress(
      [point.lng, point.lat],
      (status, { info, regeocode }) =>
        setLocation(
          status === 'complete' && info === 'OK' && regeocode ? located(regeocode, point) : nowhere(),
        ),
    )
  } catch (error) {
    console.error(error)
    setLocation(nowhere())
  }
}
