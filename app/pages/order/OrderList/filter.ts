/** What the order list is narrowed by. The filter outlives the page in the order store. */
import type { Id } from '@/core/records/person'
import type { OrderFilter } from '@/core/stores/order'
import { shanghai } from '@/data'
import type { JourneyQuery } from '@/services/journey'

/** What the search sheet sets. */
export interface Search {
  searchPsg: string
  /** "0" any product. */
  journeyType: string
  /** "YYYY-MM-DD", or empty for no limit. */
  createtimeFromEq: string
}

export interface ListFilter extends Search, OrderFilter {
  journeyNationType: string
  orderPrivateType: number
  orderState: string
  orderSource: string
  showOrderSource: boolean
}

export interface Option<Value = string> {
  name: string
  value: Value
}

const options = <Value>(...rows: [string, Value][]): Option<Value>[] =>
  rows.map(([name, value]) => ({ name, value }))

/** The first option of each is the default. */
export const orderFilterOptions = {
  journeyNationType: options(['国内订单', 'd'], ['国际订单', 'i']),
  orderPrivateType: options(['全部订单', 0], ['因公订单', 1], ['因私订单', 2]),
  orderState: options(
    ['所有状态', ''],
    ['计划中', '1'],
    ['审批中', '2'],
    ['已通过', '3'],
    ['已拒绝', '4'],
    ['待订妥', '5'],
    ['已订妥', '6'],
  ),
  orderSource: options(['自己预订', '0'], ['他人代订', '1']),
}

export type Choice = keyof typeof orderFilterOptions

export const products = options(['机票', '1'], ['火车', '3'], ['用车', '4'], ['酒店', '2'], ['不限', '0'])

export function dateRanges() {
  const monthsAgo = (months: number) => shanghai().subtract(months, 'month').format('YYYY-MM-DD')
  return options(
    ['近一个月', monthsAgo(1)],
    ['近三个月', monthsAgo(3)],
    ['近半年', monthsAgo(6)],
    ['近一年', monthsAgo(12)],
    ['不限', ''],
  )
}

/** The server searches only among the user's own bookings. */
export function withSourceRule<Filter extends Search & { orderSource: string }>(filter: Filter) {
  const isSearch = Boolean(filter.searchPsg || filter.createtimeFromEq || filter.journeyType !== '0')
  return { ...filter, showOrderSource: !isSearch, orderSource: isSearch ? '0' : filter.orderSource }
}

/** Ranges count back from today, so one of an earlier day is dropped. */
export function firstFilter(
  stored: Partial<ListFilter>,
  ranges: Option[],
  journeyType?: unknown,
): ListFilter {
  const product = products.find(({ value }) => value === (stored.journeyType || journeyType))
  return withSourceRule({
    journey: stored.journey,
    journeyType: product?.value ?? '0',
    journeyNationType: stored.journeyNationType || 'd',
    orderPrivateType: stored.orderPrivateType || 0,
    orderSource: stored.orderSource || '0',
    orderState: stored.orderState || '',
    searchPsg: stored.searchPsg || '',
    createtimeFromEq: ranges.find(({ value }) => value === stored.createtimeFromEq)?.value ?? '',
  })
}

export function searchSummary({ searchPsg, journeyType, createtimeFromEq }: Search, ranges: Option[]) {
  const product = journeyType !== '0' && products.find(({ value }) => value === journeyType)?.name
  const range = createtimeFromEq && ranges.find(({ value }) => value === createtimeFromEq)?.name
  return [searchPsg, product, range].filter(Boolean).join('，') || '搜索订单'
}

export const journeyQuery = (
  filter: ListFilter,
  bookerIdEq: Id | undefined,
  currentPage: number,
): JourneyQuery => ({
  bookerIdEq,
  journeyType: filter.journeyType,
  diEq: filter.journeyNationType,
  privateBookingFrontTypeEq: filter.orderPrivateType,
  includeOrderByOthers: filter.orderSource,
  jourStateEqList: filter.orderState ? [Number(filter.orderState)] : [],
  passengerName: filter.searchPsg,
  createtimeFromEq: filter.createtimeFromEq,
  createtimeToEq: shanghai().format('YYYY-MM-DD'),
  currentPage,
  numPerPage: 20,
})
