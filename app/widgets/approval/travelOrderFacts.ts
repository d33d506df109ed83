import { formatDateYmd, unique } from '@/data'
import type { LoadedTravelOrder } from '@/services/bizTripSlip'
import { plansOf } from '@/services/rules/approval/travelOrders'
import type { Fact } from './cards/facts'

/** What a list tells of a travel order. Each kind, traveller and city is named once. */
export function travelOrderFacts(order: LoadedTravelOrder): Fact[] {
  const { takeoffCity, arriveCity, takeoffTime, returnTime } = order
  const plans = plansOf(order)
  const names = new Map(plans.flatMap(({ psg }) => psg).map(({ parId, parChnName }) => [parId, parChnName]))
  const cities = takeoffCity ? `${takeoffCity},${arriveCity ?? ''}`.split(',').filter(Boolean) : []
  return [
    ['出差类型：', unique(plans.map(({ travelType }) => travelType)).join('、')],
    ['出差人员：', [...names.values()].join('、')],
    ['出差地点：', unique(cities).join('、')],
    ['出差日期：', [takeoffTime, returnTime].map((time) => formatDateYmd(time)).join('/')],
  ]
}
