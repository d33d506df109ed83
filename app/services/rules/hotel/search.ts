/** The search of either source, from the working record, the user and the travellers. */
import { FlowEnded, useLoginStore, usePsgStore } from '@/core'
import type { EnterpriseHotelSearch, FoundHotel, HotelKeyword, HotelSearch } from '@/core/records/hotel'
import type { CorpConfig } from '@/core/records/user'
import { gcjToBd09 } from '@/data'
import { searchMultiHotel } from '@/services/hotel'
import { hotelPolicy, hotelQuery, type HotelQuery } from './params'

/**
 * Both sources are asked for pages of this size.
 */
const pageSize = 20

/** A change of one of these is another search; a new record counts as a change, the same text doesn't. */
export const searchedFields = [
  'hotelType',
  'cityInfo',
  'checkIn',
  'checkOut',
  'priceRate',
  'priceStar',
  'payment',
  'definedChannel',
  'hotelBrandCode',
  'keywords',
] as const

/** One page of the aggregator's hotels, each with the number of this search. */
export async function searchAggregator(request: HotelSearch, hideLoading?: boolean) {
  // The fallback to an empty record turns a missing reply into a missing list, which the next
  // check handles.
  const { singlehotel, serialNo, multihotelinfoVO } = (await searchMultiHotel(request, hideLoading)) ?? {}
  // A reply without a list ends the flow. An empty list is a valid result and passes, giving a
  // page with no hotels.
  if (!Array.isArray(singlehotel)) throw new FlowEnded()
  // The number has to travel with each hotel, because the request for a single hotel later reads
  // serialNo from the chosen one.
  const hotels = singlehotel.map((hotel): FoundHotel => ({ ...hotel, serialNo }))
  return { resultList: hotels, totalPage: multihotelinfoVO?.totalpage }
}

/** For the aggregator. */
export function buildHotelSearchRequest(): HotelSearch {
  const query = hotelQuery()
  const { agentId, corpId, corpCode, serviceCodeList, corpConfigVO: config = {} } = useLoginStore().userVO
  const keyword = query.keywords ?? {}
  // Gives the keyword if it is of the wanted type and undefined otherwise, so each field below is
  // filled by its own type and falls back for the rest. A keyword of type '2' with the brand HT
  // sets hotelBrandCode to HT and leaves districtCode empty.
  const match = (type: string) => (keyword.keywordType === type ? keyword : undefined)
  const [service] = serviceCodeList ?? []
  const policy = hotelPolicy()
  // The order of the spreads matters: marlundLimits comes after priceAndRanks so that its rates
  // overwrite the chosen ones. A channel, payment or brand set in the record goes before the
  // company's setting or the keyword. Each new request starts at page 1.
  return {
    agentId,
    corpId,
    companyId: corpCode,
    forceGuarantee: config.forceGuarantee,
    hotelInterfaceType: interfaceType(config),
    isDefinedChannel: query.definedChannel || companyChannel(config),
    payment: query.payment || companyPayment(config),
    district: district(query),
    districtCode: match('4')?.districtCode ?? '',
    sort: sort(query),
    keyWord: freeText(keyword),
    wlocation: searchCentre(query),
    chineseName: match('1')?.hotelName ?? {},
    hotelBrandCode: query.hotelBrandCode || (match('2')?.brandCode ?? ''),
    location: match('3') ? { latitude: keyword.latitude ?? '', longitude: keyword.longitude ?? '' } : {},
    specAuthFirst: policy?.corpfareHotelFirst === '1' ? 'Y' : 'N',
    serviceCode: service?.serviceCodeName,
    serviceCodeId: service?.serviceCodeId,
    travelPolicyId: policy?.travelPolicyId ?? undefined,
    showDetail: true,
    clientSource: 'XAPP',
    pageNo: 1,
    pageSize,
    testIncluding: 'INCLUDING_Y',
    confirmRightnow: false,
    cityCode: query.cityInfo.cityCode,
    checkInDate: query.checkIn,
    checkOutDate: query.checkOut,
    roomNum: query.roomCount,
    ...priceAndRanks(query),
    rateLimited: query.rateLimited,
    ...marlundLimits(query),
  }
}

/** For the company's own hotels. */
export function buildOwnHotelSearchRequest(): EnterpriseHotelSearch {
  const query = hotelQuery()
  const { agentId, corpId, corpCode } = useLoginStore().userVO
  // The rates come straight from the chosen price, and the approval form's price isn't applied
  // here. A choice of 200 to 800 goes out as minPriceEq 200 and maxPriceEq 800.
  const { minRate, maxRate, rankCodeList } = priceAndRanks(query)
  // Of the keywords, this source gets free text alone, as part of the hotel's name. Any other type
  // leaves hotelNameMsIg empty.
  return {
    agentId,
    corpId,
    corpCodeMsIg: corpCode,
    cityCodeEq: query.cityInfo.cityCode,
    beginDateEq: query.checkIn,
    endDateEq: query.checkOut,
    currentPage: 1,
    numPerPage: pageSize,
    orderPrice: 'ORDER_PRICEDESC',
    travelPolicyId: hotelPolicy()?.travelPolicyId ?? undefined,
    hotelNameMsIg: freeText(query.keywords ?? {}),
    minPriceEq: minRate,
    maxPriceEq: maxRate,
    rankCodeList,
  }
}

/**
 * sohotoStartupFlag is tested first and wins when both flags are '1'.
 */
function interfaceType({ sohotoStartupFlag, enterpriseFlag }: CorpConfig) {
  if (sohotoStartupFlag === '1') return '1'
  return enterpriseFlag === '1' ? '3' : ''
}

/**
 * A company is held to one kind of hotel when one flag is '1' and the other exactly '0'. If both
 * are equal or one is missing, the last line applies. isTwoAgreement has no say in CHANNEL_L.
 */
function companyChannel({ queryHotelInAgreement, queryHotelNotInAgreement, isTwoAgreement }: CorpConfig) {
  if (queryHotelInAgreement === '1' && queryHotelNotInAgreement === '0') {
    return isTwoAgreement === '1' ? 'CHANNEL_S' : 'CHANNEL_Y'
  }
  if (queryHotelInAgreement === '0' && queryHotelNotInAgreement === '1') return 'CHANNEL_L'
  return isTwoAgreement === '1' ? 'CHANNEL_ALL' : 'CHANNEL_N'
}

/**
 * hotelPayNow matters only once hotelPayAdvance is '1'; by itself it changes nothing.
 */
function companyPayment({ hotelPayAdvance, hotelPayNow }: CorpConfig) {
  if (hotelPayAdvance !== '1') return 'PAYMENT_COUNTER'
  return hotelPayNow === '1' ? 'PAYMENT_ALL' : 'PAYMENT_ADVANCED'
}

/**
 * An ADA keyword is sent by name as the district, which is why freeText and searchCentre both pass
 * over it. 南丹县 is the one city sent as a district too.
 */
function district({ keywords, cityInfo }: HotelQuery) {
  if (keywords?.landMarkType === 'ADA') return keywords.landMarkName
  return cityInfo.cityName === '南丹县' ? cityInfo.cityName : ''
}

const freeText = ({ keywordType, landMarkType = '', landMarkName = '' }: HotelKeyword) =>
  keywordType === '0' && !['HOT', 'ADA'].includes(landMarkType) ? landMarkName : ''

function sort({ priceRate, cityInfo, keywords }: HotelQuery) {
  // An order that the user chose replaces the default entirely, even around a place: MinRate gives
  // "SpecType,MinRate".
  if (priceRate) return `SpecType,${priceRate}`
  const { keywordType, landMarkType } = keywords ?? {}
  // Distance leads the order if the city has a device position, the keyword is a found place, or
  // it is a landmark other than a district.
  const isAroundPlace = cityInfo.location || keywordType === '3' || (landMarkType && landMarkType !== 'ADA')
  return `${isAroundPlace ? 'Location,' : ''}SpecType,ChannelScore,MinRate Desc`
}

/** A keyword's point comes from the server and is in BD-09 already; the device's isn't. */
function searchCentre({ keywords, cityInfo: { location }, distanceRange }: HotelQuery) {
  // Shared by both kinds of centre, so the map type has to fit either point. That holds because
  // the device's point is converted to BD-09 first.
  const around = { mapType: 'MAP_BAIDU', radius: distanceRange } as const
  if (!keywords) {
    return location ? { hotelLocate: '', ...gcjToBd09(location.lng, location.lat), ...around } : {}
  }
  const { keywordType = '', landMarkType, landMarkName } = keywords
  // Free text, hotels, brands and districts have fields of their own in the request, so they get
  // no centre.
  if (['0', '1', '2', '4'].includes(keywordType) || landMarkType === 'ADA') return {}
  // A landmark that is neither found nor HOT, such as a station, goes out by name with empty
  // coordinates, even if the keyword has some.
  const point = keywordType === '3' || landMarkType === 'HOT' ? keywords : {}
  return { hotelLocate: landMarkName, lat: point.latitude ?? '', lng: point.longitude ?? '', ...around }
}

/**
 * Null means that no price was chosen, and 0 to 0 that any price will do. A chosen price without a
 * lower end starts at 0, while a missing upper end stays null.
 */
const priceAndRanks = ({ priceStar: { price, rank = [] } }: HotelQuery) => ({
  minRate: price ? (price.minRate ?? 0) : null,
  maxRate: price?.maxRate ?? null,
  rankCodeList: rank.map(({ value }) => value),
})

/** The form's price takes the place of the chosen one. */
function marlundLimits({ marlundApprovalFormNo, marlundHotelPrice }: HotelQuery) {
  // The empty record leaves minRate and maxRate as they are when it is spread into the request.
  // Keys with undefined values would overwrite them.
  if (!marlundApprovalFormNo) return {}
  // A form without a price, or with 0, still sends its number and the travellers but keeps the
  // chosen range. A price of 500 gives 0 to 500.
  return {
    marlundApprovalFormNo,
    selectPsgParIdList: usePsgStore().selectPsg.flatMap(({ parId }) => parId ?? []),
    ...(marlundHotelPrice ? { minRate: 0, maxRate: marlundHotelPrice } : {}),
  }
}
