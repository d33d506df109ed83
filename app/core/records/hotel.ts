import type { BookingParams } from './booking'

/** Where the device is; `state` "0" alone when that can't be told. */
export interface Located {
  state?: '0'
  pois?: unknown[]
  addressComponent?: Record<string, unknown>
  position?: { lng: number; lat: number }
  formattedAddress?: string
}

/** The hotel flow's working record. */
export interface HotelParams extends BookingParams {
  AMapLocation?: Located | null
  roomCount?: number
  /** The cities that the approval form allows. */
  marlundControlCitys?: string[]
}
