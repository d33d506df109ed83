import { expect, it } from 'vitest'
import { toSubmit } from '@host/server/world/samples/journeysToSubmit'
import * as app from '@host/testing'
import { useOrderStore } from '@/core'

const journeyNo = String(toSubmit.paid)
const applications = { bcApplyInfoVO: { id: 1 }, bcApplyInfoId: 2, trainBCTktApplyVO: { id: 3 } }

async function open(marlundBCOperType: string, totalFee?: string) {
  app.startApp()
  // The stand-in's pay page is out of a unit test's reach.
  const answer = () => ({ alipayReqUrl: 'alipays://pay' })
  Object.assign(app.host.answers, { marlundDirectFlightPayUrl: answer, marlundDirectTrainPayUrl: answer })
  useOrderStore().updateOrderPayInfo({ journeyNo, marlundBCOperType, totalFee, bcTktId: 9, ...applications })
  await app.openPage('/order/pay-change')
}

it.each([
  ['0', 'marlundDirectFlightPayUrl', 'bcApplyInfoVO', false],
  ['1', 'marlundDirectFlightPayUrl', 'bcApplyInfoId', true],
  ['2', 'marlundDirectTrainPayUrl', 'trainBCTktApplyVO', false],
  ['3', 'marlundDirectTrainPayUrl', 'trainBCTktApplyVO', true],
] as const)('pays an application of kind %s through %s', async (kind, operation, field, hurries) => {
  await open(kind, '45.50')
  expect(app.text().includes('15分钟')).toBe(hurries)
  await app.tap('确认并支付')
  expect(app.asked(operation)).toEqual([
    {
      alipayPayMethod: 'directPay',
      journeyInfoCache: { journeyNo },
      totalFee: '45.50',
      body: `Velmora (${journeyNo}) 支付票款: ¥45.50`,
      journeyNo,
      paymentMethod: '1',
      subject: 'Velmora平台支付',
      marlundBCOperType: kind,
      bcTktId: 9,
      [field]: applications[field],
    },
  ])
  expect(app.route()).toMatchObject({ name: 'alipayView', query: { alipayUrl: 'alipays://pay', journeyNo } })
})

it('pays again after the SMS check that the railway wants', async () => {
  await open('2')
  app.host.trouble('marlundDirectTrainPayUrl', { code: 'YEE_ERROR_108' })
  await app.tap('确认并支付')
  app.host.trouble('marlundDirectTrainPayUrl')
  app.answerDialogs()
  await app.fill('验证码', '123456')
  await app.tap('确定')
  expect(app.asked('marlundDirectTrainPayUrl')).toMatchObject([{ totalFee: '0.00' }, { totalFee: '0.00' }])
  expect(app.route().name).toBe('alipayView')
})

it('asks nothing for another kind, and leaves when a reload has taken its record', async () => {
  await open('4')
  await app.tap('确认并支付')
  expect([app.host.requests, app.route().name]).toEqual([[], 'OrderPayChange'])
  await app.reload()
  expect(app.route().path).toBe(app.outside)
})
