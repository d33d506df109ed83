/*
 * Checks the timetable rows as plain data, then the rules and the 12306 code popup as mounted
 * widgets. The rules are opened by a tap on the slot's text and read from a sheet, or from a
 * dialog for a Hong Kong train. The popup cases differ in their accounts: one uses those the host
 * has by default, the other an empty list.
 */
import { expect, it } from 'vitest'
import { asked, dialog, fill, host, openWidget, sheet, startApp, tap, valueOf } from '@host/testing'
import { stopRows } from './stops'
import Train12306VerifyPopup from './Train12306VerifyPopup.vue'
import TrainChangeRefundRule from './TrainChangeRefundRule.vue'

/**
 * The intervals are 0, 2, 2, 0, so the first and the last stop have no stay.
 */
const stops = ['甲', '乙', '丙', '丁'].map((name, index) => ({
  stationno: String(index + 1),
  name,
  arrtime: '到点',
  starttime: '开点',
  interval: index % 3 ? '2' : '0',
}))

// 戊 is no stop of this train. As the destination it lets the ride run to the last stop, so 丙 to 丁
// makes two rows; as the boarding station it leaves no ridden row, and 丙 isn't marked either.
it.each([
  ['甲', '丙', '出 02 到 04', 3],
  ['丙', '戊', '01 02 出 到', 2],
  ['戊', '丙', '01 02 03 04', 0],
])('marks the ride from %s to %s', (fromStation, arriveStation, orders, ridden) => {
  const rows = stopRows(stops, { fromStation, arriveStation })
  expect(rows.map(({ order }) => order).join(' ')).toBe(orders)
  expect(rows.filter(({ isRidden }) => isRidden)).toHaveLength(ridden)
  expect(rows).toMatchObject([
    { arrives: '始发站', stays: '---' },
    { stays: '2分钟' },
    {},
    { leaves: '终点站' },
  ])
})

const slots = { default: '退改签规则' }

it('shows the rules of the ticket’s model, on the tab that was open last', async () => {
  await openWidget(TrainChangeRefundRule, { ticketModel: '0' }, { slots })
  await tap('退改签规则')
  expect(sheet()).toContain('1、发车前3小时内的火车票')
  // Changes the tab, shuts the sheet and opens it again by the slot's text. The first line is then
  // the change note for model "0", not the refund term.
  for (const name of ['改签', '关闭', '退改签规则']) await tap(name)
  expect(sheet()).toContain('1、跑腿改期所需时间为3小时')
})

it('tells the rules of a Hong Kong train in a dialog', async () => {
  await openWidget(TrainChangeRefundRule, { ticketModel: '1', isHK: true }, { slots })
  await tap('退改签规则')
  expect(dialog()).toContain('香港西九龙')
  expect(sheet()).toBeUndefined()
})

it('stays open after a wrong code, and reports the right one once', async () => {
  const popup = await openWidget(Train12306VerifyPopup, { modelValue: true })
  expect(valueOf('用户名')).toBe('138****0001')
  await fill('验证码', '1')
  for (const name of ['确定', '确认']) await tap(name)
  // A page takes `submit` as leave to run its refused flow again, so a wrong code must not emit
  // it.
  expect(popup.emitted('submit')).toBeUndefined()

  await fill('验证码', '123456')
  // A double tap must still give one `submit`, or the flow would be started for each.
  await tap('确定', { times: 2 })
  await tap('确认')
  expect(popup.emitted('submit')).toHaveLength(1)
  expect(sheet()).toBeUndefined()
})

it('verifies nothing without an account', async () => {
  startApp()
  host.answers.queryAccounts = () => []
  await openWidget(Train12306VerifyPopup, { modelValue: true })
  await tap('确定')
  expect(dialog()).toBe('请先绑定12306账号')
  expect(asked('verifyReceiptCode')).toEqual([])
})
