import { beforeEach, expect, it, vi } from 'vitest'
import { readPayOrder, useOrderStore } from '@/core'
import type { JourneyVO } from '@/core/records/journey'
import { serviceUrls, type OperationName } from '@/core/request/operations'
import type { PaymentConfig } from '@/services/orgConfig'
import type { PayRequest } from '@/services/pay'
import { answerDialogs, dialogs, host, resultOf, route, settle, startApp, toasts, wait } from '@host/testing'
import { offeredMethods, platformsFirst } from './methods'
import type { PayPageName } from './pages'
import type { Bill } from './request'
import { usePayment } from './usePayment'

const everything: PaymentConfig = {
  alipayMentType: '1',
  privateBookingType: '0',
  vpayFlag: '1',
  platformPayConfigList: ['g', 'e'].map((paymentMethod) => ({ paymentMethod, bookType: '0' })),
}
const withoutPlatforms = { ...everything, platformPayConfigList: [] }
const flight: JourneyVO = { journeyNo: 88, privateBookingType: '1', airItemVOList: [{}], di: 'i' }
const train: JourneyVO = { ...flight, airItemVOList: undefined }

let config: PaymentConfig | null

beforeEach(() => {
  vi.spyOn(location, 'assign').mockImplementation(() => {})
  startApp()
  answerDialogs()
  config = everything
  host.answers.queryOnlinePayment = () => config
  host.answers.checkBeforePay = () => null
  const reply = () => ({ alipayReqUrl: 'https://pay.example/?order=1' })
  for (const name of ['directAliPayForApp', 'directPlatform', 'trainPay', 'trainRefundPay'] as const) {
    host.answers[name] = reply
  }
  host.answers.directVPay = () => null
})

const operations = () =>
  host.requests.map(({ url }) =>
    (Object.keys(serviceUrls) as OperationName[]).find((name) => serviceUrls[name] === url)!,
  )
const sent = () => host.requests.at(-1)?.data?.requestObject as PayRequest

/** Opens a pay page, chooses a method, and gives the button. */
async function open(page: PayPageName, journey: JourneyVO, method: string, bill?: Partial<Bill>) {
  const payment = usePayment(page, () => ({ journey, amount: '860.00', ...bill }))
  await resultOf(payment.readConfig())
  payment.choice.value = method
  host.requests.length = 0
  vi.mocked(location.assign).mockClear()
  return {
    ...payment,
    async press() {
      void payment.pay()
      await settle()
    },
  }
}

it.each<[offered: string, shown: string, PaymentConfig | null, JourneyVO]>([
  ['178e', '8e', everything, flight],
  ['17', '17', withoutPlatforms, flight],
  ['1', '1', withoutPlatforms, { ...flight, airItemPayStatus: '2' }],
  ['1', '1', withoutPlatforms, { ...flight, privateBookingType: '2' }],
  ['17', '17', everything, { ...flight, bookType: '2' }],
  ['8e', '8e', { ...everything, privateBookingType: '2' }, flight],
  ['7', '7', { ...withoutPlatforms, alipayMentType: '0' }, flight],
  ['', '', null, flight],
])('offers %s, of which %s are shown beside each other', (offered, shown, config, journey) => {
  const methods = offeredMethods(config, journey)
  const codes = (list: typeof methods) => list.map(({ code }) => code).join('')
  expect([codes(methods), codes(platformsFirst(methods))]).toEqual([offered, shown])
})

it.each<[PayPageName, string, OperationName[], JourneyVO?]>([
  ['OrderPay', '1', ['checkBeforePay', 'queryOnlinePayment', 'directAliPayForApp']],
  ['OrderPay', '1', ['queryOnlinePayment', 'directAliPayForApp'], train],
  ['OrderPayS', '1', ['checkBeforePay', 'directAliPayForApp']],
  ['OrderPayTrain', '1', ['queryOnlinePayment', 'trainPay']],
])('on %s asks before a payment by %s: %j', async (page, method, expected, journey = flight) => {
  config = withoutPlatforms
  const { press, isPaid } = await open(page, journey, method)
  await press()
  expect(operations()).toEqual(expected)
  expect(dialogs()).toHaveLength(journey === train || page === 'OrderPayTrain' ? 0 : 1)
  expect(host.calls).toEqual([{ name: 'callAliPayForApp', args: ['https://pay.example/?order=1'] }])
  expect(isPaid.value).toBe(false)
  expect(await readPayOrder()).toMatchObject({ journeyNo: 88, redirectName: page })
})

const offline = '根据贵公司要求，您的这个行程只能线下处理'
const webOnly = '根据贵公司要求，您只能在VelmoraWEB端进行支付'

it.each<[PayPageName, PaymentConfig | null, string]>([
  ['OrderPay', null, offline],
  ['OrderPay', { ...everything, privateBookingType: '2' }, '在线支付配置未设置，请联系您的差旅管理员！'],
  ['OrderPay', { ...everything, alipayMentType: '0' }, webOnly],
  ['OrderPay', { ...withoutPlatforms, alipayMentType: '3' }, offline],
  ['OrderPayTrain', { ...withoutPlatforms, alipayMentType: '0' }, webOnly],
  ['OrderPayTrain', { ...withoutPlatforms, alipayMentType: '3' }, offline],
])('%s refuses a payment with the configuration %j', async (page, atPayTime, message) => {
  config = withoutPlatforms
  const { press } = await open(page, flight, '7')
  config = atPayTime
  await press()
  expect(dialogs()).toEqual([message])
  expect(operations().at(-1)).toBe('queryOnlinePayment')
})

it('asks for a method again when the configuration no longer offers the chosen one', async () => {
  config = withoutPlatforms
  const { press, methods } = await open('OrderPay', flight, '1')
  config = everything
  await press()
  expect(toasts()).toEqual(['请选择支付方式'])
  expect(operations()).not.toContain('directAliPayForApp')
  expect(methods.value).toHaveLength(2)
})

const noOrder = { code: 'BIZ_ALIPAY_VELMORAORDERNO_NULL', text: '' }

it.each<[PayPageName, string, object | null, left: boolean, paid: boolean, alerts: number]>([
  ['OrderPay', '8', { alipayReqUrl: 'https://pay.example' }, true, false, 0],
  ['OrderPay', '8', {}, false, true, 1],
  ['OrderPay', '8', null, false, false, 1],
  ['OrderPay', '8', { alipayReqUrl: 'javascript:steal()' }, false, false, 1],
  ['OrderPay', '8', noOrder, false, false, 1],
  ['OrderPay', 'e', { alipayReqUrl: 'https://pay.example' }, false, true, 1],
  ['OrderPay', 'e', noOrder, false, true, 1],
  ['OrderPayS', 'e', noOrder, false, true, 1],
])('%s, platform %s, reply %j: left %s, paid %s', async (page, method, reply, left, paid, alerts) => {
  if (reply === noOrder) host.trouble('directPlatform', noOrder)
  else host.answers.directPlatform = () => reply
  const { press, isPaid } = await open(page, flight, method)
  await press()
  expect([vi.mocked(location.assign).mock.calls.length > 0, isPaid.value]).toEqual([left, paid])
  expect(dialogs().slice(1)).toHaveLength(alerts)
  // Nobody knows what came of an empty answer, but the order's detail.
  expect(Boolean(route().name)).toBe(page === 'OrderPayS' || reply === null)
  expect(sent().returnUrl).toBe(`${location.origin}${location.pathname}#/payNotify`)
})

it('opens the order when the company account has paid', async () => {
  config = withoutPlatforms
  const { press } = await open('OrderPay', flight, '7')
  await press()
  const routeParams = JSON.stringify({ id: 88, isInter: true })
  expect(route()).toMatchObject({ name: 'OrderDetail', query: { routeParams } })
})

it('pays once however often the button is pressed, and again after a failure', async () => {
  host.trouble('directPlatform', { code: 'BIZ_BUSY' })
  const { press, pay } = await open('OrderPay', flight, '8')
  void pay()
  void pay()
  await press()
  expect(operations().filter((name) => name === 'directPlatform')).toHaveLength(1)
  await press()
  expect(operations().filter((name) => name === 'directPlatform')).toHaveLength(2)
})

it('can be repeated when the payment page does not come up', async () => {
  const { press, isPaying } = await open('OrderPay', flight, '8')
  await press()
  expect(isPaying.value).toBe(true)
  await wait(10_000)
  expect(isPaying.value).toBe(false)
})

it('keeps the transaction password out of the cache that travels in addresses, and only until it is paid', async () => {
  const journeyCache = { travelPurpose: '客户拜访' }
  useOrderStore().updateOrderPayInfo({ journeyNo: '88', payPwd: '135790' })
  const { press } = await open('OrderPay', flight, '8', { journeyCache })
  await press()
  expect(sent()).toMatchObject({
    body: 'Velmora平台（88）支付票款：¥860.00',
    totalFee: '860.00',
    journeyInfoCache: { ...journeyCache, journeyNo: 88, payPwd: '135790' },
  })
  expect(await readPayOrder()).toMatchObject({
    journeyCache: { ...journeyCache, journeyNo: 88 },
    payPwd: '135790',
  })

  // The pages have started anew; the payer pays again, then for another journey.
  useOrderStore().$reset()
  host.answers.directPlatform = () => ({})
  const again = await open('OrderPay', flight, '8')
  await again.press()
  expect(sent().journeyInfoCache.payPwd).toBe('135790')
  expect(await readPayOrder()).not.toHaveProperty('payPwd')
})

it.each([
  [false, 'trainPay', { trainbcApplyId: 7 }],
  [true, 'trainRefundPay', { trainbcPassengerId: '1,2' }],
])(
  'names what a train ticket still owes for, refund: %s',
  async (trainRefundRepayFlag, operation, fields) => {
    const trainItemVO = { bcApplyId: 7, passengerVOList: [{ passengerId: 1 }, { passengerId: 2 }] }
    const { press } = await open('OrderPayTrain', train, '8', {
      amount: 5,
      journeyCache: { trainItemVO, trainRefundRepayFlag },
    })
    await press()
    expect(operations().at(-1)).toBe(operation)
    expect(sent()).toMatchObject({ ...fields, totalFee: 5 })
  },
)
