import { onMounted, ref } from 'vue'
import { useOnce } from '@/core'

/** Runs a page's loads as it opens. When they fail, the page offers to run them again. */
export function useLoad(loads: () => Promise<unknown>) {
  const failed = ref(false)
  const { run: load, running: loading } = useOnce(async () => {
    failed.value = false
    try {
      await loads()
    } catch (failure) {
      failed.value = true
      throw failure
    }
  })
  onMounted(load)
  return { load, loading, failed }
}
