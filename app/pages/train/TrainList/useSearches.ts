/** The two searches of the list. An order names its train by index alone, so each shows only its latest answer. */
import { computed, ref, shallowRef } from 'vue'
import { FlowEnded, useLatest, usePsgStore, useTrainStore } from '@/core'
import type { Trains, Transfers } from '@/core/records/train'
import { forgetTrains } from '@/services/rules/train/forgetTrains'
import { queryChangeTickets, queryTickets, queryTransferTickets } from '@/services/train'
import { departureOf, legOf } from '../shared/trains'
import { buildTrainQueryRequest } from './request'

function beginSearch() {
  forgetTrains(useTrainStore().trainParams)
  return buildTrainQueryRequest(usePsgStore().selectPsg)
}

function useLatestAnswer<Answer>() {
  const answer = shallowRef<Answer>()
  const loading = ref(false)
  const failed = ref(false)
  const beginTurn = useLatest()

  /** Forgets the answer, and any that is still to come. */
  function reset() {
    beginTurn()
    answer.value = undefined
    loading.value = failed.value = false
  }

  /** A question that was given up ends its flow, without the server's code. */
  async function ask(question: Promise<Answer | undefined>) {
    const isLatest = beginTurn()
    loading.value = true
    const [outcome] = await Promise.allSettled([question])
    if (!isLatest()) throw new FlowEnded()
    loading.value = false
    failed.value = outcome.status === 'rejected'
    if (outcome.status === 'rejected') throw outcome.reason
    answer.value = outcome.value ?? answer.value
    return outcome.value
  }

  return { answer, loading, failed, reset, ask }
}

export function useDirectSearch() {
  const { answer: tickets, ask, ...search } = useLatestAnswer<Trains>()

  async function start() {
    const query = useTrainStore().trainParams.changeJourney ? queryChangeTickets : queryTickets
    search.reset()
    await ask(query(beginSearch(), true))
  }

  return { ...search, tickets, start }
}

const noMoreTransfers = 'BIZ_TRAIN_LINK_QUERY_NOT_MORE_DATA'

/** Each page replaces the one before. `onRefused` hears the code of a failure. */
export function useTransferSearch(onRefused: (messageCode?: string) => unknown) {
  const { answer: tickets, loading, failed, ask, reset: forget } = useLatestAnswer<Transfers>()
  const isLastPage = ref(false)
  let nextPage = 0

  const transfers = computed(() =>
    [...(tickets.value?.transferTrainVOList ?? [])].sort(
      (one, other) => departureOf(legOf(one, 1)) - departureOf(legOf(other, 1)),
    ),
  )
  const finished = computed(() => isLastPage.value || failed.value)

  function reset() {
    forget()
    isLastPage.value = false
    nextPage = 0
  }

  async function loadMore() {
    if (loading.value) return
    // A further page belongs to the same search, and a transfer may have been chosen meanwhile.
    const query = nextPage ? buildTrainQueryRequest(usePsgStore().selectPsg) : beginSearch()
    try {
      const page = await ask(queryTransferTickets({ ...query, transferCurrentPage: nextPage }, true))
      nextPage++
      isLastPage.value = !page?.transferTrainVOList?.length || page.canQuery === 'N'
    } catch (failure) {
      if (!(failure instanceof FlowEnded)) throw failure
      const { messageCode } = failure.envelope
      if (messageCode !== noMoreTransfers) return void (await onRefused(messageCode))
      failed.value = false
      isLastPage.value = true
    }
  }

  return { tickets, transfers, loading, failed, finished, reset, loadMore }
}
