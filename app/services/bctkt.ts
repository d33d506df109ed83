import type { Flight, FlightSolution, SolutionGroup } from '@/core/records/flight'
import type { AirSegment } from '@/core/records/journey'
import type { Id, TravelPolicy } from '@/core/records/person'
import type {
  ApvRecord,
  FlightTicket,
  RefundApplication,
  TicketConfig,
  TicketSegment,
  UpgradeAmounts,
} from '@/core/records/ticket'
import { listCall, maybeCall, pageCall, requiredCall, voidCall } from '@/core/request/serverCall'
import type { PageQuery, Paged } from './common'

// Refunds and changes of flight tickets.

export interface TicketQuery extends PageQuery {
  bookerIdEq?: Id
  bcAppStatusList: string[]
  /** "0" refunds, "1" changes. */
  bcAppBackChangeListFlag: string
  /** "0": without the segments that a change has replaced. */
  isOldSegmentEq?: string
  isDividualJourEq: string
  privateBookingFrontTypeEq: string
  /** "0" the user's own bookings, "1" those made for him, "2" both. */
  includeOrderByOthers?: string
  orderByCreateTime?: 'DESC'
  cascadeOperHistoryFlag?: 1
  journeyNoEq?: Id
  psgNameEq?: string
  passengerName?: ''
}

export const refundList = maybeCall<
  TicketQuery,
  { bcConfigVO?: TicketConfig; pageResult?: Paged<FlightTicket> }
>('refundList', { quiet: true, keepNulls: true })

export const queryBcTktHis = requiredCall<
  { journeyNoEq?: Id; ticketNoEq?: string; isOldSegmentEq?: '0' },
  FlightTicket
>('queryBcTktHis', { keepNulls: true })

/** The refund and the change fee of each ticket. The ids, joined by ",", are sent by themselves. */
export const queryDetailHandlingFee = maybeCall<
  string,
  Record<string, { dealBRealPrice?: number; totalChangeFee?: number }>
>('queryDetailHandlingFee')

/** The lounge orders of a journey, whose number is sent by itself. */
export const queryHasVipRoom = listCall<Id, unknown>('queryHasVipRoom')

export const applyTktRefund = requiredCall<
  {
    tktId?: Id
    ticketNO?: string
    corpCode?: string
    officeNO?: string
    printerNO?: string
    refundType: '0' | '1'
    hiddenAutoRefund: '0' | '1'
    autoTktStatus?: string
    ticketStatus?: string
  },
  RefundApplication
>('applyTktRefund', { keepNulls: true })

/** The refund applications of a ticket, whose id is sent by itself. */
export const queryAllOperDetailByTktId = listCall<Id, RefundApplication>('queryAllOperDetailByTktId', {
  keepNulls: true,
})

/** "0" the automatic refund failed, "1" refunded, "2" handed to people. */
export const applyTktSave = maybeCall<RefundApplication, string>('applyTktSave')

export const applyTktCancel = voidCall<{
  idForIos?: Id
  tktID?: Id
  tktNo?: string
  segmentID?: unknown
  exchangeStatus?: string
  srcStatus?: unknown
  srcStatusApp?: string
  phoneNo?: string
  manipulate?: string
  applyCancelBCDesc: string
}>('applyTktCancel')

/** Takes an application back from its approvers. */
export const bckApprovalBack = voidCall<{ tktId?: Id; applyId?: Id; apvComm: string }>('bckApprovalBack')

/** @spare */
export const queryBCConfig = maybeCall<{ corpCodeEq?: string }, TicketConfig>('queryBCConfig')
export const queryBctktChangeFee = maybeCall<
  { corpCodeEq?: string; privateBookingFrontTypeEq?: string },
  TicketConfig
>('queryBctktChangeFee')

interface ReshopSegment {
  flightNumber?: string
  operationAirline?: string
  marketingAirline?: string
  airEquipType?: string
  departureAirport?: string
  arrivalAirport?: string
  departureDate: string
  arrivalDate: string
  /** "YYYYMMDD" */
  queryDeDate: string
  ticketNumberBefore?: string
  passName?: string
  passCount: 1
  cabin?: string
  type: 'NORMAL'
  changed: true
  isInFant: false
  involuntaryIdentifier: false
}

/** The flights that a ticket can be changed to by itself. */
export const queryReShopFlight = maybeCall<
  {
    airlinecode?: string
    pnrNo?: string
    cityCode?: string
    officeNo?: string
    office?: string
    bdeAgentId?: Id
    b2gAccountCompare: ''
    customerInfos: object
    corpCode?: string
    limitSolutionPrice?: unknown
    travelPolicyVO?: TravelPolicy | null
    journeyNo?: Id
    bcTktId?: Id
    reShopFlightSegments: ReshopSegment[]
  },
  { solutionGroupVOForAppList?: SolutionGroup[] }
>('queryReShopFlight', { quiet: true, keepNulls: true })

/** A flight that takes the place of an old segment. */
export interface NewSegment {
  sequenceNo?: number
  oi?: string
  marketAirLine?: string
  marketFltNo?: string
  airlineShortName?: string
  carrierAirLine?: string
  carrierFltNo?: string
  takeOffCity?: string
  takeOffStn?: string
  takeOffStnCn?: string
  takeOffTerminal?: string
  arriveCity?: string
  arriveStn?: string
  arriveStnCn?: string
  arriveTerminal?: string
  departureDate?: string
  departureTime?: string
  arrivalDate?: string
  arrivalTime?: string
  /** Milliseconds. */
  takeOffTime: number
  arriveTime: number
  /** Days and hours: "0:2". */
  flyTime?: string
  stopOver?: string | number
  stoppingPlaces?: string
  stopCityList?: Flight['stopCityList']
  cabinType?: string
  cabinCode?: string
  cabinDiscount: string
  flttp?: string
  price?: string | number
  origPrice?: string | number
  airPortTax?: string | number
  fuelTax?: string | number
  transFee?: string | number
  fareBasis?: string
  b2gRuleId?: Id
  accountCode?: string
  contrPolicy?: string
  ticketStatus?: string
}

export const tktPostUpgradeCheck = maybeCall<
  { oldSegments: TicketSegment[]; applyChgSegments: NewSegment[] },
  UpgradeAmounts
>('tktPostUpgradeCheck', { keepNulls: true })

export interface ChangeApplication
  extends
    UpgradeAmounts,
    Pick<FlightSolution, 'flightSegType'>,
    Pick<RefundApplication, 'approvalUrgency' | 'selectedApvers' | 'applyCancelBCDesc' | 'attachList'> {
  flightPriceType?: string
  flightAirLineType?: string
  flightAirportType?: string
  tktID?: Id
  applyBCDesc?: string
  phoneNo?: string
  applyChgSegments?: NewSegment[]
  oldSegments?: TicketSegment[]
  corpCode?: string
  flightType?: string
  applyEnjoyFlyingList?: {
    bcSegmentId?: Id
    cabin?: string
    city?: string
    fareBasis?: string
    productName?: string
    productNo?: string
    productType?: string
    productDetail?: string
    isTeamOrder?: 'F'
    enjoyFlyingType?: 'CZ'
  }[]
  /** The approval form that the change belongs to. */
  relateApprovalNoVO?: { relatedApprovalNO?: string; journeyNo?: Id }
  applySupplierUpClassFee?: string
  applySupplierCFee?: string
}

/** An application as it stands. */
export interface ChangeDetail extends ChangeApplication {
  attachExpired?: string
  oldOtherSegments?: TicketSegment[]
  cserviceFee?: number
  cfee?: number
  cupClassFee?: number
  bcTktVO?: FlightTicket
}

/** The ticket id is sent by itself. */
export const queryChgApplyDetail = requiredCall<Id, ChangeDetail>('queryChgApplyDetail', { keepNulls: true })
/** Only a result, whatever it is, says that the application was accepted. */
export const submitChgApply = maybeCall<ChangeApplication, unknown>('submitChgApply')
/** A ticket from the airline's own sales site; "2": the travel administrator has to pay. */
export const submitB2GChgApply = maybeCall<ChangeApplication, { returnCode?: string }>('submitB2GChgApply')
/** What the traveller pays himself. */
export const supAmountForSubmitFlightChgApply = maybeCall<
  ChangeApplication,
  { usedSuppAmount?: string | number }
>('supAmountForSubmitFlightChgApply')
export const cancleChgApply = voidCall<ChangeApplication>('cancleChgApply')
export const autoReIssueBSPTicketForNormalUser = voidCall<{ tktId?: Id; applyId?: Id }>(
  'autoReIssueBSPTicketForNormalUser',
)

// Approval

/** A ticket that waits for an approver, or has done so. Its first operation is the application. */
export interface ApplicationRow extends Omit<FlightTicket, 'bcSegmentVOList'> {
  jourState?: string
  dataFrom?: string
  contrPolicy?: string
  accountCode?: string
  agentFareLegalRightVO?: unknown
  bcSegmentVOList?: AirSegment[]
}

export const queryApvApprovalPagedResult = pageCall<
  PageQuery & {
    apverParIdEq?: Id
    agentIdEq?: Id
    /** 0 pending, 2 passed, 3 rejected. */
    approvalStateEq: number
  },
  ApplicationRow
>('queryApvApprovalPagedResult', { quiet: true })

export interface ApprovalDetail {
  bcTktPO?: FlightTicket
  bcChangFlightVO?: ChangeDetail &
    RefundApplication & {
      /** "0" refund, "1" change. */
      applyType?: string
      applyCServiceFee?: number
      bcApplyInfoPO?: {
        tktID?: Id
        applyType?: string
        approvalUrgency?: string
        apvLevel?: string | number
        highestApvLevel?: string | number
      }
    }
  /** The first is the current step. */
  bcApvHistoryVOList?: ApvRecord[]
  bcConfigVO?: TicketConfig
}

/** The application's id is sent by itself. */
export const bckqueryApvDetail = requiredCall<Id, ApprovalDetail>('bckqueryApvDetail')

interface Decision {
  curApvParId?: Id
  tktId?: Id
  applyId?: Id
  apvComm?: string
}

export const bcApprovalPass = voidCall<Decision & { journeyNo?: Id; nextApvParId?: Id }>('bcApprovalPass')
export const bcApprovalReject = voidCall<Decision & { journeyNo?: Id }>('bcApprovalReject')
export const batchRefundApprovalPass = voidCall<Decision[]>('batchRefundApprovalPass')
export const batchRefundApprovalReject = voidCall<Decision[]>('batchRefundApprovalReject')
