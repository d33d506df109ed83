import { beforeEach, expect, it, vi } from 'vitest'
import { router, useFlightStore, useLoginStore, usePsgStore } from '@/core'
import type { FlightParams } from '@/core/records/flight'
import type { CorpPref } from '@/core/records/user'
import { asked, dialog, enterFlow, host, openPage, route, settle, startApp, tap } from '@host/testing'

const [beijing, shanghai] = [
  { name: '北京', code: 'BJS' },
  { name: '上海', code: 'SHA' },
]
const trip = { depCityInfo: beijing, arriveCityInfo: shanghai, depDate: '2026-01-06' }
const back = { depCityInfo: shanghai, arriveCityInfo: beijing, depDate: '2026-01-08' }

beforeEach(() => {
  startApp()
  usePsgStore().COMMIT_SELECT_PSG([useLoginStore().userVO.parInfo!])
})

function open(last: FlightParams = {}) {
  useFlightStore().COMMIT_FLIGHT_PARAMS({ ...trip, ...last })
  return openPage('/flight/query')
}

async function search(last: FlightParams) {
  await open(last)
  await tap('查 询')
}

it.each<[last: FlightParams, pref: CorpPref, query: string]>([
  [{}, {}, ''],
  [{ queryFlightType: '2' }, { showRTFlight: '1' }, ''],
  [{ queryFlightType: '2' }, { showRTFlight: '0' }, '?segIndex=0'],
  [{ queryFlightType: '3', muitiInfo: [trip, back] }, {}, '?segIndex=0'],
  [{ queryFlightType: '3', muitiInfo: [trip, back], international: true }, {}, ''],
])('tells the server the kind of booking, then opens the list: %o, %o', async (last, pref, query) => {
  Object.assign(useLoginStore().userVO.corpPrefConfig!, pref)
  const push = vi.spyOn(router, 'push')
  await search({ ...last, privateBook: '2' })
  expect(asked('updatePrivateBooking')).toEqual(['2'])
  expect(push).toHaveBeenCalledWith(`/flight/flightList${query}`)
})

it('stays when the server refuses', async () => {
  host.trouble('updatePrivateBooking', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await search({})
  expect(dialog()).toBe('系统繁忙')
  expect(route().name).toBe('FlightQuery')
})

it('stays when a traveller approves the own trip', async () => {
  useLoginStore().userVO.corpPrefConfig!.travelerAllowApprove = '0'
  usePsgStore().selectPsg = [{ parId: 10003, apvrule: { apvRuleId: 401 } }]
  await search({})
  expect(dialog()).toBe('出行人不能作为该订单审批人，请重新选择审批规则')
  expect(route().name).toBe('FlightQuery')
})

it('holds every change in the store, and moves the return after a later departure', async () => {
  const page = await open({ queryFlightType: '2', returnDate: '2026-01-07' })
  await tap('交换出发和到达城市')
  await page.get('.day-button').trigger('click')
  await settle()
  await tap('2026年 1月9日')
  expect(useFlightStore().flightParams).toMatchObject({
    depCityInfo: shanghai,
    arriveCityInfo: beijing,
    depDate: '2026-01-09',
    returnDate: '2026-01-10',
  })
})

it('gives the screen back to the shell that opened it before travellers were chosen', async () => {
  useLoginStore().userVO.corpPrefConfig!.commonBookConfig = '0'
  await enterFlow('FLIGHT')
  await openPage('/flight/query')
  await tap('返回')
  expect(host.calls).toEqual([{ name: 'nativeMethod', args: [1] }])
})
