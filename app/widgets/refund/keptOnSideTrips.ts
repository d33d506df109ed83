import { effectScope, onUnmounted } from 'vue'
import { onBeforeRouteLeave } from '@/core'

/**
 * Makes the composable for what a page holds while the user looks at one of the routes `sideTrips` and comes back.
 * It is made anew after any other way out, and for other `records`. Its scope is its own, so picked pictures stay readable.
 */
export function keptOnSideTrips<Held>(sideTrips: string[], create: () => Held) {
  let kept: { held: Held; records: unknown[]; stop: () => void } | undefined

  function discard() {
    kept?.stop()
    kept = undefined
  }

  return (...records: unknown[]) => {
    if (!kept || kept.records.some((record, place) => record !== records[place])) {
      discard()
      const scope = effectScope(true)
      kept = { held: scope.run(create)!, records, stop: () => scope.stop() }
    }
    let isSideTrip = false
    onBeforeRouteLeave(({ name }) => void (isSideTrip = sideTrips.includes(String(name))))
    onUnmounted(() => isSideTrip || discard())
    return kept.held
  }
}
