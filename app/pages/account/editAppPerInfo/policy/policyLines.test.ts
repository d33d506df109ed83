/*
 * Checks the sentences made from a travel policy, then the popup that shows them or says that
 * nothing is set.
 */
import { openWidget, sheet, tap } from '@host/testing'
import { expect, it } from 'vitest'
import type { TravelPolicy } from '@/core/records/person'
import { flightLines, hotelLines, trainLines } from './policyLines'
import TravelPolicyPopup from './TravelPolicyPopup.vue'

// Discount 8 with detail 5 reads 8.5, while 10 is no discount. The text '1' matches no lowest
// price rule, and the discount falls away with it. For seats, the text '0' is a code but the
// number 0 is not.
it.each<[object, string[]]>([
  [{ lowestPrice: 0, discount: 8, discountDetail: 5 }, ['全天最低价', '折扣不高于8.5折']],
  [{ lowestPrice: 1, timePartHour: 2, discount: 10 }, ['以期望时间上下2小时为基准最低价']],
  [{ lowestPrice: 3, timePartHour: null, discount: 7 }, ['以所选航班上下小时为基准最低价', '折扣不高于7折']],
  [{ lowestPrice: '1', discount: 8 }, []],
  [
    { highestCabin: 'C', lowestPriceLimit: '1', ageLimit: '1' },
    ['公务舱 最低价 （年满50周岁，且飞行时间超过4小时，可乘坐公务舱）'],
  ],
  [{ flightTime: 0, flightDistance: 800, forwardOrderTime: 48 }, ['最短飞行距离800公里', '最晚提前48小时']],
  [{ hotelBigCity: 500, secondTierCity: 0 }, ['￥500/间夜']],
  [{ seatTypeHighspeet: '0', seatTypeSleeper: 99, seatTypeCommon: 0 }, ['商务座', '不可乘坐卧铺']],
])('reads %j', (policy: TravelPolicy, texts) => {
  const lines = [...flightLines(policy), ...hotelLines(policy), ...trainLines(policy)]
  expect(lines.map(({ text }) => text)).toEqual(texts)
})

// A flight time is a domestic rule, so an international policy with nothing else has no lines.
it('says where nothing is set, and reads no domestic rule from the international policy', async () => {
  await openWidget(TravelPolicyPopup, {
    modelValue: true,
    travelProxy: null,
    inTravelProxy: { flightTime: 60 },
  })
  expect(sheet()).toMatch(/火车差旅政策暂未配置机票差旅政策$/)
  await tap('酒店/火车差旅政策')
  expect(sheet()).toMatch(/暂未配置酒店差旅政策火车差旅政策：暂未配置火车差旅政策$/)
})
