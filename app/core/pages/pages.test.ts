/*
 * Opens pages in a simulated host and checks what the user sees or which route he reaches.
 * `startApp` runs before each test; a test for a particular client calls it again with that
 * client, before it opens a page.
 */
import { beforeEach, expect, it } from 'vitest'
import { readSecureCache, writeSecureCache } from '@/core/cache'
import {
  answerOverHttp,
  dialogs,
  goBack,
  goTo,
  host,
  openPage,
  openWidget,
  outside,
  route,
  settle,
  shellCalls,
  startApp,
  tap,
  text,
  texts,
  wait,
} from '@host/testing'
import NotFound from './notFound/index.vue'

beforeEach(() => startApp())

it('shows for two seconds nothing in place of a page that is not found', async () => {
  const start = Date.now()
  await openWidget(NotFound)
  // Time spent on opening counts too: the wait ends 1999 ms after `start`, and one more
  // millisecond brings the text.
  await wait(start + 1999 - Date.now())
  expect(text()).toBe('')
  await wait(1)
  expect(text()).toBe('抱歉！页面无法访问……')
})

it('leads home when a user in a browser steps back behind his first page', async () => {
  startApp({ client: 'browser' })
  answerOverHttp()
  await openPage('/notFound')
  await goTo('/person/about')
  await goBack()
  expect(route().name).toBe('Home')
})

// Both start with the error page behind them; the key stays on `/home` but steps back from
// `/home/clearStore`.
it.each([
  ['/home', 'Home'],
  ['/home/clearStore', 'Error'],
])("HarmonyOS's back key on %s shows %s", async (home, name) => {
  startApp({ client: 'harmony' })
  answerOverHttp()
  await openPage(home, { from: '/error' })
  await shellCalls('goBack')
  expect(route().name).toBe(name)
})

// The scheme's case doesn't matter. An address that is refused, the empty one included, brings one
// dialog instead of a frame.
it.each([
  ['https://partner.example/?a=1', true],
  ['HTTP://partner.example', true],
  ['javascript:alert(1)', false],
  ['data:text/html,hi', false],
  ['', false],
])('frames %s: %s', async (url, isFramed) => {
  const page = await openPage({ name: 'Webview', query: { title: '值机', url } })
  expect(page.find('iframe').exists()).toBe(isFramed)
  expect(dialogs()).toHaveLength(isFramed ? 0 : 1)
})

it('closes a framed site past all that it added to the history', async () => {
  const page = await openPage({
    name: 'Webview',
    query: { title: '保险详情', url: 'https://partner.example' },
  })
  // Stands in for moves inside the frame, which lengthen the same history. A single step back from
  // "#b" would reach only "#a", still on this page.
  for (const step of ['#a', '#b']) history.pushState(null, '', step)
  await page.get('.navbar-right').trigger('click')
  await settle()
  expect(route().path).toBe(outside)
})

const paid = { journeyNo: 'J1', journeyCache: { repayAmount: 5 } }

// Paid leads to the order, unpaid back to the kept `redirectName`, or to `OrderPayS` without one.
// With no record the order page still opens, with empty parameters. They are compared as JSON
// text, so the order of keys counts.
it.each([
  [paid, true, 'OrderDetail', { id: 'J1' }],
  [{ ...paid, redirectName: 'OrderPayTrain' }, false, 'OrderPayTrain', paid],
  [{ journeyNo: 'J1' }, false, 'OrderPayS', { journeyNo: 'J1' }],
  [null, true, 'OrderDetail', {}],
])('after the payment of %o, paid: %s, opens %s', async (info, isPaid, name, routeParams) => {
  if (info) await writeSecureCache('PAY_ORDER_INFO', info)
  await openPage('/payNotify')
  await tap(isPaid ? '已成功支付' : '重新支付')
  expect(route()).toMatchObject({ name, query: { routeParams: JSON.stringify(routeParams) } })
})

it('forgets the transaction password once the payer has paid', async () => {
  await writeSecureCache('PAY_ORDER_INFO', { ...paid, payPwd: '135790' })
  await openPage('/payNotify')
  await tap('已成功支付')
  expect(await readSecureCache('PAY_ORDER_INFO')).not.toHaveProperty('payPwd')
})

it('lists the error reports of the chosen devices', async () => {
  // The answer holds all three whatever is asked, so the page itself must leave out Apple and H5.
  // Time 0 reads 08:00 because it is shown in UTC+8.
  const resultList = ['Apple', 'H5', 'Xiaomi'].map((deviceCorp) => ({ deviceCorp, reportTime: 0 }))
  host.answers.queryException = () => ({ resultList })
  const page = await openPage('/error/report')
  await page.find('select').setValue('Android')
  await tap('查询')
  expect(texts('article')).toEqual([expect.stringMatching(/^日期：1970-01-01 08:00:00设备类型：Xiaomi/)])
})
