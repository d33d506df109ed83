/*
 * Checks the texts and choices that the order detail derives from flight, train, hotel and car
 * items and from the journey itself, by calling the functions directly without opening a page. The
 * records come from the builders of the testing module, and a case sets just the fields that
 * decide its outcome, so expectations can also rest on the builders' defaults. Facts are pairs of
 * label and value, which the lines helper joins into readable strings. The cases hold no changing
 * state in common at file level.
 */
import { aFlightItem, aHotelItem, aJourney, aSegment, aTrainItem, aUser } from '@host/testing'
import { expect, it } from 'vitest'
import type { CarItem, HotelItem, JourneyVO } from '@/core/records/journey'
import { railLinksOf } from '@/services/rules/order/costs'
import type { Fact } from '@/services/rules/order/detail/common'
import { routeLines, segmentTexts, transferText, waysOf } from './flight/routes'
import { handlingFeeFacts, itemRules, ticketDeadline } from './flight/texts'
import { chargeFacts } from './hotel/texts'
import { addEntries } from './info/additions'
import { progressOf } from './info/texts'
import { carActionOf } from './road/cars'
import { legPrices, seatRows } from './train/texts'

/**
 * Drops facts whose value is false or undefined but keeps an empty string, so a heading such as
 * "行程1:" stays in the result.
 */
const lines = (facts: Fact[]) =>
  facts.filter(([, value]) => typeof value === 'string').map((fact) => fact.join(''))

it('marks a flight that lands on another day in Shanghai, and a domestic return leg never as urgent', () => {
  // In Shanghai the flight leaves at 23:30 on 5 January and lands at 01:10 on the 6th. In UTC both
  // times fall on the 5th, so a comparison of UTC days would fail here.
  const night = { takeoffTime: Date.parse('2026-01-05T15:30Z'), arriveTime: Date.parse('2026-01-05T17:10Z') }
  const item = aFlightItem({ segmentVOList: [aSegment(night)] })
  const journey = aJourney({ approvalUrgency: '1' })
  expect(routeLines(item, journey)).toMatchObject([{ route: '北京——上海', landsLater: true, isUrgent: true }])
  // The journey is still marked urgent; only the type of the item has changed.
  expect(routeLines({ ...item, jourType: 'RT' }, journey)).toMatchObject([{ isUrgent: false }])
})

// The way back is worded differently: 回程 for RT abroad, 返程 for RT1 at home. MD just numbers its
// ways.
it.each([
  ['RT', 'i', ['去程', '回程']],
  ['MD', 'i', ['1', '2']],
  ['RT1', 'd', ['去程', '返程']],
])('titles the ways of a trip of type %s', (jourType, di, titles) => {
  // Two segments and two entries in listODAirItemVO, so there are two ways whichever list a type
  // is split by.
  const item = aFlightItem({ jourType, segmentVOList: [aSegment(), aSegment()], listODAirItemVO: [{}, {}] })
  expect(waysOf(item, di).map(({ title }) => title)).toEqual(titles)
})

it('words flying time, distance and transfer', () => {
  // The hours keep the leading zero of flytime, and a distance of -1 gives an empty text instead
  // of "-1km".
  expect(segmentTexts(aSegment({ flytime: '02:05', tpm: -1 }))).toMatchObject({
    way: { costTime: '02小时05分' },
    via: '',
  })
  // No flytime is set here, so the duration rests on the builder's defaults.
  expect(segmentTexts(aSegment({ tpm: 1178 }))).toMatchObject({
    way: { costTime: '2小时15分' },
    via: '1178km',
  })
  // The duration of the stop stands on the segment before it, and the next segment leaves from the
  // transfer city.
  const segmentVOList = [aSegment({ transferDuration: '02:30' }), aSegment({ takeoffCityName: '上海' })]
  expect(transferText({ flightSegType: 'TS', segmentVOList })).toBe('上海中转停留02h30m')
})

it("gives a low-cost airline's item its own deadline and rule text", () => {
  // lccPnr is what sets this item apart. In the rule text the first # becomes " - " while the last
  // one stays.
  const item = aFlightItem({ lccPnr: 'AB12', segmentVOList: [aSegment({ ei: '退票#不可#' })] })
  expect(ticketDeadline(item)).toBe('30分钟')
  expect(itemRules(item, 'd')).toContain('退改规定:退票 - 不可#<br/>行李规定:以航司舱位额度为准')
})

// Numbers are split at semicolons and signs at commas, then paired by place: 781 with a, 782 with
// b. Sign a has no fees and drops out, yet 782 is still called 票号2. A price of 0 counts as a fee
// and is shown.
it('keeps the number of a ticket whose forerunner has no fees', () => {
  const tickets = handlingFeeFacts(
    { ticketNumber: '781;782', tktIdSign: 'a,b' },
    { b: { dealBRealPrice: 0 } },
  )
  expect(tickets.map(lines)).toEqual([['票号2：782', '退款：¥ 0.00']])
})

it('prices a connecting train by its failed ticket, else by its seat', () => {
  // The first ticket carries the status SB and costs its own 30. The second has no status, so the
  // seat's 25 is expected and its payAmount of 40 is ignored.
  const relateRapidrailVOList = [{ status: 'SB', payAmount: 30, errorMessage: '无票' }, { payAmount: 40 }]
  const segment = aSegment({ segmentRapidrailVOList: [{ seatAmount: 25, relateRapidrailVOList }] })
  expect(railLinksOf({ segmentVOList: [segment] })).toMatchObject([
    { price: 30, error: '无票' },
    { price: 25 },
  ])
})

it('prices each leg of a train, with fewer lines for a restricted user', () => {
  // Both tickets belong to passenger 1, hence x1, and their 12 + 20 make the issued 32.00. The
  // serviceFee of 9 appears nowhere because hasServiceFee isn't '1'.
  const item = aTrainItem({
    channel: '2',
    orderStatus: '2',
    trainSegmentVOList: [{ price: 12.345, sameWayServiceFee: 5, serviceFee: 9 }, { price: 20 }],
    passengerVOList: [
      { psgParId: 1, trainPrice: 12 },
      { psgParId: 1, trainPrice: 20 },
    ],
  })
  const [first] = legPrices(item, aUser())
  expect(lines(first)).toEqual(['行程1:', '成人票：￥12.35x1', '技术服务费：￥5.00x1', '出票价格：￥32.00'])
  expect(lines(legPrices(item, aUser({ cfgUserLevel: '0' }))[0])).toEqual(['行程1:', '成人票：￥12.35x1'])
})

// "1A,2F" marks A in the first row and F in the second. The last row of the table differs from the
// first only in the grab flag, which takes all seats away.
it.each([
  ['3', '0', ['[A]BCDF', 'ABCD[F]']],
  ['0', '0', ['[A]CF', 'AC[F]']],
  ['3', '1', []],
])('draws the seats of type %s with grab flag %s', (seatType, grabTicketFlag, rows) => {
  const drawn = seatRows({ seatType, grabTicketFlag, chooseSeats: '1A,2F', passengerVOList: [{}, {}] })
  const marked = drawn.map((sides) =>
    sides.flat().map(({ letter, isChosen }) => (isChosen ? `[${letter}]` : letter)),
  )
  expect(marked.map((row) => row.join(''))).toEqual(rows)
})

// With both fees and shouldSeparateOrder '0' the line is (8 + 5) x 2 rooms = 26. The first case
// gives the plain 8, and without flags there is no line at all.
it.each<[HotelItem, string | undefined]>([
  [{ hasServiceFee: '1', hasAgentServiceFee: '0' }, '管理费：￥8.00'],
  [{ hasServiceFee: '1', hasAgentServiceFee: '1', shouldSeparateOrder: '0' }, '管理费：￥26.00'],
  [{}, undefined],
])("takes a hotel's fee by %o", (flags, line) => {
  const hotel = aHotelItem({ serviceFee: 8, agentServiceFee: 5, roomCount: 2, ...flags })
  expect(lines(chargeFacts(hotel)).find((one) => one.startsWith('管理费'))).toBe(line)
})

it.each<[CarItem, JourneyVO, string | undefined]>([
  [{ vendorCode: 'QV' }, { jourState: '1' }, '删除'],
  [{ vendorCode: 'QV' }, { jourState: '3' }, undefined],
  [{ vendorCode: 'QV' }, { jourState: '5' }, '申请取消'],
  [{ resStatus: 'STA' }, { jourState: '6' }, undefined],
  [{}, { jourState: '1', orderByOthers: '1' }, undefined],
  [{}, { jourState: '6', orderByOthers: '1' }, '取消用车订单'],
  [{ platformType: '3' }, { jourState: '1' }, '查看详情'],
])('offers for the car %o in %o: %s', (car, journey, label) => {
  // RES is put before the car's own fields, so the STA row can override it. No action at all shows
  // as an undefined label.
  expect(carActionOf({ resStatus: 'RES', ...car }, journey)?.label).toBe(label)
})

it('leaves the approval out of the progress of a private journey', () => {
  expect(progressOf({ privateBookingType: '2', jourState: '5' })).toEqual([
    { label: '1 计划', isReached: true },
    { label: '2 提交', isReached: true },
    { label: '3 完成', isReached: false },
  ])
})

it.each<[JourneyVO, string]>([
  [{}, '添加机票 添加酒店 添加火车票 添加用车'],
  [{ di: 'i' }, '添加国际机票'],
  [{ carItemVOList: [{}] }, '添加用车'],
  [{ privateBookingType: '2', hotelItemVOList: [{}] }, '添加酒店'],
  [{ jourState: '6' }, ''],
  [{ orderByOthers: '1' }, ''],
])('lets a user of the home company add to %o: %s', (fields, texts) => {
  // This user may add everything, so an entry missing from a row is due to the journey alone.
  const user = aUser({
    openCarAuth: true,
    ifShowTrainQuery: '1',
    roleVOList: [{ functions: [{ functionId: 902 }] }],
    departmentPOList: [{ corpCode: 'korhalt' }],
  })
  // State 1 is only a default here; the row with state 6 replaces it and gets no entries.
  const entries = addEntries(aJourney({ jourState: '1', ...fields }), user)
  expect(entries.map(({ text }) => text).join(' ')).toBe(texts)
})
