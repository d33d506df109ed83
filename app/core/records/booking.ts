import type { WithNulls } from './nulls'
import type { Id } from './person'
import type { SaveReason } from './user'

/** What the working records of all products share; the booking widgets read and write it. */
export interface BookingParams {
  /** "1" business, "2" private. */
  privateBook?: string
  showPrivateBook?: boolean
  showCostCenter?: boolean
  /** The booking adds a product to the journey of `useJourneyStore`. */
  addJourney?: boolean
  /** The query page has it in hand, and "查 询" has not checked it yet. The forward button must not lead past that. */
  isDraft?: boolean
  travelOrderId?: Id
  travelOrderItemId?: Id
  isfromTravelOrderToBook?: boolean
  isRequiredTravelorder?: boolean
  marlundApprovalFormNo?: string
  isFromMarlundApvOrder?: boolean
  isFromMarlundTravelOrder?: boolean
  /** How much a user of the restricted level may add to the company's price. */
  marlundSupplementAmount?: { minAmount: number; availableAmount: number }
  /** The chosen reason for a booking against the travel policy. */
  contraryPolicy?: SaveReason
  totalPrice?: number
}

export const isBusinessBooking = ({ privateBook }: BookingParams) => privateBook === '1'
export const isPrivateBooking = ({ privateBook }: BookingParams) => privateBook === '2'

/** A journey, a ticket, a sign-on or a setting. One that names no kind of travel, or both, is neither of the two. */
type OfTravelKind = { privateBookingType?: string | null } | null | undefined

export const isBusiness = (record: OfTravelKind) => record?.privateBookingType === '1'
export const isPrivate = (record: OfTravelKind) => record?.privateBookingType === '2'

/** The record's kind as a booking's `privateBook`. */
export const travelKind = (record: OfTravelKind) =>
  ['1', '2'].find((kind) => kind === record?.privateBookingType)

/** A rule of the travel policy that a booking breaks. */
export interface BrokenRule {
  reasonDesc?: string | null
}

/** An approval form as the server gives it, and as the shell gets it. */
export type ApprovalForm = WithNulls<ApprovalFormFields>

export interface ApprovalFormFields {
  approvalBasicInfoId?: Id
  applyApprovalFormNo?: string
  /** The application number again, on a chosen form. */
  approvalNumber?: string
  externalApprovalNumber?: string
  controlItemId?: Id
  /** "0": chosen in the list, "1": chosen on the form's own page. */
  approvalMode?: string
  arriveCities?: string
  journeyStartTime?: string
  approvalInfoVO?: { travelPurpose?: string }
  approvalAirItemVOList?: ApprovalAirItem[]
  approvalTrainItemVOList?: ApprovalTrainItem[]
  approvalHotelVOList?: ApprovalHotelItem[]
  /** "1": a hotel booking may have other rooms and guests. */
  updateHotelPassengerFlag?: string
}

export interface ApprovalHotelItem {
  hotelId?: Id
  /** City names, joined by ",". */
  hotelDeparture?: string
  checkinCity?: string
  /** The first and the last day for the arrival, and for leaving. */
  hotelStartTime?: string
  hotelEndTime?: string
  hotelLeaveStartTime?: string
  hotelLeaveEndTime?: string
  checkinDate?: string
  checkoutDate?: string
}

/** A place may be several, joined by ",". */
export interface ApprovalTrainItem {
  trainDeparture?: string
  departure?: string
  trainArrival?: string
  destination?: string
  trainStartTime?: string
  trainEndTime?: string
  journeyStartDate?: string
}

export interface ApprovalAirItem {
  airItemId?: Id
  ticketDeparture?: string
  ticketArrival?: string
  ticketStartTime?: string
  ticketEndTime?: string
  journeyStartDate?: string
}
