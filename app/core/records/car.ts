import type { BookingParams, BrokenRule } from './booking'
import type { TravelPolicy } from './person'

/** The service types of rental cars. */
export type CarType = 'SJ' | 'JJ' | 'JS' | 'YY' | 'BR' | 'ZR'

/** Where a ride begins or ends. */
export interface CarPoint {
  name?: string
  address?: string
  point?: { lat?: string | number; lng?: string | number }
  cityCode?: string
  cityName?: string
  /** Airports only, from here on. */
  airportCode?: string
  airportName?: string
  flightNo?: string
  arriveDateTime?: string
  departureDateTime?: string
}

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
  contraryPolicyVOList?: (string | BrokenRule)[]
  policyPrice?: number
  /** The supplier's rules by kind: "RES" booking, "CAN" cancelling, "WAI" waiting. */
  descriptions?: { type?: string; text?: string }[]
}

/** A product with the code and the name of its class. */
export interface OfferedCar extends CarProduct {
  carType?: string
  carTypeName?: string
  /** The order for it is under way or through. */
  isOrdered?: boolean
}

/** The rental-car flow's working record; there is one for each service type. */
export interface CarParams extends BookingParams {
  /** "YYYY-MM-DD HH:mm", or a flight's arrival as the server writes it. */
  startDate?: string
  departure?: CarPoint
  arrive?: CarPoint
  /** The chosen car. */
  carInfo?: OfferedCar | null
  /** The booked flight that the car meets (`pickUP`) or serves (`delivery`). */
  segmentId?: string
  pickUP?: '1'
  delivery?: '1'
  psgCount?: number
  carCount?: number
}
