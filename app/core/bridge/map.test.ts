/*
 * Takes one loader through two failures to a success, which works only because a failed load isn't
 * kept.
 */
import { expect, it, vi } from 'vitest'
import { mapApiLoader, type MapApi } from './map'

it('says why there is no map, and tries again later', async () => {
  await expect(mapApiLoader.load('AMap.Geocoder')).rejects.toThrow('地图服务未开通')

  vi.useFakeTimers()
  window.AMap = { plugin: () => {} } as unknown as MapApi
  // The expectation is attached before the clock moves, so the rejection at 15 seconds already has
  // a handler.
  const offline = expect(mapApiLoader.load('AMap.Geocoder')).rejects.toThrow('请检查网络后重试')
  await vi.advanceTimersByTimeAsync(15_000)
  await offline
  vi.useRealTimers()

  window.AMap.plugin = (_names, ready) => ready()
  expect(await mapApiLoader.load('AMap.Geocoder')).toBe(window.AMap)
})
