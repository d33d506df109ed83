/*
 * Orders cars through the check page and compares what the user sees with the request that reaches
 * the server. choose starts the app and puts travellers and a chosen car into the stores, and open
 * then shows the page; the order matters, since the page needs a car that is not yet ordered. Most
 * tests add cars, because the number of cars decides how many travellers become contacts and how
 * prices and seats multiply.
 */
import { expect, it } from 'vitest'
import {
  aGuest,
  aJourney,
  answerDialogs,
  aPassenger,
  asked,
  controls,
  dialog,
  dialogs,
  fill,
  goBack,
  goForward,
  host,
  isDisabled,
  openPage,
  reload,
  route,
  startApp,
  tap,
  text,
  texts,
  toasts,
  told,
  wait,
} from '@host/testing'
import { useCarStore, useJourneyStore, usePsgStore } from '@/core'
import type { OfferedCar } from '@/core/records/car'

/**
 * The given fields replace those of a plain car at 100 plus a fee of 3. Three travellers are
 * chosen, and the third has an unusable mobile number, which matters once there are three cars.
 */
function choose(car: Partial<OfferedCar> = {}, options?: Parameters<typeof startApp>[0]) {
  startApp(options)
  // As in a journey, whose temporary travellers have no id.
  const guests = [aGuest('王芳'), { ...aGuest('李雷'), mobile: '1' }]
  usePsgStore().COMMIT_SELECT_PSG([aPassenger({ costCenter: '研发' }), ...guests])
  const carInfo = { productUuid: 'p1', vendorCode: 'CC', amount: 100, serviceFee: 3, ...car }
  useCarStore().COMMIT_CAR_PARAMS({ departure: { name: '起' }, arrive: { name: '终' }, carInfo }, 'SJ')
  host.answers.createCarItem = () => '7'
}

const open = () => openPage('/rentCar/rentCarCheck?serviceType=SJ')

it('orders a car for each of the first travellers, once', async () => {
  choose({}, { userVO: { serviceCodeList: [] } })
  await open()
  await tap('增加用车数量')
  // Two cars at 100 plus 3 each: 2 × 103 = 206.
  expect(text()).toContain('¥206.00')
  answerDialogs()
  // The second tap comes while the first order is under way and must not place another. The match
  // below compares the array's length, so it would notice.
  await tap('预 订', { times: 2 })
  const orders = asked('createCarItem')
  expect(orders).toMatchObject([
    {
      productUuid: 'p1',
      journeyNo: null,
      serviceCodeId: 0,
      serviceCodeName: 0,
      costCenterInfo: '研发',
      contactName: '张伟',
      carPsgVOList: [
        { psgParId: 10_001, isContact: 1, parreMark: '' },
        { psgName: '王芳', psgParId: -1 },
      ],
    },
  ])
  expect(orders[0]).not.toHaveProperty('policyPrice')
  expect(told('pushToOrderFinish')).toEqual([['7']])
})

it.each([
  ['EC', '4人'],
  ['3', '7人'],
])('lowers the passengers of class %s with the cars', async (carType, seats) => {
  choose({ carType })
  await open()
  await tap('增加用车数量')
  await tap('增加乘客数量', { times: 20 })
  // Twenty taps reach the limit of two cars, 8 or 14 seats. Taking one car away has to bring the
  // count down to the 4 or 7 that a single car holds.
  await tap('减少用车数量')
  expect(texts('output')).toEqual([seats, '1辆'])
  expect(isDisabled('增加乘客数量')).toBe(true)
})

it('has a wrong number of a contact mended', async () => {
  choose()
  await open()
  await tap('增加用车数量', { times: 5 })
  await tap('预 订')
  expect(dialog()).toBe('李雷 手机号格式错误')
  await tap('确认')
  await tap('李雷')
  await fill('手机', '13900001111')
  await tap('保 存', { times: 2 })
  // The second tap on the save button must not step back one page too far.
  expect(route().name).toBe('RentCarCheck')
  for (const name of ['预 订', '确定']) await tap(name)
  expect(asked('createCarItem')[0].carPsgVOList).toMatchObject([{}, {}, { mobileNo: '13900001111' }])
})

// The excess is multiplied by the two cars, 12.5 × 2 = 25.00, and sent as text; where it is
// unknown the number 0 is sent.
it.each([
  [12.5, '25.00'],
  [undefined, 0],
])('needs a reason for a car that lies %s above the policy', async (policyPrice, sent) => {
  choose({ hasContraryPolicy: '1', policyPrice }, { userVO: { saveReasonList: [] } })
  await open()
  for (const name of ['增加用车数量', '违背原因', '确认', '预 订']) await tap(name)
  expect(dialog()).toBe('请填写违背原因')
  await tap('确认')
  await fill('请输入违背原因', '行李多')
  answerDialogs()
  await tap('预 订')
  expect(asked('createCarItem')).toMatchObject([{ policyPrice: sent, contrReason: '行李多' }])
})

it('takes the contact of the journey that it extends', async () => {
  choose({ vendorCode: 'QV' })
  // With a journey present the check of the order's contact is skipped, so its mobile '1' goes out
  // as it stands.
  useJourneyStore().COMMIT_JOURNEY_VO(aJourney({ journeyNo: 5, contactName: '刘洋', contactMobile: '1' }))
  await open()
  expect(controls()).not.toContain('更换联系人')
  expect(text()).toContain('代理人租车 暂无用车政策')
  answerDialogs()
  await tap('预 订')
  expect(asked('createCarItem')).toMatchObject([{ journeyNo: 5, contactName: '刘洋', contacttel: '1' }])
})

// After BIZ_BUSY an alert with the reason has to be closed first; the other code goes straight to
// the question whether to submit again.
it.each([
  ['BIZ_CAR_NONAIR_MSG', []],
  ['BIZ_BUSY', ['确认']],
])('asks again before it submits again after %s, and leaves no alert behind', async (code, first) => {
  choose()
  await open()
  host.trouble('createCarItem', { code, text: '暂无司机' })
  await tap('预 订')
  for (const name of ['确定', ...first]) await tap(name)
  expect(dialog()).toBe('暂无司机')
  host.trouble('createCarItem')
  await tap('再次提交')
  // Still the refused order alone: submitting again first repeats the confirmation, and the next
  // tap sends it.
  expect(asked('createCarItem')).toHaveLength(1)
  await tap('确定')
  expect(told('pushToOrderFinish')).toHaveLength(1)
  expect(dialog()).toBeFalsy()
})

it.each([{ empty: true }, { silent: true }])(
  'does not submit again what may be ordered: %j',
  async (trouble) => {
    choose()
    await open()
    host.trouble('createCarItem', trouble)
    answerDialogs()
    await tap('预 订')
    // Long enough for a call without any answer to be given up.
    await wait(70_000)
    expect(dialogs().at(-1)).toContain('未能获取操作结果')
    expect(asked('createCarItem')).toHaveLength(1)
  },
)

it('does not offer a car again that was ordered after its form was left', async () => {
  choose()
  await openPage('/rentCar/rentCarList?selectedCarType=SJ')
  host.trouble('createCarItem', { slow: 20_000 })
  // The first tap leads from the list to the check page, the second asks for confirmation there,
  // and the last one sends the order.
  for (const name of ['预 订', '预 订', '确定']) await tap(name)
  await goBack()
  await wait(20_000)
  expect(toasts()).toEqual(['订单已生成，请到订单列表查看'])
  await goForward()
  // The car is marked as ordered by now, so the check page turns the user away.
  expect(route().fullPath).toBe('/rentCar/rentCarList?selectedCarType=SJ')
  await tap('预 订')
  expect(dialog()).toBe('请选择用车类型')
})

it('dials a number of the hotline', async () => {
  choose({}, { settings: { carHotline: { text: '客服电话', numbers: '400100,3、400200' } } })
  await open()
  await tap('客服电话')
  await tap('400100')
  // The button shows only the part before the comma, but the whole entry is dialled.
  expect(told('makeACall')).toEqual([['400100,3']])
})

it('begins again after a reload', async () => {
  choose()
  await open()
  await reload()
  expect(route().fullPath).toBe('/choosePsg?type=car&routeName=RentCarList')
})
