import { expect, it } from 'vitest'
import type { UserVO } from '@/core/records/user'
import { hotelQuery } from '@/services/rules/hotel/params'
import {
  asked,
  controls,
  fill,
  fillHotelQuery,
  host,
  openPage,
  outside,
  resultOf,
  route,
  startApp,
  tap,
  text,
  texts,
  wait,
} from '@host/testing'
import { readKeywordHistory } from './history'

function start(userVO?: UserVO) {
  startApp({ userVO, settings: { cacheKey: btoa('sixteen-byte-key') } })
  return fillHotelQuery({ priceRate: 'MinRate', distanceRange: 3000 })
}

const open = () => openPage('/hotel/keywords')

it('takes a station through its line, drops order and distance, and keeps the tree for the city', async () => {
  const query = start()
  await open()
  await tap('1号线')
  await tap('2号线')
  await tap('中山西路站')
  expect(query).toMatchObject({
    priceRate: '',
    distanceRange: '',
    keywords: { landMarkType: 'SBW', subway: '2号线' },
  })
  expect(route().path).toBe(outside)

  await open()
  expect(text()).toContain('搜索历史中山西路站')
  expect(asked('queryAreaList')).toHaveLength(1)

  query.cityInfo = { cityCode: 'XXX' }
  await open()
  expect([texts('.velmora-state'), controls('field')]).toEqual([['暂无地标~'], []])
  expect(asked('queryLandMarkList').at(-1)).toEqual({ cityCodeEq: 'XXX' })
})

it('remembers seven keywords, each in the place that it first had', async () => {
  start()
  const names = '人民广场 外滩 陆家嘴 徐家汇 中心广场 会展中心 科技园 黄浦区'.split(' ')
  for (const name of [...names, '外滩']) {
    await open()
    await tap(name)
  }
  const history = await resultOf(readKeywordHistory())
  expect(history.map(({ landMarkName }) => landMarkName)).toEqual(names.slice(1).reverse())
  await open()
  await tap('清空搜索历史')
  expect(await resultOf(readKeywordHistory())).toEqual([])
})

it('shows the matches of the latest text only', async () => {
  start()
  await open()
  host.trouble('searchHotelByKeyword', { slow: 3000 })
  await fill('关键词', '汉庭')
  await fill('关键词', '外滩 ')
  await wait(3000)
  expect(texts('main .velmora-row')).toEqual(['外滩 关键词'])
  await wait(4000)
  expect(texts('main .velmora-row')).toEqual(['外滩 关键词', '外滩地标'])
  await tap('外滩地标')
  expect(hotelQuery().keywords).toMatchObject({
    keywordType: '3',
    landMarkName: '外滩',
    latitude: expect.any(Number),
  })
})

it('offers to load a failed tree again, with the home company’s own places first', async () => {
  start({ corpCode: 'korhalt' })
  host.trouble('queryLandMarkList', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await open()
  await tap('确')
  host.trouble('queryLandMarkList')
  await tap('重新加载')
  expect(text()).toContain('热门公司总部商圈')
  expect(controls()).not.toContain('软件园')
  await tap('全部商圈')
  expect(controls()).toContain('软件园')
})
