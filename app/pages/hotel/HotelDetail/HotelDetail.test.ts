import { describe, expect, it } from 'vitest'
import { hotelQuery } from '@/services/rules/hotel/params'
import { createMapApi } from '@host/map'
import type { Client } from '@host/shell/channels'
import {
  aRate,
  asked,
  controls,
  dialog,
  fillHotelQuery,
  host,
  isDisabled,
  openPage,
  route,
  sheet,
  startApp,
  tap,
  text,
  texts,
  toasts,
  told,
} from '@host/testing'

window.AMap = createMapApi()

/** The first hotel of the list: its rates begin at 340 a night. */
async function open(client?: Client, hotelType = '1') {
  startApp({ client })
  fillHotelQuery({ hotelType })
  await openPage('/hotel/list')
  await tap('起')
}

describe('a rate', () => {
  it('is asked for again and judged by its new price', async () => {
    await open()
    await tap('高级大床房')
    await tap('¥380.00预付')
    const request = asked('getSingleHotel')[1]
    expect(request).toMatchObject({ vendor: 'YLONG', roomTypeCode: 'R2', ratePlanCode: 'P1' })
    expect(request).not.toHaveProperty('vendorList')
    expect(hotelQuery().hotelRatePlanVO).toMatchObject({ averageprice: '610.00', vendorName: '供应商乙' })
    expect(text()).toContain('违背金额¥220')
  })

  it('that is sold out by then stays behind', async () => {
    await open()
    await tap('高级大床房')
    await tap('仅剩1间')
    expect(dialog()).toBe('该房型已售完，请选择其他房型')
    await tap('确')
    expect([route().name, isDisabled('¥385.00')]).toEqual(['HotelDetail', true])
  })

  it('is handed on as it was by an answer without rooms, but not by a failure', async () => {
    await open()
    await tap('高级大床房')
    host.trouble('getSingleHotel', { code: 'BIZ_BUSY', text: '系统繁忙' })
    await tap('¥380.00预付')
    await tap('确')
    expect(route().name).toBe('HotelDetail')
    host.trouble('getSingleHotel')
    host.answers.getSingleHotel = () => ({ roomtypeinfos: null })
    await tap('¥380.00预付')
    expect([route().name, hotelQuery().hotelRatePlanVO?.averageprice]).toEqual(['HotelBook', '380.00'])
  })

  it.each([
    [{ rateLimited: 300 }, { rateLimited: null }],
    [{ isConformed: 'N' }, { isConformed: null }],
  ])('that breaks the policy by %o still does after %o', async (first, second) => {
    startApp()
    fillHotelQuery({ singleHotelVO: { hotelCode: 'H1' } })
    host.answers.getSingleHotel = ({ vendor }: { vendor?: string }) => ({
      roomtypeinfos: [
        {
          roomtypename: '大床房',
          vendorInfos: [{ vendorCode: 'ELONG', singleRatePlans: [aRate(vendor ? second : first)] }],
        },
      ],
    })
    await openPage('/hotel/detail')
    await tap('大床房')
    await tap('¥400.00违背')
    expect(text()).toContain('请选择违背原因')
  })

  it('for one nation asks for that, and the server no more', async () => {
    await open()
    await tap('行政套房')
    await tap('¥710.00违背')
    await tap('日本')
    expect(text()).toContain('旅客国籍/地区日本')
    expect(asked('getSingleHotel')).toHaveLength(1)
  })
})

it.each([
  [['协议'], ['¥350.00起']],
  [['预付'], ['¥360.00起', '¥670.00起']],
  [
    ['预付', '现付'],
    ['¥350.00起', '¥400.00起', '¥670.00起'],
  ],
  [['含早', '免费取消'], ['¥350.00起']],
  [['协议', '预付'], []],
])('narrows the rooms to %s', async (chips, prices) => {
  await open()
  for (const chip of chips) await tap(chip)
  expect(texts('.summary .velmora-price').map((price) => price.replace(' ', ''))).toEqual(prices)
})

it('loads anew for other dates', async () => {
  await open()
  await tap('2晚')
  await tap(/1月10日$/)
  await tap(/1月13日$/)
  expect(text()).toContain('3晚')
  expect(asked('getSingleHotel')[1]).toMatchObject({
    checkInDate: '2026-01-10',
    checkOutDate: '2026-01-13',
    vendorList: ['ALL'],
  })
})

it('shares the request, without the company', async () => {
  await open()
  await tap('分享')
  const [[{ shareURL }]] = told('wxShare') as [{ shareURL: string }][]
  expect(shareURL).toMatch(/^isWXShare=true&travelPolicyId=301&checkInDate="2026-01-05"&/)
  expect(shareURL).toMatch(
    /&vendorList=\["ELONG","YLONG","GTA"\]&serialNo="\w+"&keyWord=""&maxRate=null&minRate=null$/,
  )
  expect(shareURL).not.toMatch(/companyId|corpId|undefined/)
})

it('calls the hotel after a question', async () => {
  await open()
  await tap('酒店简介')
  await tap('酒店介绍')
  await tap('酒店电话')
  await tap('确')
  expect(told('makeACall')).toEqual([['010-55550100']])
})

it('shows an own hotel by its name, and offers to load a failed one again', async () => {
  await open('ios', '3')
  expect(texts('main h1')).toEqual([hotelQuery().singleHotelVO?.name])
  expect(controls().join()).not.toMatch(/查看地图|含早/)
  host.trouble('queryEnterpriseHotelDetail', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await openPage('/hotel/detail')
  await tap('确')
  expect(text()).toContain('暂无可用房型')
  host.trouble('queryEnterpriseHotelDetail')
  await tap('重新加载')
  expect(text()).toContain('标准间')
})

describe('the surroundings', () => {
  it('show one way at a time', async () => {
    await open()
    await tap('查看地图')
    await tap('发现周边')
    await tap('从酒店出发')
    expect(sheet()).toMatch(/步行距离0\.\d\d公里 \d+分钟/)
    await tap('从酒店出发', { nth: -1 })
    expect(texts('.way')).toHaveLength(1)
  })

  it('hand the hotel to the shell with longitude and latitude exchanged', async () => {
    await open('android')
    await tap('查看地图')
    await tap('去酒店')
    await tap('高德地图')
    await tap('确认')
    const { longitude, latitude } = hotelQuery().singleHotelVO!
    expect(JSON.parse(String(told('navi')[0]))).toMatchObject({ type: 1, lat: longitude, lng: latitude })
    expect(toasts()).toEqual([])
  })
})
