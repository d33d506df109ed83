/*
 * Declares the coach calls of the server, from the choice of stations to the cancelling of an
 * order, with the types that they send and receive. Codes link the steps. A departure station's
 * code picks its list in `endStations`, and both station codes go into the schedule query. A
 * schedule's date, time, code and stations then identify it when its seats are asked for.
 */
import type { CoachSchedule, CoachSeat, CoachStation } from '@/core/records/coach'
import type { Id } from '@/core/records/person'
import { maybeCall, requiredCall, voidCall } from '@/core/request/serverCall'

/**
 * Either lookup can miss, so its lists are typed as possibly undefined and a reader has to handle
 * a code without stations.
 */
export interface CoachStations {
  regions?: { code: string | number; name: string }[]
  /** By region code. */
  startStations?: Record<string, CoachStation[] | undefined>
  /** By the departure station's code. */
  endStations?: Record<string, CoachStation[] | undefined>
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

export const queryCoachSchedule = maybeCall<
  ScheduleQuery,
  { depDate?: string; scheduleList?: CoachSchedule[] }
>('queryCoachSchedule')

/**
 * The picked fields take their types from `CoachSchedule`, so changing them there changes this
 * request too.
 */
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
  technicalServiceFee?: number | string
  psgVOList: {
    psgParId?: Id
    psgName?: string
    mobile?: string
    certType?: string
    certNo?: string
    /**
     * Both values are non-empty strings and therefore truthy; compare with '1' instead of testing
     * the flag itself.
     */
    isTempPsg: '0' | '1'
  }[]
}

/** Resolves with the journey number. */
export const createCoachItem = requiredCall<CoachOrder, Id>('createCoachItem')
export const coachOrderCancel = voidCall<{
  coachItemId?: Id
  journeyNo?: Id
  resID?: Id
  cancelReason: string
}>('coachOrderCancel')
