/*
 * Mounts the home page alone, with the real router and stores and an in-process host that answers
 * requests. `open` goes to a path, mounts the page and gives back `press`, which taps a button and
 * tells where the page wanted to go. Tests change what the server says through `host.answers` and
 * count requests with `asked`. The clock is fake, so pauses and the one-minute limit pass at once.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { router, useLoginStore, usePsgStore } from '@/core'
import { serviceUrls, type OperationName } from '@/core/request/operations'
import { localStore } from '@/data'
import { settings } from '@/settings'
import { openHost } from '../../../../host/inProcess'
import Home from './index.vue'

enableAutoUnmount(afterEach)

let host: ReturnType<typeof openHost>

beforeEach(async () => {
  vi.spyOn(window, 'scrollTo').mockImplementation(() => {})
  settings.cacheKey = btoa('0123456789abcdef')
  await localStore.clear()
  // The fake clock has to be in place before the page is mounted, so that its timers run on it.
  vi.useFakeTimers()
  setActivePinia(createPinia())
  host = openHost({ user: 'zhangwei' })
})
afterEach(() => vi.useRealTimers())

async function open(path = '/home') {
  await router.push(path)
  const page = mount(Home, { global: { plugins: [router] } })
  await vi.advanceTimersByTimeAsync(1500)
  // The spy comes after the real navigation to `path`; from here on a push is recorded but goes
  // nowhere.
  const push = vi.spyOn(router, 'push').mockResolvedValue()
  return {
    page,
    // Finds a button by its text or, for one without text, by its `aria-label`.
    async press(name: string) {
      await page
        .findAll('button')
        .find((button) => [button.text(), button.attributes('aria-label')].includes(name))!
        .trigger('click')
      await vi.advanceTimersByTimeAsync(3000)
      // This is the latest push so far, undefined if there was none. A press that goes nowhere
      // returns the target of an earlier press.
      return push.mock.lastCall?.[0]
    },
  }
}
const asked = (operation: OperationName) => host.requests.filter(({ url }) => url === serviceUrls[operation])

it.each([
  ['/home', 0],
  ['/home/clearStore', 1],
])('%s leaves %i chosen travellers, until it opens without the flag', async (path, count) => {
  usePsgStore().selectPsg = [{ parId: 1 }]
  await open(path)
  expect(usePsgStore().selectPsg).toHaveLength(count)
  // The page isn't mounted anew here; the open one notices that the route has lost the flag and
  // clears the travellers itself.
  await router.replace('/home')
  expect(usePsgStore().selectPsg).toHaveLength(0)
})

it('opens a product by its travellers, or flights at once where the company wants them first', async () => {
  const { press } = await open()
  const query = { type: 'flight', routeName: 'FlightQuery' }
  expect(await press('机票')).toEqual({ path: '/choosePsg', query })
  // The setting is read at the press, so the page that is already open follows it.
  useLoginStore().userVO.corpPrefConfig = { commonBookConfig: '0' }
  expect(await press('机票')).toEqual({ path: '/flight/query', query })
})

it('takes the user to the partner with the tickets not yet flown', async () => {
  const { press } = await open()
  host.answers.getOpenTktAirItem = () => ({
    resultList: [
      { ticktNo: '999-1', airlineCode: 'CA', fltNo: '1501', takeoffTime: '2026-01-06 08:00', mobile: '139' },
      { ticktNo: '999-2', airlineCode: null, takeoffTime: '2026-01-07' },
    ],
  })
  const user = { type: '1', certType: '0', name: 'zhangwei', mobile: '13800010001' }
  expect(await press('值机')).toMatchObject({ name: 'Webview', query: { title: '值机' } })
  // CA and 1501 are joined, and the time is cut to its date. Without an airline both flight number
  // and date stay empty, although a takeoff time is known; a missing mobile is replaced by the
  // user's own.
  expect(asked('getFlightQuillUrl').at(-1)?.data?.requestObject).toMatchObject({
    ...user,
    tktInfo: [
      { ticketNum: '999-1', flightNo: 'CA1501', deptDate: '2026-01-06', mobile: '139' },
      { ticketNum: '999-2', flightNo: '', deptDate: '', mobile: '13800010001' },
    ],
  })

  host.answers.getOpenTktAirItem = () => ({ resultList: [] })
  await press('值机')
  // With no open tickets the field is left out altogether, not sent as an empty list.
  expect(asked('getFlightQuillUrl').at(-1)?.data?.requestObject).not.toHaveProperty('tktInfo')
})

it('stays where it is when the partner has no address, or the profile no certificate', async () => {
  const { press } = await open()
  host.answers.getFlightQuillUrl = () => ''
  expect(await press('航班动态')).toBeUndefined()
  useLoginStore().userVO.parInfo!.certCardVOAPPs = []
  await press('航班动态')
  // The one request belongs to the first press. Without a certificate the page doesn't even ask
  // for the address.
  expect(asked('getFlightQuillUrl')).toHaveLength(1)
})

it('is grey while the server says so, and asks once a minute', async () => {
  // Each call mounts another page and lets 1500 ms pass.
  const isGrey = async () => (await open()).page.classes('velmora-page-grey')
  host.answers.queryEventForUi = () => ({ eventType: '1' })
  expect(await isGrey()).toBe(true)
  expect(await isGrey()).toBe(true)
  // The second page opened within the minute and used the answer that the first had got.
  expect(asked('queryEventForUi')).toHaveLength(1)

  host.answers.queryEventForUi = () => null
  // 61 seconds take the clock past the minute, so the next page asks again, and a null answer ends
  // the grey.
  vi.advanceTimersByTime(61_000)
  expect(await isGrey()).toBe(false)
  expect(await isGrey()).toBe(false)
  expect(asked('queryEventForUi')).toHaveLength(2)
})
