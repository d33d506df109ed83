/*
 * Mounts the root component in front of a fake shell and a real local store, and checks what the
 * login and client stores, the secure cache and the current page hold afterwards. Most tests first
 * fill the store as an earlier run would have left it, then start the app and wait, because
 * restoring is asynchronous. Pinia and the local store begin empty for each test, while the router
 * is one shared object that keeps its address and added routes from test to test.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { set } from 'idb-keyval'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { readSecureCache, writeSecureCache } from '@/core/cache'
import { router } from '@/core/router'
import { useClientStore } from '@/core/stores/client'
import { useLoginStore } from '@/core/stores/login'
import { localStore } from '@/data/localStore'
import { settings } from '@/settings'
import { openHost, storeTroubles, troubleStore } from '@host/testing'
import App from './App.vue'

enableAutoUnmount(afterEach)

beforeEach(async () => {
  // Sixteen characters in Base64. The key has to be set before a test writes to the secure cache.
  settings.cacheKey = btoa('0123456789abcdef')
  vi.spyOn(console, 'log').mockImplementation(() => {})
  setActivePinia(createPinia())
  await localStore.clear()
})

const start = () => mount(App, { global: { plugins: [router] } })

const version = () => localStore.getItem('localVersion')
/**
 * The user's company and the client name, first as the stores hold them and then as the cache
 * holds them, so that one comparison shows whether memory and cache agree.
 */
const known = async () => [
  useLoginStore().userVO.corpCode,
  useClientStore().clientName,
  (await readSecureCache<{ corpCode?: string }>('cashUserVO'))?.corpCode,
  await readSecureCache('cashClientInfo'),
]

it('tells the shell, clears what an earlier release stored, and starts without a user', async () => {
  await localStore.setItem('localVersion', 'v7.45.0')
  await localStore.setItem('flightItemHistory', [1])
  await writeSecureCache('cashUserVO', { corpCode: 'OLD' })
  const { calls } = openHost({ client: 'android' })
  start()
  expect(calls).toEqual([{ name: 'loadPage', args: [] }])
  // Waits for the cached client name and only then looks at the rest, since the clearing goes on
  // after `start` has returned.
  await vi.waitFor(async () => expect(await readSecureCache('cashClientInfo')).toBe(''))
  expect(await version()).toBe('v7.46.2')
  expect(await localStore.getItem('flightItemHistory')).toBeNull()
  expect(await known()).toEqual([undefined, '', undefined, ''])
})

describe('the first page begins', () => {
  // Records what the stores hold at the moment the page is set up. A page that began before the
  // restore would leave a call with `undefined` in it.
  const begin = vi.fn<(...known: unknown[]) => void>()
  const setup = () => begin(useLoginStore().userVO.corpCode, useClientStore().clientName)

  beforeEach(async () => {
    begin.mockClear()
    router.addRoute({ path: '/first', component: { setup, render: () => null } })
    // The address is set before the app is mounted, so the app starts on this page as it would
    // after a reload.
    await router.push('/first')
  })

  it('after a reload with the user, the client and the look of before', async () => {
    await localStore.setItem('localVersion', 'v7.46.2')
    await writeSecureCache('cashUserVO', { corpCode: 'C1', pageStyle: '1' })
    await writeSecureCache('cashClientInfo', 'H5')
    start()
    // The whole list of calls is compared, so a second setup of the page would fail the test as
    // well.
    await vi.waitFor(() => expect(begin.mock.calls).toEqual([['C1', 'H5']]))
    expect(document.documentElement.dataset.theme).toBe('GAT')
    await vi.waitFor(async () => expect(await known()).toEqual(['C1', 'H5', 'C1', 'H5']))
  })

  it("at home after a step from another site to the last user's page", async () => {
    await localStore.setItem('localVersion', 'v7.46.2')
    await writeSecureCache('cashUserVO', { corpCode: 'C1', userId: 501 })
    await writeSecureCache('cashClientInfo', 'H5')
    // The history entry belongs to user 500, while the cache holds user 501.
    history.replaceState({ ...history.state, user: '500' }, '')
    // The promise stays pending, so the way home never finishes and the first page must not begin
    // in the meantime.
    const lead = vi.spyOn(router, 'replace').mockReturnValue(new Promise(() => {}))
    start()
    await vi.waitFor(() => expect(lead.mock.calls).toEqual([[{ name: 'Home' }]]))
    expect(begin).not.toHaveBeenCalled()
  })

  // Memory holds user 501. If the cache holds 501 too, nothing is reloaded; if it holds 502, the
  // page reloads once.
  it.each([
    [501, 0],
    [502, 1],
  ])(
    'anew after a step back to pages as they were left, if user %i has signed in: %i',
    async (userId, times) => {
      const reload = vi.spyOn(location, 'reload').mockImplementation(() => {})
      await localStore.setItem('localVersion', 'v7.46.2')
      useLoginStore().COMMIT_USERVO({ corpCode: 'C1', userId: 501 })
      start()
      // Written after the start, as another page would do it while this one is kept aside.
      await writeSecureCache('cashUserVO', { corpCode: 'C1', userId })
      // `persisted` marks a page that the browser brings back from its back/forward cache. A plain
      // `Event` has no such field, so it is added by hand.
      window.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }))
      // With 0 expected reloads the check below passes at its first try, so this read gives a
      // wrong reload time to show itself.
      await readSecureCache('cashUserVO')
      await vi.waitFor(() => expect(reload).toHaveBeenCalledTimes(times))
    },
  )

  it.each(storeTroubles)('with a store that is %s, too', async (trouble) => {
    troubleStore(trouble)
    start()
    // Longer than the one second that `waitFor` allows by default, as the app may first wait for a
    // store that gives no answer.
    await vi.waitFor(() => expect(begin.mock.calls).toEqual([[undefined, '']]), 3500)
  })

  it('without wiping a store that has only failed to answer', async () => {
    await set('localVersion', 'v7.46.2')
    await writeSecureCache('cashUserVO', { corpCode: 'C1' })
    troubleStore('lost')
    start()
    await vi.waitFor(() => expect(begin).toHaveBeenCalled())
    // Ends the trouble, so that the read below shows what the store has kept.
    troubleStore()
    expect(await readSecureCache('cashUserVO')).toEqual({ corpCode: 'C1' })
  })
})

it.each(['v7.45.0', 'v7.46.2'])(
  'keeps the user whom the shell hands over while the store of %s is read',
  async (stored) => {
    await localStore.setItem('localVersion', stored)
    await writeSecureCache('cashUserVO', { corpCode: 'OLD' })
    // The start comes before the shell, so the user arrives while the reads of the store are still
    // under way. The cached `OLD` must not replace that user afterwards.
    start()
    openHost({ user: 'zhangwei' })
    const { corpCode } = useLoginStore().userVO
    await vi.waitFor(async () => expect(await version()).toBe('v7.46.2'))
    await vi.waitFor(async () =>
      expect(await known()).toEqual([corpCode, 'VelmoraApp4iOS', corpCode, 'VelmoraApp4iOS']),
    )
  },
)
