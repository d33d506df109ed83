/** The areas of a city with their places, to choose a keyword from. */
import { readSecureCache, stillOnPage, useLoginStore, writeSecureCache } from '@/core'
import type { HotelKeyword } from '@/core/records/hotel'
import { unique } from '@/data'
import { queryAreaList, queryHotLandMark, queryLandMarkList } from '@/services/hotel'
import { isHomeCompany } from '@/services/rules/booking/permissions'

export interface SubwayLine {
  subway: 'SBW'
  subwayNo: string
  subwayList: HotelKeyword[]
}

export type Entry = HotelKeyword | SubwayLine

export interface Area {
  areaCode: string
  areaName: string
  landMark: Entry[]
}

export const isLine = (entry: Entry): entry is SubwayLine => 'subwayList' in entry

export const entryName = (entry: Entry) => (isLine(entry) ? entry.subwayNo : entry.landMarkName)

const cacheKey = 'hotelKeywordsAreaList'
const cacheSeconds = 1800
/** A tree from the cache waits until the page has come up. */
const cachedDelay = 400

export async function keywordTree(cityCode?: string) {
  const cached = await stillOnPage(readSecureCache<{ cityCode?: string; data: Area[] }>(cacheKey))
  if (cached && cached.cityCode === cityCode) {
    await new Promise((resolve) => setTimeout(resolve, cachedDelay))
    return cached.data
  }
  const data = await loadKeywordTree(cityCode)
  void writeSecureCache(cacheKey, { cityCode, data }, cacheSeconds)
  return data
}

async function loadKeywordTree(cityCodeEq?: string): Promise<Area[]> {
  const areas = await queryAreaList(
    { currentPage: 1, numPerPage: 100, cityCodeEq, hotelInterfaceType: '1' },
    true,
  )
  const areaCodeEq = areas.map(({ areaCode }) => areaCode).join(',') || undefined
  const places = await queryLandMarkList({ cityCodeEq, areaCodeEq }, true)
  const tree = areas.map((area) => {
    const own = places.filter(({ landMarkType }) => landMarkType === area.areaCode)
    return { ...area, landMark: area.areaCode === 'SBW' ? subwayLines(own) : own }
  })
  const hot = await hotPlaces(cityCodeEq)
  return hot.length ? [{ areaCode: 'HOT', areaName: '热门', landMark: hot }, ...tree] : tree
}

const subwayLines = (stations: HotelKeyword[]) =>
  unique(stations.map(({ subway }) => subway)).map((line): SubwayLine => ({
    subway: 'SBW',
    subwayNo: line ?? '',
    subwayList: stations.filter(({ subway }) => subway === line),
  }))

async function hotPlaces(cityCode?: string): Promise<HotelKeyword[]> {
  if (!isHomeCompany(useLoginStore().userVO.corpCode)) return []
  const rows = await queryHotLandMark({ cityCode, companyCode: 'korhalt' }, true)
  return rows.map(({ alias, latitude, longitude }) => ({
    landMarkType: 'HOT',
    landMarkName: alias,
    landMarkCode: '',
    subway: 'NONE',
    latitude,
    longitude,
  }))
}
