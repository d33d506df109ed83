import { expect, it } from 'vitest'
import type { HotelSearch } from '@/core/records/hotel'
import { createMapApi } from '@host/map'
import { asked, fillHotelQuery, host, openPage, startApp, tap, text, texts } from '@host/testing'

async function open() {
  startApp()
  fillHotelQuery({ multiHotelReqParams: { cityCode: 'SHA', rateLimited: 500 } })
  await openPage('/hotel/HotelMap')
}

it('says why there is no map, and searches once there is one', async () => {
  await open()
  expect(text()).toContain('地图服务未开通')
  expect(asked('searchMultiHotel')).toEqual([])
  window.AMap = createMapApi()
  await tap('重新加载')
  expect(texts('.price-pin')).toHaveLength(20)
  expect(texts('.price-pin')).toContain('¥158')
})

it('opens a hotel with the request that found it', async () => {
  window.AMap = createMapApi()
  await open()
  await tap('上海')
  await tap('杭州')
  await tap('搜索当前区域')
  const { wlocation } = asked<HotelSearch>('searchMultiHotel').at(-1)!
  expect(wlocation).toEqual({ radius: 5000, lng: expect.closeTo(120.17, 1), lat: expect.closeTo(30.26, 1) })
  await tap('¥158')
  expect(texts('.hotel-row')[0]).toContain('距 地图中心')
  await tap('¥158.9起')
  expect(asked('getSingleHotel')).toMatchObject([{ cityCode: 'HGH', rateLimited: 400, hotelCode: 'HGH1003' }])
})

it('keeps old markers after an empty search, but they open no card', async () => {
  window.AMap = createMapApi()
  await open()
  await tap('¥158')
  host.answers.searchMultiHotel = () => ({ singlehotel: [] })
  await tap('搜索当前区域')
  await tap('¥158')
  expect(texts('.price-pin')).toHaveLength(20)
  expect(texts('.hotel-row')).toEqual([])
})
