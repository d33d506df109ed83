import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Dialog } from '@/lib/dialog'
import { router } from '.'
import { routeTable } from './routeTable'

// Navigation is at stake here, not the pages.
vi.mock('./pages', () => ({ loadPageOf: () => async () => ({}) }))

beforeEach(() => {
  setActivePinia(createPinia())
  vi.spyOn(window, 'scrollTo').mockImplementation(() => {})
})
afterEach(() => vi.useRealTimers())

const current = () => {
  const { name, fullPath, params } = router.currentRoute.value
  return { name, fullPath, params }
}

it('has a page for every route, and a route for every page', () => {
  const files = Object.keys(import.meta.glob(['../pages/*/index.vue', '../../pages/*/*/index.vue']))
  const folders = files.map((file) => file.replace('../../pages/', '').replace('../pages/', 'core/'))
  expect(new Set(routeTable.map(([, , folder]) => `${folder}/index.vue`))).toEqual(new Set(folders))
})

it('takes one step back when two are asked for at once, and the next one after it', async () => {
  const go = vi.spyOn(history, 'go').mockImplementation(() => {})
  router.back()
  router.back()
  router.go(-2)
  expect(go.mock.calls).toEqual([[-1]])
  await router.push('/fake')
  router.back()
  expect(go).toHaveBeenCalledTimes(2)
})

it.each([
  ['/order', 'SmsOrderDetail', '/order'],
  ['/apvorder/LIST', 'ApvOrderList', '/apvorder/LIST'],
  ['/', 'notFound', '/notFound'],
  ['/nowhere/at/all?id=1', 'notFound', '/notFound?id=1'],
  ['/home/clearStore/more', 'notFound', '/notFound'],
])('%s shows %s', async (path, name, fullPath) => {
  await router.push(path)
  expect(current()).toMatchObject({ name, fullPath })
})

it('stays on the page when a name leads nowhere, and lets the caller go on', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  await router.push({ name: 'Error' })
  await router.push({ name: 'Main' })
  await router.replace({ name: 'orderlist' })
  expect(current().name).toBe('Error')
  expect(warn).toHaveBeenCalledTimes(2)
})

it('brings every parameter to the page, those that the path has no place for too', async () => {
  await router.push({ name: 'Home', params: { flag: 'clearStore' } })
  expect(current()).toMatchObject({ fullPath: '/home/clearStore', params: { flag: 'clearStore' } })
  await router.push({ name: 'AlertList', params: { forTrain: '1' } })
  expect(current()).toMatchObject({ fullPath: '/change/list', params: { forTrain: '1' } })
  await router.replace('/refund/list')
  expect(current().params).toEqual({})
})

it('goes from a single-product order to the order list instead of the finished booking', async () => {
  await router.push('/bookFinish?journeyNo=1')
  expect(current().name).toBe('BookFinishNew')
  await router.push({ name: 'OrderDetail-s' })
  await router.push('/bookFinish?journeyNo=1')
  expect(current()).toMatchObject({ name: 'OrderList', fullPath: '/order/list' })
})

it('closes the open dialogs and calls off the way to the order detail after a navigation', async () => {
  vi.useFakeTimers()
  const openDetail = vi.fn<() => void>()
  window.bookFinishTimeout = setTimeout(openDetail, 5000)
  void Dialog.alert('A')
  void Dialog.confirm('B')
  expect(document.querySelectorAll('.velmora-dialog')).toHaveLength(2)
  await router.push('/fake')
  expect(document.querySelectorAll('.velmora-dialog')).toHaveLength(0)
  vi.advanceTimersByTime(5000)
  expect(openDetail).not.toHaveBeenCalled()
})

it('offers to load a page again that could not be loaded', async () => {
  const load = vi
    .fn<() => Promise<object>>()
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue({})
  router.addRoute({ name: 'Shaky', path: '/shaky', component: load })
  const confirm = vi.spyOn(Dialog, 'confirm').mockResolvedValue()
  await router.push('/fake')
  await expect(router.push('/shaky')).rejects.toThrow('offline')
  await vi.waitFor(() => expect(current().name).toBe('Shaky'))
  expect(confirm).toHaveBeenCalledOnce()
})
