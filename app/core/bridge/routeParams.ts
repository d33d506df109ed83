import type { RouteLocationNormalizedLoaded } from 'vue-router'

/** The address of a page that gets a record: `router.push(withParams('OrderDetail', { id }))`. */
export const withParams = (name: string, params: object) => ({
  name,
  query: { routeParams: JSON.stringify(params) },
})

type Route = Pick<RouteLocationNormalizedLoaded, 'query'>

/**
 * The record that a key of the query holds as JSON, or the list where the fallback is one. An address can hold anything:
 * whatever else stands there gives the fallback.
 */
export function queryJson<T extends object>(route: Route, key: string): T | undefined
export function queryJson<T extends object>(route: Route, key: string, fallback: T): T
export function queryJson({ query }: Route, key: string, fallback?: object) {
  try {
    const value: unknown = JSON.parse(String(query[key]))
    const fits = value && typeof value === 'object' && Array.isArray(value) === Array.isArray(fallback)
    return fits ? value : fallback
  } catch {
    return fallback
  }
}

/** The record that the page was opened with; an empty one when there is none or its text is damaged. */
export const paramsOf = <T extends object>(route: Route) => queryJson<Partial<T>>(route, 'routeParams', {})
