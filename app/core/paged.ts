import { ref, shallowRef } from 'vue'
import type { Paged } from './records/paged'

/**
 * What a `List` shows that loads page by page. A page that failed is asked for again, and a restart drops what an older
 * question still brings.
 */
export function usePaged<Row>(query: (currentPage: number) => Promise<Paged<Row>>) {
  const rows = shallowRef<Row[]>([])
  const loading = ref(false)
  const error = ref(false)
  const finished = ref(false)
  let lastPage = 0
  let turn = 0

  async function load() {
    const own = ++turn
    const currentPage = lastPage + 1
    loading.value = true
    error.value = false
    try {
      const { resultList, totalPage = 0 } = await query(currentPage)
      if (own !== turn) return
      rows.value = [...(currentPage > 1 ? rows.value : []), ...(resultList ?? [])]
      finished.value = currentPage >= totalPage
      lastPage = currentPage
    } catch (failure) {
      if (own === turn) error.value = true
      throw failure
    } finally {
      if (own === turn) loading.value = false
    }
  }

  function restart() {
    lastPage = 0
    finished.value = false
    return load()
  }

  return { rows, loading, error, finished, load, restart }
}
