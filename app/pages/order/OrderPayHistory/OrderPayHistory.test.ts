import { expect, it } from 'vitest'
import * as app from '@host/testing'

const address = '/order/payHistory?journeyNo=7'

it('lists the payments, each with what it has', async () => {
  const distributeRoy = [{ alipaymentName: '甲' }, { alipaymentName: '乙' }]
  const operationTime = Date.parse('2026-01-02T17:00Z')
  app.startApp().answers.payHistoryQuery = () => [
    { operationTime, alipayNo: 'A1', payAmount: 12.5, distributeRoy, payState: '6', remark: '差额' },
    { operationTime, alipayNo: 'A2', payAmount: 3, distributeRoy: null, payState: 'x', remark: '' },
  ]
  await app.openPage(address)
  expect(app.asked('payHistoryQuery')).toEqual([{ journeyNo: 7 }])
  expect(app.texts('article')).toEqual([
    '2026-01-03退款成功交易号：A1支付金额：￥ 12.50收款人：甲;乙说明：差额',
    '2026-01-03交易号：A2支付金额：￥ 3.00收款人：',
  ])
})

it('tells a failed load from a journey without payments', async () => {
  app.startApp()
  app.answerDialogs()
  await app.openPage(address)
  expect(app.text()).toContain('支付历史加载失败')
  app.host.answers.payHistoryQuery = () => null
  await app.tap('重新加载')
  expect(app.text()).toContain('暂无支付记录')
})
