import { effectScope, onBeforeUnmount } from 'vue'
import { onBeforeRouteLeave, useOrderStore, useRoute } from '@/core'
import { flowMark } from '@/core/router/flowMark'
import { currentVisit, isRenewed } from '@/core/visit'

/**
 * What a page holds while the user looks at one of the routes `sideTrips` and comes back. With the page's own route among
 * them also while it begins anew, since nobody knows what came of a decision. It is made anew after any other way out, and
 * in another flow, for another user, and when `recordsOf` gives other records than the page left. Its scope is its own, so
 * picked pictures stay readable. It must hold no call that is still out, which would never settle.
 */
export function keptForReturn<Held>(sideTrips: string[], recordsOf: () => unknown[], create: () => Held) {
  // Home ends a flow by emptying the stores, which gives another list of bills.
  const recordsNow = () => [...Object.values(flowMark()), useOrderStore().paidBills, ...recordsOf()]
  let kept: { held: Held; records?: unknown[]; stop: () => void } | undefined

  /** Whether the page finds what it has left. */
  const isKept = () => Boolean(kept?.records?.every((record, place) => record === recordsNow()[place]))

  function discard() {
    kept?.stop()
    kept = undefined
  }

  function use() {
    if (!kept || !isKept()) {
      discard()
      const scope = effectScope(true)
      kept = { held: scope.run(create)!, stop: () => scope.stop() }
    }
    const own = kept
    own.records = undefined
    const visit = currentVisit()
    const isOwnTrip = sideTrips.includes(String(useRoute().name))
    onBeforeRouteLeave(({ name }) => {
      own.records = sideTrips.includes(String(name)) ? recordsNow() : undefined
    })
    // Before, since the new page begins sooner than the old one has gone.
    onBeforeUnmount(() => {
      if (isOwnTrip && visit.aborted && isRenewed()) own.records = recordsNow()
      if (own === kept && !own.records) discard()
    })
    return own.held
  }

  return { use, isKept }
}
