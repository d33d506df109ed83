import { pick } from '@/core/records/pick'
import { withoutNulls } from '@/core/records/nulls'
import { getSingleHotel, queryEnterpriseHotelDetail, type EnterpriseHotelDetail } from '@/services/hotel'
import { isAggregator, type HotelQuery } from '@/services/rules/hotel/params'
import {
  buildHotelDetailRequest,
  filterRoomTypesByRate,
  groupRatePlansByRoomType,
} from '@/services/rules/hotel/rates'

const factFields = [
  'images',
  'amenities',
  'acceptedPayments',
  'longDesc',
  'infos',
  'enterpriseHotelVO',
] as const

/** What either source tells of a hotel beside its rooms. */
export type HotelFacts = Pick<EnterpriseHotelDetail, (typeof factFields)[number]>

/** The rates keep their nulls, since they go back to the server; the facts are only shown. */
const factsOf = (detail: object) => pick(withoutNulls(detail) as HotelFacts, [...factFields])

export async function loadHotelDetail(query: HotelQuery) {
  const request = buildHotelDetailRequest()
  if (isAggregator(query)) {
    const detail = await getSingleHotel({ ...request, vendorList: ['ALL'] }, true)
    return { facts: factsOf(detail), rooms: groupRatePlansByRoomType(detail) }
  }
  const detail = await queryEnterpriseHotelDetail(request, true)
  return { facts: factsOf(detail), rooms: filterRoomTypesByRate(detail) }
}

const unshared = ['companyId', 'serviceCode', 'corpId', 'clientSource']

/** The shell and whatever opens the shared link take this text as it is: values as JSON, nothing encoded. */
export function shareText({ multiHotelReqParams: search = {} }: HotelQuery) {
  const { keyWord, maxRate, minRate } = search
  return Object.entries({ isWXShare: true, ...buildHotelDetailRequest(), keyWord, maxRate, minRate })
    .filter(([field, value]) => value !== undefined && !unshared.includes(field))
    .map(([field, value]) => `${field}=${JSON.stringify(value)}`)
    .join('&')
}
