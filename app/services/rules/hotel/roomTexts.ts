/** What the pages say about a room and its rate. */
import type { RoomRate, RoomType } from '@/core/records/hotel'
import { withCents } from '@/data/money'

export const urlsOf = (pictures?: RoomType['imageList']) => (pictures ?? []).flatMap(({ url }) => url || [])

/** The average price of a night: "450.80". */
export const ratePriceText = ({ averageprice, price }: RoomRate) => withCents(averageprice || price)

/** "大床 免费宽带 无烟房"; of an own hotel's room only the bed is known. */
export function roomLine({ bedtype, internet, internetcode, smoking }: RoomType, isAggregator: boolean) {
  const smokingText = smoking === 'N' ? '无烟房' : '吸烟房'
  const comforts = isAggregator ? [internetcode !== 'U' && internet, smoking && smokingText] : []
  return [bedtype, ...comforts].filter(Boolean).join(' ')
}

export function policyLines({ cancelPolicies, bookPolices, guaranteePolicies, policies2 }: RoomRate) {
  const none = '暂无'
  return [
    { name: '取消政策', text: cancelPolicies?.[0]?.longDesc || none },
    { name: '预订政策', text: bookPolices?.length ? bookPolices[0].longDesc : none },
    { name: '担保政策', text: guaranteePolicies?.length ? policies2?.guaranteeRule?.description : none },
  ]
}

export const breaksPolicy = ({ ratePlanForm: marks }: RoomRate) =>
  marks.isShowTravelPolicy && !marks.conformPolicy
