/*
 * Checks which buttons the foot offers and which amounts it shows, using records built by the
 * shared testing helpers. The button cases form one table: each row overrides a journey and a
 * situation, and the labels that `footerButtons` gives are compared as one string, order included.
 * The price cases run one mixed journey at two user levels, then a set of hotels whose own shares
 * may or may not be shown. The expected totals depend partly on the helpers' default amounts, so
 * changing those defaults can break these tests without any change to the rules.
 */
import { aFlightItem, aHotelItem, aJourney, aTrainItem, aUser } from '@host/testing'
import { describe, expect, it } from 'vitest'
import type { JourneyVO } from '@/core/records/journey'
import { footerButtons, type Situation } from './buttons'
import { hotelPolicyPriceTotal, hotelPriceRows, journeyPrices } from './prices'

describe('buttons', () => {
  // The payment type sits on the user here, but on the page's `payConfig` in `urgent`. Without
  // approval only the user's counts, which is why the row for the page alone ends in 提交.
  const paysInApp = { user: aUser({ onlinePaymentVO: { alipayMentType: '1' } }) }
  // Left out, the type is undefined and stands for a company with no online payment; '0' takes the
  // branch for paying on the web.
  const urgent = (alipayMentType?: string) => ({ mayBeUrgent: true, payConfig: { alipayMentType } })
  // State '4' allows cancelling, and the rows that override it with '1' lose 取消. The last two
  // fields open the urgent rows only together with `mayBeUrgent`.
  const approval = { jourState: '4', needApv: '1', sendApvMode: '0' }
  // Both kinds are needed: when `di` is 'i' the flights drop out, and the train alone must still
  // bring 改签.
  const tickets = { jourState: '6', airItemVOList: [aFlightItem()], trainItemVOList: [aTrainItem()] }
  // Pay state '2' is what adds 支付 to a booked journey. The railway row reuses this and loses only
  // the request to cancel.
  const cancellable = { jourState: '5', airItemPayStatus: '2', bcConfigPO: { cancelScheduledTrip: '1' } }

  // Each row holds the case's name, the journey's overrides, the situation's overrides and the
  // labels joined by spaces.
  it.each<[string, JourneyVO, Partial<Situation>, string]>([
    ['an offline journey', { jourState: '4' }, paysInApp, '取消 提交'],
    ['what the user pays online', { jourState: '4', airItemPayStatus: '0' }, paysInApp, '取消 支付'],
    ['what only the page would pay online', { jourState: '1', airItemPayStatus: '0' }, urgent('1'), '提交'],
    [
      'platform "n"',
      { jourState: '1' },
      { payConfig: { platformPayConfigList: [{ paymentMethod: 'n' }] } },
      '支付',
    ],
    [
      'a lone coach',
      { jourState: '4', airItemPayStatus: '0', coachItemVOList: [{}] },
      paysInApp,
      '取消 提交',
    ],
    ['a failed payment', { jourState: '1', airItemPayStatus: 'f' }, paysInApp, '支付'],
    ['a payment under way', { jourState: '1', airItemPayStatus: 'c' }, paysInApp, ''],
    ['failed hotels', { jourState: '4', hotelItemVOList: [{ hotelBookStatus: 'FAILURE' }] }, {}, '取消'],
    ["a provider's ride", { jourState: '4', carItemVOList: [{ platformType: '3' }] }, {}, '提交'],
    ['an approval', approval, {}, '取消 送审'],
    ['urgent, offline', approval, urgent(), '取消 紧急送审 送审'],
    ['urgent, not to be cancelled', { ...approval, jourState: '1' }, urgent(), '送审 紧急送审'],
    ['urgent, paid', { ...approval, airItemPayStatus: '1' }, urgent(), '紧急送审'],
    ['urgent, paid on the web', { ...approval, airItemPayStatus: '1' }, urgent('0'), '取消 紧急送审'],
    [
      'urgent, confirmed',
      { ...approval, airItemPayStatus: '0', payconfirm: '1' },
      urgent('2'),
      '取消 紧急送审',
    ],
    ['urgent, unpaid', { ...approval, airItemPayStatus: '0' }, urgent('1'), '取消 紧急送审 送审'],
    ['urgent, no way to pay', { ...approval, airItemPayStatus: '0' }, urgent(), '取消 送审 紧急送审'],
    ['approved', { jourState: '3' }, {}, '取消订单 提交'],
    ['approved, pay state null', { jourState: '3', airItemPayStatus: null }, {}, '取消订单 支付'],
    [
      'approved, a lone coach',
      { jourState: '3', airItemPayStatus: '0', coachItemVOList: [{}] },
      {},
      '取消订单 提交',
    ],
    ['approved, payment under way', { jourState: '3', airItemPayStatus: 'c' }, {}, '取消订单'],
    ['being booked', cancellable, {}, '申请取消订单 支付'],
    ['with the railway', { ...cancellable, trainItemVOList: [{ orderStatus: '0' }] }, {}, '支付'],
    ['flights and trains, without any right', tickets, {}, '退票 改签'],
    [
      'trains beside flights abroad',
      { ...tickets, di: 'i', marlundRefundFlag: '1' },
      { user: aUser({ ifShowTrainQuery: '1' }) },
      '改签',
    ],
    ["a colleague's booking", { jourState: '2', orderByOthers: '1' }, {}, ''],
    ['a restricted user', { jourState: '4' }, { user: aUser({ cfgUserLevel: '0' }) }, ''],
  ])('%s', (_, journey, situation, labels) => {
    // `situation` is spread last, so a row can replace the plain user and the false `mayBeUrgent`.
    const buttons = footerButtons({
      journey: aJourney(journey),
      user: aUser(),
      mayBeUrgent: false,
      ...situation,
    })
    // No buttons at all join to an empty string, which is what the rows with '' expect.
    expect(buttons.join(' ')).toBe(labels)
  })
})

describe('prices', () => {
  // Three passengers but two names, so a fee per guest must count twice, not three times.
  const guests = [{ psgName: '甲' }, { psgName: '甲' }, { psgName: '乙' }]
  const fees = { channel: '2', sameWayServiceFee: 5, ticketModel: '0', trainPurchaseFee: 10 }
  // The hotel in state CAN and the car in state INV are there to be left out of the sums.
  const journey = aJourney({
    deliveryFee: 20,
    airItemVOList: [aFlightItem(), aFlightItem()],
    trainItemVOList: [aTrainItem({ ...fees, passengerVOList: guests })],
    hotelItemVOList: [aHotelItem({ roomCount: 2, serviceFee: 8 }), aHotelItem({ hotelBookStatus: 'CAN' })],
    carItemVOList: [
      { price: 100, serviceFee: 3 },
      { price: 100, resStatus: 'INV' },
    ],
  })

  // From level '1' to '0' the fee drops by 20, the purchase fee of 10 for two guests, and the
  // total by 30, as 5 for each guest goes too. The remaining 19 equals 8 for two rooms plus 3 for
  // the car.
  it.each([
    ['1', '4829.00', '39.00'],
    ['0', '4799.00', '19.00'],
  ])(
    'adds the delivery for each flight, and each guest once, at level %s',
    (cfgUserLevel, totalPrice, managerFee) => {
      // The delivery is shown once as 20.00, though the total contains it twice, for two flights.
      expect(journeyPrices(journey, aUser({ cfgUserLevel }))).toEqual({
        totalPrice,
        managerFee,
        deliveryFee: '20.00',
      })
    },
  )

  it('sums the own share of all hotels once one is prepaid, unless a platform pays', () => {
    const hotelItemVOList = [
      aHotelItem({
        hotelSource: '1',
        paymentMethod: 'S',
        exceedStandardAmount: 0.1,
        amount: 100.1,
        roomCount: 3,
      }),
      aHotelItem({ exceedStandardAmount: 0.2 }),
      aHotelItem({ exceedStandardAmount: 50, hotelBookStatus: 'HAC' }),
    ]
    const stays = aJourney({ exceedStandardFlag: '1', hotelItemVOList })
    // 0.1 + 0.2 isn't exactly 0.3 in floating point, so `toBe` holds only because the sum is made
    // in cents. The 50 of the HAC hotel stays out.
    expect(hotelPolicyPriceTotal(stays)).toBe(0.3)
    // Three rooms at 100.1 make 300.3. The second hotel shows its share only because the first one
    // qualifies.
    expect(hotelPriceRows(stays).map(({ price }) => price)).toEqual([
      '¥300.3\u00a0自付¥0.1',
      '¥800\u00a0自付¥0.2',
    ])
    expect(hotelPolicyPriceTotal(stays, { platformPayConfigList: [{ paymentMethod: 'g' }] })).toBeUndefined()
  })
})
