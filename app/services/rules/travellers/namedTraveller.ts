/** An address names only a traveller's place in the booking: his record holds the numbers of his papers. */
import type { RouteLocationNormalizedLoaded } from 'vue-router'
import { queryJson, usePsgStore } from '@/core'

export const psgInfoAt = (position: number) => JSON.stringify({ position })

export function namedTraveller(route: RouteLocationNormalizedLoaded, key = 'psgInfo') {
  const { position } = queryJson<{ position?: number }>(route, key, {})
  return usePsgStore().selectPsg.find((_, index) => index === position)
}
