import { expect, it } from 'vitest'
import { findJourney } from '@host/server/world/order/journeys'
import { railOrdersOf } from '@host/server/world/refund/railOrders'
import { toSubmit } from '@host/server/world/samples/journeysToSubmit'
import { samples } from '@host/server/world/samples/ticketSamples'
import * as app from '@host/testing'
import { withParams } from '@/core'

const journeyNo = toSubmit.paid
const trainChangedTktPO = { ...app.aTrainItem(), trainCode: 'G89', arriveStation: '成都东', seatType: '2' }
const trainItemVO = app.aTrainItem({
  bcApplyId: 31,
  seatType: '3',
  passengerVOList: [
    { passengerId: 5, psgParId: 1, trainChangedTktPO },
    { passengerId: 6, psgParId: 2 },
  ],
})

const open = (record: object) =>
  app.openPage(
    withParams('OrderPayTrain', { journeyNo, journeyCache: { journeyNo, trainItemVO, ...record } }),
  )

async function pay(method: string) {
  await app.tap(method)
  await app.tap('确认并支付')
}

it('shows the new train of a change, and names the change also at a second attempt', async () => {
  app.startApp({ settings: { cacheKey: btoa('0123456789abcdef') } })
  await open({ repayAmount: 12.5 })
  expect(app.text()).toMatch(/G89 一等座.*成都东.*补款金额：¥12\.5(?!0)/)
  await pay('支付宝支付')
  await app.shellCalls('setAliPayCallStatus', 'success')
  await app.tap('重新支付')
  await pay('支付宝支付')
  const request = {
    trainbcApplyId: 31,
    totalFee: 12.5,
    journeyInfoCache: { trainItemVO: { trainCode: 'G89', seatType: '3' } },
  }
  expect(app.asked('trainPay')).toMatchObject([request, request])
})

it('shows the booked train of a refund, and takes no answer without an address for a payment', async () => {
  app.startApp().answers.trainRefundPay = () => ({})
  await open({ trainRefundRepayFlag: true, repayAmount: 0 })
  expect(app.text()).toContain('上海虹桥')
  await pay('支付宝支付')
  expect(app.asked('trainRefundPay')).toMatchObject([{ trainbcPassengerId: '5,6', totalFee: 0 }])
  expect(app.dialogs()).toEqual(['支付页面暂时无法打开，请稍后重试'])
  await app.tap('确认')
  expect(app.isDisabled('确认并支付')).toBe(false)
})

it('finds the ticket of a refund by the ids in the address', async () => {
  const [order] = railOrdersOf(findJourney(app.startApp().world, samples.trainByLegwork))
  const { journeyNo, outTicketBillNO, passengerVOList } = order
  const trainItemVO = { outTicketBillNO, passengerVOList: [{ passengerId: passengerVOList[1].passengerId }] }
  await open({ journeyNo, trainItemVO, trainRefundRepayFlag: true, repayAmount: 15 })
  await app.tap('乘车人')
  expect(app.text()).toContain(`乘车人${passengerVOList[1].psgName}`)
})

it('offers no payment without an amount', async () => {
  await open({})
  expect(app.route().path).toBe(app.outside)
})

it.each([{ empty: true }, { silent: true }])(
  'takes no second payment after %j, and says where to look',
  async (trouble) => {
    const host = app.startApp()
    findJourney(host.world, journeyNo).bookType = '1'
    host.trouble('trainPay', trouble)
    await open({ repayAmount: 5 })
    await pay('企业支付')
    await app.wait(61_000)
    expect(app.dialogs()).toEqual(['未能获取操作结果，请先到改签列表确认，避免重复操作'])
    await app.tap('确认')
    expect(app.controls()).not.toContain('确认并支付')
    expect(app.text()).toContain('请到改签列表')
  },
)

it("can be paid again when Alipay's address never came", async () => {
  app.startApp().trouble('trainPay', { silent: true })
  await open({ repayAmount: 5 })
  await pay('支付宝支付')
  await app.wait(61_000)
  await app.tap('确认')
  expect(app.controls()).toContain('确认并支付')
})

it("adds what the company's account has paid to the journey's payments", async () => {
  await open({ repayAmount: 5 })
  await pay('公司账号代扣')
  expect(app.route().name).toBe('OrderDetail-s')
  await app.goTo({ name: 'OrderPayHistory', query: { journeyNo } })
  expect(app.texts('article').at(-1)).toMatch(/补款成功.*￥ 5\.00/)
})
