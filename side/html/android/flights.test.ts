/*
 * Checks how flight records become the rows and details of the two Android pages, first through
 * the plain functions and then in the mounted pages. `listenAsSdk` collects what a tap asks of the
 * SDK, so the widget tests compare whole lists of requests, and an unwanted call fails them too.
 */
import { expect, it } from 'vitest'
import { openWidget, tap, text, wait } from '@host/testing'
import { listenAsSdk } from '@host/testing/flightSdk'
import DetailPage from './DetailPage.vue'
import { detailOf, flightsIn, rowOf } from './flights'
import ListPage from './ListPage.vue'

// The first two are no JSON and fail in the parser. The others parse but have no list under
// `pcont`.
it.each(['', '{', '{"pcont":{}}', '{"pflystatus":[]}'])('refuses the result page %j', (given) => {
  expect(() => flightsIn(given, 'pcont')).toThrow()
})

// The airline's code is matched with its case, so "mu5101" gets the general picture. A missing
// status counts as a delay.
it.each([
  ['MU5101', '到达', 'image/MU.png', 'normal'],
  ['mu5101', '延误', 'image/flight.png', 'delay'],
  ['9H8301', null, 'image/flight.png', 'delay'],
])('the row of %s, %s', (pflycode, pstatus, logo, mark) => {
  expect(rowOf({ pflycode, pstatus })).toMatchObject({ logo, status: { mark } })
})

// "阵雨有雷" holds the signs of both rain and thunder, and thunder wins by its earlier place in the
// table. No text means sun, an unknown text no picture.
it.each([
  ['阵雨有雷', 'image/thunder.png'],
  ['雨夹雪', 'image/snow.png'],
  ['晴转多云', 'image/cloudy.png'],
  ['大雾', 'image/fog.png'],
  ['', 'image/sunny.png'],
  ['大风', undefined],
])('the picture of the weather "%s"', (pdesc2, picture) => {
  expect(detailOf({ pdesc2 }).airports[1].weatherPicture).toBe(picture)
})

it('the list hands over the number that a row shows, and loads for one second at its end', async () => {
  await openWidget(ListPage, { rows: [rowOf({})] })
  const requests = listenAsSdk()
  await tap('----')
  expect(requests).toEqual([['sdk.go', '----']])

  // The first look comes 600 ms after the first scroll, while the second still runs. The other
  // comes at about 1200 ms, so the scroll in between must not have started the time anew.
  for (const isLoading of [true, false]) {
    window.dispatchEvent(new Event('scroll'))
    await wait(600)
    expect(text().includes('读取中请稍后。。。')).toBe(isLoading)
  }
})

it('the detail fills what is missing, and opens only a previous flight that has a number', async () => {
  // The first flight lacks `preflightno`, so a tap on its line must send nothing.
  const flights = [{}, { deptAirportChnName: '首都', preflightno: 'CA1501' }].map(detailOf)
  await openWidget(DetailPage, { flights })
  const requests = listenAsSdk()
  await tap('>>', { nth: 0 })
  await tap('>>', { nth: 1 })
  expect(requests).toEqual([['sdk.go', 'CA1501']])
  expect(text()).toMatch(/-- --历史准点率:100%机型:--机龄:--.*首都机场/)
})
