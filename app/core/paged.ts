import { ref, shallowRef } from 'vue'
import { useLatest } from './latest'
import type { Paged } from './records/paged'

/**
 * What a `List` shows that loads page by page. A page that failed is asked for again, and a restart drops what an older
 * question has brought or still brings.
 */
export function usePaged<Row>(query: (currentPage: number) => Promise<Paged<Row> | null | undefined>) {
  const rows = shallowRef<Row[]>([])
  const loading = ref(false)
  const error = ref(false)
  const finished = ref(false)
  let lastPage = 0
  const beginTurn = useLatest()

  async function load() {
    const isLatest = beginTurn()
    const currentPage = lastPage + 1
    loading.value = true
    error.value = false
    try {
      const page = await query(currentPage)
      if (!isLatest()) return
      rows.value = [...rows.value, ...(page?.resultList ?? [])]
      finished.value = currentPage >= (page?.totalPage ?? 0)
      lastPage = currentPage
    } catch (failure) {
      if (isLatest()) error.value = true
      throw failure
    } finally {
      if (isLatest()) loading.value = false
    }
  }

  /** Back to before the first page, for a `List` that is about to be made anew and asks for it by itself. */
  function reset() {
    beginTurn()
    lastPage = 0
    rows.value = []
    loading.value = error.value = finished.value = false
  }

  function restart() {
    reset()
    return load()
  }

  return { rows, loading, error, finished, load, reset, restart }
}
