import type { Id } from '@/core/records/person'
import { serverCall } from '@/core/request/serverCall'
import type { PageQuery, Paged } from './common'

// Hotels come from two sources: an aggregator of many suppliers, and the company's own agreement hotels.

/** "Y" and "N", or "1" and "0": each source writes its flags in its own way. */
type Flag = string

interface MarlundLimits {
  marlundApprovalFormNo?: string
  selectPsgParIdList?: Id[]
}

export interface HotelSearch extends MarlundLimits {
  agentId?: Id
  corpId?: Id
  companyId?: string
  serviceCode?: string | number
  serviceCodeId?: Id
  travelPolicyId?: Id
  forceGuarantee?: Flag
  hotelInterfaceType: string
  isDefinedChannel?: unknown
  payment?: unknown
  cityCode?: string
  district?: unknown
  districtCode: string
  /** "YYYY-MM-DD" */
  checkInDate?: string
  checkOutDate?: string
  roomNum?: number
  keyWord: string
  /** Either a hotel's name or, for none, an empty record. */
  chineseName: string | object
  hotelBrandCode: string
  location: { latitude?: string | number; longitude?: string | number }
  wlocation?: unknown
  sort?: unknown
  minRate: number | null
  maxRate: number | null
  rankCodeList: string[]
  /** The policy's cap for the city. */
  rateLimited?: number
  specAuthFirst: 'Y' | 'N'
  showDetail: true
  clientSource: 'XAPP'
  testIncluding: 'INCLUDING_Y'
  confirmRightnow: false
  pageNo: number
  pageSize: number
}

export interface Hotel {
  hotelId?: Id
  hotelCode?: string
  hotelUuid?: string
  hotelNameCN?: string
  hotelNameEN?: string
  address?: string
  tel?: string
  /** BD-09 coordinates. */
  longitude?: string | number
  latitude?: string | number
  locationVO?: { hotelLocate?: string; radius?: number }
  positionDesc?: string
  imagesVO?: { value?: string }[]
  /** "4A", "3S": see `hotelStarIcons`. */
  rankCode?: string
  /** Joined by "#": see `hotelFacilityIcons`. */
  hotelAmenities?: string
  minrate?: number
  specType?: string
  specAuth?: Flag
  /** The stored path of the company's own mark. */
  hotelLogApp?: string
  vendorMessagesVO?: { vendorCode?: string }[]
}

export const searchMultiHotel = serverCall<
  HotelSearch,
  {
    singlehotel?: Hotel[]
    /** Goes along when one of the hotels is opened. */
    serialNo?: string
    multihotelinfoVO?: { totalpage?: number }
  } | null
>('searchMultiHotel', { quiet: true })

export interface EnterpriseHotelSearch extends PageQuery {
  agentId?: Id
  corpId?: Id
  corpCodeMsIg?: string
  travelPolicyId?: Id
  cityCodeEq?: string
  beginDateEq?: string
  endDateEq?: string
  hotelNameMsIg: string
  minPriceEq: number | null
  maxPriceEq: number | null
  rankCodeList: string[]
  orderPrice: string
}

export interface EnterpriseHotel {
  hotelId?: Id
  hotelCode?: string
  name?: string
  address?: string
  star?: string
  minPrice?: number
  imagesVO?: { value?: string }[]
}

export const queryEnterpriseHotel = serverCall<EnterpriseHotelSearch, Paged<EnterpriseHotel> | null>(
  'queryEnterpriseHotel',
  { quiet: true },
)

interface StayQuery extends MarlundLimits {
  travelPolicyId?: Id
  checkInDate?: string
  checkOutDate?: string
  cityCode?: string
}

export interface HotelDetailQuery
  extends
    StayQuery,
    Partial<
      Pick<
        HotelSearch,
        | 'corpId'
        | 'companyId'
        | 'hotelInterfaceType'
        | 'roomNum'
        | 'serviceCode'
        | 'rateLimited'
        | 'clientSource'
        | 'isDefinedChannel'
        | 'payment'
        | 'forceGuarantee'
      >
    > {
  hotelCode?: Id
  specAuthFirst?: '0' | '1'
  vendorList: string[]
  serialNo?: string
}

interface HotelFacts {
  images?: { url?: string }[]
  amenities?: { amenitytype?: string; amenityname?: string }[]
  acceptedPayments?: { cardname?: string }[]
  /** Markup. */
  longDesc?: string
  infos?: { category?: string; trafficName?: string; distance?: number }[]
}

/** What one offer for a room says, in both sources. */
interface RateTerms {
  price?: string | number
  paymentmethod?: string
  forceGuarantee?: Flag
  guaranteeAuth?: string
  /** "1" or "Y": the company's own rate; with "2S" in `specType` the travel agency's. */
  specAuth?: Flag
  specType?: string
  hotelLogApp?: string
  invoiceMode?: string
  vendorCode?: string
}

export interface RatePlan extends RateTerms {
  rateplancode?: string
  rateplanname?: string
  roomTypeCode?: string
  /** The average price of a night. */
  averageprice?: string | number
  rateLimited?: number
  isConformed?: Flag
  /** One entry a night. */
  roomRates?: { meal?: string; roomStatus?: string; availNumber?: string | number }[]
  policies2?: {
    cancelRule?: { cancelable?: string; description?: string }
    guaranteeRule?: { guaranteeType?: string; [field: string]: unknown }
  }
  cancelPolicies?: unknown
  bookPolices?: unknown
  guaranteePolicies?: unknown
  guaranteeMode?: string
}

export interface RoomType {
  roomtypegroupid?: Id
  roomtypecode?: string
  roomtypename?: string
  bedtype?: string
  desc?: string
  internet?: string
  internetcode?: string
  smoking?: string
  imageList?: { url?: string }[]
  paymentmethod?: string
  vendorInfos?: { vendorCode?: string; vendorName?: string; singleRatePlans?: RatePlan[] }[]
}

export interface HotelDetail extends HotelFacts {
  roomtypeinfos?: RoomType[]
  singleRoomTypeGroups?: { groupId?: Id }[]
}

export const getSingleHotel = serverCall<HotelDetailQuery, HotelDetail>('getSingleHotel', { quiet: true })

/** A room type that is its own only offer. */
export interface EnterpriseRoom extends RateTerms {
  roomtypeId?: Id
  name?: string
  bedType?: string
  meal?: string
  imageList?: { url?: string }[]
  /** "1" prepaid. */
  paymentType?: string
  contrpolicy?: Flag
  hasServiceFee?: string
  serviceFee?: number
  hasAgentServiceFee?: string
  agentServiceFee?: number
}

export interface EnterpriseHotelDetail extends HotelFacts {
  roomTypes?: EnterpriseRoom[]
  enterpriseHotelVO?: { infomark?: string }
}

export const queryEnterpriseHotelDetail = serverCall<
  StayQuery & { hotelId?: Id; corpCode?: string },
  EnterpriseHotelDetail
>('queryEnterpriseHotelDetail', { quiet: true })

export const queryAreaList = serverCall<
  PageQuery & { cityCodeEq?: string; hotelInterfaceType: '1' },
  { areaCode: string; areaName: string }[] | null
>('queryAreaList', { quiet: true })

export interface LandMark {
  /** The area that it belongs to. */
  landMarkType?: string
  landMarkName?: string
  /** The line of a subway station. */
  subway?: string
  [field: string]: unknown
}

/** Area codes are joined by ",". */
export const queryLandMarkList = serverCall<{ cityCodeEq?: string; areaCodeEq: string }, LandMark[] | null>(
  'queryLandMarkList',
  { quiet: true },
)

export const queryHotLandMark = serverCall<
  { cityCode?: string; companyCode: string },
  { alias: string; latitude?: string | number; longitude?: string | number }[] | null
>('queryHotLandMark', { quiet: true })

/** A match of the kind that `keywordType` names: "1" hotel, "2" brand, "3" location, "4" district. */
export interface KeywordMatch {
  keywordType?: string
  hotel?: { hotelName?: string }
  brand?: { brandName?: string; brandCode?: string }
  location?: { locationName?: string; latitude?: string | number; longitude?: string | number }
  district?: { districtName?: string; districtCode?: string }
}

export const searchHotelByKeyword = serverCall<
  {
    keywordCategoryItemSearchRQ: { cityCode?: string; corpid?: Id; countryCode: 'CN'; keyword: string }
  },
  { keywordList?: KeywordMatch[] } | null
>('searchHotelByKeyword', { quiet: true })

interface LimitQuery {
  cityCode?: string
  corpCode?: string
  travelPolicyId?: Id
}

/** What the policy allows for a room and night in the city. */
export const queryRateLimit = serverCall<LimitQuery, number>('queryRateLimit')
/** The same for each tier of cities. */
export const queryCityLimit = serverCall<
  LimitQuery,
  { cityLine?: string; cityList?: string[]; limit?: number }[] | null
>('queryCityLimit')
