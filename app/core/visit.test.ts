import { describe, expect, it, onTestFinished } from 'vitest'
import {
  answerOverHttp,
  asked,
  cover,
  dialog,
  dialogs,
  enterFlow,
  goBack,
  goForward,
  goTo,
  host,
  isLoading,
  openPage,
  resultOf,
  route,
  settle,
  shellCalls,
  startApp,
  tap,
  text,
  toasts,
  told,
  wait,
} from '@host/testing'
import { flows } from './bridge/flows'
import { keepPayOrder, readPayOrder } from './payOrder'
import { serviceApi } from './request/serviceApi'
import { router } from './router'
import { useJourneyStore } from './stores/booking'
import { useCostCenterStore } from './stores/costCenter'
import { useLoginStore } from './stores/login'
import { useHybridNetworkStore } from './stores/network'
import { outcomeOf } from './visit'

/** It takes three seconds to be fetched, and begins a flow of its own. */
function addSlowPage() {
  const component = () => new Promise<object>((resolve) => setTimeout(resolve, 3000, () => '下一页'))
  onTestFinished(router.addRoute({ path: '/slow', component }))
  flows.SLOW = () => '/slow'
}

function typeAddress(path: string) {
  history.pushState(null, '', `#${path}`)
  window.dispatchEvent(new PopStateEvent('popstate', { state: null }))
}

describe('a shell that keeps its web view', () => {
  it('gets its page anew at every entry, while a page that rewrites its address stays', async () => {
    await openPage('/fake')
    const starts = () => asked('queryJourneyList').filter(({ currentPage }) => currentPage === 1)
    await enterFlow('ORDER')
    await enterFlow('ORDER')
    expect(starts()).toHaveLength(2)
    await resultOf(router.replace({ query: { journeyType: '0', own: '1' } }))
    expect(starts()).toHaveLength(2)
  })

  it.each([
    ['its arrow', () => goBack()],
    ['its key', () => shellCalls('goBack')],
    ['its gesture', () => goForward(-1)],
  ])('takes it back when %s leads out of the first page, and the flow is over', async (_, step) => {
    await openPage('/person/about')
    useJourneyStore().COMMIT_JOURNEY_VO({ journeyNo: 1 })
    await enterFlow('FLY-REMIND')
    expect(useJourneyStore().journeyVO).not.toBeNull()
    await step()
    expect(told('nativeMethod')).toEqual([[1]])
    expect([useJourneyStore().journeyVO, text(), route().name]).toEqual([null, '', 'FlyRemind'])
  })

  it('on HarmonyOS is led home by a step back from the first page', async () => {
    await openPage('/person/about', { client: 'harmony' })
    answerOverHttp()
    await enterFlow('FLY-REMIND')
    await shellCalls('goBack')
    expect(route().name).toBe('Home')
    await goForward(-1)
    expect(route().name).toBe('Home')
  })

  it('on HarmonyOS stays at home when its key is pressed before the first page is there', async () => {
    await openPage('/home', { client: 'harmony' })
    answerOverHttp()
    addSlowPage()
    host.enter('routeType', 'SLOW')
    await wait(500)
    await shellCalls('goBack')
    await wait(3000)
    expect(route().name).toBe('Home')
  })

  it.each([
    ['takes them back', false, () => host.enter('goBack')],
    ['takes them back before the first page', true, () => host.enter('goBack')],
    ['hands over another user', false, () => host.handOverUser('liuyang')],
  ])('shows no page that was still on its way when it %s', async (_, isFirst, leave) => {
    await openPage('/fake')
    await enterFlow('CHANGE')
    addSlowPage()
    if (isFirst) host.enter('routeType', 'SLOW')
    else void router.push('/slow')
    await wait(500)
    leave()
    await wait(3000)
    expect(text()).not.toContain('下一页')
  })

  it('gets the page at the address anew when it shows the pages again and opens no flow', async () => {
    await openPage('/fake')
    await enterFlow('ORDER')
    const starts = () => asked('queryJourneyList').length
    const first = starts()
    await tap('首页')
    await cover(true)
    expect([text(), starts()]).toEqual(['返回首页', first])
    await cover(false)
    expect([route().name, starts()]).toEqual(['OrderList', 2 * first])
  })

  it.each([
    ['of the last user', '/flyRemind', () => host.handOverUser('liuyang')],
    ['whose page has lost its records', '/order/pay-change', () => {}],
  ])('is not called when it shows again the pages %s', async (_, page, change) => {
    await openPage('/fake')
    flows.SHOWN = () => page
    await enterFlow('SHOWN')
    change()
    const calls = told('nativeMethod').length
    await cover(true)
    await cover(false)
    expect([text(), told('nativeMethod').length]).toEqual(['返回首页', calls])
  })

  it('shows no page of the last flow while it opens another one by its address', async () => {
    await openPage('/fake')
    await enterFlow('ORDER')
    await goBack()
    addSlowPage()
    document.dispatchEvent(new Event('visibilitychange'))
    typeAddress('/slow')
    await wait(2000)
    expect(text()).toBe('返回首页')
  })

  it('on HarmonyOS is at home when it shows the pages again to another user', async () => {
    await openPage('/person/about', { client: 'harmony' })
    answerOverHttp()
    host.handOverUser('liuyang')
    await cover(true)
    await cover(false)
    expect(route().name).toBe('Home')
  })

  it('finds a page that it has opened by its address behind the next one', async () => {
    await openPage('/fake')
    await enterFlow('ORDER')
    typeAddress('/person/about')
    await settle()
    await goTo('/person/info/address')
    await goBack()
    expect([route().path, told('nativeMethod')]).toEqual(['/person/about', []])
    await goForward(-1)
    expect([location.hash, told('nativeMethod')]).toEqual(['#/person/about', [[1]]])
  })

  it('is asked about the payment after each word from Alipay', async () => {
    await openPage('/fake')
    for (const status of ['success', 'success']) await shellCalls('setAliPayCallStatus', status)
    expect(dialog()).toContain('支付是否已成功')
  })

  it('gets the finished booking that it asks for, also over the detail of an order', async () => {
    await openPage('/fake')
    await enterFlow('ORDER-DETAIL', { journeyNo: host.world.journeys[0].journeyNo })
    await enterFlow('BOOKFINISH', String(host.world.journeys[2].journeyNo))
    expect(route().name).toBe('BookFinishNew')
  })

  it.each([
    ['zhangwei', false],
    ['liuyang', true],
  ])('hands over %s after zhangwei, who is forgotten: %s', async (user, isForgotten) => {
    await openPage('/person/about')
    useJourneyStore().COMMIT_JOURNEY_VO({ journeyNo: 1 })
    useCostCenterStore().COMMIT_COSTCENTER({ form_item: {}, form_proj: {} })
    await resultOf(keepPayOrder({ journeyNo: 1, payPwd: '246810' }))
    await resultOf(serviceApi.queryParInfo({}))
    host.handOverUser(user)
    await settle()
    const left = [
      useHybridNetworkStore().queryParInfo,
      useJourneyStore().journeyVO,
      useCostCenterStore().costCenter,
      (await resultOf(readPayOrder()))?.payPwd,
      text().includes('关于'),
    ]
    expect(left.map(Boolean)).toEqual(left.map(() => !isForgotten))
    expect(useLoginStore().userVO.corpCode).toBeTruthy()
    expect(told('trigger')).toEqual([])
  })
})

describe('a call whose page has gone', () => {
  const leave = () => goTo('/error')

  it.each([{}, { code: 'BIZ_BUSY', text: '系统繁忙' }])(
    'stops its flow and lifts its mask: %o',
    async (trouble) => {
      await openPage('/fake')
      host.trouble('queryParInfo', { slow: 5000, ...trouble })
      void serviceApi
        .queryParInfo({})
        .catch(() => {})
        .then(() => serviceApi.createJourney({}))
      await leave()
      expect(isLoading()).toBe(false)
      await wait(6000)
      expect([asked('createJourney'), dialogs()]).toEqual([[], []])
    },
  )

  it('is not sent when it still waits for its turn', async () => {
    await openPage('/fake')
    host.trouble('queryPar', { slow: 3000 })
    for (const requestObject of ['A', 'B']) void serviceApi.queryPar({ requestObject })
    await leave()
    await wait(7000)
    expect(asked('queryPar')).toEqual(['A'])
  })

  it('and that decides, tells so when its turn never came', async () => {
    await openPage('/fake')
    host.answers.approvalPass = () => null
    host.trouble('approvalPass', { slow: 3000 })
    for (const journeyNo of [1, 2]) void serviceApi.approvalPass({ requestObject: { journeyNo } })
    await leave()
    expect(toasts()).toEqual(['上一次操作未发出，请重新操作'])
    await wait(7000)
    expect([asked('approvalPass'), toasts().slice(1)]).toEqual([[{ journeyNo: 1 }], ['审批已通过']])
  })

  it('is answered where it says so', async () => {
    await openPage('/fake')
    host.trouble('queryParInfo', { slow: 2000 })
    const answer = outcomeOf(serviceApi.queryParInfo({}))
    await leave()
    await wait(2000)
    expect(await answer).toHaveProperty('parId')
  })

  it.each([
    [{}, 'zhangwei', ['订单已生成，请到订单列表查看'], ['clean-up']],
    [{ code: 'YEE_ERROR_901', text: '余票不足' }, 'zhangwei', ['余票不足'], ['clean-up']],
    [{ empty: true }, 'zhangwei', ['未能获取操作结果，请先到订单列表确认，避免重复操作'], ['clean-up']],
    [{}, 'liuyang', [], []],
  ])('and that decides, with %o, tells %s %o', async (trouble, user, words, steps) => {
    await openPage('/fake')
    host.answers.createTrainItem = () => 7
    host.trouble('createTrainItem', { slow: 3000, ...trouble })
    const done: string[] = []
    const order = serviceApi.createTrainItem({})
    void outcomeOf(order).finally(() => done.push('clean-up'))
    void order.finally(() => done.push('navigation'))
    await leave()
    host.handOverUser(user)
    await wait(3000)
    expect([toasts(), dialogs(), done]).toEqual([words, [], steps])
  })
})

describe('a deciding call that is out when the shell takes over', () => {
  async function leaveFor(user: string, flow = 'FLY-REMIND') {
    await openPage('/fake')
    await enterFlow(flow)
    host.trouble('cancelJourney', { slow: 20_000, code: 'BIZ_REFUSED', text: '不可取消' })
    void serviceApi.cancelJourney({})
    await goBack()
    host.handOverUser(user)
  }

  it.each([
    ['zhangwei', ['不可取消']],
    ['liuyang', []],
  ])('is told on the next page, when %s opens it: %o', async (user, words) => {
    // Its page shows what is decided, and stays away all the same.
    await leaveFor('zhangwei', 'ORDER')
    await wait(21_000)
    expect([toasts(), text()]).toEqual([[], '返回首页'])
    host.handOverUser(user)
    await enterFlow('FLY-REMIND')
    expect(toasts()).toEqual(words)
  })

  it('neither covers nor holds up the pages of the next user', async () => {
    await leaveFor('liuyang')
    await enterFlow('ORDER')
    expect([isLoading(), asked('queryJourneyList').length]).toEqual([false, 1])
  })
})

it('does not invite a second try of an order that was never answered', async () => {
  startApp()
  host.trouble('createTrainItem', { silent: true })
  void serviceApi.createTrainItem({})
  await wait(61_000)
  expect(dialogs()).toEqual(['未能获取操作结果，请先到订单列表确认，避免重复操作'])
})

it("in a browser a step to another user's page leads home, both ways and behind an address that was typed in", async () => {
  await openPage('/home', { client: 'browser' })
  answerOverHttp()
  await goTo('/person/about')
  await goTo('/person/info/address')
  await goBack()
  useLoginStore().userVO.userId = 502
  await goForward()
  expect([route().name, location.hash]).toEqual(['Home', '#/home'])

  await goTo('/person/info/address')
  typeAddress('/person/about')
  await settle()
  expect(route().path).toBe('/person/about')
  useLoginStore().userVO.userId = 503
  await goForward(-1)
  expect([route().name, location.hash]).toEqual(['Home', '#/home'])
})
