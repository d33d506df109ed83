/** An address names only a traveller's or contact's place in the booking: it outlives what his record holds. */
import type { RouteLocationNormalizedLoaded } from 'vue-router'
import { queryJson, usePsgStore, type Contact } from '@/core'

export const psgInfoAt = (position: number) => JSON.stringify({ position })

export function namedTraveller(route: RouteLocationNormalizedLoaded, key = 'psgInfo') {
  const { position } = queryJson<{ position?: number }>(route, key, {})
  return usePsgStore().selectPsg.find((_, index) => index === position)
}

export function namedContact(route: RouteLocationNormalizedLoaded) {
  const named = queryJson<Partial<Contact>>(route, 'contactInfo', {})
  return usePsgStore().contactPsg.find((contact) => contact.contact_index === named.contact_index)
}
