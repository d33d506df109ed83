import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { localStore, useHotelStore, useLoginStore, useTrainStore } from '@/core'
import { tablesReady } from '@/data'
import { Dialog } from '@/lib'
import CityPicker from './CityPicker.vue'
import { addToHistory, placeSources, readHistory } from './places'
import { hotelRefusal, stationRefusal } from './refusals'

beforeEach(async () => {
  setActivePinia(createPinia())
  await tablesReady
  await localStore.clear()
  vi.spyOn(Dialog, 'alert').mockResolvedValue()
})

const namesOf = (rows: { name: string }[]) => rows.map(({ name }) => name)

it('finds a city by its code or name, and airports by everything', () => {
  const find = (text: string) => namesOf(placeSources.flight.find(text))
  expect(find('bjs')).toEqual(['北京', '北京首都国际机场', '北京大兴国际机场'])
  expect(find('beijing')).toEqual(['北京首都国际机场', '北京大兴国际机场'])
  expect(placeSources.flight.find('pkx')[0].data).toMatch(/^北京大兴国际机场\|\|PKX\|\|/)
  expect(find('HKG')).toEqual([])
  expect(namesOf(placeSources.train.find('北京南'))).toEqual(['北京南 (BJS)'])
})

it('has hot places in every mode, and cities under their letters', () => {
  expect(Object.values(placeSources).map(({ hot }) => hot().length)).toEqual([20, 30, 20])
  const letters = placeSources.flight.groups().map(({ letter }) => letter)
  expect(letters).toEqual([...letters].sort())
})

it('remembers eight places, and leaves one that it knows where it is', () => {
  const cities = placeSources.flight.hot()
  let entries: string[] = []
  for (const city of cities.slice(0, 9)) entries = addToHistory(entries, city, 'flight')
  expect(namesOf(readHistory(entries))).toEqual([
    '重庆',
    '西安',
    '武汉',
    '杭州',
    '成都',
    '深圳',
    '广州',
    '上海',
  ])
  const shanghai = { name: '上海', data: '上海||SHA||Shanghai' }
  expect(addToHistory(entries, shanghai, 'flight')).toBe(entries)
})

async function open(props: { type?: keyof typeof placeSources }) {
  const picker = mount(CityPicker, { props: { show: true, ...props } })
  await flushPromises()
  const choose = (name: string) =>
    picker
      .findAll('section button')
      .find((button) => button.text() === name)!
      .trigger('click')
  return { picker, choose }
}

it('hands back the row of a station, and the name alone from the history', async () => {
  const { picker, choose } = await open({})
  await choose('鞍山 (AOG)')
  expect(picker.emitted('change')).toEqual([['鞍山|AST|ANSHAN|AOG|AOG']])
  await vi.waitFor(() => expect(picker.emitted('update:show')).toEqual([[false]]))

  await picker.setProps({ show: false })
  await picker.setProps({ show: true })
  await vi.waitFor(() => expect(picker.get('section').text()).toBe('历史选择鞍山'))
  await choose('鞍山')
  expect(picker.emitted('change')![1]).toEqual(['鞍山'])
})

it('hands back a domestic city for a flight', async () => {
  const { picker, choose } = await open({ type: 'flight' })
  await choose('上海')
  expect(picker.emitted('change')).toEqual([[{ city: '上海||SHA||ShangHai', international: '' }]])
})

it('keeps to the hotel cities of the approval form', async () => {
  useLoginStore().userVO.cfgUserLevel = '1'
  useHotelStore().hotelParams.marlundControlCitys = ['SHA', 'BJS']
  const { picker, choose } = await open({ type: 'hotel' })
  await choose('成都')
  expect(Dialog.alert).toHaveBeenCalledWith('由于审批单限制，您只能选择上海、北京城市的酒店')
  expect(picker.emitted('change')).toBeUndefined()
  expect(hotelRefusal('上海|SHA|SHANGHAI|null|null|hot')).toBeUndefined()
})

it.each([
  ['0', 'SHA', '义乌', '抱歉：根据您审批单信息，您仅可选择 北京 和 上海 的火车站，暂不可选择其他火车站点。'],
  ['0', 'YIW', '义乌', undefined],
  ['0', 'SHA', '上海虹桥|AOH|SHANGHAIHONGQIAO|SHA|SHA', undefined],
  ['1', 'SHA', '义乌', undefined],
])(
  'for level %s, a form for %s and the station %s says: %s',
  (cfgUserLevel, arrivalCityCode, station, refusal) => {
    useLoginStore().userVO.cfgUserLevel = cfgUserLevel
    useTrainStore().trainParams = {
      isFromMarlundApvOrder: true,
      approvalStation: { departureCityName: '北京', arrivalCityName: '上海' },
    }
    expect(stationRefusal(station, { departureCityCode: 'BJS', arrivalCityCode })).toBe(refusal)
  },
)
