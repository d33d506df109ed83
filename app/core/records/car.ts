import type { BookingParams } from './booking'

/** The service types of rental cars. */
export type CarType = 'SJ' | 'JJ' | 'JS' | 'YY' | 'BR' | 'ZR'

/** The rental-car flow's working record; there is one for each service type. */
export interface CarParams extends BookingParams {
  carInfo?: Record<string, unknown> | null
  carCount?: number
}
