import type { FoundHotel } from '@/core/records/hotel'
import type { Paged } from '@/core/records/paged'
import { queryEnterpriseHotel } from '@/services/hotel'
import { isAggregator, type HotelQuery } from '@/services/rules/hotel/params'
import {
  buildHotelSearchRequest,
  buildOwnHotelSearchRequest,
  searchAggregator,
} from '@/services/rules/hotel/search'

function ask(query: HotelQuery, pageNo: number): Promise<Paged<FoundHotel> | undefined> {
  if (isAggregator(query)) {
    const request = { ...buildHotelSearchRequest(), pageNo }
    query.multiHotelReqParams = request
    return searchAggregator(request, true)
  }
  const request = { ...buildOwnHotelSearchRequest(), currentPage: pageNo, pageNo }
  query.multiHotelReqParams = request
  return queryEnterpriseHotel(request, true)
}

/** A page of the current source; its request stays in the record. Without a total the list goes on until a page is empty. */
export async function hotelPage(query: HotelQuery, pageNo: number): Promise<Paged<FoundHotel>> {
  const page = await ask(query, pageNo)
  const resultList = page?.resultList ?? []
  return { resultList, totalPage: resultList.length ? (page?.totalPage ?? Infinity) : 0 }
}
