/*
 * Checks the lookups of train codes and the notices shown for booking, refunding and changing
 * tickets. The booking notice also depends on the user's level in the login store, so the tests
 * need an active Pinia.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { useLoginStore } from '@/core/stores/login'
import { isHongKongWestKowloon, trainSeatTypeName, trainTypeName, trainTypeOption } from './train'
import {
  hongKongTrainRuleNotice,
  trainLegworkBookingNotice,
  trainLegworkRefundChangeNotice,
} from './trainNotices'

// A new store for each test keeps the level '0' set in one of them from reaching the others.
beforeEach(() => setActivePinia(createPinia()))

// An empty or missing code parses to NaN, which no table key matches, so it ends at the default
// like 13.
it.each([
  ['3', '二等座'],
  [0, '商务座'],
  ['26', '优选一等座'],
  [13, '其他'],
  ['', '其他'],
  [undefined, '其他'],
])('reads the seat code %s as a number', (code, name) => expect(trainSeatTypeName(code)).toBe(name))

// The two tables differ in their word for '6', and for an unknown code one gives an empty text,
// the other undefined.
it('names a train type, and offers none for an unknown code', () => {
  expect([trainTypeName('6'), trainTypeOption('6')]).toEqual(['其他', { label: '其它', value: '6' }])
  expect([trainTypeName('7'), trainTypeOption('7')]).toEqual(['', undefined])
  expect(isHongKongWestKowloon({ fromStation: '深圳北', arriveStation: '香港西九龙' })).toBe(true)
})

// Level '0' loses the fee point, and the numbering closes up from five points to four.
it('asks users of the restricted level for no booking fee', () => {
  expect(trainLegworkBookingNotice(20)).toMatch(/^1\.优购预订费用20元\/人<br\/><br\/>2\..*5\.根据/)
  useLoginStore().userVO.cfgUserLevel = '0'
  expect(trainLegworkBookingNotice(20)).toMatch(/^1\.发车前3小时以下.*4\.根据/)
})

// The 40% rule belongs to changes alone, and a missing fee is written as 0.00; `free` removes the
// fee text altogether.
it('adds the fee and the rule for changes to the notice of a ticket bought at the station', () => {
  const change = trainLegworkRefundChangeNotice(5, 2, '改签', false)
  expect(change).toContain('跑腿改签服务费：5.00元x2人')
  expect(change).toMatch(/票价40%收取最高手续费.*$/)
  expect(trainLegworkRefundChangeNotice(undefined, 1, '退票', false)).toContain('0.00元x1人')
  expect(trainLegworkRefundChangeNotice(5, 1, '退票', true)).not.toMatch(/服务费|40%/)
})

it('adds to the Hong Kong rules what holds for tickets bought on the traveller’s behalf', () => {
  expect(hongKongTrainRuleNotice('1')).not.toContain('其他说明')
  expect(hongKongTrainRuleNotice('0')).toContain('其他说明')
})
