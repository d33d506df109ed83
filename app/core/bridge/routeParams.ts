import type { RouteLocationNormalizedLoaded } from 'vue-router'

/** The address of a page that gets a record: `router.push(withParams('OrderDetail', { id }))`. */
export const withParams = (name: string, params: object) => ({
  name,
  query: { routeParams: JSON.stringify(params) },
})

/** The record that the page was opened with; an empty one when there is none or its text is damaged. */
export function paramsOf<T extends object>({
  query,
}: Pick<RouteLocationNormalizedLoaded, 'query'>): Partial<T> {
  try {
    const params: unknown = JSON.parse(String(query.routeParams))
    return typeof params === 'object' && params !== null ? params : {}
  } catch {
    return {}
  }
}
