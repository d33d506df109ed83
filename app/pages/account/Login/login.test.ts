/*
 * Mounts the login page with the real router and stores and an in-process host, and covers signing
 * in by password and registering a WeChat user. `open` navigates, mounts and returns helpers that
 * type, press and tick, while `told` reads the message on the screen. The tests share the router
 * and the document, so the hooks around them reset the route, the local store and leftover
 * dialogs.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { readSecureCache, router, useClientStore, useLoginStore, writeSecureCache } from '@/core'
import { localStore } from '@/data'
import { settings } from '@/settings'
import { openHost } from '../../../../host/inProcess'
import Login from './index.vue'

enableAutoUnmount(afterEach)

let host: ReturnType<typeof openHost>

beforeEach(async () => {
  vi.spyOn(window, 'scrollTo').mockImplementation(() => {})
  settings.cacheKey = btoa('0123456789abcdef')
  await localStore.clear()
  vi.useFakeTimers()
  setActivePinia(createPinia())
  host = openHost()
  // The router outlives a test. Starting elsewhere makes the push to `/login` a real navigation in
  // the next one too.
  await router.push('/fake')
})
afterEach(() => {
  vi.useRealTimers()
  // Dialogs lie in the document outside the mounted page, and one left over would be what `told`
  // finds in the next test.
  document.querySelectorAll('.velmora-dialog').forEach((dialog) => dialog.remove())
})

const pause = (ms = 3000) => vi.advanceTimersByTimeAsync(ms)

async function open(query = '') {
  await router.push(`/login${query}`)
  const page = mount(Login, { global: { plugins: [router], config: { errorHandler: () => {} } } })
  // Requests go through the shell, which stands in for the server here.
  useClientStore().COMMIT_CLIENT_INFO('VelmoraApp4iOS')
  await pause()
  // Replaced only once the page is open: the test then sees where a login leads without leaving
  // the page.
  const replace = vi.spyOn(router, 'replace').mockResolvedValue()
  return {
    page,
    replace,
    values: () => page.findAll('input').map(({ element }) => element.value),
    type: async (...texts: string[]) => {
      // Fills the inputs from the first on; those without a text keep what they have.
      for (const [i, text] of texts.entries()) await page.findAll('input')[i].setValue(text)
    },
    async press(name: string, ms?: number) {
      await page
        .findAll('button')
        .find((button) => button.text() === name)!
        .trigger('click')
      await pause(ms)
    },
    agree: () => page.get('[role=checkbox]').trigger('click'),
  }
}
/**
 * Takes the first dialog message or toast in the document, so an earlier message has to be gone
 * before the next is read.
 */
const told = () => document.querySelector('.dialog-message, [role=alert]')?.textContent

const account = { corpCode: 'beichen', userNameEq: 'zhangwei' }

it('signs in with a password, and remembers all but the password', async () => {
  const { replace, type, press, agree } = await open()
  await type('beichen', 'zhangwei', 'velmora')
  await press('登 录')
  expect(told()).toBe('请勾选《服务协议》与《个人信息保护政策》')
  // Without the tick for the terms nothing has been sent, not even the account.
  expect(host.requests).toEqual([])

  document.querySelector<HTMLElement>('.dialog-btn-text')!.click()
  await pause()
  await agree()
  await press('登 录')
  expect(replace).toHaveBeenCalledWith({ name: 'Home' })
  // The cache is written asynchronously, so the check repeats until the record is there. `toEqual`
  // would fail on a password in it.
  await vi.waitFor(async () => expect(await readSecureCache('tempAccount')).toEqual(account))
})

it('fills in who signed in last, and forgets a password that an earlier release stored', async () => {
  await writeSecureCache('tempAccount', { ...account, passWord: 'velmora', agree: true })
  const { page, values } = await open()
  // Company and user are filled in, but the password stays empty although the stored record has
  // one.
  await vi.waitFor(() => expect(values()).toEqual(['beichen', 'zhangwei', '']))
  expect(page.get('[role=checkbox]').attributes('aria-checked')).toBe('false')
  // Opening the page is enough to rewrite the old record without `passWord` and `agree`.
  await vi.waitFor(async () => expect(await readSecureCache('tempAccount')).toEqual(account))
})

const register = '?loginType=register&openId=mine'

it('binds no other WeChat user than the one who came in', async () => {
  // Set before `open`, whose own spy would come too late for a redirect made while the page opens.
  const replace = vi.spyOn(router, 'replace').mockResolvedValue()
  // The `openId` kept in the store differs from the one in the query, so the form must not appear.
  useLoginStore().COMMIT_WX_AUTH_INFO({ openId: 'another' })
  const { page } = await open(register)
  expect(replace).toHaveBeenCalledWith({ name: 'WXStart' })
  expect(page.findAll('input')).toEqual([])
})

it('registers a WeChat user with a message code, one a minute', async () => {
  useLoginStore().COMMIT_WX_AUTH_INFO({ openId: 'mine' })
  const { page, replace, type, press, agree } = await open(`${register}&targetType=4`)
  expect(page.get('h1').text()).toBe('注册差旅账号')

  await type('张伟', '1380001')
  // A short pause, because a toast leaves the document after 2200 ms and the usual 3000 would miss
  // it.
  await press('获取验证码', 100)
  expect(told()).toBe('请输入正确的手机号')
  await type('张伟', '13800010001')
  await press('获取验证码')
  // During the countdown the button can be pressed but sends nothing, so there is still one
  // request.
  await press('58 秒后重试')
  expect(host.requests).toHaveLength(1)
  // Lets the rest of the minute run out, after which the button offers a code again, as the last
  // check shows.
  await vi.advanceTimersByTimeAsync(60_000)

  await type('张伟', '13800010001', '123456')
  await agree()
  await press('注 册')
  // The number already belongs to a user, so registering ends with this message, and closing it
  // leads to the home page.
  expect(told()).toBe('您已是Velmora差旅系统的用户，请直接登录使用。')
  document.querySelector<HTMLElement>('.dialog-btn-text')!.click()
  await pause()
  expect(replace).toHaveBeenCalledWith({ name: 'Home' })
  expect(page.text()).toContain('获取验证码')
})
