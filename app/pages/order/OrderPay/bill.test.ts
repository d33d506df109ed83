import { expect, it } from 'vitest'
import type { JourneyVO } from '@/core/records/journey'
import { billOf, payableItems, warmTips } from './bill'
import { flightLegs, transferTime } from './flightLegs'
import { guestLines, stayText } from './hotel'

const two = [{ psgParId: 1 }, { psgParId: 2 }]
const room = { paymentMethod: 'S', hotelBookStatus: 'CON', amount: 300, serviceFee: 6 }

it.each<[what: string, JourneyVO, amount: string, fee: string]>([
  ['nothing but cars', { carItemVOList: [{ price: 99 }], deliveryFee: 15 }, '0.00', '0.00'],
  [
    'flights with taxes, insurance, rail links and delivery',
    {
      deliveryFee: 15,
      airItemVOList: [
        {
          passengerVOList: two,
          totalPrice: 860.5,
          airportTax: 50,
          serviceFee: 10,
          segmentVOList: [
            {
              segmentInsureVOList: [{ salePrice: 30, insureMaxNum: 2 }],
              segmentRapidrailVOList: [
                { seatAmount: 7 },
                {
                  seatAmount: 8,
                  relateRapidrailVOList: [{ status: 'SB', payAmount: 5 }, { status: 'SB' }, { payAmount: 1 }],
                },
              ],
            },
          ],
        },
        { passengerVOList: two, totalPrice: 500, applicableScopeFlag: '0' },
      ],
    },
    // 2 × (860.5 + 50 + 60 + 10) + 7 + 5 + 8 + 8 + 15
    '2004.00',
    '20.00',
  ],
  [
    'a transfer by train, whose traveller has two tickets',
    {
      trainItemVOList: [
        {
          passengerVOList: [{ psgParId: 1 }, { psgParId: 1 }],
          price: 443.5,
          channel: '2',
          sameWayServiceFee: 5,
          grabTicketFee: 20,
          grabTicketFlag: '0',
          ticketModel: '0',
          trainPurchaseFee: 10,
        },
      ],
    },
    '458.50',
    '10.00',
  ],
  [
    'prepaid hotels that stand, one without a number of rooms',
    {
      hotelItemVOList: [
        room,
        { ...room, roomCount: 2 },
        { ...room, paymentMethod: 'T' },
        { ...room, hotelBookStatus: 'CAN' },
      ],
    },
    '918.00',
    '18.00',
  ],
])('adds up %s', (_, journey, amount, fee) => {
  expect(billOf(journey)).toMatchObject({ kind: 'total', amount, fee, isEmpty: false })
})

const repay = { airItemPayStatus: '2', jourRepayVO: { repayAmount: 45.55 }, roomCount: 3 }
const excess = { ...room, hotelSource: '1', exceedStandardAmount: 80 }

it.each<[JourneyVO, kind: string, amount: string | undefined]>([
  [repay, 'repay', '45.55'],
  [{ ...repay, shouldSeparateOrder: '0' }, 'repay', '136.65'],
  [{ airItemPayStatus: '2' }, 'repay', undefined],
  [
    { ...repay, exceedStandardFlag: '1', hotelItemVOList: [excess, { ...excess, hotelSource: '2' }] },
    'excess',
    '160.00',
  ],
  [{ exceedStandardFlag: '1', hotelItemVOList: [{ ...excess, hotelSource: '2' }] }, 'total', '306.00'],
  [
    { exceedStandardFlag: '1', hotelItemVOList: [{ ...excess, exceedStandardAmount: '0.00' as never }] },
    'total',
    '306.00',
  ],
])('asks for what %j owes', (journey, kind, amount) => {
  expect(billOf(journey)).toMatchObject({ kind, amount })
})

it.each([
  [{ paymentMethod: 'T' }, false],
  [{ hotelBookStatus: 'CAN' }, true],
])('has nothing to pay for in a lone hotel with %j: %s', (fields, isEmpty) => {
  expect(billOf({ hotelItemVOList: [{ ...room, ...fields }] })).toMatchObject({ isEmpty })
})

it('shows no hotel that is paid there or does not stand', () => {
  const hotelItemVOList = [room, { ...room, paymentMethod: 'T' }, { ...room, hotelBookStatus: 'FAILURE' }]
  expect(payableItems({ hotelItemVOList }).hotels).toEqual([room])
})

it.each<[JourneyVO, string[]]>([
  [{ trainItemVOList: [{}] }, ['温情提示:列车余票数量紧张，请核对您的订单后及时付款以免影响您的行程!']],
  [
    { trainItemVOList: [{}], airItemVOList: [{}], orderType: '1' },
    [
      '温情提示:航班价格变动频繁，列车余票数量紧张，请核对您的订单后及时付款以免影响您的行程!',
      '政府采购机票请务必选择公务卡进行支付！',
    ],
  ],
  [{}, ['温情提示:航班价格变动频繁，请核对您的订单后及时付款以免影响您的行程!']],
])('warns the payer of %j', (journey, tips) => expect(warmTips(journey)).toEqual(tips))

it.each([
  ['d', { flightSegType: 'OW' }, [[undefined, 1]]],
  [
    'd',
    { flightSegType: 'RT' },
    [
      ['去程', 1],
      ['回程', 1],
    ],
  ],
  ['d', { flightSegType: 'TS' }, [[undefined, 2]]],
  ['d', { flightSegType: 'MD' }, []],
  ['i', { jourType: 'OW' }, [[undefined, 2]]],
  [
    'i',
    { jourType: 'RT' },
    [
      ['去程', 2],
      ['回程', 1],
    ],
  ],
  [
    'i',
    { jourType: 'MD' },
    [
      ['1', 2],
      ['2', 1],
    ],
  ],
])('shows the flights of a journey %s with %j', (di, type, legs) => {
  const segmentVOList = [{ transferDuration: '1:30' }, {}, {}]
  const trips = [{ segmentVOList }, { segmentVOList: [{}] }]
  const shown = flightLegs({ di }, { ...type, segmentVOList, listODAirItemVO: trips })
  expect(shown.map(({ title, segments }) => [title, segments.length])).toEqual(legs)
})

it('takes the time of a transfer from its first flight, abroad from its second', () => {
  const leg = { segments: [{ transferDuration: '1:30' }, {}] }
  expect([transferTime({ di: 'd' }, leg), transferTime({ di: 'i' }, leg)]).toEqual(['1h30m', '0h0m'])
})

it('names who sleeps in a hotel room', () => {
  const guest = (psgName: string, isCheckInPerson: string) => ({ psgName, isCheckInPerson, mobile: '1' })
  const passengerVOList = [guest('张伟', '1'), guest('刘洋', '1')]
  expect(guestLines({ passengerVOList })).toEqual([
    ['入住人', '刘洋  1'],
    ['同住人', '暂无'],
  ])
  expect(guestLines({ passengerVOList, shouldSeparateOrder: '1' })).toHaveLength(2)
  const stay = { checkinDate: Date.parse('2026-01-09T00:00+08:00'), checkoutDate: '2026-01-11' as never }
  expect(stayText({ ...stay, livingNights: 2 })).toBe('01月09日-2026-01-11 共2晚')
})
