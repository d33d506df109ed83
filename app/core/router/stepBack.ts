import type { Router } from 'vue-router'
import { useClientStore } from '@/core/stores/client'
import { doubleTapTime, holdTaps } from '@/lib/holdTaps'
import { beginFlow, flowMark, isPast } from './flowMark'

/** A step that the history has been asked for and has not taken yet. */
let step: Promise<void> | undefined

/** A step can't be called off, and would lead away from a page that was opened before it. */
export function afterStep(open: () => void) {
  if (step) void step.then(open)
  else open()
}

/** A step back takes a moment. Another one that is asked for meanwhile is dropped, and the page behind takes no taps at first. */
export function stepBackOnce(router: Router) {
  const { go } = router
  let underWay: ReturnType<typeof setTimeout> | undefined
  let resolveStep: (() => void) | undefined

  function endStep() {
    resolveStep?.()
    step = undefined
  }

  function arrive() {
    clearTimeout(underWay)
    underWay = undefined
    endStep()
  }

  router.go = (delta) => {
    if (underWay) return
    // A step that has nowhere to go, or that a framed site takes, never arrives.
    underWay = setTimeout(arrive, doubleTapTime)
    holdTaps()
    // In a shell, nothing lies behind a flow's first page but flows that are over, also while that page is being fetched.
    if (useClientStore().isInShell && (!router.options.history.state.back || isPast()))
      return router.leaveFlow()
    step = new Promise((resolve) => (resolveStep = resolve))
    go(delta)
  }
  router.back = () => router.go(-1)
  router.afterEach(arrive)

  // The browser's own steps, such as a web view's gesture, ask nobody.
  let leavesFlow = false
  const { history: entries } = router.options
  entries.listen((to, _from, { delta }) => {
    endStep()
    // An address that is typed in has no delta and no mark, while the entry behind it may have no delta either.
    const isNew = delta === 0 && !('user' in history.state)
    leavesFlow = !isNew && isPast()
    if (!isNew || !useClientStore().isInShell) return
    // A shell may open a flow by its address, too.
    beginFlow()
    // The router gives it the place of the entry before, and so would miscount a step back to that.
    entries.state.position = Number(entries.state.position) + 1
    entries.replace(to, { ...flowMark(), back: null })
  })
  router.beforeEach((_to, { name }) => {
    if (!leavesFlow) return true
    leavesFlow = false
    // The router takes a refused step back, and with it a page that has been opened meanwhile.
    if (!useClientStore().isInShell)
      return { name: name === 'Login' ? name : 'Home', replace: true, state: { ...flowMark(), params: {} } }
    router.leaveFlow()
    return false
  })
}
