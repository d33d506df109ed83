import type { Id } from '@/core/records/person'
import { maybeCall, pageCall, requiredCall } from '@/core/request/serverCall'
import type { PageQuery } from './common'

/** An approval form of the Marlund edition. Markup may stand in `cabinType` and `highestSeat`. */
export interface MarlundForm {
  approvalFormNo?: string
  journeyNo?: Id
  /** "0" cancelled, "1" ready to use, "2" used, "3" finished. */
  approvalStatus?: string
  approvalLockStatus?: string
  emergency?: string
  corp?: string
  createDate?: string | number
  travelType?: string
  travelName?: string
  travelReason?: string
  travelTime?: string | number
  remark?: string
  departureCityCode?: string
  departureCityName?: string
  arrivalCityCode?: string
  arrivalCityName?: string
  /** An English city name that stands for both cities. */
  enName?: string
  departureCityNameIsATrainStation?: boolean
  arrivalCityNameIsATrainStation?: boolean
  hotelDepartureCityCode?: string
  hotelArriveCityCode?: string
  /** Whether the user may book from this form. */
  bookAuth?: unknown
  airBook?: { canBook?: unknown; cabinType?: string; airJourneyNo?: Id[] }
  trainBook?: { canBook?: unknown; highestSeat?: string; trainJourneyNo?: Id[] }
  hotelBook?: { hotelPrice?: string | number; roomNights?: string | number; hotelJourneyNo?: Id[] }
  passengerList?: MarlundTraveller[]
}

export interface MarlundTraveller {
  parId?: Id
  passengerName?: string
  airCanBook?: unknown
  trainCanBook?: unknown
  /** Set once the traveller's hotel is booked. */
  hotelJourneyNo?: Id
  supplementAmount?: string | number
  availableSuppAmount?: string | number
}

export const marlundQueryApprovalFormList = pageCall<PageQuery & { status: string }, MarlundForm>(
  'marlundQueryApprovalFormList',
  { quiet: true },
)

/** The form number is sent by itself. */
export const marlundQueryDetailByApprovalFormNo = requiredCall<string, MarlundForm>(
  'marlundQueryDetailByApprovalFormNo',
)

/** "1": a change would run into the journey's hotel. */
export const marlundRebookTips = maybeCall<{ journeyNo?: Id; arriveTime?: number }, string>(
  'marlundRebookTips',
)
