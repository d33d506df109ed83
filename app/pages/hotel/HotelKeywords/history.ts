/** The last keywords on this device, the newest first. */
import { readSecureCache, writeSecureCache } from '@/core'
import type { HotelKeyword } from '@/core/records/hotel'

const cacheKey = 'hotelKeywords'
const longest = 7

export const readKeywordHistory = async () => (await readSecureCache<HotelKeyword[]>(cacheKey)) ?? []

export const clearKeywordHistory = () => writeSecureCache(cacheKey, [])

/** One that is there already keeps its place. */
export async function saveKeywordHistory(history: HotelKeyword[], keyword: HotelKeyword) {
  if (history.some((earlier) => JSON.stringify(earlier) === JSON.stringify(keyword))) return
  await writeSecureCache(cacheKey, [keyword, ...history].slice(0, longest))
}
