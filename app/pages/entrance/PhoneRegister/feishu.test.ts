/*
 * Takes the Feishu authorisation through its round trip, then the binding form for a user without
 * an account, and last the revoke. Leaving the page is only recorded, by a spy on
 * location.replace, and coming back is played by opening the page at an address with a code and a
 * state. The state has to be the one sent out just before, so comeBack opens the page twice.
 */
import { beforeEach, describe, expect, it, vi, type MockInstance } from 'vitest'
import { issueTicket } from '@host/server/world/account/outsideSignIn'
import * as app from '@host/testing'
import { readSecureCache, router, useLoginStore } from '@/core'
import { settings } from '@/settings'

const pages = `${location.origin}/`
let left: MockInstance<Location['replace']>

// The replaced location.replace keeps the test page in place. ENV_Feishu lives on the window and
// would otherwise carry over from one test to the next.
beforeEach(() => {
  const feishu = { authorizeUrl: 'https://feishu.example/authorize', appId: 'app1' }
  app.startApp({ client: 'browser', user: '', settings: { feishu } })
  app.answerOverHttp()
  window.ENV_Feishu = false
  left = vi.spyOn(location, 'replace').mockImplementation(() => {})
})

/**
 * Search and href are mocked together so that they describe the same address.
 */
async function openAt(search: string) {
  vi.spyOn(location, 'search', 'get').mockReturnValue(search)
  vi.spyOn(location, 'href', 'get').mockReturnValue(`${pages}${search}#/phoneRegister`)
  await app.openPage('/phoneRegister')
}

const sentToFeishu = () => Object.fromEntries(new URL(left.mock.lastCall![0]).searchParams)

/**
 * The first opening stores a fresh state and sends it to Feishu; the second returns it, as
 * takeCode demands.
 */
async function comeBack(code: string) {
  await openAt('')
  await openAt(`?code=${code}&state=${sentToFeishu().state}`)
}

async function fillIn(mobile: string, code = '123456') {
  await app.fill('手机号', mobile)
  await app.fill('验证码', code)
  await app.tap(app.controls('checkbox')[0])
}

describe('the authorisation', () => {
  // The state 123 is not the stored one, so the code is ignored and a second departure follows
  // without any request. The return address loses code and state but keeps from=menu.
  it('starts again, without them, for a code and a state that this session did not ask for', async () => {
    await openAt('')
    await openAt('?from=menu&code=bound.1&state=123')
    expect(sentToFeishu()).toEqual({
      redirect_uri: `${pages}?from=menu#/phoneRegister`,
      app_id: 'app1',
      state: expect.stringMatching(/^([12]\d{4}){4}\d{13}$/),
    })
    expect([left.mock.calls.length, app.host.requests]).toEqual([2, []])
  })

  it('says so when it has no settings', async () => {
    settings.feishu = { authorizeUrl: '', appId: '' }
    await openAt('')
    expect([app.dialog(), left.mock.calls]).toEqual(['授权登录失败', []])
  })

  // Decoding would turn %2B into a plus sign, and the server would get another code.
  it('signs a bound user in, with the code as it came', async () => {
    await comeBack('bound.a%2Bb')
    const callBackUri = encodeURIComponent(`${pages}#/phoneRegister`)
    expect(app.asked('applyFeishuToken')).toEqual([{ code: '1', feishuCode: 'bound.a%2Bb', callBackUri }])
    expect([app.route().name, useLoginStore().userVO.userName, window.ENV_Feishu]).toEqual([
      'Home',
      'zhangwei',
      true,
    ])
  })

  // The exchange takes 8 seconds and the user leaves before it ends, so the sign-in that would
  // follow is never asked for.
  it('signs nobody in who has left during the exchange', async () => {
    app.host.trouble('applyFeishuToken', { slow: 8000 })
    await comeBack('bound.1')
    await router.push('/flyRemind')
    await app.wait(10_000)
    expect([app.route().name, app.asked('authorizedUser'), window.ENV_Feishu]).toEqual([
      'FlyRemind',
      [],
      false,
    ])
  })

  // takeCode removed the state at its first use. After the reload the same address no longer
  // matches, which gives a second departure but no second exchange.
  it('starts again after a reload, since the code is spent', async () => {
    await comeBack('lapsed.1')
    expect([app.dialog(), app.text()]).toEqual([
      '原绑定的差旅账号已停用，请重新绑定',
      expect.stringContaining('确认绑定'),
    ])
    await app.reload()
    expect([app.asked('applyFeishuToken').length, left.mock.calls.length]).toEqual([1, 2])
  })
})

describe('the binding form', () => {
  beforeEach(() => comeBack('new.1'))

  // Each tap reports only the first fault: the tick, then the number, then the code. fillIn
  // toggles the tick, so it is called once here and later values are filled singly.
  it('checks its rows in order, and tells what the server refuses', async () => {
    await app.tap('确认绑定')
    await fillIn('138', '')
    await app.tap('确认绑定')
    await app.fill('手机号', '13800010001')
    await app.tap('确认绑定')
    expect(app.toasts()).toEqual([
      '请勾选《服务协议》与《个人信息包含政策》',
      '请输入正确的手机号',
      '请输入验证码',
    ])
    await app.fill('验证码', '1')
    await app.tap('确认绑定', { times: 2 })
    expect([app.dialogs(), window.ENV_Feishu]).toEqual([['验证码错误，请重新输入'], false])
  })

  // The form lives in a store, so the countdown runs on from the time of sending, and no further
  // exchange is needed on return.
  it('comes back from the agreement as it was', async () => {
    await fillIn('13800010001')
    await app.tap('获取验证码')
    expect(app.asked('sendLoginMsgCode')).toEqual([{ cellPhoneNumber: '13800010001', flag: false }])
    await app.tap('《个人账号激活及绑定协议》')
    expect(app.route().name).toBe('FeishuPolicy')
    await app.tap('返回')
    expect([app.valueOf('手机号'), app.asked('applyFeishuToken').length]).toEqual(['13800010001', 1])
    expect(app.text()).toMatch(/5\d 秒后重试/)
    await app.tap('确认绑定')
    expect(app.route().name).toBe('Home')
  })

  // The change of user resets the store. The page then finds neither form nor code and departs for
  // Feishu a second time.
  it('keeps nothing for the next user', async () => {
    await fillIn('13800010001')
    await app.tap('《个人账号激活及绑定协议》')
    await app.goTo(`/sso?pordelToken=${issueTicket(app.host.world, { username: 'liuyang' })}`)
    await app.goTo('/phoneRegister')
    expect([app.controls('field'), left.mock.calls.length]).toEqual([[], 2])
  })

  // Confirming the sheet sends the chosen traveller's parId with the Feishu user exactly as the
  // server had given it.
  it('asks for the company of a number that two have', async () => {
    await fillIn('13800010002')
    await app.tap('确认绑定')
    expect(app.sheet()).toMatch(/beichen.*nanshan/)
    await app.tap('确认')
    const feishuUserInfo = { openId: 'new', email: null }
    expect(app.asked('applyFeishuToken').at(-1)).toEqual({ code: '3', parId: 10_002, feishuUserInfo })
    expect(useLoginStore().userVO.userName).toBe('liuyang')
  })
})

describe('a revoke', () => {
  // Starts the app again with a signed-in user, in place of the one from the outer setup. The flag
  // is set to true so that a test can see whether the revoke cleared it.
  async function revoke(user: string) {
    app.startApp({ client: 'harmony', user })
    window.ENV_Feishu = true
    await app.openPage('/person/feishu')
    await app.tap('撤销同意以上内容，并退出登录')
  }

  // The cached user has to go as well as the one in the store.
  it('ends the session for good', async () => {
    await revoke('zhangwei')
    expect([app.toasts(), app.told('pushtoCancelPrivacyPolicy')]).toEqual([['撤销成功'], [[]]])
    expect([useLoginStore().userVO, await readSecureCache('cashUserVO'), window.ENV_Feishu]).toEqual([
      {},
      {},
      false,
    ])
  })

  it('changes nothing when it is refused', async () => {
    await revoke('liuyang')
    expect([app.dialog(), useLoginStore().userVO.userName, window.ENV_Feishu]).toEqual([
      '该账号未绑定飞书',
      'liuyang',
      true,
    ])
  })
})
