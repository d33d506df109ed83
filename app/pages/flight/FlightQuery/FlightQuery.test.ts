import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { openHost } from '../../../../host/inProcess'
import { router, useFlightStore, useLoginStore, usePsgStore } from '@/core'
import { ignoreEndedFlows } from '@/core/flow'
import type { FlightParams } from '@/core/records/flight'
import type { CorpPref } from '@/core/records/user'
import { Dialog } from '@/lib'
import FlightQuery from './index.vue'

const [beijing, shanghai] = [
  { name: '北京', code: 'BJS' },
  { name: '上海', code: 'SHA' },
]
const trip = { depCityInfo: beijing, arriveCityInfo: shanghai, depDate: '2026-01-06' }
const back = { depCityInfo: shanghai, arriveCityInfo: beijing, depDate: '2026-01-08' }

let host: ReturnType<typeof openHost>

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-01-03T10:00+08:00') })
  vi.spyOn(console, 'log').mockImplementation(() => {})
  vi.spyOn(Dialog, 'alert').mockResolvedValue()
  vi.spyOn(router, 'push').mockResolvedValue(undefined)
  setActivePinia(createPinia())
  host = openHost({ user: 'zhangwei' })
})
afterEach(() => void vi.useRealTimers())

const open = () => mount(FlightQuery, { global: { plugins: [router, ignoreEndedFlows] } })

async function search(last: FlightParams) {
  useFlightStore().COMMIT_FLIGHT_PARAMS({ ...trip, ...last })
  const page = open()
  const button = await vi.waitFor(() => page.get('.velmora-button'))
  await button.trigger('click')
  await vi.advanceTimersByTimeAsync(3000)
  return page
}

it.each<[last: FlightParams, pref: CorpPref, query: string]>([
  [{}, {}, ''],
  [{ queryFlightType: '2' }, { showRTFlight: '1' }, ''],
  [{ queryFlightType: '2' }, { showRTFlight: '0' }, '?segIndex=0'],
  [{ queryFlightType: '3', muitiInfo: [trip, back] }, {}, '?segIndex=0'],
  [{ queryFlightType: '3', muitiInfo: [trip, back], international: true }, {}, ''],
])('tells the server the kind of booking, then opens the list: %o, %o', async (last, pref, query) => {
  Object.assign(useLoginStore().userVO.corpPrefConfig!, pref)
  await search({ ...last, privateBook: '2' })
  expect(host.requests).toMatchObject([
    { url: expect.stringContaining('updateType'), data: { requestObject: '2' } },
  ])
  expect(router.push).toHaveBeenCalledWith(`/flight/flightList${query}`)
})

it('stays when the server refuses', async () => {
  host.trouble('updatePrivateBooking', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await search({})
  expect(Dialog.alert).toHaveBeenCalledWith('系统繁忙')
  expect(router.push).not.toHaveBeenCalled()
})

it('stays when a traveller approves the own trip', async () => {
  useLoginStore().userVO.corpPrefConfig!.travelerAllowApprove = '0'
  usePsgStore().selectPsg = [{ parId: 10003, apvrule: { apvRuleId: 401 } }]
  await search({})
  expect(Dialog.alert).toHaveBeenCalledWith('出行人不能作为该订单审批人，请重新选择审批规则')
  expect(router.push).not.toHaveBeenCalled()
})

it('holds every change in the store, and moves the return after a later departure', async () => {
  const page = await search({ queryFlightType: '2', returnDate: '2026-01-07' })
  const press = (name: string) => page.get(`[aria-label="${name}"]`).trigger('click')
  await press('交换出发和到达城市')
  await page.get('.day-button').trigger('click')
  await flushPromises()
  await press('2026年 1月9日')
  expect(useFlightStore().flightParams).toMatchObject({
    depCityInfo: shanghai,
    arriveCityInfo: beijing,
    depDate: '2026-01-09',
    returnDate: '2026-01-10',
  })
})

it('gives the screen back to the shell that opened it before travellers were chosen', async () => {
  useLoginStore().userVO.corpPrefConfig!.commonBookConfig = '0'
  host.enter('routeType', 'FLIGHT')
  const page = open()
  await vi.waitFor(() => page.get('main'))
  await page.get('[aria-label="返回"]').trigger('click')
  expect(host.calls).toEqual([{ name: 'nativeMethod', args: [1] }])
})
