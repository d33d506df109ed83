import type { OrderFilter } from '@/core/stores/order'

export interface FilterOption {
  name: string
  value: string | number
}

/** The first option of a group is the one that the list starts with. */
export const apvOrderFilterOptions: Record<'orderState' | 'orderSource', FilterOption[]> = {
  orderState: [
    { name: '全部', value: '' },
    { name: '未提交', value: 1 },
    { name: '审批中', value: 2 },
    { name: '审批通过', value: 3 },
    { name: '审批拒绝', value: 4 },
  ],
  orderSource: [
    { name: '我的出差单', value: '2' },
    { name: '授权出差单', value: '3' },
  ],
}

export type FilterGroup = keyof typeof apvOrderFilterOptions

/** The bar starts from what the order list was left with. A group may then have no chosen option, or no marked one. */
export function startOf(group: FilterGroup, orderFilter: OrderFilter) {
  const options = apvOrderFilterOptions[group]
  const stored = orderFilter[group]
  const chosen = options.find(({ value }) => value === stored)
  return { chosen, marked: stored ? chosen : options.at(0) }
}
