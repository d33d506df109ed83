/*
 * Pays a journey with Alipay while the device store is in trouble, and checks that the payment
 * still goes through. `payWithAlipay` has to come before `comeBackPaid`, which reports success
 * from the host and answers the question that follows. The last two tests cover a kept password
 * and a payer who leaves early.
 */
import { set } from 'idb-keyval'
import { describe, expect, it } from 'vitest'
import { dropPayPwd, keepPayOrder, localStore, readPayOrder, withParams } from '@/core'
import { toSubmit } from '@host/server/world/samples/journeysToSubmit'
import * as app from '@host/testing'

const journeyNo = toSubmit.urgentWithPay

async function payWithAlipay() {
  await app.openPage(withParams('OrderPayS', { journeyNo }))
  await app.tap('支付宝支付')
  await app.tap('确认并支付')
  await app.tap('确定')
  await app.wait(3000)
}

async function comeBackPaid() {
  app.host.enter('setAliPayCallStatus', 'success')
  await app.wait(3000)
  await app.tap('已成功支付')
  // The expected query is built by `withParams` too, so the test doesn't depend on how parameters
  // are written.
  expect(app.route().query).toEqual(withParams('OrderDetail', { id: journeyNo }).query)
}

describe.each(app.storeTroubles)('with a store that is %s', (trouble) => {
  it('a journey is paid', async () => {
    app.startApp()
    app.troubleStore(trouble)
    await payWithAlipay()
    expect(app.asked('directAliPayForApp')).toHaveLength(1)
    await comeBackPaid()
  })

  it('only while the payer is in Alipay, the question still comes', async () => {
    await payWithAlipay()
    app.troubleStore(trouble)
    await comeBackPaid()
  })

  it('the transaction password of before a reload is forgotten for good', async () => {
    app.startApp()
    await keepPayOrder({ journeyNo, payPwd: '246810' })
    const stored = await localStore.getItem('PAY_ORDER_INFO')
    await localStore.clear()
    // Written back with idb-keyval directly, past `localStore`.
    await set('PAY_ORDER_INFO', stored)
    app.troubleStore(trouble)
    // Not awaited, so the test goes on even if the drop doesn't settle.
    void dropPayPwd()
    await app.wait(3000)
    app.troubleStore()
    // Holds whether the whole record is gone or just its password.
    expect((await app.resultOf(readPayOrder()))?.payPwd).toBeUndefined()
  })
})

it('sends no payment for a payer who has left while the store was silent', async () => {
  await app.openPage(withParams('OrderPayS', { journeyNo }))
  app.troubleStore('silent')
  await app.tap('支付宝支付')
  await app.tap('确认并支付')
  await app.tap('确定')
  await app.goTo(app.outside)
  await app.wait(5000)
  expect(app.asked('directAliPayForApp')).toEqual([])
})
