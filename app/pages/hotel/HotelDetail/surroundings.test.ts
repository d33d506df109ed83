import { expect, it } from 'vitest'
import { createMapApi } from '@host/map'
import { wayFinder } from './surroundings'

it.each([
  [1500, '步行距离1.50公里 20分钟'],
  [2500, '驾车距离2.50公里 5分钟'],
])('finds the way to a place %i metres away', async (distance, text) => {
  const api = createMapApi()
  api.plugin(['AMap.Walking', 'AMap.Driving'], () => {})
  const map = new api.Map(document.createElement('div'), { zoom: 14 })
  const findWay = wayFinder({ api, map, markers: new Set() }, [116, 40])
  const location = { lng: 116, lat: 40 + distance / 111_195 }
  expect(await findWay({ name: '公园', address: '', location, distance })).toMatchObject({ text })
})
