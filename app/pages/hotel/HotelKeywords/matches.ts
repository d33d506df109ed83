import { shallowRef, watch, type Ref } from 'vue'
import { useLoginStore } from '@/core'
import type { HotelKeyword } from '@/core/records/hotel'
import { searchHotelByKeyword, type KeywordMatch } from '@/services/hotel'

interface MatchRow {
  typeName: string
  /** What a tap on the row chooses. */
  info: HotelKeyword
}

/** For each `keywordType`: what the kind is called, and the keyword in a match of it. */
const kinds: Record<string, [string, (match: KeywordMatch) => HotelKeyword] | undefined> = {
  1: ['酒店', ({ hotel }) => ({ ...hotel, landMarkName: hotel?.hotelName })],
  2: ['品牌', ({ brand }) => ({ ...brand, landMarkName: brand?.brandName })],
  3: ['地标', ({ location }) => ({ ...location, landMarkName: location?.locationName })],
  4: ['行政区', ({ district }) => ({ ...district, landMarkName: district?.districtName })],
}

function rowsOf(match: KeywordMatch): MatchRow[] {
  const { keywordType = '' } = match
  const [typeName, keywordOf] = kinds[keywordType] ?? []
  return typeName && keywordOf ? [{ typeName, info: { ...keywordOf(match), keywordType } }] : []
}

/** The typed text itself, and below it what the server finds for the latest text. */
export function useMatches(text: Ref<string>, cityCode?: string) {
  const rows = shallowRef<MatchRow[]>([])
  /** One search is out at a time, and the letters typed meanwhile ask for none. */
  let earlier: Promise<unknown> | undefined
  watch(text, async (typed) => {
    const keyword = typed.trim()
    if (!keyword) return
    const typedRow = { typeName: '关键词', info: { keywordType: '0', landMarkName: typed } }
    rows.value = [typedRow]
    await earlier
    if (rows.value[0] !== typedRow) return
    const corpid = useLoginStore().userVO.corpId
    const search = searchHotelByKeyword(
      { keywordCategoryItemSearchRQ: { cityCode, corpid, countryCode: 'CN', keyword } },
      true,
    )
    earlier = search.catch(() => {})
    const answer = await search
    if (rows.value[0] === typedRow) rows.value = [typedRow, ...(answer?.keywordList ?? []).flatMap(rowsOf)]
  })
  return rows
}
