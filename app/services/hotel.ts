import type {
  EnterpriseHotel,
  EnterpriseHotelSearch,
  EnterpriseRoom,
  Hotel,
  HotelKeyword,
  HotelSearch,
  RateLimit,
  RoomType,
} from '@/core/records/hotel'
import type { Id } from '@/core/records/person'
import { serverCall } from '@/core/request/serverCall'
import type { PageQuery, Paged } from './common'

export const searchMultiHotel = serverCall<
  HotelSearch,
  {
    singlehotel?: Hotel[]
    /** Goes along when one of the hotels is opened. */
    serialNo?: string
    multihotelinfoVO?: { totalpage?: number }
  } | null
>('searchMultiHotel', { quiet: true })

export const queryEnterpriseHotel = serverCall<EnterpriseHotelSearch, Paged<EnterpriseHotel> | null>(
  'queryEnterpriseHotel',
  { quiet: true },
)

interface StayQuery extends Pick<HotelSearch, 'marlundApprovalFormNo' | 'selectPsgParIdList'> {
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
  vendorList?: string[]
  serialNo?: string
  /** These three ask for one plan alone. */
  vendor?: string
  roomTypeCode?: string
  ratePlanCode?: string
}

interface HotelFacts {
  images?: { url?: string }[]
  amenities?: { amenitytype?: string; amenityname?: string }[]
  acceptedPayments?: { cardname?: string }[]
  /** Markup. */
  longDesc?: string
  infos?: { category?: string; trafficName?: string; distance?: number }[]
}

export interface HotelDetail extends HotelFacts {
  roomtypeinfos?: RoomType[]
  singleRoomTypeGroups?: { groupId?: Id }[]
}

export const getSingleHotel = serverCall<HotelDetailQuery, HotelDetail>('getSingleHotel', { quiet: true })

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

/** Area codes are joined by ",". */
export const queryLandMarkList = serverCall<
  { cityCodeEq?: string; areaCodeEq?: string },
  HotelKeyword[] | null
>('queryLandMarkList', { quiet: true })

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
export const queryRateLimit = serverCall<LimitQuery, RateLimit>('queryRateLimit')
/** The same for each tier of cities. */
export const queryCityLimit = serverCall<
  LimitQuery,
  { cityLine?: string; cityList?: string[]; limit?: number }[] | null
>('queryCityLimit')
