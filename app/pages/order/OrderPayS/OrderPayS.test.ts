import { expect, it } from 'vitest'
import { toSubmit } from '@host/server/world/samples/journeysToSubmit'
import * as app from '@host/testing'
import { withParams } from '@/core'
import { itemsToPay, priceToPay } from './journey'

const journeyNo = toSubmit.urgentWithPay
const open = () =>
  app.openPage(withParams('OrderPayS', { journeyNo, journeyCache: { travelPurpose: '客户拜访' } }))

const segmentVOList = [
  { takeoffCityName: '北京', arriveCityName: '上海' },
  {
    takeoffCityName: '上海',
    arriveCityName: '广州',
    segmentInsureVOList: [{ salePrice: 30, insureMaxNum: 1 }],
  },
]

it("pays by the company's account, names its total and sends no amount", async () => {
  await open()
  expect(app.controls('radio')).toEqual(['支付宝支付', '公司账号代扣'])
  await app.tap('确认并支付')
  expect(app.toasts()).toEqual(['请选择支付方式'])
  await app.tap('公司账号代扣')
  await app.tap('确认并支付', { times: 2 })
  await app.tap('确定')
  expect(app.asked('directVPay')).toEqual([
    {
      alipayPayMethod: 'directPay',
      journeyInfoCache: { journeyNo, travelPurpose: '客户拜访' },
      body: `Velmora（${journeyNo}）支付票款：¥1360`,
      journeyNo,
      paymentMethod: '7',
      subject: 'Velmora支付平台',
    },
  ])
  expect(app.route().name).toBe('OrderDetail-s')
  await app.goBack()
  expect(app.route().path).toBe(app.outside)
})

it.each([
  ['checkBeforePay', 0],
  ['directVPay', 1],
] as const)('goes no further for a payer who has left while %s was asked', async (operation, payments) => {
  app.startApp().trouble(operation, { slow: 20_000 })
  app.answerDialogs()
  await open()
  await app.tap('公司账号代扣')
  await app.tap('确认并支付')
  await app.goTo(app.outside)
  await app.wait(30_000)
  expect([app.asked('directVPay').length, app.route().path]).toEqual([payments, app.outside])
})

it("tells a platform's personal money from the company's", async () => {
  await app.openPage(withParams('OrderPayS', { journeyNo: toSubmit.againstPolicy }))
  expect(app.controls('radio').slice(2)).toEqual(['关爱通支付个人额度支付', '关爱通支付企业支付'])
})

it('cannot be paid before the configuration has come', async () => {
  app.startApp().trouble('queryOnlinePayment', { code: 'BIZ_BUSY' })
  await open()
  expect(app.controls()).not.toContain('确认并支付')
  app.host.trouble('queryOnlinePayment')
  await app.tap('重新加载')
  expect(app.controls()).toContain('确认并支付')
})

it('adds up fares and trains, without hotels, flight insurance and delivery', () => {
  const passengerVOList = [{}, {}]
  const { totalPrice, totalPriceDetail } = priceToPay(
    {
      di: 'd',
      deliveryFee: 15,
      airItemVOList: [{ jourType: 'OW', totalPrice: 500, airportTax: 50, segmentVOList, passengerVOList }],
      trainItemVOList: [{ price: 100.25, ticketModel: '0', trainPurchaseFee: 10, passengerVOList }],
      hotelItemVOList: [{ amount: 400, roomCount: 1 }],
    },
    {},
  )
  expect(totalPrice).toBe(1310.5)
  expect(totalPriceDetail).toMatchObject([{ name: '上海→广州' }, { type: '火车票' }])
})

it.each([
  ['OW', undefined, [2]],
  ['RT1', undefined, [1, 1]],
  ['MD', undefined, [1, 1]],
  ['RT', [{ segmentVOList }], [2]],
])('shows the flights of a domestic %s item', (jourType, listODAirItemVO, flightsOfEachTrip) => {
  app.startApp()
  const journey = { di: 'd', airItemVOList: [{ jourType, segmentVOList, listODAirItemVO }] }
  const [item] = itemsToPay(journey, {}).flightInfo
  expect(item.listODAirItemVO.map((trip) => trip.segmentVOList?.length)).toEqual(flightsOfEachTrip)
})
