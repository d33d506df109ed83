/*
 * Holds the state of a map page in refs and changes it along two tracks. A start, a drag or a
 * chosen city leads to lookAround, which asks the geocoder and fills cityName and nearby. Each
 * change of keywords leads to suggestions, searched with cityName as the city. Every question
 * takes a turn from its track's counter, and its answer is used only while that turn still counts.
 */
import { onUnmounted, ref, shallowRef, watch } from 'vue'
import {
  mapApiLoader,
  stopWithAlert,
  useLatest,
  useOnce,
  type MapApi,
  type MapPoint,
  type MapView,
} from '@/core'
import type { CarPoint } from '@/core/records/car'
import { Dialog, Toast } from '@/lib'
import { searchPlace, waitForMap } from '../shared/points'
import { suggestionsOf, surroundingsOf, type Place } from './places'

const locateOptions = {
  showButton: false,
  showMarker: false,
  showCircle: false,
  enableHighAccuracy: true,
  timeout: 3000,
  panToLocation: true,
  zoomToAccuracy: true,
  getCityWhenFail: true,
  needAddress: true,
}

/** The map with what lies around its centre, and the search by keyword. */
export function useMapSearch(startsWithMap: boolean) {
  const showMap = ref(startsWithMap)
  const cityName = ref('北京')
  /** Missing until the first answer. */
  const nearby = shallowRef<Place[]>()
  const keywords = ref('')
  const suggestions = shallowRef<Place[]>([])

  // The provider's answers overtake each other.
  const askForSpot = useLatest()
  // Apart from the spot's counter, so typing doesn't discard a running look around, nor a drag the
  // suggestions.
  const askForTips = useLatest()

  // Unset until start has loaded the API, and for good if that fails, so the functions that can
  // run without it test for it.
  let map: MapView | undefined
  onUnmounted(() => map?.destroy())

  // Each letter of a keyword may fail in the same way, and one alert at a time is enough.
  const { run: tellFault } = useOnce((fault: string) => Dialog.alert(fault))

  /** Nothing where the question doesn't count any more, or the user has been told that the plug-in is missing. */
  async function loadPlugin(name: keyof MapApi, fault: string, counts: () => boolean) {
    try {
      const api = await mapApiLoader.load(`AMap.${name}`)
      return counts() ? api : undefined
    } catch (error) {
      if (counts()) void tellFault((error as Error).message || fault)
      return undefined
    }
  }

  async function start(element: HTMLElement, { point }: CarPoint) {
    try {
      const api = await waitForMap(mapApiLoader.load())
      map = new api.Map(element, { resizeEnable: true, zoom: 17 })
    } catch {
      showMap.value = false
      // This must not return normally, because the lines below take the map as set.
      await stopWithAlert('地图加载失败，请检查网络')
    }
    map!.on('dragend', () => void lookAround(map!.getCenter()))
    // The point may hold its coordinates as text: '121.49' becomes 121.49. A missing one becomes
    // NaN, which is falsy like zero, and leads to locate.
    const edited = { lng: Number(point?.lng), lat: Number(point?.lat) }
    await (edited.lng && edited.lat ? moveTo(edited) : locate())
  }

  function moveTo(spot: MapPoint) {
    map?.setCenter([spot.lng, spot.lat])
    return lookAround(spot)
  }

  async function locate() {
    const counts = askForSpot()
    const api = await loadPlugin('Geolocation', '定位错误', counts)
    if (!api) return
    new api.Geolocation(locateOptions).getCurrentPosition((status, result) => {
      if (!counts()) return
      // moveTo ends in lookAround, which takes a new turn and so ends this one.
      if (status === 'complete') return void moveTo(result.position)
      Toast('定位失败')
      if (map) void lookAround(map.getCenter())
    })
  }

  async function lookAround({ lng, lat }: MapPoint) {
    const counts = askForSpot()
    const api = await loadPlugin('Geocoder', '地址解析错误', counts)
    if (!api) return
    new api.Geocoder({ extensions: 'all' }).getAddress([lng, lat], (status, result) => {
      if (!counts()) return
      if (status !== 'complete' || !result.regeocode) return void Toast('解析地址错误')
      const found = surroundingsOf(result.regeocode)
      cityName.value = found.cityName
      nearby.value = found.places
    })
  }

  async function goToCity(city: string) {
    const counts = askForSpot()
    const api = await loadPlugin('PlaceSearch', '查询错误', counts)
    const spot = api && (await searchPlace(api, city, { city }))
    // The search can take up to 15 seconds, so the turn is checked again before the map moves.
    if (!api || !counts()) return
    if (spot) await moveTo(spot)
    else Toast('查询城市失败')
  }

  watch(keywords, async (keyword) => {
    // Taken before the test for an empty keyword, so a late answer to the former keyword can't
    // refill the emptied list.
    const counts = askForTips()
    if (!keyword.trim()) return void (suggestions.value = [])
    const api = await loadPlugin('AutoComplete', '搜索错误', counts)
    if (!api) return
    new api.AutoComplete({ city: cityName.value }).search(keyword, (_status, result) => {
      if (!counts()) return
      // The result can also be a plain string, such as the code for used-up searches tested below.
      const tips = typeof result === 'object' && result?.info === 'OK' ? result.tips : undefined
      suggestions.value = suggestionsOf(tips ?? [])
      if (!tips) Toast('搜索无结果')
      // The day's searches are used up, and the map is the only way left to a point.
      if (result === 'USER_DAILY_QUERY_OVER_LIMIT') {
        showMap.value = true
        void locate()
      }
    })
  })

  return { showMap, cityName, nearby, keywords, suggestions, start, goToCity }
}
