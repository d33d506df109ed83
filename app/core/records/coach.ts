import type { BookingParams } from './booking'

/** The coach flow's working record. */
export interface CoachParams extends BookingParams {
  depDate?: string
}
