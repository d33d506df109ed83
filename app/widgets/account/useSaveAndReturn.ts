import { onUnmounted } from 'vue'
import { router, useOnce } from '@/core'

/** What the button of a form does: saves once, then goes back, unless the user has left meanwhile. */
export function useSaveAndReturn(save: () => Promise<unknown>) {
  let isOpen = true
  onUnmounted(() => (isOpen = false))

  const { run } = useOnce(async () => {
    await save()
    if (isOpen) router.back()
  })
  return run
}
