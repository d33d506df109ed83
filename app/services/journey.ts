import type { BrokenRule } from '@/core/records/booking'
import type { SolutionRef } from '@/core/records/flight'
import type { ApvRule, Id, TravelPolicy } from '@/core/records/person'
import type { CorpPref } from '@/core/records/user'
import { listCall, maybeCall, pageCall, recordCall, requiredCall, voidCall } from '@/core/request/serverCall'
import { serviceApi } from '@/core/request/serviceApi'
import type { TravelOrder } from './bizTripSlip'
import { resent } from '@/core/request/decisions'
import type { AttachFileVO, Attachments, PageQuery } from './common'
import type { HotelGuest, JourneyVO, JourneyRow } from '@/core/records/journey'
import type { CombinedFlightOrder, FlightOrder, HotelOrder, TrainOrder } from './orders'

// Journeys. A journey number that is the whole request is sent by itself.

export const queryJourneyByNo = requiredCall<Id, JourneyVO>('queryJourneyByNo')
export const queryJourDetailWithApvHisByNo = requiredCall<Id, JourneyVO>('queryJourDetailWithApvHisByNo', {
  quiet: true,
})
/** For a journey that somebody else has booked for the user. */
export const queryJourDetailOthersWithApvHisByNo = requiredCall<Id, JourneyVO>(
  'queryJourDetailOthersWithApvHisByNo',
  { quiet: true },
)

export interface JourneyQuery extends PageQuery {
  bookerIdEq?: Id
  /** "0" all, "1" flight, "2" hotel, "3" train, "4" car. */
  journeyType: string | number
  /** "d" domestic, "i" international. */
  diEq: string
  /** 0 all, 1 business, 2 private. */
  privateBookingFrontTypeEq: number
  /** "1": booked for the user by others. */
  includeOrderByOthers?: string
  jourStateEqList?: number[]
  passengerName: string
  /** "YYYY-MM-DD" */
  createtimeFromEq?: string
  createtimeToEq?: string
}

export const queryJourneyList = pageCall<JourneyQuery, JourneyRow>('queryJourneyList', { quiet: true })

export const cancelJourney = voidCall<Id>('cancelJourney')

interface CancelCheck {
  /** "1" refuses with the message, "0" asks with it first. Without a code nothing speaks against it. */
  validateCode?: string
  validateMsg?: string
}

export const validateApplyCancel = recordCall<{ journeyNo: string; cdFlag: 'C' }, CancelCheck>(
  'validateApplyCancel',
)

export const applyCancel = voidCall<Id>('applyCancel')
/** An empty answer means that nothing was attached. */
export const journeyAttachFile = recordCall<Attachments<AttachFileVO> & { journeyNo?: Id }, unknown>(
  'journeyAttachFile',
)

interface CustomFieldValue {
  journeyNo?: Id
  customNameChn?: string
  inputValueChn?: string
}

export interface OrderSubmission extends Attachments<AttachFileVO> {
  journeyNo?: Id
  travelPurpose?: string
  description?: string
  customFieldVals?: CustomFieldValue[]
  payPwd?: string
  /** "1": tell the number once everything is booked. */
  isSendSms4BookedJourney?: string
  sendSmsMobile4BookedJourney?: string
}

export const submitOrder = voidCall<OrderSubmission & { needMailPassenger?: 1 }>('submitOrder')

// Booking. The orders resolve with the journey number.

export const createJourney = requiredCall<FlightOrder, Id>('createJourney')
export const createCombinationJourney = requiredCall<CombinedFlightOrder, Id>('createCombinationJourney')
export const createTrainItem = requiredCall<TrainOrder, Id>('createTrainItem')
export const createTrainTransferItem = requiredCall<TrainOrder, Id>('createTrainTransferItem', {
  quiet: true,
})

export const bookHotel = requiredCall<HotelOrder, { journeyNo: Id }>('bookHotel')

/** What the traveller pays himself. */
export interface SuppAmount {
  usedSuppAmount?: string | number
}

export const suppAmountForCreateJourney = maybeCall<FlightOrder | CombinedFlightOrder, SuppAmount>(
  'suppAmountForCreateJourney',
  { quiet: true },
)
export const suppAmountForCreateTrainItem = maybeCall<TrainOrder, SuppAmount>(
  'suppAmountForCreateTrainItem',
  { quiet: true },
)

interface RepeatCheck {
  /** Person ids joined by ",". */
  parID: string
  /** Certificate numbers of the temporary travellers, by name. */
  tempBookInfo: Record<string, (string | undefined)[]>
  takeOff?: string
  arrivecity?: string
  takeOffTime?: string
}

/** An earlier booking; ids and names of several travellers are joined by ",". */
export interface RepeatBooking {
  parID?: string
  psgID?: string
  parName?: string
  takeOff?: string
  arrivecity?: string
  takeOffTime?: string
  journeyNo?: Id
  /** "0" booked, else a ticket not yet used. */
  repeatType?: string
}

export const journeyRepeatValid = listCall<RepeatCheck[], RepeatBooking>('journeyRepeatValid')

/** The chosen fares of the outbound and the return leg. */
interface LegIndexes {
  owSolutionGroupIndex?: number
  owSolutionIndex?: number
  rtSolutionGroupIndex?: number
  rtSolutionIndex?: number
}

interface PolicyCheck extends LegIndexes {
  isQueryRT: boolean
  intlFlag: 0 | 1
  travelPolicyId?: Id
  exceptTime?: string
  psgNum: number
  certNum: string[]
  parIds: Id[]
  /** One leg, from 0, of a multi-leg trip. */
  multiOd?: true
  sequenceOd?: number
}

/** The rules that the outbound and the return leg break. A record without lists says that none is. */
export const checkTravelPolicy = recordCall<PolicyCheck, { owlist?: BrokenRule[]; rtlist?: BrokenRule[] }>(
  'checkTravelPolicy',
)
/** The recommended fare of each leg. */
export const buildRefFlight = listCall<
  LegIndexes & { travelPolicyVO?: TravelPolicy | null },
  SolutionRef | null
>('buildRefFlight', { keepNulls: true })

/** Whether enough tickets are left. */
export const querytTicketNum = requiredCall<
  {
    corpCode?: string
    trainCode?: string
    fromStation?: string
    arriveStation?: string
    seatType?: string
    travelTime?: string
    channel?: string
    psgNum: number
  },
  { checkTktNumFlag?: unknown; surplusTktNum?: number }
>('querytTicketNum')
export const queryTrainGrabFee = maybeCall<{ corpCode?: string; ticketPrice?: string | number }, number>(
  'queryTrainGrabFee',
)
/** False in the night, when the railway takes no orders. */
export const trainValidateTime = async (request = {}) => Boolean(await serviceApi.trainValidateTime(request))

/** The address of a lounge order's page. */
export const getVipOrderQueryH5url = maybeCall<
  { agentIdEq?: Id; journeyNoEq: string; supplierOrderNoEq?: string },
  string
>('getVipOrderQueryH5url', { quiet: true })

// Hotel items

interface HotelItemKey {
  hotelItemId?: Id
  hotelBookNo?: string
  corpId?: Id
}

export const cancelHotelItem = voidCall<HotelItemKey>('cancelHotelItem')
export const removeHotelItem = voidCall<HotelItemKey>('removeHotelItem')
export const updateJourneyHotelItem = voidCall<{
  hotelItemId?: Id
  /** "YYYY-MM-DD" */
  checkinDate: string
  checkoutDate: string
  livingNights: number
  roomCount: number
  passengerVOList: Pick<HotelGuest, 'isCheckinPerson' | 'mobile' | 'name' | 'roomNumber' | 'isTempPsg'>[]
}>('updateJourneyHotelItem')

export interface Guarantee {
  corpid?: Id
  journeyNo?: Id
  hotelItemId?: Id
}

export interface GuaranteeOrder {
  /** The hotel's order number. */
  resID?: string
  channelCode: string
  clientSourceList: string[]
  guaranteeAmount?: string
  creditCardInfo?: object
}

/** Sends a code to the holder of the card that guarantees the hotel. */
export const guaranteeCodeRetrieve = voidCall<
  Guarantee & { cvv: number | string; resGuaranteeCodeRetrieveRQ: GuaranteeOrder }
>('guaranteeCodeRetrieve')
export const guaranteeComfirm = voidCall<
  Guarantee & { resGuaranteeComfirmRQ: GuaranteeOrder & { smsCode: string } }
>('guaranteeComfirm')

// Approval

export const approvalSubmit = voidCall<
  OrderSubmission & {
    /** Person ids joined by ",". */
    selectedApvers?: string
    /** "1" urgent. */
    approvalUrgency: '0' | '1'
    travelPurposeEn?: string
    jourState?: string
    jourHighestApvLevel?: string | number
    /** "1": submit the order by itself once it is approved. */
    submitDirectly: '0' | '1'
  }
>('approvalSubmit')
export const approvalBack = voidCall<{ journeyNo: string; apvBackReason: string }>('approvalBack')
/** Both resolve with a text for the user, or with nothing. */
/** Both resolve with what the traveller is told. */
const resendCall = (operation: 'resendApvMail' | 'resendApvSms') => {
  const call = maybeCall<Id, unknown>(operation)
  return async (journeyNo: Id) => resent(await call(journeyNo))
}
export const resendApvMail = resendCall('resendApvMail')
export const resendApvSms = resendCall('resendApvSms')

export const queryApvJourneyPagedResult = pageCall<
  PageQuery & {
    apverParIdEq?: Id
    /** 0 pending, 2 passed, 3 rejected. */
    approvalStateEq: number
    needQueryApverChooseMode: true
    bookerName: string
  },
  JourneyRow
>('queryApvJourneyPagedResult', { quiet: true })

interface Decision {
  curApvParId?: Id
  journeyNo?: Id
  apvComm?: string
}

export const approvalPass = voidCall<Decision & { nextApvParId?: Id }>('approvalPass')
export const approvalReject = voidCall<Decision>('approvalReject')
export const batchApprovalPass = voidCall<Decision[]>('batchApprovalPass')
export const batchApprovalReject = voidCall<Decision[]>('batchApprovalReject')

// The same for an approver who comes from a message link: its token, sent by itself, stands for the sign-in.

export const queryJourDetailWithApvHisByNoSms = requiredCall<string, JourneyVO>(
  'queryJourDetailWithApvHisByNoSms',
)
export const queryApverListSms = pageCall<
  string,
  { apverParId?: Id; apverName?: string; apverLevel?: string }
>('queryApverListSms')
export const queryApvRuleByIdSms = maybeCall<string, ApvRule & { chooseApverMode?: string }>(
  'queryApvRuleByIdSms',
)
export const queryCorpPrefWhenMsgApv = maybeCall<string, CorpPref>('queryCorpPrefWhenMsgApv')

interface MessageDecision {
  token: string
  apvComm?: string
}

export const approvalPassSms = voidCall<MessageDecision & { nextApvParId?: Id }>('approvalPassSms')
export const approvalRejectSms = voidCall<MessageDecision>('approvalRejectSms')

// Travel orders

export const biztripPaged = pageCall<
  PageQuery & { statusEq?: string; agentIdEq?: Id; corpCodeEq?: string; bookerIdEq?: Id },
  TravelOrder
>('biztripPaged', { quiet: true, keepNulls: true })
/** The order's id is sent by itself. */
export const travelQueryBySlipId = requiredCall<Id, TravelOrder>('travelQueryBySlipId', { keepNulls: true })

/** Names of cities and travellers are joined by ",". */
export interface TravelOrderDraft extends TravelOrder {
  agentId?: Id
  userId?: Id
  corpCode?: string
  takeoffCity: string
  arriveCity: string
  /** Milliseconds. */
  takeoffTime: number
  returnTime: number
  approvalUrgency: '1'
  parNames: string
  applyEe?: string
  contactTel?: string
}

/** Both resolve with the order's id; who updates an order knows it already. */
export const travelOrderSave = requiredCall<TravelOrderDraft, Id>('travelOrderSave')
export const travelOrderUpdate = maybeCall<TravelOrderDraft, Id>('travelOrderUpdate')

// Electronic itineraries

export interface ItineraryHeader {
  psgEleId?: Id
  parId?: Id
  corpCode?: string
  configName?: string
  buyerName?: string
  /** "0" a company, "1" a public body, "2" a person. */
  buyerType?: string
  buyerTaxpayerId?: string
  /** Addresses separated by ";". */
  normalReceiveEmail?: string
  errorReceiveEmail?: string
}

/** The itinerary of one ticket. */
export interface Itinerary {
  passengerId?: Id
  parId?: Id
  tktNo?: string
  canIssue?: string
  /** The headers that the company has prepared. */
  corpEleHeaderCfgList?: ItineraryHeader[]
  passengerEleHeaderCfg?: ItineraryHeader
  tktEleVO?: {
    bcTktVO?: { id?: Id; ticketNo?: string; officeNO?: string }
    /** "2" issued. */
    eleItineraryVO?: { issueStatus?: string; office?: string; itineraryTicketNumber?: string }
  }
}

export const queryOrderDetailPageEleItinerary = requiredCall<
  { journeyNo?: Id; includeOrderByOthers?: string },
  Itinerary[]
>('queryOrderDetailPageEleItinerary', { quiet: true, keepNulls: true })
export const saveOrderEleHeaderCfg = voidCall<(ItineraryHeader & { passengerId?: Id })[]>(
  'saveOrderEleHeaderCfg',
  { quiet: true },
)
export const electronicItineraryPrint = voidCall<{
  buyer: { type?: string; name?: string; taxpayerId?: string }
  deliveryInformation: { email?: string }
  bcTktId?: Id
  ticketNumber?: string
  issueType: 0
  office?: string
}>('electronicItineraryPrint', { quiet: true })
export const repushEleItinerary = voidCall<{
  office?: string
  itineraryTicketNumber?: string
  ticketNumber?: string
  emailAddress: string
}>('repushEleItinerary', { quiet: true })
