import type { Router } from 'vue-router'
import { useClientStore } from '@/core/stores/client'
import { doubleTapTime, holdTaps } from '@/lib/holdTaps'

/** A step back takes a moment. Another one that is asked for meanwhile is dropped, and the page behind takes no taps at first. */
export function stepBackOnce(router: Router) {
  const { go } = router
  let underWay: ReturnType<typeof setTimeout> | undefined

  function arrive() {
    clearTimeout(underWay)
    underWay = undefined
  }

  router.go = (delta) => {
    if (underWay) return
    // A step that has nowhere to go, or that a framed site takes, never arrives.
    underWay = setTimeout(arrive, doubleTapTime)
    holdTaps()
    // In a shell, nothing lies behind a flow's first page but flows that are over.
    if (useClientStore().isInShell && !router.options.history.state.back) router.hybridBackHome()
    else go(delta)
  }
  router.back = () => router.go(-1)
  router.afterEach(arrive)
}
