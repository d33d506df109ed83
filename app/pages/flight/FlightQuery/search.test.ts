import { beforeEach, describe, expect, it } from 'vitest'
import { useApvOrderStore, useFlightStore, useJourneyStore, useLoginStore, usePsgStore } from '@/core'
import type { ApprovalAirItem } from '@/core/records/booking'
import type { FlightCity } from '@/core/records/flight'
import type { SsoParams } from '@/core/records/user'
import { getLocalData, tablesReady } from '@/data'
import { resultOf, startApp } from '@host/testing'
import { rememberCities, searchFault, startSearch, type Search } from './search'

const city = (name: string, code = name): FlightCity => ({ name, code })
const [beijing, shanghai, chengdu] = [city('北京', 'BJS'), city('上海', 'SHA'), city('成都', 'CTU')]

beforeEach(async () => {
  await tablesReady
  startApp()
})

const signOn = (params: SsoParams) =>
  Object.assign(useLoginStore().userVO, { fromSSO: true, SSOConfigInfo: params })
const approve = (...flights: ApprovalAirItem[]) =>
  useApvOrderStore().COMMIT_APVORDER({ approvalAirItemVOList: flights })
const lastSearch = (fields: Partial<Search>) => useFlightStore().COMMIT_FLIGHT_PARAMS(fields)

describe('a new search', () => {
  it('takes over what the user chose last, and nothing that later pages added', async () => {
    const chosen = { queryFlightType: '2', depCityInfo: chengdu, arriveCityInfo: beijing, privateBook: '2' }
    lastSearch({ ...chosen, fakeRT: true, expectCabin: 'FIRST', selSolutionGroupVOList: [] })
    const search = await startSearch()
    expect(search).toMatchObject({ ...chosen, depDate: '2026-01-06', returnDate: '2026-01-07' })
    const { fakeRT, expectCabin, selSolutionGroupVOList } = search
    expect([fakeRT, expectCabin, selSolutionGroupVOList]).toEqual([undefined, undefined, undefined])
  })

  const form = { ticketStartTime: '2026-02-01 08:00:00' }
  it.each<[string, () => void, depDate: string, returnDate: string]>([
    [
      'a return before the departure',
      () => lastSearch({ depDate: '2026-01-09', returnDate: '2026-01-08' }),
      '2026-01-09',
      '2026-01-10',
    ],
    [
      'a search of yesterday',
      () => lastSearch({ depDate: '2026-01-02', returnDate: '2026-01-02' }),
      '2026-01-03',
      '2026-01-04',
    ],
    ['an approval form', () => approve(form), '2026-02-01', '2026-02-02'],
    ['a form with two flights', () => approve(form, form), '2026-01-06', '2026-01-07'],
    [
      'a sign-on',
      () => signOn({ fromDate: '2026-01-20', returnDate: '2026-01-25' }),
      '2026-01-20',
      '2026-01-25',
    ],
    [
      'a sign-on for an approved trip, after an earlier search',
      () => {
        lastSearch({ depDate: '2026-01-05', returnDate: '2026-01-06' })
        signOn({ otherApvNo: 'A1', fromDate: '2026-01-20' })
      },
      '2026-01-20',
      '2026-01-21',
    ],
  ])('has its dates from %s', async (_, prepare, depDate, returnDate) => {
    prepare()
    expect(await startSearch()).toMatchObject({ depDate, returnDate })
  })

  it('has no leg in the past', async () => {
    const [leg] = (await startSearch()).muitiInfo
    lastSearch({ muitiInfo: [{ ...leg, depDate: '2026-01-02' }, leg] })
    const { muitiInfo } = await startSearch()
    expect(muitiInfo.map(({ depDate }) => depDate)).toEqual(['2026-01-03', '2026-01-06'])
  })

  const user = { defAddChs: '成都', defAddress: 'CTU' }
  const trip = { fromCityName: '上海', fromCityCode: 'SHA', arriveCityName: '成都', arriveCityCode: 'CTU' }
  it.each<[string, () => void, from: FlightCity, to: FlightCity]>([
    ['nothing', () => {}, beijing, city('')],
    ['the user', () => Object.assign(useLoginStore().userVO, user), chengdu, city('')],
    ['a sign-on', () => signOn(trip), shanghai, chengdu],
    [
      'an approval form',
      () => approve({ ticketDeparture: '成都', ticketArrival: '大庆' }),
      chengdu,
      city('大庆', 'DQA'),
    ],
    [
      'a form with several cities, before the sign-on',
      () => {
        signOn(trip)
        approve({ ticketDeparture: '上海,成都', ticketArrival: '上海,成都' })
      },
      beijing,
      chengdu,
    ],
  ])('has its cities from %s', async (_, prepare, depCityInfo, arriveCityInfo) => {
    prepare()
    expect(await startSearch()).toMatchObject({ depCityInfo, arriveCityInfo })
  })

  it('for a journey is for its travellers and its kind of ticket', async () => {
    useJourneyStore().COMMIT_JOURNEY_VO({
      orderType: '1',
      passengerVOList: [{ psgParId: 10002, psgName: '刘洋' }],
    })
    expect(await resultOf(startSearch())).toMatchObject({
      addJourney: true,
      orderType: '1',
      showCostCenter: false,
    })
    expect(usePsgStore().selectPsg).toMatchObject([{ parId: 10002 }])
  })

  it.each<[kind: string, last: Partial<Search>, begins: string]>([
    ['1', { privateBook: '2' }, '1'],
    ['2', { privateBook: '1' }, '2'],
    ['2', { privateBook: '1', addJourney: true, showPrivateBook: true }, '1'],
    ['2', { privateBook: '1', addJourney: true, showPrivateBook: false }, '2'],
  ])('in a journey of kind %s after %o is of kind %s', async (privateBookingType, last, begins) => {
    lastSearch(last)
    useJourneyStore().COMMIT_JOURNEY_VO({ privateBookingType })
    expect((await resultOf(startSearch())).privateBook).toBe(begins)
  })

  it.each([
    [[1, 1], true],
    [[1, 0], false],
    [[], false],
  ])('asks for a time when every policy wants the lowest fare around it: %o', async (policies, asks) => {
    usePsgStore().selectPsg = policies.map((lowestPrice) => ({ travelProxy: { lowestPrice } }))
    expect((await startSearch()).showExpectTime).toBe(asks)
  })
})

describe('before the search', () => {
  const leg = { depCityInfo: beijing, arriveCityInfo: shanghai, depDate: '2026-01-06' }
  const next = { depCityInfo: shanghai, arriveCityInfo: chengdu, depDate: '2026-01-06' }

  it.each<[Partial<Search>, fault: string | undefined]>([
    [leg, undefined],
    [{ ...leg, depCityInfo: city('') }, '出发城市不能为空！'],
    [{ ...leg, arriveCityInfo: city('') }, '到达城市不能为空！'],
    [{ ...leg, arriveCityInfo: city('北京首都', 'BJS') }, '出发城市和到达城市不能相同！'],
    [{ ...leg, queryFlightType: '2', returnDate: '' }, '返回日期不能为空！'],
    [{ queryFlightType: '3', muitiInfo: [leg, next] }, undefined],
    [
      { queryFlightType: '3', muitiInfo: [leg, { ...next, arriveCityInfo: shanghai }] },
      '出发城市和到达城市不能相同！',
    ],
    [{ queryFlightType: '3', muitiInfo: [leg] }, '多程至少需要两程，请再加一程'],
    [
      { queryFlightType: '3', muitiInfo: [leg, { ...next, depDate: '2026-01-05' }] },
      '后一程的出发日期不能早于前一程',
    ],
  ])('%o: %s', (search, fault) => expect(searchFault(search as Search)).toBe(fault))

  it('business travellers have to share their cost centre', () => {
    usePsgStore().selectPsg = [{ costCenter: '研发中心' }, { costCenter: '市场部' }]
    const faultFor = (privateBook: string) => searchFault({ ...leg, privateBook } as Search)
    expect(faultFor('1')).toBe('差旅政策或审批规则不一致或不存在，请更换成本中心。')
    expect(faultFor('2')).toBeUndefined()
  })
})

it('remembers the last two pairs of cities', async () => {
  const search = async (depCityInfo: FlightCity, arriveCityInfo: FlightCity, queryFlightType = '1') => {
    const flightItemHistory = (await getLocalData<Search['flightItemHistory']>('flightItemHistory')) ?? []
    rememberCities({ queryFlightType, depCityInfo, arriveCityInfo, flightItemHistory } as Search)
    const pairs = await getLocalData<Search['flightItemHistory']>('flightItemHistory')
    return pairs?.map((pair) => pair.depCityInfo.name + pair.arriveCityInfo.name).join()
  }
  await search(beijing, shanghai)
  expect(await search(chengdu, beijing)).toBe('成都北京,北京上海')
  expect(await search(chengdu, beijing)).toBe('成都北京,北京上海')
  expect(await search(beijing, shanghai)).toBe('北京上海,成都北京')
  expect(await search(shanghai, chengdu)).toBe('上海成都,北京上海')
  expect(await search(chengdu, chengdu, '3')).toBe('上海成都,北京上海')
})
