import type { MapAddress, MapPoint } from '@/core/bridge/map'
import type { BookingParams } from './booking'
import type { WithNulls } from './nulls'
import type { PageQuery } from './paged'
import type { BookingPassenger } from './passenger'
import type { Id } from './person'

/** Where the device is; `state` "0" alone when that can't be told. */
export interface Located extends MapAddress {
  state?: '0'
  position?: MapPoint
}

export interface HotelCity {
  /** What the query page shows: the city's name, or where the device is. */
  address?: string | null
  /** Beijing is "PEK". */
  cityCode?: string
  cityName?: string
  /** The search goes around this point. */
  location?: MapPoint | null
}

/** A match of the keyword search, by `keywordType`, or a place of the city's tree, by `landMarkType`. */
export interface HotelKeyword {
  /** The text shown. */
  landMarkName?: string
  /** "0" free text, "1" hotel, "2" brand, "3" location, "4" district. */
  keywordType?: string
  /** Its area: "ADA" districts, "SBW" subway, "HOT" the company's own places, or another. */
  landMarkType?: string
  landMarkCode?: string
  /** The line of a subway station. */
  subway?: string
  hotelName?: string
  brandCode?: string
  districtCode?: string
  latitude?: string | number
  longitude?: string | number
}

/** Yuan a night; 0 to 0 is any price. */
export interface PriceBand {
  name: string
  minRate?: number
  maxRate?: number
  /** Set on the slider. */
  isRange?: boolean
}

export interface PriceStar {
  price: PriceBand | null
  rank?: { name: string; value: string }[]
}

/** What the policy allows for a room and night in a city; an empty record or nothing where it sets no cap. */
export type RateLimit = number | string | Record<string, never> | null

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
  isDefinedChannel?: string
  payment?: string
  cityCode?: string
  district?: string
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
  /** The place that the search goes around, in BD-09, and how far in metres. */
  wlocation?: {
    hotelLocate?: string
    lat?: string | number
    lng?: string | number
    mapType?: 'MAP_BAIDU'
    radius?: number | ''
  }
  sort?: string
  minRate: number | null
  maxRate: number | null
  rankCodeList: string[]
  rateLimited?: RateLimit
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

export interface EnterpriseHotel extends Pick<Hotel, 'hotelId' | 'hotelCode' | 'address' | 'imagesVO'> {
  name?: string
  star?: string
  minPrice?: number
}

/** A hotel of either source, with the number of the aggregator's search that found it. */
export type FoundHotel = Hotel & EnterpriseHotel & { serialNo?: string }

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

/** What one offer for a room says, in both sources. */
type RateTerms = WithNulls<{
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
  /** "1" switches a fee for each room on. */
  hasServiceFee?: string
  serviceFee?: number
  hasAgentServiceFee?: string
  agentServiceFee?: number
}>

/** When a stay that is paid at the hotel needs a guarantee. */
export type GuaranteeRule = WithNulls<{
  /** "Arrival", "Stay", "Room", "Advance" and "Always", joined by ",". */
  method?: string
  /** "1800": until then the hotel holds the room. */
  arrivals?: { holdTime?: string }[]
  stays?: { day?: string | number }[]
  rooms?: { count?: number }[]
  advances?: { day?: string | number }[]
  description?: string
  guaranteeType?: string
}>

export type RatePlan = RateTerms &
  WithNulls<{
    rateplancode?: string
    rateplanname?: string
    roomTypeCode?: string
    /** The average price of a night. */
    averageprice?: string | number
    rateLimited?: number
    isConformed?: Flag
    /** One entry a night. */
    roomRates?: {
      price?: string | number
      meal?: string
      roomStatus?: string
      availNumber?: string | number
    }[]
    policies2?: {
      cancelRule?: { cancelable?: string; description?: string }
      guaranteeRule?: GuaranteeRule
    }
    cancelPolicies?: { longDesc?: string }[]
    bookPolices?: { longDesc?: string }[]
    guaranteePolicies?: unknown[]
    /** "I18N": the guarantee takes an international card. */
    guaranteeMode?: string
    maxGuestNum?: string | number
    /** "1": the company's own price goes first, and nothing counts as above the cap. */
    corpfarePriceFirst?: string
    /** The rules of the policy that it breaks. */
    reasons?: { chineseResson?: string }[]
  }>

export type RoomType = WithNulls<{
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
}>

/** A room type that is its own only offer. */
export type EnterpriseRoom = RateTerms &
  WithNulls<{
    roomtypeId?: Id
    name?: string
    bedType?: string
    meal?: string
    imageList?: { url?: string }[]
    /** "1" prepaid. */
    paymentType?: string
    enterpriseRoomTypePO?: { paymentType?: string }
    /** "1" or "Y": it breaks the policy, as `contraryPolicy` tells. */
    contrpolicy?: Flag
    contraryPolicy?: string
  }>

/** The marks of a rate. */
export interface RatePlanForm {
  cancelRule: string
  breakfast: string
  isShowTravelPolicy: boolean
  conformPolicy: boolean
  isShowForceGuarantee: boolean
  /** The hotel gives no invoice. */
  invoiceState: boolean
  isShowGuarantee: boolean
  isAdvancePay: boolean
  isShowProtocolPrice: boolean
  /** The company's own picture for its price, or the empty text. */
  customProtocolIcon: string
  /** The price was negotiated by the travel agency. */
  isTMC: boolean
  isCanBook: boolean
  /** The rooms left, when they are few. */
  availNumberStr: number | ''
  /** For guests of one nationality only. */
  isShowCountryLimit: boolean
}

/** What can be booked: a plan of an aggregator's room, or a room of the company's own hotels. */
export interface RoomRate extends RatePlan, EnterpriseRoom {
  vendorName?: string | null
  roomtypecode?: string | null
  roomTypeInfo?: Pick<
    RoomType,
    'bedtype' | 'desc' | 'internet' | 'internetcode' | 'imageList' | 'paymentmethod'
  >
  bedtype?: string | null
  ratePlanForm: RatePlanForm
  /** The guests' nation, for a rate that is limited to one. */
  selectCountryCode?: { name: string; code: string }
  /** Its order is under way or through, so no form offers it again. */
  isOrdered?: boolean
}

export const isPlanPaidAtHotel = ({ paymentmethod }: RatePlan) => paymentmethod === 'T'
export const isPrepaidPlan = ({ paymentmethod }: RatePlan) => paymentmethod === 'S' || paymentmethod === 'Y'

export interface SpecialRequest {
  name: string
  /** What it adds to a guest of the order. */
  value?: Record<string, string>
}

/**
 * Places for guests; a free one is an empty record. The list itself carries the arrival and the requests, so a spread or
 * a JSON copy loses both.
 */
export type GuestSlots = BookingPassenger[] & {
  /** "18:00", "23:59", "24:00" or "次日 01:00". */
  expectTime?: string
  requirement?: SpecialRequest[]
}

/** The credit card that guarantees a stay. It goes into the order and nowhere else. */
export interface GuaranteeCard {
  cardClass: string
  cardNumber: string
  cardName: string
  idClass: string
  idNumber: string
  /** "2027-03" */
  validTime: string
  cardCompany: string
  cardCompanyCode: string
  cvv: string
  phone: string
  idCode: string
  idType: string
  cardClassFlag: string
  /** "03/27" */
  validTimeFlag?: string
  /** It was entered for an international guarantee. */
  isInternational?: boolean
}

/** The hotel flow's working record. */
export interface HotelParams extends BookingParams {
  AMapLocation?: Located | null
  cityInfo?: HotelCity
  /** "YYYY-MM-DD" */
  checkIn?: string
  checkOut?: string
  checkNights?: number
  roomCount?: number
  keywords?: HotelKeyword | null
  priceStar?: PriceStar
  /** "1": a hotel of the aggregator, else one of the company's own. */
  hotelType?: string
  rateLimited?: RateLimit

  /** What the approval form allows: cities, nights and the price of a night; 0 is no limit. */
  marlundControlCitys?: string[]
  marlundControlRoomNights?: number
  marlundHotelPrice?: number

  /** The order of the list. */
  priceRate?: string
  payment?: string
  definedChannel?: string
  /** Joined by "#". */
  hotelBrandCode?: string
  /** Metres. */
  distanceRange?: number | ''
  /** The last search. */
  multiHotelReqParams?: Partial<HotelSearch & EnterpriseHotelSearch>

  /** The chosen hotel, and what was chosen there. */
  singleHotelVO?: FoundHotel
  hotelRatePlanVO?: RoomRate

  /** Each room is an order of its own. */
  separate?: boolean
  /** For separate orders: the guests of each room. */
  checkInInfo_separate?: GuestSlots[]
  /** For one order: a guest for each room. */
  checkInInfo_integrate?: GuestSlots
  /** The approval form allows other rooms and guests. */
  apvAddPsg?: boolean
  /** The travel agency guarantees, so no card is asked for. */
  tcGuarantee?: boolean
  guaranteeInfo?: GuaranteeCard
}
