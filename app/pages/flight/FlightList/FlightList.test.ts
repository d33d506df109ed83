/*
 * Runs the flight list page against a simulated host and checks both what it shows and what it
 * asks for. Each test puts a trip in the flight store, opens the page through `open`, and then
 * reads the rows, the host's recorded requests or the route. Failures, delays and odd answers must
 * be set on the host before the page opens or asks again, since the search starts with the page.
 * The later groups cover approval forms, where a train search goes first, and round trips found in
 * pairs.
 */
import { type VueWrapper } from '@vue/test-utils'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { useFlightStore, useLoginStore } from '@/core'
import type { FlightParams } from '@/core/records/flight'
import { getLocalData } from '@/data'
import { DateNav, List } from '@/lib'
import {
  aFareGroup,
  dialog,
  dialogs,
  host,
  openPage,
  route,
  settle,
  startApp,
  tap,
  wait,
} from '@host/testing'

const trip: FlightParams = {
  queryFlightType: '1',
  privateBook: '1',
  depCityInfo: { name: '北京', code: 'BJS' },
  arriveCityInfo: { name: '上海', code: 'SHA' },
  depDate: '2026-01-06',
  returnDate: '2026-01-08',
}

let page: VueWrapper

beforeEach(() => {
  // Frame callbacks become 16 ms timers, and the timer's id is returned as a number because
  // callers expect a numeric handle.
  vi.spyOn(window, 'requestAnimationFrame').mockImplementation((run) => Number(setTimeout(run, 16)))
  startApp()
})

/**
 * The copy keeps fields that the page adds, such as `solutionGroupVOList`, from ending up in the
 * shared `trip` and so in the next test.
 */
async function open(params: FlightParams = trip, query = '') {
  useFlightStore().COMMIT_FLIGHT_PARAMS({ ...params })
  page = await openPage(`/flight/flightList${query}`)
}

const list = () => page.getComponent(List)
const rows = () => page.findAll('.flight-item')
/**
 * Keeps the last part of the path up to its first dot, so a URL that ends in `/queryCabin.json`
 * would give `queryCabin`.
 */
const operations = () => host.requests.map(({ url }) => url.split('/').at(-1)?.split('.')[0])
const lastFields = () => host.requests.at(-1)!.data!.requestObject

it('shows twenty direct flights at a time, and every transfer', async () => {
  host.trouble('queryFlightCompressed', { slow: 2000 })
  await open()
  expect(rows()).toHaveLength(0)
  await wait(3000)
  // The search finds 52 direct flights and 8 transfers. The list therefore grows from 20 to 40 to
  // 52, while the page as a whole has 28, 48 and 60 rows.
  for (const count of [20, 40, 52]) {
    expect(list().findAll('.flight-item')).toHaveLength(count)
    expect(rows()).toHaveLength(count + 8)
    list().vm.$emit('load')
    await settle()
  }
  expect(list().props('finished')).toBe(true)
})

it('shows the flights of the new day only, also while an older search is under way', async () => {
  // The first search takes five seconds and the second has no delay, so the older answer comes in
  // last. After the wait the first row must still belong to Guangzhou, the later destination.
  host.trouble('queryFlightCompressed', { slow: 5000 })
  await open()
  host.trouble('queryFlightCompressed')
  await open({ ...trip, arriveCityInfo: { name: '广州', code: 'CAN' }, depDate: '2026-01-07' })
  await wait(5000)
  expect(rows()[0].text()).toContain('白云机场')
  expect(lastFields()).toMatchObject({ departureDate: '2026-01-07' })
})

// The return day of 01-01 lies before the departure on 01-06, and the page is expected to search
// 01-07 in its place. Tapping 01-07 then asks nothing, as that day is already shown, so the two
// requests are the opening one and the one for 01-09.
it('searches the day that is chosen, and only then', async () => {
  await open(
    { ...trip, fakeRT: true, returnDate: '2026-01-01', selSolutionGroupVOList: [aFareGroup(1)] },
    '?segIndex=1',
  )
  const strip = page.getComponent(DateNav)
  expect(strip.props()).toMatchObject({ minDate: '2026-01-06', maxDate: '2026-07-06' })
  expect(lastFields()).toMatchObject({ departureDate: '2026-01-07', departureCode: 'SHA' })

  await tap('01-07')
  await tap('01-09')
  expect(operations()).toEqual(['queryReturnFlightCompressed', 'queryReturnFlightCompressed'])
  expect(lastFields()).toMatchObject({ departureDate: '2026-01-09' })
  expect(useFlightStore().flightParams).toMatchObject({ depDate: '2026-01-06', returnDate: '2026-01-09' })
})

it('says that there are no flights, and offers to ask again after a failure', async () => {
  host.trouble('queryFlightCompressed', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await open()
  expect(dialog()).toBe('系统繁忙')
  await tap('确认')
  expect(page.get('main').text()).toBe('暂无可预定航班重新查询')
  // The second attempt succeeds but finds nothing. The text must then lose the button for another
  // try, which belongs to a failed search alone.
  host.answers.queryFlightCompressed = () => ({})
  host.trouble('queryFlightCompressed')
  await tap('重新查询')
  expect(page.get('main').text()).toBe('暂无可预定航班')
})

it('hands the cabins of the tapped flight on, and keeps what was found for each leg', async () => {
  // `openCabinChoice` stores the searches as one JSON string, and does so after the route has
  // changed. That is why the page has to settle before this is read.
  const found = async () => JSON.parse((await getLocalData<string>('allSolutionGroupVOList')) ?? '[]')
  let params: FlightParams = { ...trip, fakeRT: true }
  for (const [leg, tapped] of [0, 2].entries()) {
    await open(params, `?segIndex=${leg}`)
    await rows()[tapped].trigger('click')
    await settle()
    expect(route()).toMatchObject({ name: 'FlightCabin', query: { segIndex: `${leg}` } })
    expect(await found()).toHaveLength(leg + 1)
    // Carries the store's state into the second leg and adds a chosen fare, as the cabin page
    // would have done in between.
    params = { ...useFlightStore().flightParams, selSolutionGroupVOList: [aFareGroup(1)] }
  }
  const cabins = params.solutionGroupVOList!.map((group) => group.solutionVOForAppList[0])
  expect(cabins.map(({ flightVOForAppList: [flight] }) => flight.departureCity)).toEqual(['BJS', 'SHA'])
  expect(params.recommendSolutionGroupVOList).toHaveLength(2)
  expect((await found()).map((groups: unknown[]) => groups.length)).toEqual([60, 60])
})

it('lets the cabin page say that a flight has sold out', async () => {
  // With no answer for the cabins, `openCabinChoice` puts a group without fares in the leg's place
  // and still goes on to the cabin page.
  host.answers.queryCabin = () => null
  await open()
  await rows()[0].trigger('click')
  await settle()
  expect(useFlightStore().flightParams.solutionGroupVOList).toEqual([{ solutionVOForAppList: [] }])
  expect(route().name).toBe('FlightCabin')
})

describe('for an approval form', () => {
  const form = { ...trip, isFromMarlundApvOrder: true }
  const noTrains = { code: 'BIZ_YEETRAIN_NO_QUERY_RESULT', text: '无车次' }

  // Both train searches, direct and with a change, must come back without a result before the page
  // stops. No flight search may follow.
  it('sells flights only where trains can be compared', async () => {
    host.trouble('queryTickets', noTrains)
    host.trouble('queryTransferTickets', noTrains)
    await open(form)
    expect(dialogs()).toEqual(['未查询到火车，无法进行比价计算'])
    expect(operations()).toEqual(['queryTickets', 'queryTransferTickets'])
  })

  // In the first case one of the two train searches fails for another reason, which doesn't prove
  // that there are no trains, so flights are searched. In the second, `hasMarlundAirBook` skips
  // the trains altogether.
  it.each([
    [form, ['queryTickets', 'queryTransferTickets', 'queryFlightCompressed']],
    [{ ...form, hasMarlundAirBook: true }, ['queryFlightCompressed']],
  ])('goes on in any other case: %o', async (params, expected) => {
    host.trouble('queryTickets', noTrains)
    host.trouble('queryTransferTickets', { code: 'BIZ_BUSY' })
    await open(params)
    await wait(5000)
    expect(operations()).toEqual(expected)
  })
})

describe('a round trip', () => {
  beforeEach(() => {
    // `listKind` returns `roundTrip` only with this preference; without it a round trip that isn't
    // split into two one-ways has no list.
    useLoginStore().userVO.corpPrefConfig!.showRTFlight = '1'
  })

  it('is found in pairs, and chosen without another question', async () => {
    await open({ ...trip, queryFlightType: '2' })
    expect(rows()).toHaveLength(20)
    await rows()[1].trigger('click')
    await settle()
    // One request in all: the search already brings every cabin, so the tap needs no `queryCabin`.
    // The match on arrays also checks their length, hence exactly one group with four fares.
    expect(operations()).toEqual(['queryFlightCompressed'])
    expect(host.requests[0].data).toMatchObject({ isQueryAllCabinApp: true })
    expect(useFlightStore().flightParams.solutionGroupVOList).toMatchObject([
      { solutionVOForAppList: [{ flightSegType: 'RT' }, {}, {}, {}] },
    ])
  })

  it('shows no single flights', async () => {
    // The usual answer sits on the prototype and is hidden by this own property. It is called from
    // there with the return day blanked, so the page is given flights that aren't pairs.
    host.answers.queryFlightCompressed = (fields: object, world, session) =>
      Object.getPrototypeOf(host.answers).queryFlightCompressed({ ...fields, returnDate: '' }, world, session)
    await open({ ...trip, queryFlightType: '2' })
    expect(page.get('main').text()).toContain('暂无可预定航班')
  })
})
