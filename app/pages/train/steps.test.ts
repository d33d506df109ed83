/** The train pages under the back key, the forward button, the home icon and the shell's entries. */
import { describe, expect, it } from 'vitest'
import {
  aFlightItem,
  aJourney,
  anIdCard,
  answerDialogs,
  aPassenger,
  asked,
  aTrainItem,
  dialogs,
  enterFlow,
  goBack,
  goForward,
  goTo,
  host,
  openPage,
  route,
  settle,
  startApp,
  tap,
  text,
  toasts,
  told,
  wait,
} from '@host/testing'
import { decideOn } from '@/services/rules/refund/decide'
import { stillOnPage, useJourneyStore, usePsgStore, useRefundStore, useTrainStore } from '@/core'

const traveller = () =>
  aPassenger({
    gender: 'M',
    email: 'zw@beichen.example',
    certCardVOAPPs: [anIdCard({ birthDate: '1990-03-07' })],
  })

/**
 * Leaves the user on a filled query page with one traveller chosen. The date matters to the cases
 * below: they tap "01-06", the day after this departure.
 */
async function openQuery() {
  startApp({ userVO: { bizTripSlipConfig: null } })
  usePsgStore().COMMIT_SELECT_PSG([traveller()])
  useTrainStore().COMMIT_TRAIN_PARAMS({
    depStation: '北京',
    arriveStation: '上海',
    depDate: '2026-01-05',
    privateBook: '2',
  })
  answerDialogs()
  await openPage('/train/query')
}

/**
 * The taps must run in turn, since a later name may stand only on the page that an earlier tap
 * opens.
 */
async function tapAll(...names: (string | RegExp)[]) {
  for (const name of names) await tap(name)
}

const ticket = () => aTrainItem({ journeyNo: 7, ticketModel: '1' })

/**
 * The shell hands over the ticket, the reason and the phone number before the flow is entered.
 * Cases that need a slow or refused submission set that trouble after this call.
 */
async function enterChange(item = ticket()) {
  host.answers.trainSubmitChgApply = () => {}
  host.enter('setChangeTrainInfo', item, { reason: '改期', mobile: '13800010001' })
  await enterFlow('ALERTTRAIN')
}

describe('a new search', () => {
  it.each([
    ['a train', ['G21', '订'], 'TrainBook'],
    ['a transfer', ['中转', '天津南', '预订'], 'TrainBook'],
  ])('drops %s that was chosen from the last one', async (_, taps, page) => {
    await openQuery()
    await tapAll('查 询', ...taps)
    expect(route().name).toBe(page)
    // Two steps lead from the form over the seats back to the list, where another day starts a new
    // search. The old choice must then be out of reach both by the forward button and by going to
    // the form directly.
    await goBack()
    await goBack()
    await tap('01-06')
    await goForward()
    expect(route().name).toBe('TrainList')
    await goTo({ name: page })
    expect(route().name).toBe('TrainList')
  })

  it('drops the train of a change', async () => {
    await openQuery()
    await enterChange()
    await tapAll('查 询', 'G21')
    // One step is enough here, because this case stops at the seats and never opens a form.
    await goBack()
    await tap('01-06')
    await goForward()
    expect(route().name).toBe('TrainList')
  })

  it('is not sent before "查 询" has checked it', async () => {
    await openQuery()
    await tap('查 询')
    await goBack()
    // This edit comes after the search, so the record is a draft again and the list must refuse
    // it. The count of 1 shows that going forward sent no second search.
    await tap('因公')
    await goForward()
    expect([route().name, asked('queryTickets').length]).toEqual(['TrainQuery', 1])
  })
})

describe('after a flow that was given up', () => {
  it('a new train joins no journey', async () => {
    await openQuery()
    useJourneyStore().COMMIT_JOURNEY_VO(aJourney())
    // The query is opened while a journey is in the store, then left for home. If addJourney
    // outlived that, the next train would take its ticket model from the old journey.
    await goTo('/train/query?isFromApprovalDetail=false')
    await tap('首页')
    usePsgStore().COMMIT_SELECT_PSG([traveller()])
    await enterFlow('TRAIN')
    expect(useTrainStore().trainParams).toMatchObject({ addJourney: false, arriveStation: '' })
  })

  // Each row leaves something different behind before the same change comes in. The search must
  // ask for the new ticket's 北京南 and 上海虹桥, not for the query's 北京 and 上海 or the other ticket's 南京
  // and 杭州.
  it.each<[string, () => unknown]>([
    ['the query', () => {}],
    ['a list', () => tap('查 询')],
    ['a list that was left for home', () => tapAll('查 询', '首页')],
    [
      'the change of another ticket',
      () => enterChange(aTrainItem({ fromStation: '南京', arriveStation: '杭州' })),
    ],
    ['an addition', () => useJourneyStore().COMMIT_JOURNEY_VO(aJourney({ airItemVOList: [aFlightItem()] }))],
  ])('a change over %s searches the route of its ticket', async (_, before) => {
    await openQuery()
    await before()
    await enterChange()
    await tap('查 询')
    expect(asked('queryChangeTickets')).toMatchObject([
      { departureStation: '北京南', arriveStation: '上海虹桥' },
    ])
  })
})

describe('what is finished is not offered again', () => {
  it('an order that was left during its call', async () => {
    await openQuery()
    await tapAll('查 询', 'G21', '订')
    // The order takes 20 seconds and the user leaves after 3, so the answer finds the form closed
    // and is told in a toast. Going forward must not reopen that form, while choosing a train
    // afresh must still work.
    host.trouble('createTrainItem', { slow: 20_000 })
    await tap('预 订')
    await wait(3000)
    await goBack()
    await wait(20_000)
    expect(toasts()).toEqual(['订单已生成，请到订单列表查看'])
    await goForward()
    expect(route().name).toBe('TrainList')
    await tapAll('G21', '订')
    expect(route().name).toBe('TrainBook')
  })

  // With 0 the change is through before the user goes back; with 20,000 the call is still running.
  // Either way the step back must leave the app, not return to the seats.
  it.each([0, 20_000])('a change that takes %i ms', async (slow) => {
    await openQuery()
    await enterChange()
    host.trouble('trainApplyDetail', { silent: true })
    host.trouble('trainSubmitChgApply', { slow })
    await tapAll('查 询', 'G21', '预订')
    await goBack()
    expect([text(), told('nativeMethod')]).toEqual(['', [[1]]])
    await wait(slow)
    if (slow) host.enter('routeType', 'CHANGE')
    await settle()
    // The toast belongs to an answer that comes after the user has left. Whoever stayed has
    // already been told by the dialog of submitChange.
    expect(toasts()).toEqual(slow ? ['改签申请已提交'] : [])
    expect(asked('trainSubmitChgApply')).toHaveLength(1)
  })

  // A refusal must not leave the change decided, or the needs of the list would turn the user away
  // and the change could not be tried again.
  it('but a change that was refused is, also with a code that the road keeps silent', async () => {
    await openQuery()
    await enterChange()
    host.trouble('trainSubmitChgApply', { code: 'YEE_ERROR_901', text: '账号或密码错误' })
    await tapAll('查 询', 'G21', '预订')
    expect(dialogs()).toContain('账号或密码错误')
    await goBack()
    expect(route().name).toBe('TrainList')
  })

  it('the reason of a change', async () => {
    startApp()
    useRefundStore().updateAlertTrainItemVO(ticket())
    // An already resolved call settles the change directly, so no train has to be picked before
    // the reason page is tried.
    await decideOn(useRefundStore().alertJourneyVO, stillOnPage(Promise.resolve()))
    await openPage({ name: 'AlertTrainSubmit' })
    expect(route().name).not.toBe('AlertTrainSubmit')
  })
})
