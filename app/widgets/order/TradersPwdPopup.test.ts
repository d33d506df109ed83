import { expect, it } from 'vitest'
import * as app from '@host/testing'
import { askPayPwd } from './passwordGate'
import TradersPwdPopup from './TradersPwdPopup.vue'

it('confirms six digits only, and begins empty each time', async () => {
  const popup = await app.openWidget(TradersPwdPopup, { modelValue: true, title: '密码', tips: '' })
  await app.fill('交易密码', '12a345')
  expect([app.sheet()?.replaceAll(' ', ''), app.isDisabled('提交')]).toEqual(['密码*****取消提交', true])
  await app.fill('交易密码', '123456')
  await app.tap('提交')
  expect([popup.emitted('confirm'), app.sheet()]).toEqual([[['123456']], undefined])
  await popup.setProps({ modelValue: true })
  expect(app.valueOf('交易密码')).toBe('')
})

it('may confirm by itself at the last digit', async () => {
  const popup = await app.openWidget(TradersPwdPopup, { modelValue: true, isSelfSubmit: true })
  await app.fill('交易密码', '123456')
  expect([popup.emitted('confirm'), app.sheet()]).toEqual([[['123456', true]], undefined])
})

it.each([
  ['cancels', () => app.tap('取消')],
  ['presses Escape', () => app.pressKey('Escape')],
  ['leaves the page', () => app.goTo('/notFound')],
])('ends the flow and goes when the user %s', async (_, leave) => {
  await app.openWidget({ render: () => null })
  const gate = askPayPwd({ isPayPwd: '1' })
  gate.catch(() => {})
  await app.settle()
  expect(app.sheet()).toContain('请输入交易密码')
  await leave()
  expect([await app.passes(gate), app.sheet()]).toEqual([false, undefined])
})
