import { enableAutoUnmount, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { openHost } from '../host/inProcess'
import { readSecureCache, writeSecureCache } from '@/core/cache'
import { router } from '@/core/router'
import { useClientStore } from '@/core/stores/client'
import { useLoginStore } from '@/core/stores/login'
import { localStore } from '@/data/localStore'
import { settings } from '@/settings'
import App from './App.vue'

enableAutoUnmount(afterEach)

beforeEach(async () => {
  settings.cacheKey = btoa('0123456789abcdef')
  vi.spyOn(console, 'log').mockImplementation(() => {})
  setActivePinia(createPinia())
  await localStore.clear()
})

const start = () => mount(App, { global: { plugins: [router] } })

const version = () => localStore.getItem('localVersion')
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
  await vi.waitFor(async () => expect(await readSecureCache('cashClientInfo')).toBe(''))
  expect(await version()).toBe('v7.46.2')
  expect(await localStore.getItem('flightItemHistory')).toBeNull()
  expect(await known()).toEqual([undefined, '', undefined, ''])
})

it('brings user and client back after a reload', async () => {
  await localStore.setItem('localVersion', 'v7.46.2')
  await writeSecureCache('cashUserVO', { corpCode: 'C1' })
  await writeSecureCache('cashClientInfo', 'H5')
  start()
  await vi.waitFor(async () => expect(await known()).toEqual(['C1', 'H5', 'C1', 'H5']))
})

it.each(['v7.45.0', 'v7.46.2'])(
  'keeps the user whom the shell hands over while the store of %s is read',
  async (stored) => {
    await localStore.setItem('localVersion', stored)
    await writeSecureCache('cashUserVO', { corpCode: 'OLD' })
    start()
    openHost({ user: 'zhangwei' })
    const { corpCode } = useLoginStore().userVO
    await vi.waitFor(async () => expect(await version()).toBe('v7.46.2'))
    await vi.waitFor(async () =>
      expect(await known()).toEqual([corpCode, 'VelmoraApp4iOS', corpCode, 'VelmoraApp4iOS']),
    )
  },
)
