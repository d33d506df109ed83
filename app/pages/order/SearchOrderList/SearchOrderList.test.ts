import {
  aFlightItem,
  aJourney,
  asked,
  aSegment,
  fill,
  openPage,
  route,
  startApp,
  tap,
  text,
} from '@host/testing'
import { expect, it } from 'vitest'
import { useOrderStore } from '@/core'
import type { JourneyRow } from '@/core/records/journey'
import { guaranteeMark, linesOf, stateLabel } from './lines'

const open = (keywords = '张伟') =>
  openPage({ name: 'SearchOrderList', query: { keywords, isInter: 'i' } }, { from: '/person' })
const lastQuery = () => asked('queryJourneyList').at(-1)

it('narrows by state, and begins another kind of journey with all states', async () => {
  await open()
  const [first] = asked('queryJourneyList')
  expect(first).toMatchObject({
    passengerName: '张伟',
    journeyType: 0,
    diEq: 'd',
    privateBookingFrontTypeEq: 1,
  })
  await tap('全部')
  await tap('审批中')
  expect(lastQuery()).toMatchObject({ currentPage: 1, privateBookingFrontTypeEq: 1, jourStateEqList: [2] })
  await tap('因公订票')
  await tap('因私订票')
  expect(lastQuery()).not.toHaveProperty('jourStateEqList')
  await tap('全部')
  expect(text()).not.toContain('已拒绝')
})

it('takes the nation of the last opened journey, and leaves when the name is gone', async () => {
  startApp()
  useOrderStore().updateOrderTypeAndState({ orderType: 2, orderState: 6, isInter: 'i' })
  await open('无名')
  expect(lastQuery()).toMatchObject({ diEq: 'i', privateBookingFrontTypeEq: 1 })
  expect(text()).toContain('没有更多了')
  await fill('旅客姓名', '')
  expect([route().path, useOrderStore().orderList]).toEqual([
    '/person',
    { isInter: 'i', privateState: 1, journeyState: 7 },
  ])
})

it('draws a transfer as one line', () => {
  const segmentVOList = [aSegment(), aSegment({ arriveCityName: '三亚' })]
  const journey = aJourney({ airItemVOList: [aFlightItem({ flightSegType: 'TS', segmentVOList })] })
  expect(linesOf(journey)).toMatchObject([{ name: '北京 → 三亚' }])
})

it.each<[JourneyRow, string, string | undefined]>([
  [
    { jourState: '6', isEndorseTicket: '1', hotelItemVOList: [{ guaranteeComfirm: 'Y' }] },
    '已改签',
    '验证成功',
  ],
  [
    { jourState: 'x', hotelItemVOList: [{ guaranteeComfirm: 'Y', hotelBookStatus: 'RES' }, {}] },
    '',
    '待验证',
  ],
  [{ jourState: '0', hotelItemVOList: [{ guaranteeComfirm: 'N' }] }, '已取消', undefined],
])('labels %o', (journey, state, guarantee) => {
  expect([stateLabel(journey), guaranteeMark(journey)]).toEqual([state, guarantee])
})
