import type { CarProduct, CarQuery } from '@/core/records/car'
import type { Id } from '@/core/records/person'
import { maybeCall, requiredCall, voidCall } from '@/core/request/serverCall'
import type { OrderContact, OrderFields } from './common'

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
export const queryCarFilght = maybeCall<{ flightNumber?: string; departureDateTime?: string }, CarFlight>(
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
export const createCarItem = requiredCall<CarOrder, Id>('createCarItem')

/** The id of the car item is sent by itself. */
export const carItemDel = voidCall<Id>('carItemDel')

/** "FEE_CAN_Q" asks what cancelling costs, "CAN" cancels. */
export const updateOrderCarStatus = maybeCall<
  { journeyNo?: Id; caritemId?: Id; orderOperation: 'FEE_CAN_Q' | 'CAN' },
  { cancelFee?: number }
>('updateOrderCarStatus')
