import type { BookingParams } from './booking'
import type { Id } from './person'

/** The train flow's working record. */
export interface TrainParams extends BookingParams {
  /** Names of stations or cities. */
  depStation?: string
  arriveStation?: string
  depDate?: string
  /** The 12306 account that buys the tickets. */
  trainAccount?: { accountNo: string; purchaseAccountId: Id } | null
  tickets?: { channel?: string }
  /** The two cities of the approval form that the booking started from. */
  approvalStation?: { departureCityName?: string; arrivalCityName?: string }
}

export interface TrainItemPassenger {
  trainItemID?: Id
  /** The person; 0 or less for a temporary traveller. */
  passengerId?: Id
  psgParId?: Id
  psgName?: string
  psgNameEn?: string
  gender?: string
  birthday?: string | number
  mobile?: string
  email?: string
  emailLanguage?: string
  userLevel?: string
  corpCode?: string
  costCenterInfo?: string
  costCenterType?: string
  departMentId?: Id
  departmentName?: string
  itemId?: Id
}

export interface TrainItem {
  journeyNo?: Id
  passengerVOList?: TrainItemPassenger[]
}

/** A change of a booked train. */
export interface TrainChange {
  changeReason?: string
  changeMobile?: string
  trainItemVO?: TrainItem
  travelPolicyId?: Id
}
