import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { reactive } from 'vue'
import { usePsgStore } from '@/core'
import BookPriceFooter from './BookPriceFooter.vue'
import { type PriceItem } from './prices'

beforeEach(() => {
  setActivePinia(createPinia())
  usePsgStore().selectPsg = [{ parId: 1 }, { parId: 2 }, { parId: 3 }, { parId: 4, isJourneyPsgDel: true }]
})

function open(moduleName: string | undefined, params: object, orderPriceVOList: PriceItem[][]) {
  const moduleParams = reactive({ totalPrice: 0, ...params })
  const footer = mount(BookPriceFooter, { props: { moduleName, moduleParams, orderPriceVOList } })
  const texts = (selector: string) => footer.findAll(selector).map((part) => part.text().replace(/\s+/g, ' '))
  return {
    moduleParams,
    bar: () => texts('.velmora-foot-total > span'),
    lines: () => texts('.price-detail > p').slice(1),
  }
}

const night = { value: '300.00', policyPrice: '150.00' }

it.each<[string | undefined, object, PriceItem[], total: number, bar: string[], lines: string[]]>([
  [
    'flight',
    {},
    [
      { name: '票价', value: '860.5' },
      { name: '管理费', value: 0 },
      { name: '意外险', value: 30, parts: 2 },
    ],
    2761.5,
    ['总价: ¥2761.50'],
    ['票价 ¥860.50 x 3 人', '管理费 ¥0 x 3 人', '意外险 ¥30.00 x 2 份/人 x 3 人'],
  ],
  [
    undefined,
    {},
    [{ name: '成人票', value: 0.1 }, { name: '抢票费' }],
    0.3,
    ['总价: ¥0.30'],
    ['成人票 ¥0.10 x 3 人', '抢票费 ¥ x 3 人'],
  ],
  [
    'hotel',
    { roomCount: '2' },
    [
      { name: '2026-01-06', ...night },
      { name: '2026-01-07', ...night },
    ],
    1200,
    ['自付: ¥600.00', '总价: ¥1200.00'],
    ['2026-01-06 ¥300.00 x 2 间 自付¥150.00', '2026-01-07 ¥300.00 x 2 间 自付¥150.00'],
  ],
  ['hotel', {}, [{ name: '2026-01-06', value: 300 }], 300, ['总价: ¥300.00'], ['2026-01-06 ¥300.00 x 1 间']],
  [
    'car',
    {},
    [{ name: '预估价', value: 88 }],
    88,
    ['总价: ¥88.00'],
    ['预估价 ¥88.00 x 1 辆', '注：用车费用线上不做结算'],
  ],
  ['car', { carCount: 2 }, [], 0, ['总价: ¥0.00'], ['注：用车费用线上不做结算']],
])('sums up %s %o', (moduleName, params, items, total, bar, lines) => {
  const footer = open(moduleName, params, [items])
  expect(footer.moduleParams.totalPrice).toBe(total)
  expect(footer.bar().slice(0, -1)).toEqual(bar)
  expect(footer.lines()).toEqual(lines)
})

it('gives each leg its own total, and follows the travellers', async () => {
  const leg = (name: string, value: number) => [
    { name, segment: true },
    { name: '票价', value },
  ]
  const { moduleParams, lines } = open('flight', {}, [leg('去程合计', 800), leg('返程合计', 700)])
  expect(lines()).toEqual([
    '去程合计 ¥2400.00',
    '票价 ¥800.00 x 3 人',
    '返程合计 ¥2100.00',
    '票价 ¥700.00 x 3 人',
  ])

  usePsgStore().selectPsg[0].isJourneyPsgDel = true
  await Promise.resolve()
  expect(moduleParams.totalPrice).toBe(3000)
})
