/*
 * Drives the hotel flow against a faked host and checks what going back, going forward or entering
 * again through the shell does to requests under way and to the query that is kept. The helpers
 * build on each other: the form is reached from the query over the list and the hotel, so a test
 * that starts there has three pages behind it. Tests of late answers slow one operation, leave the
 * page, wait past the delay and then compare the route with what was sent.
 */
import { describe, expect, it } from 'vitest'
import { useJourneyStore } from '@/core'
import { hotelQuery } from '@/services/rules/hotel/params'
import { createMapApi } from '@host/map'
import type { Client } from '@host/shell/channels'
import {
  aJourney,
  answerOverHttp,
  asked,
  dialogs,
  enterFlow,
  fillHotelQuery,
  goBack,
  goForward,
  goTo,
  host,
  openPage,
  route,
  startApp,
  tap,
  text,
  toasts,
  told,
  wait,
} from '@host/testing'
import { blankCard } from './HotelGuarantee/card'

// Set once as the module loads, before a page opens, because the map test taps prices that are
// drawn through this global.
window.AMap = createMapApi()

/** A private stay, which needs no form. */
async function openQuery(client?: Client) {
  startApp({ client })
  if (client === 'browser') answerOverHttp()
  fillHotelQuery({ privateBook: '2' })
  await openPage('/hotel/query')
}

async function chooseRoom() {
  await tap('高级大床房')
  await tap('仅剩3间')
}

/**
 * Leaves the history as query, list, hotel, form. One step back is therefore the hotel and two are
 * the list, which the step counts in the table below rely on.
 */
async function openForm(client?: Client) {
  await openQuery(client)
  await tap('查 询')
  await tap('起')
  await chooseRoom()
  await tap('我已阅读')
}

const otherDates = [/1月10日$/, /1月15日$/]

describe('a step forward', () => {
  // The taps happen between the steps back and the same number of steps forward. Without a tap the
  // form comes back; with new dates or another city, going forward stops at the page where the
  // change was made, since the later pages were built on the old choice.
  it.each<[page: string, stepsBack: number, taps: (string | RegExp)[], reached: string]>([
    ['list', 2, [], 'HotelBook'],
    ['hotel', 1, ['2晚', ...otherDates], 'HotelDetail'],
    ['list', 2, ['住 01-05', ...otherDates], 'HotelList'],
    ['list', 2, ['上海', '杭州'], 'HotelList'],
  ])('from the %s, %i pages back, after %o leads to %s', async (_, stepsBack, taps, reached) => {
    await openForm()
    for (let step = 0; step < stepsBack; step++) await goBack()
    for (const name of taps) await tap(name)
    for (let step = 0; step < stepsBack; step++) await goForward()
    expect(route().name).toBe(reached)
  })

  it('from the query searches no dates that it has not checked', async () => {
    await openQuery()
    await tap('查 询')
    await goBack()
    for (const name of ['2晚', ...otherDates]) await tap(name)
    // Counted after the dates have changed, so that the comparison covers only what the step
    // forward itself sends.
    const searches = asked('searchMultiHotel').length
    await goForward()
    expect([route().name, asked('searchMultiHotel').length]).toEqual(['HotelQuery', searches])
  })

  it('from a map of another city opens no hotel of the last one', async () => {
    await openQuery()
    await tap('查 询')
    await tap('地图')
    await tap('¥158')
    await tap('¥158.9起')
    await goBack()
    await tap('上海')
    await tap('杭州')
    await goForward()
    // The one request comes from opening the hotel before the city changed. A second would mean
    // that a hotel of the old city was opened again.
    expect([route().name, asked('getSingleHotel').length]).toEqual(['HotelMap', 1])
  })
})

describe('the back key', () => {
  it('during the query leads to no list', async () => {
    await openQuery('browser')
    // The answer takes 4000 ms and the test waits 6000, so it does arrive, but after the page was
    // left. The request itself must still show up, or the missing search would prove nothing.
    host.trouble('updatePrivateBooking', { slow: 4000 })
    await tap('查 询')
    await goBack()
    await wait(6000)
    expect([asked('updatePrivateBooking'), asked('searchMultiHotel')]).toEqual([['2'], []])
  })

  it('during the checks sends no order', async () => {
    await openForm()
    host.trouble('validateOnlinePayment', { slow: 4000 })
    await tap('预订')
    await goBack()
    await wait(6000)
    expect([asked('validateOnlinePayment').length, asked('bookHotel')]).toEqual([1, []])
  })

  // The rows are an order that succeeds, one that is refused, and one whose outcome is unknown.
  // Only the refusal leaves the form within reach; after the unknown outcome the way forward ends
  // at the hotel, so the same form can't be sent at once again.
  it.each([
    [{}, '订单已生成，请到订单列表查看', 'HotelQuery'],
    [{ code: 'BIZ_BUSY', text: '房间已满' }, '房间已满', 'HotelBook'],
    [{ empty: true }, '未能获取操作结果，请先到订单列表确认，避免重复操作', 'HotelDetail'],
  ])('during an order with %o tells %s, and a step forward leads to %s', async (trouble, words, page) => {
    await openForm()
    host.trouble('bookHotel', { slow: 9000, ...trouble })
    await tap('预订')
    await goBack()
    // This step is taken while the order is still open, the later one after its answer has come.
    await goForward()
    await wait(9000)
    await goForward()
    expect([route().name, toasts(), dialogs()]).toEqual([page, [words], []])
    expect(told('pushToOrderFinish')).toEqual([])
  })

  it('after an order leads past its rooms and hotels to the query', async () => {
    await openForm('browser')
    await tap('预订')
    expect(route().name).toBe('BookFinishNew')
    await goBack()
    expect(route().name).toBe('HotelQuery')
  })
})

it('tells of its success where an old shell shows nothing', async () => {
  await openForm()
  delete window.webkit!.messageHandlers!.pushToOrderFinish
  await tap('预订')
  expect(dialogs()).toEqual(['预订成功'])
})

it('takes an order that is answered with an empty record for no order', async () => {
  await openForm()
  // The record has a journeyNo, but an object instead of a number, so it must count as an unknown
  // outcome and not as a success.
  host.answers.bookHotel = () => ({ journeyNo: {} })
  await tap('预订')
  expect([dialogs(), told('pushToOrderFinish')]).toEqual([
    ['未能获取操作结果，请先到订单列表确认，避免重复操作'],
    [],
  ])
})

describe('the shell', () => {
  it('gets a fresh query when it enters over the form', async () => {
    await openForm()
    await enterFlow('HOTEL')
    expect(text()).toContain('酒店查询')
    expect(hotelQuery()).not.toHaveProperty('hotelRatePlanVO')
  })

  it('books into no journey whose addition was left by the home icon', async () => {
    startApp()
    useJourneyStore().COMMIT_JOURNEY_VO(aJourney())
    await openPage('/hotel/query')
    await tap('首页')
    fillHotelQuery()
    await enterFlow('HOTEL')
    expect(hotelQuery().addJourney).toBe(false)
  })

  it('leaves the next user neither the form nor the card', async () => {
    await openForm()
    hotelQuery().guaranteeInfo = { ...blankCard(), cardNumber: '6222020000000001', cvv: '123' }
    // The user changes while the check is still open. Its answer then falls into the session of
    // the next user and must not go on to send the order of the last one.
    host.trouble('validateOnlinePayment', { slow: 4000 })
    await tap('预订')
    host.handOverUser('liuyang')
    await wait(6000)
    await goTo({ name: 'HotelGuarantee' })
    expect([route().name, hotelQuery().guaranteeInfo, asked('bookHotel')]).toEqual([
      'ChoosePsg',
      undefined,
      [],
    ])
  })
})
