import type { ServerCert } from './certificate'
import type { Id } from './person'

/** A traveller of a journey or a travel order. */
export interface JourneyPassenger {
  /** The person; 0 or less for a temporary traveller. */
  psgParId?: Id
  psgName?: string
  psgNameEn?: string
  isTempPsg?: string
  hostName?: string
  inHostName?: string
  engsName?: string
  enggName?: string
  gender?: string
  birthday?: string | number
  nation?: string
  mobile?: string
  email?: string
  emailLanguage?: string
  defaultCity?: string
  certNo?: string
  certType?: string
  expiryDate?: ServerCert['expiryDate']
  birthDate?: ServerCert['birthDate']
  emergencyContactionName?: string
  emergencyContactionEmail?: string
  emergencyContactionMobile?: string
  remarkDisplay?: string
  parreMark?: string
  employeeNo?: string
  userLevel?: string
}

export interface JourneySegment {
  arriveCity?: string
  arriveCityName?: string
  arriveTime?: string
}

/** A journey (an order with its items) or a travel order that a booking starts from. */
export interface JourneyVO {
  journeyNo?: string
  jourState?: string
  orderType?: string
  privateBookingType?: string
  passengerVOList?: JourneyPassenger[]
  airItemVOList?: { segmentVOList?: JourneySegment[] }[]
  trainItemVOList?: { ticketModel?: string }[]
  hotelItemVOList?: unknown[]
  carItemVOList?: unknown[]
  /** The approval form. */
  relatedApprovalNO?: string
  travelPolicyId?: Id
  apvruleId?: Id
  costCenterInfo?: string
  costCenterType?: string
  departmentId?: Id
  departmentName?: string
  itemId?: Id
  corpCode?: string
  corpName?: string
  contactName?: string
  contactEmail?: string
  contactMobile?: string
}
