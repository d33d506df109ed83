import { promiseTimeout } from '@vueuse/core'
import { router, useOnce, whenOutdated } from '@/core'

/** A step back takes a moment, in which a second press would save again. */
const leavingTime = 500

/** What the button of a form does: saves once, then goes back, also when nobody knows whether it is saved. */
export function useSaveAndReturn<A extends unknown[]>(save: (...args: A) => unknown) {
  whenOutdated(() => router.back())
  const { run } = useOnce(async (...args: A) => {
    await save(...args)
    router.back()
    await promiseTimeout(leavingTime)
  })
  return run
}
