import type { RouteLocationNormalizedLoaded } from 'vue-router'
import { queryJson, usePsgStore } from '@/core'

/** The traveller whose position the address names. */
export function namedGuest(route: RouteLocationNormalizedLoaded) {
  const { position } = queryJson<{ position?: number }>(route, 'psgInfo', {})
  return usePsgStore().selectPsg.find((_, index) => index === position)
}
