import type {
  EnjoyFlyingPrice,
  FlightSolution,
  InsureConfig,
  RuleLink,
  SolutionGroup,
} from '@/core/records/flight'
import type { Id, TravelPolicy } from '@/core/records/person'
import { serverCall } from '@/core/request/serverCall'
import { serviceApi } from '@/core/request/serviceApi'

export interface FlightSearch {
  corpCode?: string
  numOfPerson: number
  travelPolicyVO?: TravelPolicy | null
  parIds: Id[]
  isOnlyMUB2G: number | string
  queryType: string
  limitSolutionPrice: number
  /** "1" adds to a journey. */
  endorseQuery: '0' | '1'
  international: string
  isDirectFlightOnly: boolean
  isQueryReturn: boolean
  departureCode: string
  arrivalCode: string
  /** "YYYY-MM-DD" */
  departureDate: string
  returnDate?: string
  expectTime?: string
  /** What the cities are airports: "1" departure, "2" arrival, "3" both. */
  queryByAirport: '' | '1' | '2' | '3'
  isQueryAllCabinApp: boolean
  orderType?: string
  approvalBasicInfoId?: Id
  approvalAirItemId?: Id
  marlundApprovalFormNo?: string
  selectPsgParIdList?: Id[]
  /** One leg, from 0, of a multi-leg trip. */
  multiOd?: boolean
  sequenceOd?: number
}

export interface FlightAnswer {
  solutionGroupVOForAppList?: SolutionGroup[]
}

/** The flag asks for all cabins; without one the server decides. */
export const queryFlightCompressed = (
  fields: FlightSearch,
  isQueryAllCabinApp?: boolean,
  hideLoading?: boolean,
) =>
  serviceApi.queryFlightCompressed<FlightAnswer | null>(
    { requestObject: fields, ...(isQueryAllCabinApp !== undefined && { isQueryAllCabinApp }) },
    hideLoading,
  )

export const queryReturnFlightCompressed = serverCall<FlightSearch, FlightAnswer | null>(
  'queryReturnFlightCompressed',
  { quiet: true },
)

/** A leg, from 0, of a multi-leg trip. */
interface TripLeg {
  multiOd?: boolean
  sequenceOd?: number
}

/** The fares of one flight of a search. */
export const queryCabin = serverCall<
  TripLeg & { solutionGroupIndex?: number; isReturn?: boolean },
  SolutionGroup | null
>('queryCabin')

/** The same for a flight with premium fares. Times are "0705". */
export const querySpecificClassAllPrice = serverCall<
  FlightSearch & {
    fightQueryType: string
    solutionGroupIndex?: number
    takeOffTimeFrom: string
    takeOffTimeTo: string
  },
  SolutionGroup | null
>('querySpecificClassAllPrice')

/** Where a fare stands in the answer of its search. */
interface SolutionIndex {
  solutionGroupIndex?: number
  solutionIndex?: number
}

export interface FlightRule {
  refundAndReissues?: string[]
  baggageAllow?: string | string[]
}

export const queryFlightRule = serverCall<
  SolutionIndex & { flightIndex: number; isReturn: boolean | number },
  FlightRule[] | null
>('queryFlightRule')

/** The rules of each airline code. */
export const queryBaggageRules = serverCall<(string | undefined)[], RuleLink[] | null>('queryBaggageRules')

export const getEnjoyFlyingPrice = serverCall<
  SolutionIndex & { corpCode?: string; isRT: string },
  EnjoyFlyingPrice[] | null
>('getEnjoyFlyingPrice')

export interface FlightStop {
  cityName?: string
  arrivalTime?: string
  departureTime?: string
}

export const queryAirBrief = serverCall<
  { office: string; departureDate: string; fltNo?: string; carr?: string },
  { stops?: FlightStop[] } | null
>('queryAirBrief')

/** The company's fare agreements with an airline; "2" are those of its own sales site. */
export const queryPage = serverCall<
  { corpCodeEq?: string; protocolTypeEq: string; airlineCodeEq?: string },
  { resultList?: unknown[] } | null
>('queryPage')

/** The policy's price for one traveller. */
export const flightPolicyPrice = serverCall<
  {
    solutionGroupIndex: (number | undefined)[]
    solutionIndex: (number | undefined)[]
    marlundApprovalFormNo?: string
  },
  number | null
>('flightPolicyPrice')
export const multiPolicyPrice = serverCall<
  { sequenceOd: number; groupIndex?: number; solutionIndex?: number }[],
  number | null
>('multiPolicyPrice')

interface LegCheck {
  corpCode?: string
  sequenceOd: number
  owSolutionGroupIndex?: number
  owSolutionIndex?: number
}

export interface PriceCheck {
  /** "0" still valid, "1" changed: ask with the message. */
  checkResult?: string
  checkFailedMessage?: string
  discountNew?: number
  priceNew?: number
  totalNewCnTax?: number
  totalNewYqTax?: number
}

export const checkPriceAndCabin = serverCall<
  LegCheck & { acceptValidPrice: '0'; flightType: 'MD' },
  PriceCheck
>('checkPriceAndCabin')

/** The policy rules that the new price breaks. */
export const checkPolicyAndCountFees = serverCall<
  LegCheck & {
    acceptValidPrice: '1'
    multiOd: true
    intlFlag: '0'
    isCombineFree: '-1'
    psgNum: number
    parIds: (Id | undefined)[]
    certNum: (string | undefined)[]
    travelPolicyId?: Id
  },
  { owList?: FlightSolution['contraryPolicyVOList'] } | null
>('checkPolicyAndCountFees')

export const queryInsureDetail = serverCall<{ suitCorpEq?: string; notQueryGPEq?: 1 }, InsureConfig[] | null>(
  'queryInsureDetail',
)

/** What sending the reimbursement voucher costs; nothing comes back when the company doesn't offer it. */
export const queryDeliveryFee = serverCall<{ corpCodeEq?: string }, { price?: number } | null>(
  'queryDeliveryFee',
)

/** The notice of a kind such as "baggageDelivery". */
export const getBaggagePrompt = serverCall<string, string>('getBaggagePrompt')
export const getBaggageDeliveryUrl = serverCall<{ oriSono?: Id; agentid: Id }, string>(
  'getBaggageDeliveryUrl',
)
/** Where to book a lounge for the journey, whose number is sent by itself. */
export const getOrderVipUrl = serverCall<Id, string>('getOrderVipUrl')

/** Whether these airlines issue electronic itineraries: true, also as a text. */
export const orderJudgeEleAuth = serverCall<
  { agentId?: Id; corpCode?: string; airlineList: string[] },
  boolean | string
>('orderJudgeEleAuth', { quiet: true })
