import type { Id } from '@/core/records/person'
import { maybeCall, requiredCall, serverCall } from '@/core/request/serverCall'
import { noJourneyNo } from './common'

export interface CoachStation {
  code: string
  name: string
  /** Departure stations only. */
  regionCode?: string
  provinceCode?: string
}

export interface CoachStations {
  regions: { code: string; name: string }[]
  /** By region code. */
  startStations: Record<string, CoachStation[]>
  /** By the departure station's code. */
  endStations: Record<string, CoachStation[]>
}

export const queryCoachStation = requiredCall<void, CoachStations>('queryCoachStation')

interface ScheduleQuery {
  depDate: string
  /** "HH:mm:ss" */
  depEarliestTime: string
  depLatestTime: string
  depCityCode?: string
  depStationCode: string
  arrCityCode?: string
  arrStationCode: string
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
}

export const queryCoachSchedule = maybeCall<
  ScheduleQuery,
  { depDate?: string; scheduleList?: CoachSchedule[] }
>('queryCoachSchedule')

export interface CoachSeat {
  depTime?: string
  seatType?: string
  vehicleType?: string
  fullPrice?: number
  serviceFee?: number
  managementFee?: number
  /** Refund rules and what to know before buying, as texts. */
  coachProvinceVO?: {
    bcRulesCommon?: string
    bcRulesContent?: string
    bcRulesRight?: string
    bookNoticeArea?: string
    bookNoticeTime?: string
  }
}

export const queryCoachScheduleDetail = requiredCall<
  Pick<CoachSchedule, 'depDate' | 'depTime' | 'scheduleCode' | 'depStationCode' | 'arrStationCode'> & {
    depCityCode?: string
    price?: number
  },
  CoachSeat
>('queryCoachScheduleDetail')

export interface CoachOrder {
  corpId?: Id
  corpCode?: string
  privateBookingType: string
  provinceCode?: string
  scheduleCode: string
  departDate: string
  departTime?: string
  startStationCode?: string
  reachStationCode?: string
  contactsName?: string
  contactsPhone?: string
  contactsIdNo?: string
  ticketType?: string
  seatType?: string
  vehicleType?: string
  price?: number
  technicalServiceFee?: number
  psgVOList: {
    psgParId?: Id
    psgName?: string
    mobile?: string
    certType?: string
    certNo?: string
    isTempPsg: '0' | '1'
  }[]
}

/** Resolves with the journey number. */
export const createCoachItem = requiredCall<CoachOrder, Id>('createCoachItem', { whenMissing: noJourneyNo })
export const coachOrderCancel = serverCall<{
  coachItemId?: Id
  journeyNo?: Id
  resID?: Id
  cancelReason: string
}>('coachOrderCancel')
