import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { useHotelStore } from '@/core/stores/booking'
import { jsMethod } from './entries'
import { locateInPage } from './location'
import type { MapApi } from './map'

const address = { pois: [], addressComponent: { city: '北京市' }, formattedAddress: '望京东路8号' }
const position = { lng: 116.48, lat: 39.99 }

let status = ''
const located = () => useHotelStore().hotelParams.AMapLocation

beforeEach(() => {
  setActivePinia(createPinia())
  status = 'complete'
  window.AMap = {
    plugin: (_names, ready) => ready(),
    Geolocation: class {
      getCurrentPosition: InstanceType<MapApi['Geolocation']>['getCurrentPosition'] = (answer) =>
        answer(status, { ...address, position })
    },
    Geocoder: class {
      getAddress: InstanceType<MapApi['Geocoder']>['getAddress'] = (_point, answer) =>
        answer(status, { info: 'OK', regeocode: address })
    },
  }
})

it.each([
  ['in a browser', locateInPage],
  ['from the shell', () => jsMethod.setLocation({ state: '1', longitude: '116.48', latitude: '39.99' })],
])('finds the address %s', async (_, locate) => {
  void locate()
  await vi.waitFor(() => expect(located()).toEqual({ ...address, position }))
  status = 'error'
  void locate()
  await vi.waitFor(() => expect(located()).toEqual({ state: '0' }))
})

it('knows at once when the shell found nothing', () => {
  jsMethod.setLocation({ state: 0 })
  expect(located()).toEqual({ state: '0' })
})
