/*
 * Covers the return from WeChat with a code, which is exchanged through `wxUserLogin`. A known
 * user is then signed in and a new one led to the registration. `comeBack` fakes `location.search`
 * before it opens the page, so the code and state must come from there and not from the route.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import * as app from '@host/testing'
import { router, useClientStore, useLoginStore } from '@/core'
import { settings } from '@/settings'

const failure = '微信授权验证失败, 请重新登录'

beforeEach(() => {
  app.startApp({ user: '' })
  app.answerOverHttp()
})

async function comeBack(search: string) {
  vi.spyOn(location, 'search', 'get').mockReturnValue(search)
  await app.openPage('/wx-start')
}

it.each([
  ['4', 'Home'],
  ['3', 'WXHome'],
  [undefined, 'WXHome'],
])('signs a known user in, and with the state %s opens %s', async (targetType, home) => {
  // Without a state the parameter is left out altogether, so `targetType` is undefined and not an
  // empty text.
  await comeBack(`?code=zhangwei${targetType ? `&state=${targetType}` : ''}`)
  expect(app.asked('wxUserLogin')).toEqual([{ code: 'zhangwei', state: '', targetType, osType: '1' }])
  expect([app.route().name, useClientStore().clientName]).toEqual([home, 'H5'])
  expect(useLoginStore().wx_authInfo).toMatchObject({ openId: 'wx-zhangwei', targetType })
})

it('leads a new user to the registration', async () => {
  await comeBack('?code=new&state=1')
  expect(app.route().query).toEqual({ loginType: 'register', openId: 'wx-new', targetType: '1' })
  expect(app.text()).toContain('绑定差旅账号')

  // The code is spent.
  await app.reload()
  // Still one request after the reload: the page continues with the `openId` kept in the store.
  expect([app.asked('wxUserLogin').length, app.controls('field')]).toEqual([1, ['姓名', '手机号', '验证码']])
  expect(useLoginStore().wx_authInfo).toEqual({ openId: 'wx-new', targetType: '1' })
})

it('takes the fallback code, and keeps a client name that is set', async () => {
  settings.weChatFallbackCode = 'zhangwei'
  useClientStore().COMMIT_CLIENT_INFO('VelmoraApp4iOS')
  await comeBack('')
  expect([app.route().name, useClientStore().clientName]).toEqual(['WXHome', 'VelmoraApp4iOS'])
})

// `login` fails in every row, but only a valid code gets that far. Without a code nothing is
// asked; a stale one brings the server's words and then the general failure; a failed `login` is
// told once, in its own words.
it.each([
  ['', 0, [failure]],
  ['?code=stale', 1, ['微信授权码无效', failure]],
  ['?code=liuyang', 1, ['系统繁忙']],
])('after "%s" has asked %i times and said %j', async (search, times, said) => {
  app.host.trouble('login', { code: 'BUSY', text: '系统繁忙' })
  await comeBack(search)
  expect([app.asked('wxUserLogin').length, app.dialogs(), app.route().name]).toEqual([times, said, 'WXStart'])
})

it.each(['wxUserLogin', 'login'] as const)('leads nobody away who has left during %s', async (operation) => {
  app.host.trouble(operation, { slow: 8000 })
  await comeBack('?code=zhangwei')
  await router.push('/flyRemind')
  // Longer than the delay, so the late answer has come and could have moved the user.
  await app.wait(10_000)
  expect(app.route().name).toBe('FlyRemind')
})

it('does not call a refused consent a failed authorisation', async () => {
  await comeBack('?code=wanghao')
  await app.tap('不同意')
  expect(app.dialogs()).not.toContain(failure)
  expect(app.route().name).toBe('WXStart')
})
