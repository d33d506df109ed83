/*
 * Checks what leaves the flight-status pages: requests to the shell, by address on one platform
 * and by a native call on the other, and analytics events sent through `fetch`.
 */
import { expect, it, vi } from 'vitest'
import { listenAsSdk } from '@host/testing/flightSdk'
import { settings } from '../settings'
import { sendRequest } from './bridge'
import { track } from './tracker'

// The last case differs from the first only by a capital letter, and must neither navigate nor
// call anything.
it.each([
  [
    'iphone',
    'quillmarsdk://flightstatus.search/byFlightNo?flightno=CA1515&dep=PEK&arr=SHA&airline=中国国航',
    [],
  ],
  ['android', '', [['go', 'CA1515', 'PEK', 'SHA']]],
  ['iPhone', '', []],
])('a request on "%s" takes its own way', (platform, address, calls) => {
  const requests = listenAsSdk()
  // A plain object in place of the real location records the address without a navigation.
  vi.stubGlobal('location', { href: '' })
  sendRequest(platform, 'flight', 'CA1515', 'PEK', 'SHA', '中国国航')
  expect([location.href, requests]).toEqual([address, calls])
})

it('an event leaves after the current task, only with an address, and fails in silence', async () => {
  const send = vi.spyOn(globalThis, 'fetch').mockRejectedValue(new Error('offline'))
  document.cookie = 'cna=b7Qx'
  track('Page', 'FlightBoardDetail')
  // Set only after the first event, which therefore has nowhere to go. The single call expected
  // below must be the button's.
  settings.analyticsUrl = 'https://log.example/hit'
  track('Button', 'FlightBoardDetail', 'Follow')
  // Nothing may be sent while the current task runs, so this check has to stand before the first
  // `await`.
  expect(send).not.toHaveBeenCalled()

  await vi.waitFor(() => expect(send).toHaveBeenCalledOnce())
  expect(Object.fromEntries((send.mock.calls[0][0] as URL).searchParams)).toEqual({
    id: '9199',
    event: 'Button_FlightBoardDetail_Follow',
    url: location.href,
    cna: 'b7Qx',
  })
})
