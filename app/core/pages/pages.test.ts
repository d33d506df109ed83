import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { Component } from 'vue'
import { readSecureCache, writeSecureCache } from '@/core/cache'
import { serviceApi } from '@/core/request/serviceApi'
import { router } from '@/core/router'
import { localStore } from '@/data/localStore'
import { Dialog } from '@/lib/dialog'
import { settings } from '@/settings'
import ErrorReport from './ErrorReport/index.vue'
import NotFound from './notFound/index.vue'
import OrderPayNotify from './OrderPayNotify/index.vue'
import Webview from './Webview/index.vue'

enableAutoUnmount(afterEach)

beforeEach(async () => {
  setActivePinia(createPinia())
  vi.spyOn(window, 'scrollTo').mockImplementation(() => {})
  vi.spyOn(Dialog, 'alert').mockResolvedValue()
  settings.cacheKey = btoa('0123456789abcdef')
  await localStore.clear()
})
afterEach(() => vi.useRealTimers())

const show = (page: Component) => mount(page, { global: { plugins: [router] } })

it('shows for two seconds nothing in place of a page that is not found', async () => {
  vi.useFakeTimers()
  const page = show(NotFound)
  await vi.advanceTimersByTimeAsync(1999)
  expect(page.text()).toBe('')
  await vi.advanceTimersByTimeAsync(1)
  expect(page.text()).toBe('抱歉！页面无法访问……')
})

it.each([
  ['https://partner.example/?a=1', true],
  ['HTTP://partner.example', true],
  ['javascript:alert(1)', false],
  ['data:text/html,hi', false],
  ['', false],
])('frames %s: %s', async (url, isFramed) => {
  await router.push({ name: 'Webview', query: { title: '值机', url } })
  const page = show(Webview)
  expect(page.find('iframe').exists()).toBe(isFramed)
  expect(Dialog.alert).toHaveBeenCalledTimes(isFramed ? 0 : 1)
})

it('closes a framed site past all that it added to the history', async () => {
  await router.push({ name: 'Webview', query: { title: '保险详情', url: 'https://partner.example' } })
  const go = vi.spyOn(router, 'go').mockImplementation(() => {})
  const length = vi.spyOn(history, 'length', 'get').mockReturnValue(4)
  const page = show(Webview)
  length.mockReturnValue(6)
  await page.find('.navbar-right').trigger('click')
  expect(go).toHaveBeenCalledWith(-3)
})

const paid = { journeyNo: 'J1', journeyCache: { id: 1 } }

it.each([
  [paid, true, 'OrderDetail', { id: 'J1' }],
  [{ ...paid, redirectName: 'OrderPayTrain' }, false, 'OrderPayTrain', paid],
  [{ journeyNo: 'J1' }, false, 'OrderPayS', { journeyNo: 'J1' }],
  [null, true, 'OrderDetail', {}],
])('after the payment of %o, paid: %s, opens %s', async (info, isPaid, name, routeParams) => {
  if (info) await writeSecureCache('PAY_ORDER_INFO', info)
  vi.spyOn(Dialog, 'choose').mockResolvedValue(isPaid)
  const replace = vi.spyOn(router, 'replace').mockResolvedValue()
  show(OrderPayNotify)
  await vi.waitFor(() => expect(replace).toHaveBeenCalled())
  expect(replace).toHaveBeenCalledWith({ name, query: { routeParams: JSON.stringify(routeParams) } })
})

it('forgets the transaction password once the payer has paid', async () => {
  await writeSecureCache('PAY_ORDER_INFO', { ...paid, payPwd: '135790' })
  vi.spyOn(Dialog, 'choose').mockResolvedValue(true)
  vi.spyOn(router, 'replace').mockResolvedValue()
  show(OrderPayNotify)
  await vi.waitFor(async () => expect(await readSecureCache('PAY_ORDER_INFO')).not.toHaveProperty('payPwd'))
})

it('lists the error reports of the chosen devices', async () => {
  const resultList = ['Apple', 'H5', 'Xiaomi'].map((deviceCorp) => ({ deviceCorp, reportTime: 0 }))
  vi.spyOn(serviceApi, 'queryException').mockResolvedValue({ resultList })
  const page = show(ErrorReport)
  await page.find('select').setValue('Android')
  await page.find('button').trigger('click')
  await flushPromises()
  expect(page.findAll('article').map((report) => report.text())).toEqual([
    expect.stringMatching(/^日期：1970-01-01 08:00:00设备类型：Xiaomi/),
  ])
})
