import { onMounted, ref } from 'vue'
import { useOnce } from '@/core'

/** Loads side by side. Unlike `Promise.all` it fails only when none of them is still under way. */
export async function allLoads(loads: Promise<unknown>[]) {
  await Promise.allSettled(loads)
  await Promise.all(loads)
}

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
