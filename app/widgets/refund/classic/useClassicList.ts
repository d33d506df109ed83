import { computed, reactive, ref, shallowRef } from 'vue'
import { useI18n, usePaged, useRefundStore } from '@/core'
import type { Config, FilterChoice, Ticket, TrainOrder } from '@/core/records/ticket'
import { refundList, type TicketQuery } from '@/services/bctkt'
import { permittedProducts } from '@/services/rules/refund/listFilter'
import type { ListType } from '@/services/rules/refund/tickets'
import { trainRefundList, type TrainOrderQuery } from '@/services/train'
import {
  filterLabels,
  firstFlightKind,
  flightMonths,
  flightQuery,
  listedTickets,
  trainMonths,
  trainQuery,
} from './classicQueries'

interface Options {
  /** The product that the page would begin with; a saved search goes before it. */
  isFlight: boolean
  /** What the page adds to the fields that all classic lists send. */
  flightFields?: (choice: FilterChoice) => Partial<TicketQuery>
  trainFields?: (choice: FilterChoice) => Partial<TrainOrderQuery>
}

export type ClassicListState = ReturnType<typeof useClassicList>

/** The two search lists and the classic change list, as `ClassicList` shows them. A chosen filter outlives the page. */
export function useClassicList(type: ListType, options: Options) {
  const { t } = useI18n()
  const store = useRefundStore()
  const savedAs = type === 'refund' ? 'refundList' : 'alertList'
  // The list of an order has no filter bar, so nothing may narrow it unseen.
  const saved = store.fromOrderDetail.journeyNO ? {} : store[savedAs]
  const offersTrains = permittedProducts(type).train

  const isFlight = ref(saved.isFlight ?? options.isFlight)
  const choice = shallowRef<FilterChoice>(saved.option ?? {})
  const config = shallowRef<Config | null>()
  /** Counts the starts from the first page. */
  const turn = ref(0)

  const flights = usePaged<Ticket>(async (currentPage) => {
    const query = flightQuery(type, choice.value)
    if (!query) return undefined
    const fields = { ...query, ...options.flightFields?.(choice.value), currentPage }
    const { pageResult, bcConfigVO } = (await refundList(fields, true)) ?? {}
    config.value = bcConfigVO ?? config.value
    return {
      resultList: listedTickets(type, pageResult?.resultList ?? []),
      totalPage: pageResult?.totalPage ?? 0,
    }
  })
  const trains = usePaged<TrainOrder>(async (currentPage) => {
    if (!offersTrains) return undefined
    const fields = { ...trainQuery(type, choice.value), ...options.trainFields?.(choice.value), currentPage }
    return trainRefundList(fields, true)
  })

  function reload() {
    flights.reset()
    trains.reset()
    turn.value++
  }

  function choose(option: FilterChoice) {
    store[savedAs] = { isFlight: isFlight.value, option }
    choice.value = option
    reload()
  }

  /** The other product has other states, so that filter begins anew. */
  function showProduct(flight: boolean) {
    isFlight.value = flight
    choice.value = { ...choice.value, journeyIndex: undefined, journeyLabel: undefined }
    reload()
  }

  const filterBar = computed(() => {
    const isPrivate = isFlight.value && firstFlightKind() === '2'
    return {
      ...filterLabels(type),
      defaultPrivate: choice.value.privateLabel ?? t(isPrivate ? 'privateBooking' : 'publicBooking'),
      defaultStatus: choice.value.journeyLabel ?? t('all'),
      defaultOrderByOthers: choice.value.orderByOthersLabel,
    }
  })

  return {
    type,
    flights,
    trains,
    choose,
    showProduct,
    state: reactive({
      isFlight,
      /** The user has no right to any product of this list. */
      offersNothing: computed(() => !isFlight.value && !offersTrains),
      config,
      turn,
      filterBar,
      /** The place of the state filter. */
      selectState: computed(() => choice.value.journeyIndex ?? 0),
      flightMonths: computed(() => flightMonths(type, flights.rows.value)),
      trainMonths: computed(() => trainMonths(type, trains.rows.value)),
    }),
  }
}
