/*
 * Drives the order list page in a started app: rows are given as the server's answer, controls are
 * tapped by their visible text, and the route, the shown texts and the queries sent are checked.
 * openList starts the app, sets the answer and only then opens the page, because opening already
 * asks for the list. The last case does these steps itself, as it has to fill the store in
 * between.
 */
import {
  aFlightItem,
  aHotelItem,
  aJourney,
  asked,
  aSegment,
  aTrainItem,
  controls,
  fill,
  goBack,
  goTo,
  host,
  openPage,
  route,
  startApp,
  tap,
  text,
  texts,
} from '@host/testing'
import { expect, it } from 'vitest'
import { useOrderStore } from '@/core'
import type { JourneyRow } from '@/core/records/journey'

/**
 * These items are shared by the rows of several cases, so a case should spread them and not change
 * them.
 */
const flight = { airItemVOList: [aFlightItem()] }
const hotel = { hotelItemVOList: [aHotelItem()] }
const createtime = Date.parse('2026-01-02')
/**
 * A function, so that it looks up the newest query at the moment of each check.
 */
const lastQuery = () => asked('queryJourneyList').at(-1)

async function openList(...rows: JourneyRow[]) {
  startApp()
  // The row is spread last and can override the defaults, as with journeyNo below.
  const resultList = rows.map((row) => ({ ...aJourney({ createtime, orderByOthers: '0' }), ...row }))
  host.answers.queryJourneyList = () => ({ resultList, totalPage: 1 })
  await openPage('/order/list')
}

// A deleted train or a coach doesn't make a hotel journey one of several products, so it opens
// OrderDetail-s. A lone car opens OrderDetail all the same.
it.each<[what: string, JourneyRow, page: string]>([
  ['a flight and a hotel', { ...flight, ...hotel }, 'OrderDetail'],
  ['the same abroad', { ...flight, ...hotel, di: 'i' }, 'OrderDetail-s'],
  [
    'a hotel and a deleted train',
    { ...hotel, trainItemVOList: [aTrainItem({ trainItemStatus: '0' })] },
    'OrderDetail-s',
  ],
  ['a hotel and a coach', { ...hotel, coachItemVOList: [{}] }, 'OrderDetail-s'],
  ['a car', { carItemVOList: [{ carItemStatus: '1' }] }, 'OrderDetail'],
])('opens %s in its detail', async (_, row, page) => {
  await openList(row)
  await tap('计划中')
  // The rows set no journeyNo, so the 7 comes from the builder; orderByOthers comes from openList.
  expect(route()).toMatchObject({ name: page, query: { routeParams: '{"id":7,"orderByOthers":"0"}' } })
})

it('shows each direction, marks violations of business trips only, and leaves out journeys without items', async () => {
  const back = aSegment({
    takeoffAirprotName: '虹桥国际机场',
    takeoffTerminal: 'T2',
    arriveAirportName: '大兴机场',
  })
  const item = aFlightItem({
    jourType: 'RT1',
    segmentVOList: [aSegment(), back],
    contrPolicy: '1',
    parGuestname: '张伟,刘洋',
  })
  // Journey 9 has just a coach and a flight with lowestType '1'; neither counts as an item to
  // show, so only two buttons are expected.
  await openList(
    { airItemVOList: [item], hasRefundOrChange: true },
    { journeyNo: 8, airItemVOList: [item], privateBookingType: '2' },
    { journeyNo: 9, coachItemVOList: [{}], airItemVOList: [aFlightItem({ lowestType: '1' })] },
  )
  const [business, personal, ...others] = texts('main button')
  // Each direction needs its own violation mark, and the comma between the guests turns into 、.
  expect(business).toMatch(/计划中 \(有退改\).*首都 → 虹桥.*违背.*乘机人：张伟、刘洋.*虹桥T2 → 大兴.*违背/)
  expect(personal).not.toContain('违背')
  expect(others).toEqual([])
})

it('searches among the own bookings only, and keeps the filter for the next visit', async () => {
  await openList()
  expect(text()).toMatch(/暂无订单.*仅显示近2年的订单，已经全部加载/)
  await tap('自己预订')
  await tap('他人代订')
  expect(lastQuery()).toMatchObject({ includeOrderByOthers: '1', currentPage: 1 })

  await tap('搜索订单')
  await fill('出行旅客', '张')
  await tap('火车')
  await tap('近三个月')
  await tap('搜索')
  // The range ends on the test's own day, 3 January 2026, and starts three months before it.
  const search = {
    passengerName: '张',
    journeyType: '3',
    createtimeFromEq: '2025-10-03',
    createtimeToEq: '2026-01-03',
  }
  // 他人代订 was chosen before, yet the search goes back to '0', and the switch between the two is
  // hidden while a filter is set.
  expect(lastQuery()).toMatchObject({ ...search, includeOrderByOthers: '0' })
  expect(controls()).not.toContain('自己预订')

  await goTo('/outside')
  await goBack()
  expect(lastQuery()).toMatchObject(search)
  // The button now carries the filter as its text; resetting and searching again brings back the
  // plain button and the switch.
  await tap('张，火车，近三个月')
  await tap('重置')
  await tap('搜索')
  expect(controls()).toEqual(expect.arrayContaining(['搜索订单', '自己预订']))

  // Choosing the state that is already set must not ask the server again, so the number of queries
  // stays the same.
  const { length } = asked('queryJourneyList')
  await tap('所有状态')
  await tap('所有状态')
  expect(asked('queryJourneyList')).toHaveLength(length)
})

it('takes the product from the address, and drops a range that counted back from another day', async () => {
  startApp()
  // The store is filled before the page opens, as if left from an earlier visit. The start date is
  // dropped, the state is kept and goes out as a number in a list.
  useOrderStore().COMMIT_ORDER_FILTER_PARAMS({ createtimeFromEq: '2025-12-02', orderState: '6' })
  await openPage('/order/list?journeyType=2')
  // Looks at the first query, so the right filter has to be there from the start and not come with
  // a second request.
  expect(asked('queryJourneyList')[0]).toMatchObject({
    journeyType: '2',
    createtimeFromEq: '',
    jourStateEqList: [6],
  })
})
