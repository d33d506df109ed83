/** The filters of the refund list and the change list. */
import { queryJson } from '@/core/bridge/routeParams'
import type { UserVO } from '@/core/records/user'
import { useRefundStore } from '@/core/stores/booking'
import { useLoginStore } from '@/core/stores/login'
import type { ListType } from './tickets'

export type Product = 'flight' | 'train'

export interface FilterOption {
  name: string
  /** The states of flights are lists of `bcAppStatus`. */
  value: string | string[]
  selected?: boolean
}

export type FilterGroup = 'journeyNationType' | 'orderPrivateType' | 'orderState' | 'orderSource'

/** The chosen option of each group. `journeyNationType` is the product: empty for a user who may use none. */
export type ListFilter = Record<FilterGroup, Partial<FilterOption>> & {
  filterType: string
  searchPsg?: string
}

const optionsOf = (values: Record<string, FilterOption['value']>): FilterOption[] =>
  Object.entries(values).map(([name, value]) => ({ name, value }))

/** The first of each is every state. The classic lists go by their places. */
export const stateOptions: Record<ListType, Record<Product, FilterOption[]>> = {
  refund: {
    flight: optionsOf({
      所有状态: ['0', '1', '2', '3', '6', '7', '9', '10'],
      可退票: ['0', '6', '7'],
      已退票: ['2'],
      申请中: ['1', '9', '10'],
      取消中: ['3'],
    }),
    train: optionsOf({ 所有状态: '', 已出票: '0', 已退票: '2', 申请中: '1', 已失败: '3' }),
  },
  change: {
    flight: optionsOf({
      所有状态: ['0', '4', '5', '6', '7', '9'],
      可改签: ['0', '7'],
      申请中: ['4', '9'],
      取消中: ['5'],
      已改签: ['6', '7'],
    }),
    train: optionsOf({ 所有状态: '', 已出票: '0', 已改签: '8', 申请中: '4', 取消中: '7' }),
  },
}

export function permittedProducts(
  type: ListType,
  user: UserVO = useLoginStore().userVO,
): Record<Product, boolean> {
  const isRefund = type === 'refund'
  const forFlights = isRefund ? user.bcConfigAppVO?.refundPermission : user.bcConfigAppVO?.changePermission
  const hidesTrains = isRefund ? user.marlundRefundFlag : user.marlundChangeFlag
  return { flight: forFlights === '1', train: hidesTrains !== '1' && user.ifShowTrainQuery === '1' }
}

const productOptions = {
  refund: optionsOf({ 机票退票: 'flight', 火车票退票: 'train' }),
  change: optionsOf({ 机票改签: 'flight', 火车票改签: 'train' }),
}

export const productOf = ({ journeyNationType }: ListFilter) => journeyNationType.value as Product | undefined

export function filterOptions(
  type: ListType,
  product: Product = 'train',
): Record<FilterGroup, FilterOption[]> {
  return {
    journeyNationType: productOptions[type].filter(({ value }) => permittedProducts(type)[value as Product]),
    orderPrivateType: optionsOf({ 全部订单: '0', 因公订单: '1', 因私订单: '2' }),
    orderState: stateOptions[type][product],
    orderSource: optionsOf({ 自己预订: '0', 他人代订: '1' }),
  }
}

/** Values compare as texts, a list as its codes joined by ",". */
export const hasSameValue = (one: Partial<FilterOption>, other?: Partial<FilterOption> | null) =>
  String(one.value) === String(other?.value)

/** The filter that comes closest to what is wanted: what is not on offer gives way to the first option. */
export function makeFilter(type: ListType, wanted: Partial<ListFilter>): ListFilter {
  // An order that a colleague has booked is found among those alone.
  const { orderByOthers } = useRefundStore().fromOrderDetail
  const wishes = type === 'refund' ? { orderSource: { value: orderByOthers }, ...wanted } : wanted

  function choose(group: FilterGroup, product?: Product): Partial<FilterOption> {
    const options = filterOptions(type, product)[group]
    const chosen = options.find((option) => hasSameValue(option, wishes[group])) ?? options.at(0)
    return chosen ? { ...chosen, selected: true } : {}
  }
  const journeyNationType = choose('journeyNationType')
  return {
    filterType: '',
    journeyNationType,
    orderPrivateType: choose('orderPrivateType'),
    orderState: choose('orderState', journeyNationType.value as Product | undefined),
    orderSource: choose('orderSource'),
    searchPsg: typeof wanted.searchPsg === 'string' ? wanted.searchPsg : '',
  }
}

/** The refunds of an order that has trains begin with those, and so do those that a single sign-on asks for. */
export function defaultFilter(type: ListType, journeyType?: unknown) {
  const { journeyNO, hasTrain } = useRefundStore().fromOrderDetail
  const trainsFirst = type === 'refund' && (journeyType === 'train' || (journeyNO && hasTrain?.length))
  return makeFilter(type, trainsFirst ? { journeyNationType: { value: 'train' } } : {})
}

/** The filter that a list has left in its address, if there is one. */
export function routeFilter(type: ListType, route: Parameters<typeof queryJson>[0]) {
  const written = queryJson<Partial<ListFilter>>(route, 'filterParams')
  return written?.journeyNationType ? makeFilter(type, written) : undefined
}

/** The place of the chosen state among its options. */
export const stateIndexOf = (type: ListType, filter: ListFilter) =>
  filterOptions(type, productOf(filter)).orderState.findIndex((option) =>
    hasSameValue(option, filter.orderState),
  )

/** Whether a change list shows only what can be changed: "可改签" for flights, "已出票" for trains. */
export const showsOnlyOpen = (filter?: Partial<ListFilter>) =>
  ['0,7', '0'].includes(String(filter?.orderState?.value))
