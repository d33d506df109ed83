/** What the two pickers share. */
import {
  currentVisit,
  liftMaskWith,
  router,
  showLoadingIndicator,
  stillOnPage,
  useCarStore,
  type MapApi,
  type MapPoint,
} from '@/core'
import type { CarPoint, CarType } from '@/core/records/car'
import type { End } from './services'

/** Gives the function that takes the user's point, drops the chosen car and leaves the picker, once. */
export function usePointChoice(type: CarType, end: End) {
  const store = useCarStore()
  let isTaken = false

  return (point: CarPoint) => {
    if (isTaken) return
    isTaken = true
    store.COMMIT_CAR_PARAMS({ ...store.carParams[type], [end]: point, carInfo: null }, type)
    router.back()
  }
}

/** Waits under the loading mask. Mask and flow end with the page, as those of a server call do. */
export function waitForMap<T>(wait: Promise<T>) {
  showLoadingIndicator()
  return stillOnPage(wait).finally(liftMaskWith(currentVisit()))
}

/** The provider's own points have methods and further fields, and ours travel as JSON. */
export const plainPoint = ({ lng, lat }: MapPoint): MapPoint => ({ lng, lat })

const longestSearch = 15_000

/** Where the first place lies that the provider finds. Nothing when it finds none, or keeps silent. */
export const searchPlace = (
  api: MapApi,
  keyword: string,
  options: ConstructorParameters<MapApi['PlaceSearch']>[0],
) =>
  new Promise<MapPoint | undefined>((resolve) => {
    setTimeout(resolve, longestSearch, undefined)
    new api.PlaceSearch(options).search(keyword, (_status, result) => {
      const places = typeof result === 'object' && result?.info === 'OK' ? result.poiList?.pois : undefined
      resolve(places?.[0]?.location)
    })
  })
