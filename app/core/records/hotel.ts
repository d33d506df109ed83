import type { BookingParams } from './booking'
import type { PageQuery } from './paged'
import type { Id } from './person'

/** Where the device is; `state` "0" alone when that can't be told. */
export interface Located {
  state?: '0'
  pois?: unknown[]
  addressComponent?: Record<string, unknown>
  position?: { lng: number; lat: number }
  formattedAddress?: string
}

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
  vendorName?: string
  roomtypecode?: string
  roomTypeInfo?: Pick<
    RoomType,
    'bedtype' | 'desc' | 'internet' | 'internetcode' | 'imageList' | 'paymentmethod'
  >
  bedtype?: string
  ratePlanForm: RatePlanForm
}

/** The hotel flow's working record. */
export interface HotelParams extends BookingParams {
  AMapLocation?: Located | null
  checkIn?: string
  checkOut?: string
  roomCount?: number
  /** "1": a hotel of the aggregator, else one of the company's own. */
  hotelType?: string
  /** The last search. */
  multiHotelReqParams?: Partial<HotelSearch & EnterpriseHotelSearch>
  /** The chosen hotel, and what was chosen there. */
  singleHotelVO?: Hotel & { serialNo?: string }
  hotelRatePlanVO?: RoomRate
  /** The cities that the approval form allows. */
  marlundControlCitys?: string[]
}
