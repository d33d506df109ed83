import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { useApvOrderStore, useHotelStore, useJourneyStore } from '@/core'
import type { ApprovalHotelItem } from '@/core/records/booking'
import type { HotelParams } from '@/core/records/hotel'
import type { UserVO } from '@/core/records/user'
import { hotelQuery } from '@/services/rules/hotel/params'
import { createMapApi } from '@host/map'
import {
  aFlightItem,
  aJourney,
  aPassenger,
  asked,
  controls,
  dialog,
  fillHotelQuery,
  goBack,
  host,
  isDisabled,
  openPage,
  reload,
  route,
  shellCalls,
  startApp,
  tap,
  text,
  toasts,
  wait,
} from '@host/testing'

window.AMap = createMapApi()

function start(userVO?: UserVO) {
  startApp({ userVO })
  fillHotelQuery()
  useHotelStore().COMMIT_HOTEL_PARAMS({})
}

async function openWith(params: HotelParams, userVO?: UserVO) {
  startApp({ userVO })
  fillHotelQuery(params)
  await openPage('/hotel/query')
}

const stay = () => [hotelQuery().cityInfo.cityCode, hotelQuery().checkIn, hotelQuery().checkOut]

describe('the first stay', () => {
  const signOn = (liveDate: string) => ({
    liveCityName: '北京',
    liveCityCode: 'BJS',
    liveDate,
    leaveDate: '2026-01-09',
  })

  it.each<[UserVO, unknown[]]>([
    [{}, [undefined, '2026-01-03', '2026-01-04']],
    [{ SSOConfigInfo: signOn('2026-01-06') }, ['PEK', '2026-01-06', '2026-01-09']],
    [{ SSOConfigInfo: signOn('2026-01-01') }, ['PEK', '2026-01-03', '2026-01-04']],
  ])('of %o', async (user, expected) => {
    start(user)
    await openPage('/hotel/query')
    expect(stay()).toEqual(expected)
    expect(text()).not.toContain('定位中')
  })

  it.each<[ApprovalHotelItem[], unknown[]]>([
    [
      [{ hotelDeparture: '北京', hotelStartTime: '2026-01-08', checkoutDate: '2026-01-11' }],
      ['PEK', '2026-01-08', '2026-01-11'],
    ],
    [[{ checkinCity: '上海', checkinDate: '2026-01-08' }], ['SHA', '2026-01-08', '2026-01-09']],
    [
      [{ hotelDeparture: '北京' }, { hotelDeparture: '上海' }],
      [undefined, '2026-01-03', '2026-01-04'],
    ],
  ])('of a form with %o', async (approvalHotelVOList, expected) => {
    start()
    useApvOrderStore().COMMIT_APVORDER({ approvalHotelVOList })
    await openPage('/hotel/query')
    expect(stay()).toEqual(expected)
  })

  it('follows the flight of a journey, whose travellers it takes', async () => {
    start()
    useJourneyStore().COMMIT_JOURNEY_VO(aJourney({ airItemVOList: [aFlightItem()] }))
    await openPage('/hotel/query')
    expect(stay()).toEqual(['SHA', '2026-01-05', '2026-01-06'])
    expect(controls()).not.toContain('因公')
  })

  it.each([
    ['2', '1'],
    ['1', '2'],
  ])(
    'is of the journey’s kind %s, also after a search of the kind %s',
    async (privateBookingType, privateBook) => {
      startApp()
      fillHotelQuery({ privateBook })
      useJourneyStore().COMMIT_JOURNEY_VO(aJourney({ privateBookingType }))
      await openPage('/hotel/query')
      await tap('查 询')
      expect(asked('updatePrivateBooking')).toEqual([privateBookingType])
    },
  )
})

it('keeps the query of the last visit, and nothing that later pages added', async () => {
  await openWith({
    roomCount: 3,
    checkNights: 9,
    priceRate: 'MinRate',
    hotelType: '3',
    keywords: { landMarkName: '外滩' },
  })
  expect(hotelQuery()).toMatchObject({
    roomCount: 1,
    checkNights: 2,
    hotelType: '1',
    keywords: { landMarkName: '外滩' },
  })
  expect(hotelQuery()).not.toHaveProperty('priceRate')
  expect(hotelQuery()).not.toHaveProperty('rateLimited')
})

it('locates by itself for a form of several cities, and tells when that fails', async () => {
  start()
  useApvOrderStore().COMMIT_APVORDER({ approvalHotelVOList: [{ hotelDeparture: '北京,上海' }] })
  await openPage('/hotel/query')
  expect(text()).toContain('定位中...')
  await shellCalls('setLocation', { state: '1', longitude: 116.397, latitude: 39.908 })
  expect(hotelQuery().cityInfo).toMatchObject({ address: '北京市, 东长安街', cityCode: 'PEK' })

  await tap('当前位置')
  await shellCalls('setLocation', { state: '0' })
  expect(toasts()).toEqual(['定位失败,请检查网络或定位权限'])
  await tap('关键词')
  expect(dialog()).toBe('请选择入住城市')
})

it('takes price and stars in the order of the grades, and gives them back', async () => {
  start({ corpCode: 'korhalt' })
  await openPage('/hotel/query')
  await tap('￥200-800')
  await tap('五星级')
  await tap('快捷连锁')
  await tap('不限')
  await tap('完 成')
  expect(controls()).toContain('快捷连锁，五星级/豪华，不限')
  await tap('清除价格/星级')
  expect(hotelQuery().priceStar).toEqual({ price: null, rank: [] })
})

it('offers the days of Shanghai, wherever the device is', async () => {
  vi.stubEnv('TZ', 'America/New_York')
  onTestFinished(() => void vi.unstubAllEnvs())
  await openWith({})
  await tap('入住')
  expect(['1月2日', '1月3日', '7月3日', '7月4日'].map((day) => isDisabled(day))).toEqual([
    true,
    false,
    false,
    true,
  ])
})

it('offers only the cities of the approval form', async () => {
  await openWith({ marlundApprovalFormNo: 'M1', marlundControlCitys: ['CAN', 'PEK'] })
  expect(controls()).not.toContain('当前位置')
  await tap('上海')
  expect(controls()).toEqual(expect.arrayContaining(['北京', '广州']))
  expect(controls()).not.toContain('上海')
  await tap('广州')
  expect(hotelQuery().cityInfo.cityCode).toBe('CAN')
})

it('offers any city to a user of the edition who has no form yet, and leaves the last one’s landmark behind', async () => {
  await openWith({ keywords: { landMarkType: 'BIZ', landMarkName: '外滩' } }, { cfgUserLevel: '1' })
  await tap('上海')
  await tap('杭州')
  expect(hotelQuery()).toMatchObject({ cityInfo: { cityCode: 'HGH' }, keywords: null })
})

it('offers any city after a form that names none was chosen on the booking page', async () => {
  await openWith({ marlundApprovalFormNo: 'ML2601001' }, { cfgUserLevel: '1' })
  await tap('上海')
  await tap('杭州')
  expect(hotelQuery().cityInfo.cityCode).toBe('HGH')
})

it('leaves a landmark behind for the stay of a plan', async () => {
  startApp()
  fillHotelQuery({ keywords: { landMarkType: 'BIZ', landMarkName: '外滩' } })
  await openPage({ name: 'TravelorderDetail', query: { slipId: 70_201, travelState: '3' } })
  await tap('去预订', { nth: 1 })
  expect([route().name, hotelQuery().keywords]).toEqual(['HotelQuery', null])
})

describe('the search', () => {
  it.each<[HotelParams, UserVO, string]>([
    [{ cityInfo: { address: '定位中...' } }, {}, '请选择入住城市'],
    [{ checkOut: '2026-01-05' }, {}, '请选择离店日期'],
    [{}, { corpConfigVO: {} }, '您未启用SOHOTO酒店和企业自有酒店'],
    [{ marlundControlRoomNights: 1 }, { cfgUserLevel: '0' }, '酒店连住天数不能大于1晚'],
  ])('refuses %o of %o', async (params, user, message) => {
    await openWith(params, user)
    await tap('查 询')
    expect(dialog()).toContain(message)
    expect(asked('updatePrivateBooking')).toEqual([])
  })

  it('stays with its city when the device is located too late', async () => {
    await openWith({})
    await tap('当前位置')
    host.trouble('queryRateLimit', { slow: 4000 })
    await tap('查 询')
    host.enter('setLocation', { state: '1', longitude: 116.397, latitude: 39.908 })
    await wait(6000)
    expect(asked('searchMultiHotel')[0]).toMatchObject({ cityCode: 'SHA', wlocation: {} })
    await goBack()
    expect(text()).not.toContain('定位中')
  })

  it('fetches the cap of a business stay, and wants its travellers to go together', async () => {
    await openWith({ marlundControlRoomNights: 1 })
    await tap('查 询', { times: 2 })
    expect(asked('queryRateLimit')).toEqual([{ cityCode: 'SHA', corpCode: 'beichen', travelPolicyId: 301 }])
    expect(asked('searchMultiHotel')[0].rateLimited).toBe(500)

    fillHotelQuery({}, aPassenger({ costCenter: '甲' }), aPassenger({ parId: 2, costCenter: '乙' }))
    await openPage('/hotel/query')
    await tap('查 询')
    expect(dialog()).toContain('差旅政策或审批规则不一致')
    await tap('确')
    await tap('因私')
    await tap('查 询')
    expect(route().name).toBe('HotelList')
    expect(asked('queryRateLimit')).toHaveLength(1)
  })
})

it.each([
  'list',
  'HotelMap',
  'keywords',
  'travelPolicyMark',
  'detail',
  'hotelBook',
  'hotelGuarantee',
  'book/addPsg',
  'book/modifyPsg',
])('leads from a reloaded %s page to the traveller choice', async (page) => {
  await openPage(`/hotel/${page}`)
  await reload()
  expect(route()).toMatchObject({ name: 'ChoosePsg', query: { routeName: 'HotelQuery' } })
})
