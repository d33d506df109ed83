import { onUnmounted } from 'vue'
import { router, useOnce } from '@/core'

/** A step back takes a moment, in which a second press would take another. */
const leavingTime = 500

/** What the button of a form does: saves once, then goes back, unless the user has left meanwhile. */
export function useSaveAndReturn<A extends unknown[]>(save: (...args: A) => unknown) {
  let isOpen = true
  onUnmounted(() => (isOpen = false))

  const { run } = useOnce(async (...args: A) => {
    await save(...args)
    if (!isOpen) return
    router.back()
    await new Promise((resolve) => setTimeout(resolve, leavingTime))
  })
  return run
}
