/*
 * Drives the payment password pages in a simulated host: the switch, the change form, the recovery
 * of a forgotten password, and answers that arrive after the user has left. The tests work through
 * visible labels and compare the recorded requests with exact bodies. `answer` fills a prompt,
 * found by part of its placeholder, and confirms it.
 */
import {
  asked,
  dialog,
  fill,
  host,
  isOn,
  openPage,
  reload,
  route,
  settle,
  tap,
  text,
  toasts,
  valueOf,
} from '@host/testing'
import { expect, it, vi } from 'vitest'
import { router } from '@/core'
import { payPasswords } from '../../../../host/server/world/order/submissions'

const theSwitch = '开启交易密码'
const knobIsOn = () => Boolean(document.querySelector('.velmora-switch-knob-on'))

async function answer(placeholder: string, entry: string) {
  await fill(placeholder, entry)
  await tap('确定')
}

it('sets a first password, which then has to switch itself off', async () => {
  await openPage('/person/tradersPwd')
  await tap(theSwitch)
  await answer('请设置', '135790')
  await answer('请再次确认', '135790')

  await tap(theSwitch)
  expect(text()).not.toContain('更改交易密码')
  // The server holds 135790 by now and refuses this entry. The user record changes only after a
  // successful request, so the switch stays on.
  await answer('请输入6位', '000000')
  expect(dialog()).toBe('交易密码错误')
  await tap('确认')
  expect([isOn(theSwitch), knobIsOn(), dialog()]).toEqual([true, true, undefined])

  await tap(theSwitch)
  await answer('请输入6位', '135790')
  // Switching off leaves the password in existence, so this tap asks nothing and sends `isChange:
  // '0'` without a password.
  await tap(theSwitch)
  expect(asked('changePayPwd')).toEqual([
    { isPayPwd: '1', payPwdNew: '135790', reNewPayPwd: '135790', userId: 501 },
    { isPayPwd: '0', payPwd: '000000', userId: 501 },
    { isPayPwd: '0', payPwd: '135790', userId: 501 },
    { isPayPwd: '1', isChange: '0', userId: 501 },
  ])
  await reload()
  expect(isOn(theSwitch)).toBe(true)
})

it.each([
  ['a cancelled prompt', '0'],
  ['a password that doesn’t exist', '1'],
])('sets the switch back and sends nothing after %s', async (_, isPayPwd) => {
  await openPage('/person/tradersPwd', { userVO: { isPayPwd } })
  await tap(theSwitch)
  // With '1' but no password, `switchOff` ends before any prompt, so there is nothing to cancel.
  const wasOn = isPayPwd === '1'
  if (!wasOn) await tap('取消')
  expect([isOn(theSwitch), knobIsOn(), dialog(), asked('changePayPwd')]).toEqual([
    wasOn,
    wasOn,
    undefined,
    [],
  ])
})

it('changes the password to six digits that were typed twice', async () => {
  await openPage('/person/tradersPwd/modify', { userVO: { isPayPwd: '1' } })
  // Each pass submits first and fills afterwards, so the form is one step short at every tap in
  // the loop. '1a3579' loses its letter and leaves five digits, which is why the same toast comes
  // twice.
  for (const [field, entry] of [
    ['交易密码', '246810'],
    ['新交易密码', '1a3579'],
    ['新交易密码', '135790'],
    ['再次确认', '135791'],
    ['再次确认', '135790'],
  ]) {
    await tap('确 定')
    await fill(field, entry)
    expect(valueOf(field)).toMatch(/^\d+$/)
  }
  await tap('确 定')
  expect(toasts()).toEqual([
    '请输入原交易密码',
    '请设置6位数字新交易密码',
    '请设置6位数字新交易密码',
    '请确认新交易密码',
    '两次密码不一致',
  ])
  expect(asked('changePayPwd')).toEqual([
    { oldPayPwd: '246810', payPwdNew: '135790', reNewPayPwd: '135790', userId: 501, isPayPwd: '1' },
  ])
})

it.each([
  ['短信找回', '0', 'checkPayPwdCode'],
  ['邮件找回', '1', 'checkEmailPayPwdCode'],
] as const)('resets a forgotten password by %s', async (way, retrieveWay, check) => {
  await openPage('/person/tradersPwd/find')
  await tap(way)
  await answer('短信/邮件验证码', '123456')
  await fill('新交易密码', '112233')
  await fill('再次确认', '112233')
  await tap('确 定')

  expect(asked('retrievePayPwdSendMessge')).toEqual([{ retrieveWay, userId: 501 }])
  expect(asked(check)).toEqual([{ verificationCode: '123456', userId: 501 }])
  expect(asked('rChangePayPwd')).toMatchObject([{ oldPayPwd: '' }])
  // The new password must have reached the server's own records, and the page stays where it is.
  expect([payPasswords(host.world).get(501), route().name]).toEqual(['112233', 'TradersPwdFind'])
})

it.each(['retrievePayPwdSendMessge', 'checkPayPwdCode'] as const)(
  'leaves a user alone who is elsewhere when %s answers',
  async (operation) => {
    await openPage('/person/tradersPwd/find')
    host.trouble(operation, { slow: 20_000 })
    await tap('短信找回')
    // If sending the code is the slow step, no prompt is open yet. If the check is slow, the
    // prompt must be answered before that request goes out.
    if (dialog() !== undefined) await answer('短信/邮件验证码', '123456')
    expect(asked(operation)).toHaveLength(1)
    await router.push({ name: 'Person' })
    await vi.advanceTimersByTimeAsync(20_000)
    await settle()
    expect([route().name, dialog()]).toEqual(['Person', undefined])
  },
)
