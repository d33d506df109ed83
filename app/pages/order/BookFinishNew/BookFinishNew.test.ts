/*
 * Checks the rules behind the page that follows a booking: which next steps a journey offers,
 * which page a step leads to, which products may be added, and how trips and cars are put into
 * rows. The functions are called directly, without opening a page. The app is started all the
 * same, because the urgent check asks the host and the menu depends on the user who is logged in.
 */
import { beforeEach, expect, it } from 'vitest'
import { useLoginStore } from '@/core'
import type { JourneyVO } from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import { host, resultOf, startApp } from '@host/testing'
import { carRows, tripsOf } from './items'
import { addMenu } from '@/services/rules/order/addMenu'
import { approvalPage, operationsOf, payPage, stepsOf } from './steps'

beforeEach(() => startApp())

/**
 * The three base journeys differ in what can be paid: a flight can, while a car and a hotel with
 * payment method "T" can't. The tables change single fields of them.
 */
const flight: JourneyVO = { airItemVOList: [{}], privateBookingType: '1', needApv: '0', di: 'd' }
const car: JourneyVO = { carItemVOList: [{}], needApv: '0', di: 'd' }
const hotel: JourneyVO = { hotelItemVOList: [{ paymentMethod: 'T' }], needApv: '0' }

// A flight without a pay status can be both submitted and paid. With "n" it can only be submitted,
// with "0" only paid, and that needs a fitting alipayMentType: "2" will do, "3" leaves no step at
// all. A private flight goes straight to payment even when needApv is "1".
it.each<[steps: string, JourneyVO, alipayMentType?: string]>([
  ['commitOption payOption', flight],
  ['auditOption', { ...flight, needApv: '1' }],
  ['commitOption', { ...flight, airItemPayStatus: 'n' }],
  ['payOption', { ...flight, airItemPayStatus: '0' }, '2'],
  ['', { ...flight, airItemPayStatus: '0' }, '3'],
  ['payOption', { ...flight, privateBookingType: '2', needApv: '1' }],
  ['commitOption', car],
  ['commitOption auditOption', { ...hotel, privateBookingType: '2', needApv: '1' }],
  ['commitOption payOption', { ...hotel, hotelItemVOList: [{ paymentMethod: 'Y' }] }],
])('offers "%s" for %j', (expected, journey, alipayMentType) => {
  const steps = stepsOf(journey, alipayMentType ? { alipayMentType } : null)
  const offered = Object.entries(steps).flatMap(([step, isOffered]) => (isOffered ? step : []))
  expect(offered.join(' ')).toBe(expected)
})

const employee = { psgParId: 10001, isTempPsg: '0' }
const urgent: JourneyVO = { ...flight, needApv: '1', passengerVOList: [employee] }

// The count of requests shows where the check ends. The mode "1" is looked at only after the host
// has answered, so it costs a request; a temporary passenger rules the approval out before one is
// sent. For a failed hotel the operations are empty, so the flag is undefined and not false.
it.each<[isUrgent: boolean | undefined, JourneyVO, requests: number, emergentApprove?: string]>([
  [true, urgent, 1],
  [false, urgent, 1, '0'],
  [false, { ...urgent, sendApvMode: '1' }, 1],
  [false, { ...urgent, passengerVOList: [employee, { psgParId: 99, isTempPsg: '0' }] }, 1],
  [false, { ...urgent, passengerVOList: [{ psgParId: 7, isTempPsg: '1' }] }, 0],
  [undefined, { ...urgent, airItemVOList: [], hotelItemVOList: [{ hotelBookStatus: 'FAILURE' }] }, 0],
])('offers urgent approval: %s, for %j', async (isUrgent, journey, requests, emergentApprove = '1') => {
  host.answers.queryIsCanSubmitApproval = () => [{ emergentApprove }]
  const operations = await resultOf(operationsOf(journey))
  expect(operations.emergencyAuditOption).toBe(isUrgent)
  expect(host.requests).toHaveLength(requests)
})

// Being private is not enough: without a payment config the same journey goes to the submission
// page, and with a config a journey that isn't private goes there too.
it('pays a private journey at once, any other after its submission', () => {
  const journey = { ...flight, journeyNo: 7, privateBookingType: '2' }
  expect(payPage(journey, { vpayFlag: '1' })).toEqual(['OrderPay', { journeyNo: 7, journeyCache: {} }])
  const submission = ['OrderSubmit', { submitParams: { orderId: 7, isNeedPayOrder: true } }]
  expect(payPage(journey, null)).toEqual(submission)
  expect(payPage({ ...journey, privateBookingType: '1' }, { alipayMentType: '1' })).toEqual(submission)
})

// A missing status can't be paid here, unlike in stepsOf, where it counts as unpaid.
it.each([
  ['0', true],
  ['n', false],
  [undefined, false],
])('lets an urgent approval with the pay status %s be paid: %s', (airItemPayStatus, isUrgencyCanPay) => {
  const [, params] = approvalPage({ ...flight, airItemPayStatus }, true)
  expect(params).toMatchObject({ apvParams: { titleText: '紧急送审', isUrgencyCanPay } })
})

// A journey of cars alone takes only more cars, an international one only flights, and a private
// one no cars. In the last row the user has no roles, and the department alone opens the trains.
it.each<[enabled: string, JourneyVO, Partial<UserVO>?]>([
  ['机票 火车票 酒店 用车', flight],
  ['用车', car],
  ['机票', { ...flight, di: 'i' }],
  ['机票 火车票 酒店', { ...flight, privateBookingType: '2' }],
  ['酒店', flight, { onlyHotelAuth: true }],
  ['', flight, { roleList: [], ifShowTrainQuery: '0' }],
  [
    '火车票',
    flight,
    {
      roleList: [],
      ifShowTrainQuery: '0',
      corpCode: 'korhalt',
      departmentPOList: [{ deptTrainPurview: '1' }],
    },
  ],
])('enables "%s" for %j and the user %j', (enabled, journey, rights) => {
  const login = useLoginStore()
  // The rights go into the user of the store itself, since isOpenedByDepartment is given only the
  // name of a field and no user.
  Object.assign(login.userVO, rights)
  const menu = addMenu(login.userVO, journey).filter(({ auth }) => auth)
  expect(menu.map(({ text }) => text).join(' ')).toBe(enabled)
})

// The transfer counts from the first takeoff to the last arrival, 8.5 hours with the hour on the
// ground. Taken one by one, "2:00" is read as hours and minutes and "330" as minutes, which gives
// 2h and 5h30m.
it('shows a transfer as one trip, and other flights one by one', () => {
  const hour = 3_600_000
  const segmentVOList = [
    { takeoffTime: 0, arriveTime: 2 * hour, arriveCityName: '上海', flytime: '2:00', tpm: 1160 },
    { takeoffTime: 3 * hour, arriveTime: 8.5 * hour, flytime: '330' },
  ]
  const times = (flightSegType: string) =>
    tripsOf({ flightSegType, segmentVOList }).map(({ costTime, via }) => [costTime, via])
  expect(times('TS')).toEqual([['8h30m', '转上海']])
  expect(times('RT')).toEqual([
    ['2h', '1160KM'],
    ['5h30m', ''],
  ])
})

// Cars 1 and 3 share the reference 1 and become one row with both names. Order 2 was created
// later, at 20 against 10, and comes first.
it('shows the cars of an order in one row, the newest order first', () => {
  const ride = (referenceId: number, createTime: number, psgName: string) => ({
    referenceId,
    createTime,
    passengerVOList: [{ psgName }],
  })
  const cars = [ride(1, 10, '张伟'), ride(2, 20, '陈静'), ride(1, 10, '刘洋')]
  expect(carRows(cars)).toMatchObject([
    { carNum: 1, names: '陈静' },
    { carNum: 2, names: '张伟 刘洋' },
  ])
})
