/** The ways to the pages that explain a fare. They step back to their caller, whichever it is. */
import { router } from '@/core'

export const openFareRight = (cityStr: string, right?: { detailsPage?: unknown } | null) =>
  router.push({
    name: 'YouXuanDetail',
    query: { cityStr, detailsPage: JSON.stringify(right?.detailsPage ?? '') },
  })

export const openBrand = (
  cityStr: string,
  brand: { lccRegulationList: unknown; cabinCodeName?: string | null },
) => router.push({ name: 'YouXuanFeiDetail', query: { cityStr, content: JSON.stringify(brand) } })
