import { computed } from 'vue'
import { useOrderStore } from '@/core'
import type { FilterChoice } from '@/core/records/ticket'

const business = 1
const allStates = 7

/** By their codes. */
const kinds = ['全部', '因公订票', '因私订票']
const states: Record<string, number> = {
  全部: allStates,
  计划中: 1,
  审批中: 2,
  已通过: 3,
  已拒绝: 4,
  待订妥: 5,
  已订妥: 6,
}
/** A private journey is never approved. */
const privateStates = ['全部', '计划中', '待订妥', '已订妥']

/** The filter in force lives in the store and outlasts the page. Where it says nothing, the page's last one holds. */
export function useSearchFilter() {
  const store = useOrderStore()
  const { isInter = 'd', privateState = business, journeyState = allStates } = store.orderList
  const own = { isInter, privateState: Number(privateState), journeyState: Number(journeyState) }

  const storedNation = store.orderTypeAndState.isInter
  if (storedNation && storedNation !== own.isInter) {
    Object.assign(own, { isInter: storedNation, journeyState: allStates })
    store.updateOrderTypeAndState({ orderType: business, orderState: allStates })
  }

  const kind = computed(() => store.orderTypeAndState.orderType ?? own.privateState)
  const state = computed(() => store.orderTypeAndState.orderState ?? own.journeyState)

  const bar = computed(() => ({
    refundListType: {
      privateBooking: kinds,
      journeyStatus: kind.value === 2 ? privateStates : Object.keys(states),
    },
    defaultPrivate: kinds[kind.value] ?? kinds[2],
    defaultStatus: Object.keys(states).find((label) => states[label] === state.value),
  }))

  const fields = () => ({
    diEq: own.isInter === 'i' ? 'i' : 'd',
    privateBookingFrontTypeEq: kind.value,
    jourStateEqList: state.value === allStates ? undefined : [state.value],
  })

  /** A choice names one of the two; a kind of journey begins with all its states. */
  function choose({ privateIndex, journeyLabel }: FilterChoice) {
    own.privateState = privateIndex ?? kind.value
    own.journeyState = states[journeyLabel ?? '全部']
    store.updateOrderTypeAndState({ orderType: own.privateState, orderState: own.journeyState })
  }

  return {
    bar,
    fields,
    choose,
    keepNation: () => store.updateOrderTypeAndState({ ...store.orderTypeAndState, isInter: own.isInter }),
    keepAll: () => store.updateOrderList({ ...own }),
  }
}
