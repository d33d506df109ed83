/*
 * Runs the order operations against a mocked host and a page made of spies, then checks which
 * requests were sent, which dialogs appeared and where the user ended up. Server answers are set
 * before the operation starts, and `passes` tells whether it ran through or was stopped on the
 * way. The tables pair a journey, and where needed a configuration or server answer, with the
 * expected branch. The last cases cover the neighbouring rules on changes, hotel cancelling and
 * cars for a flight.
 */
import {
  aFlightItem,
  aHotelItem,
  aJourney,
  answerDialogs,
  asked,
  aTrainItem,
  dialogs,
  host,
  passes,
  route,
  startApp,
} from '@host/testing'
import { expect, it, vi } from 'vitest'
import { useRefundStore } from '@/core/stores/refund'
import type { HotelItem, JourneyVO } from '@/core/records/journey'
import type { PaymentConfig } from '@/services/orgConfig'
import { flightToCarRows } from './flightToCar'
import { hotelCancelKind } from './hotelCancel'
import { applyCancelOrder, auditOrder, cancelOrder, commitOrder, payOrder } from './operations'
import { changeOrder } from './refundChange'

/**
 * Made anew for each case, so that call counts don't carry over.
 */
const aPage = () => ({
  reload: vi.fn(),
  openSubmitForm: vi.fn(),
  openApprovalForm: vi.fn(),
  keepPayConfig: vi.fn(),
  // The same password is expected again in the `submitOrder` request.
  askPayPwd: async () => '246810',
})
const flying = (fields: JourneyVO = {}) =>
  aJourney({ jourState: '1', airItemVOList: [aFlightItem()], ...fields })
/**
 * The explicit undefined is needed: spread into `flying`, it overrides the default flight, which
 * would otherwise make this a journey with tickets.
 */
const hotelOnly = { airItemVOList: undefined, hotelItemVOList: [aHotelItem()] }
/**
 * A flight goes by the history entry with `toState` "1", a journey without flights by `jourState`
 * "3" plus a history that isn't empty. This fixture meets both.
 */
const approved = { jourState: '3', apvHistoryVOList: [{ toState: '1' }] }

it('cancels a lone ride at its provider, after telling the fee', async () => {
  startApp()
  host.answers.updateOrderCarStatus = () => ({ cancelFee: 12.5 })
  const page = aPage()
  const carItemVOList = [{ carItemId: 3, journeyNo: 7, resStatus: 'DIS', vendorCode: 'DD' }]
  expect(await passes(cancelOrder(aJourney({ jourState: '1', carItemVOList }), page))).toBe(true)
  // Index 0 is the general question; the fee of 12.5 can only be told in the second one, written
  // with two decimals.
  expect(dialogs()[1]).toContain('取消费：12.50元')
  // The fee is queried before the cancelling request. Were the order reversed, the user would
  // learn the fee too late.
  expect(asked('updateOrderCarStatus').map(({ orderOperation }) => orderOperation)).toEqual([
    'FEE_CAN_Q',
    'CAN',
  ])
  // A lone ride is cancelled through the car service alone, without a request for the journey
  // itself.
  expect(asked('cancelJourney')).toEqual([])
  expect(page.reload).toHaveBeenCalledOnce()
})

// Code "1" stops with an alert before anything is applied for, "0" asks first and goes on, and "2"
// goes on without a word. The closing message thus appears only for the last two.
it.each([
  ['1', ['不可取消']],
  ['0', ['不可取消', '您已申请取消7的行程']],
  ['2', ['您已申请取消7的行程']],
])('applies to cancel a flight as the check %s allows', async (validateCode, said) => {
  startApp()
  host.answers.validateApplyCancel = () => ({ validateCode, validateMsg: '不可取消' })
  host.answers.applyCancel = () => true
  await passes(applyCancelOrder(flying(), aPage()))
  expect(dialogs()).toEqual(said)
})

// `questions` counts the ticketing confirmations. A row without `needsPay` expects a direct
// submission; a row with it expects the form, opened with that value. A null pay state becomes an
// empty string, which isn't among the settled ones, so that flight still needs payment, while "n"
// rules payment out.
it.each<[what: string, JourneyVO, questions: number, needsPay?: boolean]>([
  ['an approved flight', approved, 1],
  ['a private flight', { privateBookingType: '2' }, 1],
  ['an approved hotel', { ...approved, ...hotelOnly }, 0],
  ['a rejected flight', { apvHistoryVOList: [{ toState: '2' }], airItemPayStatus: 'n' }, 0, false],
  ['a flight without a pay state', { airItemPayStatus: null }, 0, true],
  ['a hotel that is paid on the spot', hotelOnly, 0, false],
])('submits %s at once or through the form', async (_, fields, questions, isNeedPayOrder) => {
  startApp()
  host.answers.submitOrder = () => true
  const page = aPage()
  await passes(commitOrder(flying(fields), page))
  const isDirect = isNeedPayOrder === undefined
  expect(dialogs().filter((said) => said.includes('机票一经提交'))).toHaveLength(questions)
  expect(asked('submitOrder')).toEqual(
    isDirect ? [{ journeyNo: '7', needMailPassenger: 1, payPwd: '246810' }] : [],
  )
  expect(page.openSubmitForm.mock.calls).toMatchObject(isDirect ? [] : [[{ isNeedPayOrder }]])
})

// Rows follow the order of the checks in `payOrder`: no configuration, payment kind "0", a
// configuration for private journeys only, and then the ways to pay. A platform list with one
// entry is enough without `alipayMentType`, and a private journey skips the form even while
// planned.
it.each<[PaymentConfig | null, JourneyVO, outcome: string]>([
  [null, {}, '只能线下处理'],
  [{ alipayMentType: '0' }, {}, 'WEB端'],
  [{ alipayMentType: '1', privateBookingType: '2' }, {}, '在线支付配置未设置'],
  [{ alipayMentType: '1' }, {}, 'form'],
  [{ platformPayConfigList: [{}] }, { jourState: '3' }, 'OrderPay'],
  [{ alipayMentType: '1' }, { privateBookingType: '2' }, 'OrderPay'],
  [{}, {}, '只能线下处理'],
])('pays with %j for %j: %s', async (config, fields, outcome) => {
  startApp()
  host.answers.queryOnlinePayment = () => config
  const page = aPage()
  await passes(payOrder(flying(fields), page))
  // The form wins, then the first dialog, and only if neither came up does the route's name count.
  expect(page.openSubmitForm.mock.calls.length ? 'form' : (dialogs()[0] ?? route().name)).toContain(outcome)
})

it('sends no train for approval at night', async () => {
  startApp({ now: '2026-01-03T23:30+08:00' })
  host.answers.trainValidateTime = () => false
  const page = aPage()
  expect(await passes(auditOrder(aJourney({ trainItemVOList: [aTrainItem()] }), page))).toBe(false)
  // `auditOrder` awaits the train check before it opens the form, so a failed check leaves the
  // form closed.
  expect(page.openApprovalForm).not.toHaveBeenCalled()
})

it('hands a change over only when the restricted user accepts the clash with his hotel', async () => {
  startApp({ userVO: { cfgUserLevel: '0' } })
  host.answers.marlundRebookTips = () => '1'
  // The dialog with this text is declined here; the later call without arguments lets it be
  // accepted.
  answerDialogs('有冲突')
  expect(await passes(changeOrder(flying()))).toBe(false)
  // Still empty, because the store is filled only after the confirmation.
  expect(useRefundStore().fromOrderDetail).toEqual({})
  answerDialogs()
  await passes(changeOrder(flying()))
  expect(useRefundStore().fromOrderDetail).toMatchObject({
    journeyNO: 7,
    hasFlight: [{}],
    hasTrain: undefined,
  })
  expect(route().name).toBe('AlertList')
})

it.each<[JourneyVO, HotelItem, kind?: string]>([
  [{ jourState: '1' }, { hotelBookStatus: 'RCM' }, 'order'],
  [{ jourState: '1', orderByOthers: '1' }, {}, undefined],
  [{ jourState: '1' }, { hotelSource: '3' }, undefined],
  [{ jourState: '6' }, { hotelBookStatus: 'RCM' }, undefined],
  [{ jourState: '6' }, { paymentMethod: 'S' }, undefined],
  [{ jourState: '6', orderByOthers: '1' }, { hotelSource: '3' }, 'room'],
])('in %j cancels the hotel %j as %s', (journey, hotel, kind) => {
  // The row's hotel is spread after "CON", so a row that names no status is tested with "CON".
  expect(hotelCancelKind(aHotelItem({ hotelBookStatus: 'CON', ...hotel }), journey, {})).toBe(kind)
})

it('offers a car to the first flight of a transfer and from the second, each on its own day', () => {
  const flight = { marketAirline: 'CA', marketFltNo: '1234' }
  const takeoffTime = Date.parse('2026-01-05T22:00+08:00')
  // In UTC this is still 23:00 on 5 January, so the expected date of 6 January holds only if the
  // day is taken in local time at +08:00.
  const nextMorning = Date.parse('2026-01-06T07:00+08:00')
  // Only the first segment has `delivery` "1", and its offer is the one expected not to be open.
  const segmentVOList = [
    { ...flight, segmentId: 1, takeoffTime, takeoffCityName: '北京', delivery: '1' },
    { ...flight, segmentId: 2, takeoffTime: nextMorning, marketFltNo: '5678', arriveCityName: '三亚' },
  ]
  expect(flightToCarRows({ flightSegType: 'TS', segmentVOList })).toMatchObject([
    {
      offers: [
        {
          text: '北京送机',
          isOpen: false,
          query: { airLineCode: 'CA1234', segmentId: '1', takeoffDate: '2026-01-05' },
        },
        {
          text: '三亚接机',
          isOpen: true,
          query: { airLineCode: 'CA5678', segmentId: '2', takeoffDate: '2026-01-06' },
        },
      ],
    },
  ])
})
