import { computed, reactive, shallowRef } from 'vue'
import { usePaged, useRoute } from '@/core'
import type { Config, Ticket, TrainOrder } from '@/core/records/ticket'
import { groupByMonth } from '@/data'
import { refundList, type TicketQuery } from '@/services/bctkt'
import { productOf, routeFilter, type ListFilter } from '@/services/rules/refund/listFilter'
import type { ListType } from '@/services/rules/refund/tickets'
import { millisecondsOf, type Instant } from '@/services/rules/refund/times'
import { trainRefundList, type TrainOrderQuery } from '@/services/train'

/** The fields of a page, without its number. */
export interface ListQueries {
  flight: (filter: ListFilter) => TicketQuery
  train: (filter: ListFilter) => TrainOrderQuery
  /** What the list shows of a page of flight tickets; all of it as it came without this. */
  listed?: (tickets: Ticket[]) => Ticket[]
}

function newestFirstByMonth<Row>(rows: Row[], timeOf: (row: Row) => Instant) {
  const sorted = [...rows].sort((one, other) => millisecondsOf(timeOf(other)) - millisecondsOf(timeOf(one)))
  return groupByMonth(sorted, timeOf)
}

/** The tickets under the filter of `ChgRefundListHeader`, as `TicketList` shows them. */
export function useTicketList(type: ListType, queries: ListQueries) {
  /** Absent until the header has given its default. */
  const filter = shallowRef(routeFilter(type, useRoute()))
  const product = computed(() => filter.value && productOf(filter.value))
  const config = shallowRef<Config | null>()

  const flights = usePaged<Ticket>(async (currentPage) => {
    if (!filter.value || !product.value) return undefined
    const answer = await refundList({ ...queries.flight(filter.value), currentPage }, true)
    // The tickets of earlier pages stay, and without the configuration none of them would need approval.
    config.value = answer?.bcConfigVO ?? config.value
    const tickets = answer?.pageResult?.resultList ?? []
    return { resultList: queries.listed?.(tickets) ?? tickets, totalPage: answer?.pageResult?.totalPage ?? 0 }
  })
  const trains = usePaged<TrainOrder>(
    async (currentPage) =>
      filter.value && trainRefundList({ ...queries.train(filter.value), currentPage }, true),
  )
  const shown = () => (product.value === 'train' ? trains : flights)

  /** Counts the starts from the first page. */
  const turn = shallowRef(0)

  function reload() {
    shown().reset()
    turn.value++
  }

  function setFilter(chosen: ListFilter) {
    filter.value = chosen
    reload()
  }

  return {
    type,
    flights,
    trains,
    reload,
    setFilter,
    state: reactive({
      filter,
      product,
      config,
      turn,
      loading: computed(() => shown().loading.value),
      flightMonths: computed(() =>
        newestFirstByMonth(
          flights.rows.value,
          (ticket) => ticket.createtime || ticket.createDate || ticket.createTime,
        ),
      ),
      trainMonths: computed(() => newestFirstByMonth(trains.rows.value, (order) => order.createTime)),
    }),
  }
}
