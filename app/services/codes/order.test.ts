/*
 * Checks the texts and tags derived from orders: state names, fare agreements, flight routes and
 * train changes. The functions are called directly with small records that hold just the fields
 * they read.
 */
import { expect, it } from 'vitest'
import {
  airItemProtocolTag,
  airRouteText,
  apvStateText,
  jourStateText,
  payStatusText,
  trainOrderStatusText,
  trainTransferText,
} from './order'

// The train lookup lowercases 'C' and finds 'c'; the payment lookup takes it as it is and finds
// nothing.
it('matches train codes in any case, payment codes exactly, and names the rest by default', () => {
  expect(trainOrderStatusText('C')).toBe('取消抢票成功')
  expect(payStatusText('C')).toBe('')
  expect(payStatusText('c')).toBe('支付成功、等待收款')
  expect([jourStateText({ jourState: 'x' }), jourStateText(), apvStateText('2')]).toEqual([
    '计划中',
    '计划中',
    '审批拒绝',
  ])
})

// The order of the checks decides when several hold. The third row meets both the 12 and the fare
// condition and gets the former's label; 120 isn't 12, so the fourth falls through to the fare.
// Without an account code the last row has no label.
it.each([
  ['官网', { accountCode: 'GP', segmentVOList: [{ fliggy: true }] }],
  ['政采', { accountCode: 'GP', issueBy: 12 }],
  ['二协', { accountCode: 'X', issueBy: '12', segmentVOList: [{ protocolType: '0' }] }],
  ['三协', { accountCode: 'X', issueBy: 120, segmentVOList: [{ protocolType: '0' }] }],
  [undefined, { issueBy: 120, segmentVOList: [{ protocolType: '0' }] }],
])('tags the fare agreement %s', (name, item) => expect(airItemProtocolTag(item).protocolVO?.name).toBe(name))

it('writes the route of a flight, and each direction of a round trip held in one item', () => {
  const out = {
    takeoffAirprotName: '北京首都国际机场',
    takeoffTerminal: 'T3',
    arriveAirportName: '上海虹桥机场',
    arriveTerminal: 'T2',
  }
  const back = { takeoffAirprotName: '上海浦东国际机场', arriveAirportName: '北京大兴国际机场' }
  const segmentVOList = [out, back]

  expect(airRouteText({ jourType: 'OW', segmentVOList: [out] }, true)).toBe('北京首都T3 → 上海虹桥T2')
  // Outside "RT1" the route runs from the first departure to the last arrival, so the stops
  // between them vanish.
  expect(airRouteText({ jourType: 'MD', segmentVOList })).toBe('北京首都 → 北京大兴')
  // For "RT1" the direction narrows the route to one segment: 'o' keeps the first, anything else
  // the last.
  expect(airRouteText({ jourType: 'RT1', segmentVOList }, false, 'o')).toBe('北京首都 → 上海虹桥')
  expect(airRouteText({ jourType: 'RT1', segmentVOList }, false, 'i')).toBe('上海浦东 → 北京大兴')
  expect(airRouteText({ jourType: 'OW' })).toBe('')
})

/**
 * The times are read in the machine's zone, which doesn't matter because only their difference is
 * used.
 */
const leg = (fromStation: string, arriveStation: string, from: string, to: string) => ({
  fromStation,
  arriveStation,
  fromTime: Date.parse(`2026-03-02T${from}`),
  arriveTime: Date.parse(`2026-03-02T${to}`),
})

// From 10:00 to 11:20 is 80 minutes, shown as 1时20分.
it('tells how long a change of trains takes and whether the station stays', () => {
  const first = leg('上海虹桥', '南京南', '08:30', '10:00')
  expect(trainTransferText([first, leg('南京南', '合肥南', '11:20', '12:20')])).toBe(
    '同站换乘 换乘时间 1时20分',
  )
  // Station names are compared exactly, so 南京南 and 南京 count as different stations.
  expect(trainTransferText([first, leg('南京', '合肥', '10:45', '12:00')])).toBe('异站换乘 换乘时间 45分钟')
})
