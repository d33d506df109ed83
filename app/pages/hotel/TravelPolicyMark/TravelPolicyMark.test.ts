import { expect, it } from 'vitest'
import type { TravelPolicy } from '@/core/records/person'
import { aPassenger, fillHotelQuery, openPage, startApp, texts } from '@host/testing'

const none = '暂无酒店差旅政策数据'

it.each<[TravelPolicy | null, unknown[]]>([
  [
    { travelPolicyId: 301, hotelBigCity: 500, secondTierCity: 0, hotelSmallCity: 300 },
    [expect.stringMatching(/^一线城市 北京、上海.*500元\/间夜$/), '其他 300元/间夜'],
  ],
  [{ travelPolicyId: 301, name: '标准', corpfareHotelFirst: '1' }, [none, '公司协议酒店优先']],
  [{ travelPolicyId: 301, name: '标准', corpfareHotelFirst: '0' }, [none]],
  [null, [none]],
])('shows %o', async (travelProxy, rows) => {
  startApp()
  fillHotelQuery({}, aPassenger({ travelProxy }))
  await openPage('/hotel/travelPolicyMark')
  expect(texts('.velmora-row').slice(1)).toEqual(rows)
})
