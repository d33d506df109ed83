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
import type { Paged } from '@/core/records/paged'
import type { Id } from '@/core/records/person'
import { listCall, maybeCall, recordCall } from '@/core/request/serverCall'
import type { PageQuery } from './common'

export const searchMultiHotel = maybeCall<
  HotelSearch,
  {
    singlehotel?: Hotel[]
    /** Goes along when one of the hotels is opened. */
    serialNo?: string
    multihotelinfoVO?: { totalpage?: number }
  }
>('searchMultiHotel', { quiet: true })

/** It may name no total. */
export const queryEnterpriseHotel = maybeCall<EnterpriseHotelSearch, Paged<EnterpriseHotel>>(
  'queryEnterpriseHotel',
  {
    quiet: true,
  },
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

/** A record with nothing in it is a hotel without rooms. */
export const getSingleHotel = recordCall<HotelDetailQuery, HotelDetail>('getSingleHotel', {
  quiet: true,
  keepNulls: true,
})

export interface EnterpriseHotelDetail extends HotelFacts {
  roomTypes?: EnterpriseRoom[]
  enterpriseHotelVO?: { infomark?: string }
}

export const queryEnterpriseHotelDetail = recordCall<
  StayQuery & { hotelId?: Id; corpCode?: string },
  EnterpriseHotelDetail
>('queryEnterpriseHotelDetail', { quiet: true, keepNulls: true })

export const queryAreaList = listCall<
  PageQuery & { cityCodeEq?: string; hotelInterfaceType: '1' },
  { areaCode: string; areaName: string }
>('queryAreaList', { quiet: true })

/** Area codes are joined by ",". */
export const queryLandMarkList = listCall<{ cityCodeEq?: string; areaCodeEq?: string }, HotelKeyword>(
  'queryLandMarkList',
  { quiet: true },
)

export const queryHotLandMark = listCall<
  { cityCode?: string; companyCode: string },
  { alias: string; latitude?: string | number; longitude?: string | number }
>('queryHotLandMark', { quiet: true })

/** A match of the kind that `keywordType` names: "1" hotel, "2" brand, "3" location, "4" district. */
export interface KeywordMatch {
  keywordType?: string
  hotel?: { hotelName?: string }
  brand?: { brandName?: string; brandCode?: string }
  location?: { locationName?: string; latitude?: string | number; longitude?: string | number }
  district?: { districtName?: string; districtCode?: string }
}

export const searchHotelByKeyword = maybeCall<
  {
    keywordCategoryItemSearchRQ: { cityCode?: string; corpid?: Id; countryCode: 'CN'; keyword: string }
  },
  { keywordList?: KeywordMatch[] }
>('searchHotelByKeyword', { quiet: true })

interface LimitQuery {
  cityCode?: string
  corpCode?: string
  travelPolicyId?: Id
}

/** What the policy allows for a room and night in the city. */
export const queryRateLimit = maybeCall<LimitQuery, RateLimit>('queryRateLimit')
/** The same for each tier of cities. */
export const queryCityLimit = listCall<
  LimitQuery,
  { cityLine?: string; cityList?: string[]; limit?: number }
>('queryCityLimit')
