/*
 * Checks the texts that the refund and change lists show for states, fees and times. Most cases
 * put the newer and the classic wording of one record side by side, since the two differ on
 * purpose and share helpers: a change to a shared helper can move both. The app is started before
 * each test, and its user's configuration supplies what a ticket lacks, such as the standard
 * management fee of 20.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { startApp } from '@host/testing'
import type { Application, Ticket, TrainPassenger } from '@/core/records/ticket'
import { useLoginStore } from '@/core/stores/login'
import { classicFeeLines } from './classicFees'
import { flightFeeRows, trainCardFeeRows, trainFeeRows, type FeeRow } from './fees'
import { classicFlightStateText, classicTrainStateText, flightStateText, trainStateText } from './states'
import { chooseApplication } from './tickets'
import { classicDuration, stopDuration, tripTimes } from './times'

beforeEach(() => void startApp())

/**
 * Joins the rows into one text, so that a comparison covers titles, amounts and order at once.
 */
const line = (rows: FeeRow[]) => rows.map(({ title, amount }) => title + amount).join(' ')
/**
 * Each entry has the type "3" that a double booking needs, so the number of fees decides whether
 * it counts as one.
 */
const history = (...fees: number[]) => fees.map((refundFee) => ({ operType: '3', refundFee }))

describe('states', () => {
  // The state "4" belongs to changes and leaves the refund list silent. "7" reads as changed, or
  // as changeable once the list is filtered to open tickets.
  it.each([
    ['9', 'refund', false, '可退票', '可退票'],
    ['10', 'refund', false, '申请退票中', '申请中'],
    ['3', 'refund', false, '取消退票中', '申请取消退票中'],
    ['4', 'refund', false, '', ''],
    ['7', 'change', false, '已改签', '已改签'],
    ['7', 'change', true, '可改签', '可改签'],
    ['5', 'change', false, '取消改签中', '申请取消改签中'],
  ] as const)('of a flight in %s on the %s list', (bcAppStatus, type, onlyOpen, newer, classic) => {
    expect(flightStateText({ bcAppStatus }, type, onlyOpen)).toBe(newer)
    expect(classicFlightStateText({ bcAppStatus }, type, onlyOpen)).toBe(classic)
  })

  // On the refund list a changed ticket, "8", counts as issued, and so it does on a change list
  // that shows only open ones.
  it.each([
    ['8', 'refund', false, '已出票', '已出票'],
    ['10', 'refund', false, '已退票未退款', '已退票未退款'],
    ['8', 'change', false, '已改签', '已改签'],
    ['8', 'change', true, '已出票', '已出票'],
    ['7', 'change', false, '取消改签中', '申请取消改签中'],
  ] as const)('of a train in %s on the %s list', (trainBCStatus, type, onlyOpen, newer, classic) => {
    expect(trainStateText({ trainBCStatus }, type, onlyOpen)).toBe(newer)
    expect(classicTrainStateText({ trainBCStatus }, type, onlyOpen)).toBe(classic)
  })

  it('are silent on a flown ticket, and tell a restricted user what he may not do', () => {
    expect(flightStateText({ bcAppStatus: '0', bcSegmentVOList: [{ ticketStatus: '3' }] }, 'refund')).toBe('')
    // The restriction is set in the middle of the test: the flown ticket above is judged with the
    // user as started, the rest with the restricted one.
    useLoginStore().userVO.cfgUserLevel = '0'
    expect(flightStateText({ bcAppStatus: '2' }, 'refund')).toBe('不可退票')
    expect(trainStateText({ trainBCStatus: '8', trainChangedTktPO: { price: 1 } }, 'change')).toBe('不可改签')
    // An empty changed ticket doesn't count as a change, so even the restricted user sees the
    // ordinary state.
    expect(trainStateText({ trainBCStatus: '0', trainChangedTktPO: {} }, 'change')).toBe('已出票')
  })
})

// The number is the place of the expected application. After operation "3" it is the second, even
// where a third follows; after "17" it is the first, though the list is the same.
it.each<[Application[], string, number]>([
  [[{ dealBOperFee: 0 }, { dealBOperFee: 50 }, { dealBOperFee: 70 }], '3', 1],
  [[{ dealBOperFee: 0 }, { dealBOperFee: null }, {}], '3', 1],
  [[{ dealBServiceFee: 5 }, {}], '3', 1],
  [[{ dealBServiceFee: 5 }, {}], '17', 0],
])('chooses among the applications %j after operation %s', (applications, operType, place) => {
  // Compares by identity, since an equal copy or another empty application would otherwise pass.
  expect(chooseApplication({ bcOperHistoryVOList: [{ operType }] }, applications)).toBe(applications[place])
})

describe('fees', () => {
  const refunded = (bcApplyInfo: Application['bcApplyInfo'], more: Ticket = {}): Ticket => ({
    bcAppStatus: '2',
    bcApplyInfoVOList: [{ bcApplyInfo }],
    ...more,
  })
  // The handling fee of 0 is what separates the lists: the newer one drops it, the classic one
  // shows 0.00, and both look for a twin entry in the history.
  const free = { dealBServiceFee: 12.5, dealBOperFee: 0, dealBRealPrice: 980 }

  // Two history entries are too few for a double booking, so 150 appears only with the third. A
  // management fee of 0 is hidden in one list and shown in the other. In state "1" only the
  // classic list has a line already, with the standard 20.
  it.each([
    [
      refunded(free, { bcOperHistoryVOList: history(0, 150) }),
      '管理费用12.5 实退金额980',
      '管理费12.50 手续费0.00 实退金额980.00',
    ],
    [
      refunded(free, { bcOperHistoryVOList: history(0, 150, 0) }),
      '管理费用12.5 退票费用150 实退金额980',
      '管理费12.50 手续费150.00 实退金额980.00',
    ],
    [refunded({ dealBServiceFee: 0 }), '实退金额0', '管理费0.00'],
    [
      refunded({ autoRefundServiceFee: 5 }, { bcOperHistoryVOList: [{ operType: '17' }] }),
      '管理费用5 实退金额0',
      '管理费5.00',
    ],
    [refunded({}, { bcAppStatus: '1' }), '', '管理费20.00'],
    [refunded(free, { bcAppStatus: '0' }), '', ''],
  ])('of refund %#', (ticket, newer, classic) => {
    expect(line(flightFeeRows(ticket, 'refund'))).toBe(newer)
    expect(line(classicFeeLines(ticket, 'refund'))).toBe(classic)
  })

  // The application and its detail hold different amounts, 0.5 and 70 against 40 and 300, so the
  // result tells which of them was read.
  const changed = (from: string, to: string, more: Ticket = {}): Ticket => ({
    bcAppStatus: '6',
    bcSegmentVOList: [{ isOldSegment: '1', cabinType: from }],
    bcApplyInfoVOList: [
      {
        applySegments: [{ cabinType: to }],
        applySupplierCFee: 0.5,
        supplierUpClassFee: 70,
        bcApplyInfo: { cfee: 40, cupClassFee: 300, applyCServiceFee: 8 },
      },
    ],
    ...more,
  })

  // Only the last case is one-way with autoTktStatus "0" and reads the application's own fees.
  // There the estimate of 0.5 shows as it is in the newer list, but as 0.00 in the classic one,
  // which ignores estimates below 1. State "7" has fees only in the newer list, "4" only in the
  // classic one.
  it.each([
    [changed('Y', 'C'), '改签费用40 升舱费用300', '管理费20.00 手续费40.00 改签差价300.00'],
    [changed('C', 'Y', { bcAppStatus: '7' }), '改签费用40 舱位差价300', ''],
    [changed('Y', 'C', { bcAppStatus: '4' }), '', '管理费20.00'],
    [
      changed('Y', 'Y', { flightSegType: 'OW', autoTktStatus: '0' }),
      '管理费用8 改签费用0.5 舱位差价70',
      '操作管理费8.00 改签手续费0.00 改签差价70.00',
    ],
  ])('of change %#', (ticket, newer, classic) => {
    expect(line(flightFeeRows(ticket, 'change'))).toBe(newer)
    expect(line(classicFeeLines(ticket, 'change'))).toBe(classic)
  })

  it('of trains add up as numbers', () => {
    // The markup and errand fees are texts on purpose: joined instead of added they would give
    // 510. The price less the refund leaves a floating-point remainder, which rounding must remove
    // to show 28.1.
    const passenger: TrainPassenger = {
      trainBCStatus: '2',
      trainPrice: 553.5,
      trainRefundAmount: 525.4,
      trainRefundMarkup: '5',
      trainRefundRunErrandsFee: '10',
    }
    expect(line(trainCardFeeRows({ ticketModel: '0' }, passenger))).toBe(
      '火车票价553.5 服务费用15 退票费用28.1 实退金额525.4',
    )
    // No markup is given, so no service row appears. The difference of 22 shows because there is a
    // changed ticket.
    const moved = { trainBCStatus: '8', changeCost: 12, fee: 22, trainChangedTktPO: { price: 467 } }
    expect(line(trainFeeRows({ ticketModel: '1' }, moved, 'change'))).toBe('改签费用12 差价费用22')
  })
})

it('words times over midnight', () => {
  // From 08:00 to 09:10 on the next day is 25 hours and 10 minutes, enough to tell whether a full
  // day is kept in the duration.
  const [takeoffTime, arriveTime] = ['2026-05-01T08:00+08:00', '2026-05-02T09:10+08:00'].map(Date.parse)
  // One time goes in as a text and the other as a number, and both must be understood.
  expect(tripTimes(String(takeoffTime), arriveTime)).toEqual({
    departure: '08:00',
    duration: '25h10m',
    arrivalDay: '05-02',
    arrival: '09:10',
  })
  // The classic wording leaves the full day out and keeps the remaining hour and ten minutes.
  expect(classicDuration({ takeoffTime, arriveTime })).toBe('1小时10分')
  // Clock times carry no date, so a departure earlier than the arrival means the next day: 23:50
  // to 00:20 is 30 minutes.
  expect(stopDuration({ arrivalTime: '23:50', departureTime: '00:20' })).toBe('30m')
  expect(tripTimes(null, null)).toEqual({ departure: '', duration: '', arrivalDay: '', arrival: '' })
})
