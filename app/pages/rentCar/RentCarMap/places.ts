/** The provider's answers as the points that the user can choose. */
import type { MapAddress, MapTip } from '@/core'
import type { CarPoint } from '@/core/records/car'
import { plainPoint } from '../shared/points'

/** A row of the page. The point gets its city's code when it is chosen. */
export interface Place {
  /** The second line. */
  hint: string
  point: CarPoint
}

export const suggestionsOf = (tips: MapTip[]) =>
  tips.flatMap(({ name, district, address, location }): Place[] => {
    if (!location) return []
    const point = { name, point: plainPoint(location), cityName: district, address: district + address }
    return [{ hint: `${district} ${address}`, point }]
  })

/** The city of a spot, and the places around it that have an address, the nearest first. */
export function surroundingsOf({ addressComponent, pois = [] }: MapAddress) {
  const { province = '', city = '', district = '' } = addressComponent ?? {}
  const cityName = city.length ? city : province
  const places = pois
    .filter(({ address }) => address?.length)
    .sort((a, b) => (a.distance ?? 0) - (b.distance ?? 0))
    .map(({ name, address, location }): Place => ({
      hint: address,
      point: { name, point: plainPoint(location), cityName, address: province + city + district + address },
    }))
  return { cityName, places }
}
