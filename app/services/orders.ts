import type { InsureProduct, SolutionRef } from '@/core/records/flight'
import type { RateLimit } from '@/core/records/hotel'
import type { WithNulls } from '@/core/records/nulls'
import type { ApvRule, Id } from '@/core/records/person'
import type { OrderContact, OrderFields } from './common'

// What the booking pages send to create an order. A null in a traveller or a fare goes back as it came.

/** Names a country in both languages. */
interface CountryName {
  countryCode?: string
  countryChnqName?: string
  countryEnqgName?: string
}

interface FlightCert {
  certId: Id
  certName?: string
  certType?: string
  certNo?: string
  holderNationality?: string
  nationality?: CountryName
  issueCountry?: string
  certCountryInfo?: CountryName
  expireDate?: string
  birthDate?: string
  issueDate?: string
  gender?: string
}

/** A traveller within an order of any product. */
interface OrderPassenger {
  parId?: Id
  corpId?: Id
  corpCode?: string
  corpName?: string
  /** "1" a temporary traveller, whose `employeeNo` is "临客". */
  isTempPsg: '0' | '1'
  employeeNo?: string
  gender?: string
  birthday?: string
  email?: string
  emailLanguage?: string
  costCenter?: string
  costCenterType?: string
  departmentId?: Id
  itemId?: Id
  parreMark?: string
}

export type FlightPassenger = WithNulls<
  OrderPassenger & {
    chnsName: string
    engsName: string
    enggName: string
    hostName?: string
    inHostName?: string
    mobileNumber?: string
    mailAddr?: string
    /** By flight and day: "MU5101/05Jan26". */
    certMap: Record<string, FlightCert>
    cardNoMap: object
    mealPrefMap: object
    seatPrefMap: object
  }
>

export type FlightOrder = WithNulls<
  OrderFields &
    OrderContact & {
      language: 'CN'
      /** "RT" two one-way legs, "RT1" a round trip in one search, "MD" multi-leg. */
      flightType: 'OW' | 'RT' | 'RT1' | 'MD'
      international: '0'
      journeyNo?: Id
      orderType: string | 0
      travelPolicyLowestPrice?: number
      contrReason?: string
      policyPrice?: number
      psgparVOList: FlightPassenger[]
      /** By the two airports: "PEKSHA". */
      segmentInsureListMap: Record<
        string,
        (Omit<InsureProduct, 'configId' | 'infoId'> & {
          insureConfigId?: Id
          insureInfoId?: Id
          copyNum: number
        })[]
      >
      owSolutionIndex?: number
      owSolutionGroupIndex?: number
      rtDepSolutionIndex?: number
      rtDepSolutionGroupIndex?: number
      rtRtnSolutionIndex?: number
      rtRtnSolutionGroupIndex?: number
      refSolutionIndexVO?: SolutionRef
      rtnRefSolutionIndexVO?: SolutionRef
      enjoyFlyingProductIndex?: string
      enjoyFlyingReturnProductIndex?: string
      deliveryFee?: number
      journeyExtensionVO?: {
        contactTel?: string
        contactName?: string
        deliveryFlag: '0'
        deliveryType: '1'
        deliveryAddress: string
      }
      memberInfoVipVO?: {
        givenName?: string
        surname?: string
        identityDocID?: string
        identityDocTypeCode: '1'
        phoneNumber?: string
      }
      orgPnrRmk?: string
      relatedTripSlipNo?: Id
      relatedTripSlipAirUnitNo?: Id
    }
>

/** One order for each leg, in order. */
export interface CombinedFlightOrder {
  multiOd: true
  airParamList: (FlightOrder & { sequenceOd: number })[]
}

export type TrainPassenger = WithNulls<
  OrderPassenger & {
    psgParId: Id
    psgName: string
    psgNameEn: string
    passengerType: '1'
    mobile?: string
    certType?: string
    certNo?: string
    expireDate?: string
    holderNationality?: string
  }
>

export type TrainOrder = WithNulls<
  OrderFields &
    OrderContact & {
      corpCode?: string
      ticketModel?: string
      journeyNo?: Id
      travelPolicyLowestPrice?: number
      /** A direct train and its seat. */
      trainInfoIndex?: number
      trainSeatInfoIndex?: number
      trainSeatType?: string
      /** A transfer and the seats of its two trains. */
      trainTransferInfoIndex?: number
      sequenceOneSeatIndex?: number
      sequenceTwoSeatIndex?: number
      bizTripSlipId?: Id
      bizTripSlipTrainId?: Id
      /** "1": against the policy. */
      isDenyTravelPolicy?: '1'
      /** Each a list of one text. */
      contrContentCN?: string[]
      contrContentEN?: string[]
      contrReason?: string
      policyPrice?: number
      /** "1A,2F"; with "1" in `isMust` no other seats will do. */
      chooseSeats?: string
      isMust?: '0' | '1'
      grabTicketFlag?: '1'
      grabTrainInfoIndexList?: (number | undefined)[]
      grabTrainSeatVOList?: { seatType?: string; seatTypePrice?: string | number; trainType: '0' | '1' }[]
      grabCloseTime?: string
      grabAcceptNoSeat?: '0' | '1'
      hasServiceFee: '0' | '1'
      serviceFee: number
      sameWayServiceFee?: number
      listTrainPsg: TrainPassenger[]
    }
>

export type HotelOrderGuest = WithNulls<
  Omit<OrderPassenger, 'costCenter'> & {
    psgParId?: Id
    guestname?: string
    guestmobile?: string
    inHostName?: string
    companyName?: string
    costCenterInfo?: string
    apvrule?: ApvRule | null
    certType?: string
    certNo?: string
    expireDate?: string
    isGuarantee: '0' | '1'
    guaranteeType?: string
    cancelHotelPolicy?: string
    /** "1" opens the room, "0" shares it. */
    isCheckInPerson: '0' | '1'
    /** From 1. */
    roomSerialNumber: number
    /** "1800" */
    lateArriveTime: string
    specialRequestFormat?: object
  }
>

export type HotelOrder = WithNulls<
  OrderFields & {
    guests: HotelOrderGuest[]
    companyId?: string
    companyName?: string
    guestContact: { contactemail?: string; contactmobile?: string; contactname?: string; contacttel?: string }
    preBookingEmail?: string
    preBookingName?: string
    preBookingTel?: string
    preBookingMobile?: string
    /** The journey that the hotel is added to. */
    strokeNumber?: Id
    article: 'PRICE'
    clientSource: 'XAPP'
    hotelSource?: string
    hotelCity?: string
    hotelCode?: Id
    hotelUuid?: string
    hotelAmenities?: string
    countryCode?: string
    roomNumber?: number
    checkInDate?: string
    checkOutDate?: string
    earlyArriveTime?: string
    lateArriveTime?: string
    payment: 'PAYMENT_COUNTER' | 'PAYMENT_ADVANCED'
    paymentMode: '' | 'A' | 'M'
    travelPrice?: RateLimit
    specAuth: string
    specType?: string
    roomTypeCode: string
    vendorCode: string
    rateplancode: string
    rateplanname?: string
    invoiceMode?: string
    tripPurpose: ''
    supplierId: 1
    guarantee: '0' | '1'
    guaranteeType?: string
    hotelCreditCardInfo?: {
      cvv2?: string
      cardCode?: string
      cardNum?: string
      cardType?: string
      /** "09/27" */
      expireDate?: string
      idNum?: string
      idType?: string
      ownerName?: string
      tel?: string
    }
    bizTripSlipId?: Id
    bizTripSlipHotelId?: Id
    /** "0": against the policy. */
    isDenyTravelPolicy?: '0'
    denyTravelPolicyReason?: string
    policyPrice?: number | string
    roomPrices: {
      roomnum?: number
      startdate?: string
      enddate?: string
      rateplancode?: string
      roomtypecode?: string
      vendorCode?: string
      vendorName?: string
    }[]
    shouldSeparateOrder?: '0' | '1'
    enterpriseRoomTypeVO?: {
      roomtypeId?: Id
      hasServiceFee?: string
      serviceFee?: number
      hasAgentServiceFee?: string
      agentServiceFee?: number
      contrpolicy?: string
      contraryPolicy?: string
    }
  }
>
