import type { CarType } from '@/core/records/car'
import type { Id, TravelPolicy } from '@/core/records/person'
import { maybeCall, requiredCall, serverCall } from '@/core/request/serverCall'
import { noJourneyNo, type OrderContact, type OrderFields } from './common'

/** Coordinates are texts or numbers, as the point was found. */
export interface CarQuery {
  corpCode?: string
  privateBookingType: '1'
  serviceId: CarType
  /** "YYYY-MM-DD HH:mm:ss" */
  carTime: string
  travelPolicyVO?: TravelPolicy | ''
  startName?: string
  startAddress?: string
  getOnCityCode?: string
  slat?: string | number
  slng?: string | number
  endName?: string
  endAddress?: string
  getOffCityCode?: string
  elat?: string | number
  elng?: string | number
  /** Airport transfers only, from here on. */
  terminal?: string
  flt?: string
  airCode?: string
  flightDateTime?: string
}

export interface CarProduct {
  productUuid: string
  vendorCode?: string
  vendorName?: string
  amount?: number
  /** "F" a fixed price, else an estimate. */
  priceType?: string
  images?: string[]
  serviceFee?: number
  /** "1": against the travel policy, by `policyPrice` yuan. */
  hasContraryPolicy?: string
  contraryPolicyVOList?: unknown[]
  policyPrice?: number
  /** The supplier's rules by kind: "RES" booking, "CAN" cancelling, "WAI" waiting. */
  descriptions?: { type?: string; text?: string }[]
}

export interface CarClass {
  classCode?: string
  className?: string
  productVOs?: CarProduct[]
}

export const queryCarPriceList = maybeCall<CarQuery, { vehicles?: CarClass[] }>('queryCarPriceList')

export interface CarAirport {
  airportCode?: string
  airportName?: string
  cityCode?: string
  terminals?: { terminalName?: string; latitude?: string | number; longitude?: string | number }[]
}

export interface CarFlight {
  departureAirport?: CarAirport
  arriveAirport?: CarAirport
  departureDateTime?: string
  arriveDateTime?: string
}

/** The flight of an airport transfer; `departureDateTime` is a day. */
export const queryCarFilght = maybeCall<{ flightNumber: string; departureDateTime: string }, CarFlight>(
  'queryCarFilght',
)

export interface CarOrder extends OrderFields, OrderContact {
  corpCode?: string
  dataFrom: '1'
  privateBookingType: '1'
  productUuid: string
  journeyNo: Id | null
  preBookingEmail?: string
  preBookingMobile?: string
  preBookingName?: string
  preBookingTel?: string
  policyPrice?: string | number
  contrReason?: string
  /** The booked flight that the car meets ("1" in `pickUP`) or serves ("1" in `delivery`). */
  segmentId?: Id
  pickUP?: '1'
  delivery?: '1'
  carPsgVOList: { psgName?: string; mobileNo?: string; isContact: 1; psgParId: Id; parreMark: string }[]
}

/** Resolves with the journey number. */
export const createCarItem = requiredCall<CarOrder, Id>('createCarItem', { whenMissing: noJourneyNo })

/** The id of the car item is sent by itself. */
export const carItemDel = serverCall<Id>('carItemDel')

/** "FEE_CAN_Q" asks what cancelling costs, "CAN" cancels. */
export const updateOrderCarStatus = maybeCall<
  { journeyNo?: Id; caritemId?: Id; orderOperation: 'FEE_CAN_Q' | 'CAN' },
  { cancelFee?: number }
>('updateOrderCarStatus')
