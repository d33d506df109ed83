import type { RouteLocationNormalizedLoaded } from 'vue-router'
import { queryJson } from '@/core'

/** The page that edits a certificate or a card; without a record it adds one. */
export const cardEditor = (name: 'IDCardPage' | 'AirCardPage', record?: object) => ({
  name,
  query: { cardInfo: JSON.stringify(record ?? '') },
})

/** The record that such a page is to edit. */
export function givenCard<Card extends object>(route: RouteLocationNormalizedLoaded) {
  const card = queryJson<Card>(route, 'cardInfo')
  return card && Object.keys(card).length ? card : undefined
}
