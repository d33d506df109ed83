/*
 * Tests the page for electronic itineraries, first through its pure rules for passengers and
 * headers, then by tapping through saving, applying and sending again. The later tests let single
 * requests fail, to see that the page neither offers a second application nor takes a broken
 * answer for an empty list.
 */
import { orders } from '@host/server/world/samples/orders'
import {
  answerDialogs,
  asked,
  controls,
  dialog,
  fill,
  host,
  openPage,
  sheet,
  startApp,
  tap,
  text,
  toasts,
  valueOf,
} from '@host/testing'
import { expect, it } from 'vitest'
import { firstFault } from '@/data'
import { headerFaults, passengerNameOf, type Header } from './itinerary'

const page = { name: 'ETripDetail', query: { journey: JSON.stringify({ journeyNo: orders.withLounge }) } }

async function chooseFirstHeader() {
  await tap('公司配置')
  await tap('确认')
}

// The first ticket fits two passengers, and the passengerId wins over the parId; "2" and 2 count
// as equal. In the last row null must not match the passenger who has no parId either.
it.each([
  [{ passengerId: '2', parId: '7' }, '乙'],
  [{ passengerId: '9', parId: '7' }, '丙'],
  [{ passengerId: '9', parId: null }, ''],
])('finds the passenger of %o', (ticket, name) => {
  const passengers = [{ psgName: '甲' }, { psgName: '丙', parId: 7 }, { psgName: '乙', passengerId: 2 }]
  expect(passengerNameOf(ticket, passengers)).toBe(name)
})

// Each row changes one field of a header that is otherwise valid. A semicolon at the end leaves an
// empty address behind it, which is a fault, while spaces around an address are not.
it.each<[Header, string | undefined]>([
  [{ buyerType: null }, '请先选择抬头类型'],
  [{ buyerName: ' ' }, '行程单未填写发票抬头'],
  [{ buyerType: '0' }, '行程单未填写统一社会信用代码（企业税号）'],
  [{ normalReceiveEmail: 'a@example.com;' }, '邮箱格式错误'],
  [{ normalReceiveEmail: ' a@example.com ; b@example.com ' }, undefined],
])('checks the header %o', (fields, fault) => {
  const header = { buyerType: '2', buyerName: '张伟', normalReceiveEmail: 'a@example.com', ...fields }
  expect(firstFault(headerFaults(header))).toBe(fault)
})

it('saves a prepared header, issues once and sends again', async () => {
  await openPage(page)
  await chooseFirstHeader()
  await tap('保 存')
  expect(dialog()).toBe('保存成功!')
  expect(asked('saveOrderEleHeaderCfg')).toMatchObject([[{ passengerId: 10_001, configName: '北京总部' }]])
  await tap('确认')
  await tap('申请开具', { times: 2 })
  expect(asked('electronicItineraryPrint')).toMatchObject([
    { buyer: { type: '0' }, issueType: 0, office: 'PEK099' },
  ])
  expect(controls()).not.toContain('申请开具')

  await tap('重发邮件')
  await fill('收件人邮箱', 'nobody')
  await tap('发送')
  await tap('确认')
  // The sheet must still be open after the refused address, so that it can be corrected in place.
  expect(sheet()).toContain('请确认邮箱地址')
  await fill('收件人邮箱', 'me@example.com')
  await tap('发送')
  expect([toasts(), valueOf('电子邮箱')]).toEqual([['提交申请成功！', '发送成功！'], 'me@example.com'])
})

it('does not offer to apply again when the tickets cannot be read afterwards', async () => {
  startApp()
  await openPage(page)
  await tap('公司配置')
  await tap('确认')
  answerDialogs()
  // Set only after the page has loaded, so that the application goes through and just the reading
  // of the tickets after it fails.
  host.trouble('queryOrderDetailPageEleItinerary', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await tap('申请开具')
  expect(asked('electronicItineraryPrint')).toHaveLength(1)
  expect(text()).toContain('重新加载')
  expect(text()).not.toContain('申请开具')
})

it('takes an answer without a list for a failure', async () => {
  startApp()
  answerDialogs()
  host.trouble('queryOrderDetailPageEleItinerary', { empty: true })
  await openPage(page)
  host.trouble('queryOrderDetailPageEleItinerary')
  // An empty list is a valid answer and shows that there is no data, whereas the empty answer
  // before it had to offer loading again.
  host.answers.queryOrderDetailPageEleItinerary = () => []
  await tap('重新加载')
  expect(text()).toContain('暂无数据')
})
