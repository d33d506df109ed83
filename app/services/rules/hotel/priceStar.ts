/** The prices and star grades that a search can be held to. */
import { useLoginStore } from '@/core'
import type { PriceBand, PriceStar } from '@/core/records/hotel'
import { isHomeCompany } from '@/services/rules/booking/permissions'

/**
 * The band from 0 to 0 stands for no limit. Both ends of a band count as part of it, so the low
 * band stops at 199.99 and a room at exactly 200 falls outside it.
 */
export const pricePresets: PriceBand[] = [
  { name: '不限', minRate: 0, maxRate: 0 },
  { name: '￥200以下', minRate: 0, maxRate: 199.99 },
  { name: '￥800以上', minRate: 800, maxRate: 1_000_000 },
]

export const starGrades = [
  { name: '快捷连锁', value: 'RANK_1' },
  { name: '二星级/经济', value: 'RANK_2' },
  { name: '三星级/舒适', value: 'RANK_3' },
  { name: '四星级/高档', value: 'RANK_4' },
  { name: '五星级/豪华', value: 'RANK_5' },
]

export const priceBetween = (minRate: number, maxRate: number): PriceBand => ({
  name: `￥${minRate}-${maxRate}`,
  minRate,
  maxRate,
})

/**
 * Null means that no price was chosen, and the search then sends null for both rates, whereas the
 * preset 不限 sends 0 and 0.
 */
export const defaultPrice = () =>
  isHomeCompany(useLoginStore().userVO.corpCode) ? priceBetween(200, 800) : null

/**
 * Each call makes a new record with its own rank list, so that a change to one doesn't show up in
 * another.
 */
export const noPriceStar = (): PriceStar => ({ price: null, rank: [] })

/** "三星级/舒适，￥200以下" */
export const priceStarText = ({ price, rank = [] }: PriceStar) =>
  [...rank, ...(price ? [price] : [])].map(({ name }) => name).join('，')

/** As short as a column of the filter bar: "200-800" or "三星级". */
export const priceStarLabel = ({ price, rank }: PriceStar) =>
  price?.name.replace('￥', '') ?? rank?.[0]?.name.split('/')[0]
