import type { BookingParams } from './booking'

export interface CoachStation {
  code: string
  name: string
  /** Departure stations only. */
  regionCode?: string
  provinceCode?: string
}

export interface CoachSchedule {
  scheduleCode: string
  scheduleType?: string
  depDate?: string
  depTime?: string
  depStationCode?: string
  arrStationCode?: string
  vehicleType?: string
  vehicleLevel?: string
  fullPrice?: number
  remainSeats?: number
  /** The names of the stations that were searched; the list adds them. */
  fromStation?: string
  arriveStation?: string
}

export interface CoachSeat {
  depTime?: string
  seatType?: string
  vehicleType?: string
  fullPrice?: number
  serviceFee?: number | string
  managementFee?: number | string
  coachProvinceVO?: CoachRules
}

/** A province's refund rules, and what to know before buying. Lines end in CR LF. */
export interface CoachRules {
  bcRulesCommon?: string
  bcRulesContent?: string
  bcRulesRight?: string
  bookNoticeArea?: string
  /** Two lines, then a table: "|" before each row and after the last, "&" between the cells. */
  bookNoticeTime?: string
}

/** The coach flow's working record. */
export interface CoachParams extends BookingParams {
  depDate?: string
  depStation?: CoachStation
  arriveStation?: CoachStation
  /** The chosen schedule. */
  tickets?: CoachSchedule
  seatInfo?: CoachSeat
  coachProvinceVO?: CoachRules
  agreeNotice?: boolean
  /** The order for the chosen schedule is under way or through. */
  isOrdered?: boolean
}
