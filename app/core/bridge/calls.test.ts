/*
 * Calls the bridge functions against a fake shell that notes each method name with its arguments,
 * once per kind of client. Where a shell has no method for a call, the tests look at what the
 * pages do instead, through a router whose `push` and `back` are mocked. A booking under way
 * serves as the sign of whether a call has ended the flow.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { router } from '@/core/router'
import { useHotelStore, useJourneyStore } from '@/core/stores/booking'
import { useLoginStore } from '@/core/stores/login'
import { readSecureCache, writeSecureCache } from '@/core/cache'
import { settings } from '@/settings'
import { openHost } from '@host/testing'
import * as bridge from './index'

/**
 * Taken from the options of `openHost`, so the tables below accept just the clients that the fake
 * shell knows. Both the parameter and its field are optional, hence the two `NonNullable`.
 */
type Client = NonNullable<NonNullable<Parameters<typeof openHost>[0]>['client']>

const form = { approvalBasicInfoId: 7 }
const psg = { parId: 1 }

beforeEach(() => {
  setActivePinia(createPinia())
  vi.spyOn(console, 'log').mockImplementation(() => {})
  vi.spyOn(router, 'push').mockResolvedValue()
  vi.spyOn(router, 'back').mockImplementation(() => {})
})

/** Opens the pages in a shell with a booking under way. */
function open(client: Client) {
  const host = openHost({ client, user: 'zhangwei' })
  // Calls that end a flow set this back to null, which the tests check to see whether the shell
  // has taken over.
  useJourneyStore().journeyVO = { journeyNo: '1' }
  return host
}

describe('a call to the shell', () => {
  // Each row gives the client, the call, the shell's method and its arguments. An iOS method takes
  // a single body, so several values travel in one object there, while Android gets them one by
  // one: order 9 is `{ journeyNo: '9', type: 'coach' }` on the one and `'9', 'coach'` on the
  // other.
  it.each<[Client, () => unknown, string, ...unknown[]]>([
    ['ios', () => bridge.timeOut(), 'nativeMethod', 2],
    ['ios', () => bridge.hybridBackHome(), 'nativeMethod', 0],
    [
      'ios',
      () => bridge.hybridNewOrderDetail('9'),
      'pushToNewOrderDetail',
      { journeyNo: '9', type: 'coach' },
    ],
    ['ios', () => bridge.getLocation(), 'getLocation', '1'],
    [
      'ios',
      () => bridge.hybridApprovelOrderBook(form),
      'approvelOrderBook',
      { approvel: JSON.stringify(form), psgList: '[]' },
    ],
    ['ios', () => bridge.updateLoginUser({ email: 'a@b.c' }), 'updateLoginUser', '{"email":"a@b.c"}'],
    ['android', () => bridge.hybridNewOrderDetail('9'), 'pushToNewOrderDetail', '9', 'coach'],
    [
      'android',
      () => bridge.hybridApprovelOrderBook(form, [psg]),
      'approvelOrderBook',
      JSON.stringify(form),
      '[{"parId":1}]',
    ],
    ['android', () => bridge.getPassengerFromNative(psg), 'getPassengerFromNative', '{"parId":1}'],
    ['harmony', () => bridge.hybridAliPayForApp('order=1'), 'callAliPayForApp', 'order=1'],
    ['harmony', () => bridge.hybridCancelPrivacyPolicy(), 'pushtoCancelPrivacyPolicy'],
  ])('on %s: %s', (client, call, name, ...args) => {
    const { calls } = open(client)
    call()
    expect(calls).toEqual([{ name, args }])
  })

  it('opens nothing but web addresses in the browser', () => {
    const { calls } = open('android')
    for (const url of ['intent://pay', 'https://a.b/']) bridge.hybridOpenBrowserUrl(url)
    expect(calls).toEqual([{ name: 'openBrowserUrl', args: ['https://a.b/'] }])
  })

  it('takes reactive records out of a store', () => {
    const { calls } = open('ios')
    useHotelStore().hotelParams.AMapLocation = { state: '0' }
    // `hotelParams` comes out of the store as a reactive proxy, with another proxy nested in it.
    bridge.hybridTravelorderBook(useHotelStore().hotelParams)
    expect(calls[0].args).toEqual([{ AMapLocation: { state: '0' } }])
  })

  it('ends the booking in the pages only when the shell takes over', () => {
    open('android')
    bridge.hybridBack()
    expect(useJourneyStore().journeyVO).toBeNull()

    // Opens a new booking, because the Android call has just cleared the first. `hybridBack` has
    // no Harmony method, so the router steps back and the booking stays.
    open('harmony')
    bridge.hybridBack()
    expect(router.back).toHaveBeenCalled()
    expect(useJourneyStore().journeyVO).not.toBeNull()
  })

  it('does nothing where an old shell may lack the method, and fails elsewhere', () => {
    open('ios')
    // The client is still known as iOS, but its shell now offers no method. `hybridOrderFinish`
    // lists iOS under `mayLack` and gives up quietly, without ending the flow; `hybridCallPhone`
    // doesn't and throws.
    window.webkit = { messageHandlers: {} }
    bridge.hybridOrderFinish('9')
    expect(useJourneyStore().journeyVO).not.toBeNull()
    expect(() => bridge.hybridCallPhone('10086')).toThrow('请升级后重试')
  })
})

describe('a server request', () => {
  const request = { url: 'app/par/query.json', data: { requestObject: { queryString: '张' } } }

  it.each<Client>(['ios', 'android'])('goes through the %s shell whole', (client) => {
    const { requests } = open(client)
    bridge.hybridHttp(request)
    expect(requests).toEqual([request])
  })

  // `hybridHttp` has no Harmony method, so that shell ends up with the same sender as a browser.
  it.each<Client>(['harmony', 'browser'])('fails on %s without a server address', (client) => {
    settings.serverBase = ''
    open(client)
    expect(() => bridge.hybridHttp(request)).toThrow('数据请求失败')
  })
})

describe('loadPage', () => {
  it('finds the shell by what is on the page, before any client name is known', () => {
    const { calls } = openHost({ client: 'android' })
    bridge.loadPage()
    // Nothing removes the Android shell before this, so `trigger` also shows that iOS comes first
    // when both are on the page. The handler writes into the same list to keep the order of the
    // calls visible.
    window.webkit = {
      messageHandlers: { trigger: { postMessage: (body) => calls.push({ name: 'trigger', args: [body] }) } },
    }
    bridge.loadPage()
    expect(calls.map(({ name }) => name)).toEqual(['loadPage', 'trigger'])
  })

  it('says nothing in a browser', () => {
    openHost({ client: 'browser' })
    bridge.loadPage()
    expect(console.log).not.toHaveBeenCalled()
  })
})

describe('in a browser', () => {
  it('goes to the pages that stand in for the shell', () => {
    open('browser')
    bridge.hybridBackHome()
    bridge.hybridOpenBrowserUrl('https://a.b/c?d=1')
    bridge.hybridCancelPrivacyPolicy()
    // The pages pass plain paths as well as route objects, so both are resolved to full addresses
    // before they are compared. Vue Router leaves `:`, `/`, `?` and `=` in a query value as they
    // are.
    expect(vi.mocked(router.push).mock.calls.map(([to]) => router.resolve(to).fullPath)).toEqual([
      '/home',
      '/webview?title=&url=https://a.b/c?d=1',
      '/login',
    ])
  })

  it('puts the book-finish page in the place of the form, or the order when that page stays away', async () => {
    // Must come before the call, or its timeout of 5000 ms would run on the real clock.
    vi.useFakeTimers()
    open('browser')
    // The book-finish page neither comes up nor fails, so the timer is the one thing that can open
    // the order.
    const replace = vi.spyOn(router, 'replace').mockReturnValue(new Promise(() => {}))
    // Not awaited, since the call hangs on the pending `replace`.
    void bridge.hybridOrderFinish('88')
    await vi.advanceTimersByTimeAsync(5000)
    expect(replace.mock.calls).toEqual([
      ['/bookFinish?journeyNo=88'],
      [{ name: 'OrderDetail', query: { routeParams: '{"id":"88"}' } }],
    ])
    vi.useRealTimers()
  })
})

it('signs out for good', async () => {
  settings.cacheKey = btoa('0123456789abcdef')
  open('browser')
  await writeSecureCache('cashUserVO', useLoginStore().userVO)
  await writeSecureCache('tempAccount', { passWord: 'secret' })
  await bridge.signOut()
  expect(useLoginStore().userVO).toEqual({})
  expect(useJourneyStore().journeyVO).toBeNull()
  // The two end differently: the cached user is left as an empty record, while the account is gone
  // and reads as null.
  expect([await readSecureCache('cashUserVO'), await readSecureCache('tempAccount')]).toEqual([{}, null])
  expect(router.push).toHaveBeenCalledWith('/login')
})
