/*
 * Signs users in on the login page by password, and registers a WeChat user by message code. Each
 * test starts with nobody signed in, and open loads the page with the given query before the
 * fields are filled.
 */
import { beforeEach, expect, it } from 'vitest'
import { readSecureCache, useClientStore, useLoginStore, writeSecureCache } from '@/core'
import {
  controls,
  dialog,
  fill,
  host,
  isOn,
  openPage,
  route,
  startApp,
  tap,
  texts,
  toasts,
  valueOf,
  wait,
} from '@host/testing'

beforeEach(() => startApp({ user: '' }))

async function open(query = '') {
  await openPage(`/login${query}`)
  // Requests go through the shell, which stands in for the server here.
  useClientStore().COMMIT_CLIENT_INFO('VelmoraApp4iOS')
}
const agree = () => tap(controls('checkbox')[0])

const account = { corpCode: 'beichen', userNameEq: 'zhangwei' }

// The missing tick stops the sign-in before any request is made.
it('signs in with a password, and remembers all but the password', async () => {
  await open()
  await fill('公司编码', 'beichen')
  await fill('用户名', 'zhangwei')
  await fill('密码', 'velmora')
  await tap('登 录')
  expect(dialog()).toBe('请勾选《服务协议》与《个人信息保护政策》')
  expect(host.requests).toEqual([])

  await tap('确认')
  await agree()
  await tap('登 录')
  expect(route().name).toBe('Home')
  expect(await readSecureCache('tempAccount')).toEqual(account)
})

// Reading the old entry writes it back with the company and user name alone, so the stored tick
// disappears along with the password.
it('fills in who signed in last, and forgets a password that an earlier release stored', async () => {
  await writeSecureCache('tempAccount', { ...account, passWord: 'velmora', agree: true })
  await open()
  expect(['公司编码', '用户名', '密码'].map((label) => valueOf(label))).toEqual(['beichen', 'zhangwei', ''])
  expect(isOn(controls('checkbox')[0])).toBe(false)
  expect(await readSecureCache('tempAccount')).toEqual(account)
})

const register = '?loginType=register&openId=mine'

// The address says "mine" and the store "another", so the form is not shown.
it('binds no other WeChat user than the one who came in', async () => {
  useLoginStore().COMMIT_WX_AUTH_INFO({ openId: 'another' })
  await open(register)
  expect(route().name).toBe('WXStart')
  expect(controls('field')).toEqual([])
})

// The short number is refused without a request, and a tap during the countdown sends none either,
// so one request is counted. After 60 seconds the button can be used again.
it('registers a WeChat user with a message code, one a minute', async () => {
  useLoginStore().COMMIT_WX_AUTH_INFO({ openId: 'mine' })
  await open(`${register}&targetType=4`)
  expect(texts('h1')).toEqual(['注册差旅账号'])

  await fill('姓名', '张伟')
  await fill('手机', '1380001')
  await tap('获取验证码')
  expect(toasts()).toEqual(['请输入正确的手机号'])
  await fill('手机', '13800010001')
  await tap('获取验证码')
  await tap('秒后重试')
  expect(host.requests).toHaveLength(1)
  await wait(60_000)
  expect(controls()).toContain('获取验证码')

  await fill('验证码', '123456')
  await agree()
  await tap('注 册')
  expect(dialog()).toBe('您已是Velmora差旅系统的用户，请直接登录使用。')
  await tap('确认')
  expect(route().name).toBe('Home')
})
