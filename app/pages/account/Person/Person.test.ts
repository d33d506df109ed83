/*
 * Covers the personal menu, logging out, the withdrawal of consent and the page with service
 * contacts. The tests open a path as a given client or user, act by button labels, and compare the
 * controls, the messages and the user left in the login store.
 */
import {
  asked,
  controls,
  dialog,
  host,
  openPage,
  route,
  startApp,
  tap,
  text,
  texts,
  toasts,
  told,
} from '@host/testing'
import { afterEach, expect, it } from 'vitest'
import { useClientStore, useLoginStore } from '@/core'

// The flag sits on `window`, so it would carry over into later tests.
afterEach(() => delete window.ENV_Feishu)

const block = ['常旅客卡', '邮寄地址', '隐私条款']

// Here only harmony offers a change of password, 关于我们 and logging out; Feishu adds the entry that
// withdraws its binding.
it.each([
  ['ios', false, ['个人资料', '意见反馈', '12306账号信息', ...block]],
  ['ios', true, ['个人资料', '意见反馈', '12306账号信息', '撤销飞书应用绑定授权', ...block]],
  ['harmony', false, ['个人资料', '修改密码', '意见反馈', '12306账号信息', '关于我们', ...block, '退出登录']],
] as const)('offers the menu of %s; in Feishu: %s', async (client, inFeishu, menu) => {
  window.ENV_Feishu = inFeishu
  await openPage('/person', { client })
  // The first two controls are skipped, as they don't belong to the menu compared here.
  expect(controls().slice(2)).toEqual(menu)
})

it('masks the emergency contact, and shows the block alone at its own path', async () => {
  await openPage('/person/info', { userVO: { parInfo: { emgName: '李娜', emgMobile: '13912345678' } } })
  // The mask keeps three digits in front and two at the end: 13912345678 becomes 139******78.
  expect(text()).toContain('李娜 139******78')
  expect(controls()).toEqual(block)
})

it('forgets the user as he logs out', async () => {
  await openPage('/person', { client: 'harmony' })
  await tap('退出登录')
  expect([useLoginStore().userVO, told('pushtoLoginOut')]).toEqual([{}, [[]]])
})

it('signs out only once the server has taken the withdrawal', async () => {
  await openPage('/person/info/exemption')
  host.trouble('privacyStatus', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await tap('撤销同意')
  await tap('确定')
  // After a refusal the server's text is shown, there is no toast of success, and the user stays
  // signed in.
  expect([dialog(), toasts(), useLoginStore().userVO.userName]).toEqual(['系统繁忙', [], 'zhangwei'])

  await tap('确认')
  // Ends the trouble, so the second try goes through; `asked` then holds both tries.
  host.trouble('privacyStatus')
  await tap('撤销同意')
  await tap('确定')
  expect(asked('privacyStatus')).toEqual(['0', '0'])
  expect([toasts(), useLoginStore().userVO, route().path]).toEqual([['撤销成功'], {}, '/login'])
})

it.each([
  [
    [{ dailyTcEmail: 'a@x.cn;b@x.cn', dutyTcEmail: 'c@x.cn', customerTel: '400' }],
    ['400', 'a@x.cn', 'b@x.cn'],
  ],
  [[{ dailyTcEmail: null, dutyTcEmail: 'c@x.cn', customerQq: '800' }], ['c@x.cn', '800']],
  [[], []],
])('lists the contacts of the customer service: %j', async (services, lines) => {
  startApp().answers.queryServiceCode = () => services
  useClientStore().COMMIT_APP_VERSION('8.0')
  await openPage('/person/about')
  expect(texts('dd p')).toEqual(lines)
  expect(text()).toContain('版本: 8.0')
})
