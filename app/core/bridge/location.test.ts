/*
 * Runs both ways of finding an address, in the page and through `jsMethod.setLocation`, against
 * one fake map, and reads the outcome from the hotel store. Every test gets a new store, while the
 * fake map and its `device` last for the whole run.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { watch } from 'vue'
import { createMapApi, deviceAt } from '../../../host/map'
import { useHotelStore } from '@/core/stores/booking'
import { jsMethod } from './entries'
import { locateInPage } from './location'

const sea = { lng: 150, lat: 0 }
const device = { ...deviceAt }
window.AMap = createMapApi(device)

const located = () => useHotelStore().hotelParams.AMapLocation

beforeEach(() => setActivePinia(createPinia()))

it.each([
  ['in a browser', locateInPage],
  [
    'from the shell',
    () => jsMethod.setLocation({ state: '1', longitude: String(device.lng), latitude: device.lat }),
  ],
])('finds the address %s', async (_, locate) => {
  for (const [point, address] of [
    [deviceAt, { addressComponent: { province: '北京市' }, position: deviceAt, pois: expect.any(Array) }],
    [sea, { state: '0' }],
  ] as const) {
    // Moves the device in place, because the fake map was built around this object. The sea comes
    // second, so the failure has to replace an address already found.
    Object.assign(device, point)
    void locate()
    await vi.waitFor(() => expect(located()).toMatchObject(address))
  }
})

it('tells the page at once of every failure, also of the second in a row', () => {
  const tell = vi.fn()
  // With the default flush the watcher would run later, and the count checked right after each
  // call would still be 0.
  watch(located, tell, { flush: 'sync' })
  for (let calls = 1; calls <= 2; calls++) {
    jsMethod.setLocation({ state: 0 })
    expect(tell).toHaveBeenCalledTimes(calls)
  }
  expect(located()).toEqual({ state: '0' })
})
