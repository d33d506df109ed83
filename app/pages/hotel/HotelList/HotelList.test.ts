import { expect, it } from 'vitest'
import type { HotelKeyword, HotelParams, HotelSearch } from '@/core/records/hotel'
import type { UserVO } from '@/core/records/user'
import {
  asked,
  controls,
  dialog,
  fillHotelQuery,
  host,
  isOn,
  openPage,
  resultOf,
  settle,
  startApp,
  tap,
  text,
  texts,
} from '@host/testing'
import { hotelPage } from './hotelPage'

function start(params?: HotelParams, userVO?: UserVO) {
  startApp({ userVO })
  return fillHotelQuery(params)
}

async function open(params?: HotelParams, userVO?: UserVO) {
  const query = start(params, userVO)
  await openPage('/hotel/list')
  return query
}

const firstPages = () => asked<HotelSearch>('searchMultiHotel').filter(({ pageNo }) => pageNo === 1)

it('searches anew for another order or any new price, not for the same order', async () => {
  await open()
  await tap('价格排序')
  await tap('价格最高')
  expect(texts('.hotel-row')[0]).toContain('香格里拉')
  await tap('价格最高')
  await tap('价格最高', { nth: 1 })
  expect(firstPages().map(({ sort }) => sort)).toEqual([
    'SpecType,ChannelScore,MinRate Desc',
    'SpecType,MinRate Desc',
  ])
  await tap('星级价格')
  await tap('完 成')
  expect(firstPages()).toHaveLength(3)
})

it('sends a whole list of brands as its codes, and clears every choice', async () => {
  const query = await open({ payment: 'PAYMENT_COUNTER', hotelBrandCode: 'MJ2' })
  await tap('综合筛选')
  await tap('更多', { nth: 2 })
  expect([isOn('美爵'), isOn('美居'), isOn('现付')]).toEqual([true, false, true])
  await tap('布丁')
  await tap('全部快捷连锁')
  await tap('现付')
  await tap('完 成')
  expect(query.hotelBrandCode).toMatch(/^7T#BD(#\w+){13}#YJ1#MJ2$/)
  expect(query.payment).toBe('')

  await tap('综合筛选')
  await tap('清空选择')
  expect(firstPages().at(-1)).toMatchObject({ hotelBrandCode: '', payment: 'PAYMENT_ALL' })
})

it('has distances while it searches around a named place', async () => {
  await open({
    cityInfo: { cityCode: 'SHA', cityName: '上海', location: { lng: 121.5, lat: 31.2 } },
    keywords: { landMarkType: 'BIZ', landMarkName: '外滩' },
  })
  await tap('综合筛选')
  await tap('3KM')
  await tap('完 成')
  expect(firstPages().at(-1)?.wlocation).toMatchObject({ hotelLocate: '外滩', radius: 3000 })
  await tap('清除关键词')
  expect(firstPages().at(-1)?.wlocation).toMatchObject({ hotelLocate: '', radius: '' })
  await tap('综合筛选')
  expect(controls()).not.toContain('3KM')
})

it('judges a new city by its own cap, and stays where that is not to be had', async () => {
  const query = await open()
  await tap('上海')
  await tap('杭州')
  expect(firstPages().slice(1)).toMatchObject([{ cityCode: 'HGH', rateLimited: 400 }])

  host.trouble('queryRateLimit', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await tap('杭州')
  await tap('武汉')
  expect(query).toMatchObject({ cityInfo: { cityCode: 'HGH' }, rateLimited: 400 })
})

it.each<[HotelKeyword, boolean]>([
  [{ landMarkType: 'SBW' }, false],
  [{ keywordType: '3' }, false],
  [{ keywordType: '0' }, true],
  [{ keywordType: '2' }, true],
])('takes a keyword %o along to another city: %s', async (kind, stays) => {
  await open({ keywords: { ...kind, landMarkName: '外滩' } })
  await tap('上海')
  await tap('杭州')
  expect(controls().includes('外滩')).toBe(stays)
  expect(firstPages().at(-1)?.wlocation).toEqual({})
})

it('keeps its dates when the approval form allows fewer nights', async () => {
  const query = await open({ marlundControlRoomNights: 2 }, { cfgUserLevel: '0' })
  await tap('住 01-05')
  await tap(/1月10日$/)
  await tap(/1月13日$/)
  expect(dialog()).toContain('酒店连住天数不能大于2晚')
  expect(query.checkIn).toBe('2026-01-05')
})

it('has only own hotels for a company without the aggregator, and pages them', async () => {
  const query = await open({ hotelType: '3' }, { corpConfigVO: { enterpriseFlag: '1' } })
  expect(controls().join()).not.toMatch(/地图|综合筛选/)
  expect(texts('.hotel-row')[0]).toMatch(/^上海.*¥\d+起$/)
  expect((await resultOf(hotelPage(query, 2))).resultList).toHaveLength(4)
})

it('goes on without a total until a page is empty', async () => {
  const query = start()
  host.answers.searchMultiHotel = ({ pageNo }: HotelSearch) => ({ singlehotel: pageNo < 2 ? [{}] : [] })
  expect((await resultOf(hotelPage(query, 1))).totalPage).toBeGreaterThan(1)
  expect((await resultOf(hotelPage(query, 2))).totalPage).toBe(0)
})

it('takes an answer without hotels for a failure, and asks again on a tap', async () => {
  start()
  host.answers.searchMultiHotel = () => ({ singlehotel: null })
  await openPage('/hotel/list')
  host.answers.searchMultiHotel = () => ({ singlehotel: [] })
  await tap('请求错误，点击重新加载')
  await settle()
  expect(text()).toContain('暂无可用酒店哦~')
  expect(firstPages()).toHaveLength(2)
})
