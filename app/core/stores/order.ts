import { defineStore } from 'pinia'
import type { Id } from '../records/person'
import { fieldAccess } from './fieldAccess'

/** The order list's filters. */
export interface OrderFilter {
  /** The single-product order that the list opened last. */
  journey?: { id?: Id; orderByOthers?: string }
  [filter: string]: unknown
}

/** What a page hands to the pay page; kept out of addresses, since it may hold the transaction password. */
export interface OrderPayInfo {
  journeyNo?: string
  payPwd?: string
  [field: string]: unknown
}

const state = () => ({
  orderFilter: {} as OrderFilter,
  orderTypeAndState: {} as { orderType?: number; orderState?: number; isInter?: string },
  /** What the search list was left with. */
  orderList: {} as { isInter?: string; privateState?: unknown; journeyState?: unknown },
  orderPayInfo: null as OrderPayInfo | null,
  payStatus: '',
  /** The bills that have been paid at once, which a step back or forward may show again. */
  paidBills: [] as { key: string; until: number }[],
})

const { getters, actions } = fieldAccess(state)

export const useOrderStore = defineStore('useOrderStore', {
  state,
  getters,
  actions: {
    ...actions,
    COMMIT_ORDER_FILTER_PARAMS(filter: OrderFilter) {
      this.orderFilter = filter
    },
  },
})
