import { useTimeoutFn } from '@vueuse/core'
import { computed, ref } from 'vue'

const mostCodes = 2
const windowLength = 300_000

/** Two codes go out; the third attempt is counted and refused. Every counted attempt starts the five minutes anew. */
export function useSendLimit() {
  const attempts = ref(0)
  let lastAttempt = 0
  const isReached = computed(() => attempts.value > mostCodes)
  const reset = useTimeoutFn(() => (attempts.value = 0), windowLength, { immediate: false })

  /** Tells whether a code may go out. */
  function attempt() {
    // The timer stands still while the app is in the background.
    if (Date.now() - lastAttempt > windowLength) attempts.value = 0
    if (isReached.value) return false
    attempts.value++
    lastAttempt = Date.now()
    reset.start()
    return !isReached.value
  }

  return { isReached, attempt }
}
