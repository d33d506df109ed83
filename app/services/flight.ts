import type {
  EnjoyFlyingPrice,
  FlightSolution,
  InsureConfig,
  RuleLink,
  SolutionGroup,
} from '@/core/records/flight'
import type { WithNulls } from '@/core/records/nulls'
import type { Id, TravelPolicy } from '@/core/records/person'
import type { OperationName } from '@/core/request/operations'
import { listCall, maybeCall, requiredCall } from '@/core/request/serverCall'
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
  approvalBasicInfoId?: Id | null
  approvalAirItemId?: Id | null
  marlundApprovalFormNo?: string
  selectPsgParIdList?: Id[]
  /** One leg, from 0, of a multi-leg trip. */
  multiOd?: boolean
  sequenceOd?: number
}

/** The search for the flights that a ticket can be changed to. */
export interface ChangeFlightSearch {
  queryType: string | number
  endorseQuery: 1
  corpCode?: string
  numOfPerson: 1
  orderType: 0 | 1
  /** 1 for a ticket from an airline's own sales site. */
  isOnlyMUB2G: 0 | 1 | 2
  departureCode?: string
  arrivalCode?: string
  departureDate: string
  returnDate?: string
  queryReturn?: true
  limitSolutionPrice?: unknown
  airlineCodes: string[]
  travelPolicyVO?: TravelPolicy
  tktNumber?: string
  parIds?: (Id | null | undefined)[]
}

/** Flights keep their nulls, but the lists that lead to them are always there, and every fare has a flight. */
export function withFares(group: SolutionGroup): SolutionGroup {
  const flown = (fares?: FlightSolution[] | null) =>
    (fares ?? []).filter((fare) => fare?.flightVOForAppList?.length)
  const { solutionVOForAppList: plain, rightSolutionVOForAppList: premium } = group
  return {
    ...group,
    solutionVOForAppList: flown(plain),
    ...(premium && { rightSolutionVOForAppList: flown(premium) }),
  }
}

export interface FlightAnswer {
  solutionGroupVOForAppList: SolutionGroup[]
}

async function search(
  operation: OperationName,
  request: object,
  hideLoading?: boolean,
): Promise<FlightAnswer> {
  const answer = await serviceApi[operation]<WithNulls<Partial<FlightAnswer>> | null>(request, hideLoading)
  return {
    solutionGroupVOForAppList: (answer?.solutionGroupVOForAppList ?? []).filter(Boolean).map(withFares),
  }
}

/** The flag asks for all cabins; without one the server decides. */
export const queryFlightCompressed = (
  fields: FlightSearch | WithNulls<ChangeFlightSearch>,
  isQueryAllCabinApp?: boolean,
  hideLoading?: boolean,
) =>
  search(
    'queryFlightCompressed',
    { requestObject: fields, ...(isQueryAllCabinApp !== undefined && { isQueryAllCabinApp }) },
    hideLoading,
  )

export const queryReturnFlightCompressed = (fields: FlightSearch, hideLoading?: boolean) =>
  search('queryReturnFlightCompressed', { requestObject: fields }, hideLoading)

/** Nothing comes back for a flight that is sold out. */
function faresCall<Fields>(operation: OperationName) {
  const call = maybeCall<Fields, SolutionGroup>(operation, { keepNulls: true })
  return async (fields: WithNulls<Fields>) => {
    const group = await call(fields)
    return group && withFares(group)
  }
}

/** A leg, from 0, of a multi-leg trip. */
interface TripLeg {
  multiOd?: boolean
  sequenceOd?: number
}

/** The fares of one flight of a search. */
export const queryCabin = faresCall<TripLeg & { solutionGroupIndex?: number; isReturn?: boolean }>(
  'queryCabin',
)

/** The same for a flight with premium fares. Times are "0705". */
export const querySpecificClassAllPrice = faresCall<
  FlightSearch & {
    fightQueryType: string
    solutionGroupIndex?: number
    takeOffTimeFrom: string
    takeOffTimeTo: string
  }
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

export const queryFlightRule = listCall<
  SolutionIndex & { flightIndex: number; isReturn: boolean | number },
  FlightRule
>('queryFlightRule')

/** The rules of each airline code. */
export const queryBaggageRules = listCall<(string | undefined)[], RuleLink>('queryBaggageRules')

export const getEnjoyFlyingPrice = listCall<
  SolutionIndex & { corpCode?: string; isRT: string },
  EnjoyFlyingPrice
>('getEnjoyFlyingPrice', { keepNulls: true })

export interface FlightStop {
  cityName?: string
  arrivalTime?: string
  departureTime?: string
}

export const queryAirBrief = maybeCall<
  { office: string; departureDate: string; fltNo?: string; carr?: string },
  { stops?: FlightStop[] }
>('queryAirBrief')

/** The company's fare agreements with an airline; "2" are those of its own sales site. */
export const queryPage = maybeCall<
  { corpCodeEq?: string; protocolTypeEq: string; airlineCodeEq?: string },
  { resultList?: unknown[] }
>('queryPage')

/** The policy's price for one traveller. */
export const flightPolicyPrice = maybeCall<
  {
    solutionGroupIndex: (number | undefined)[]
    solutionIndex: (number | undefined)[]
    marlundApprovalFormNo?: string
  },
  number
>('flightPolicyPrice')
export const multiPolicyPrice = maybeCall<
  { sequenceOd: number; groupIndex?: number; solutionIndex?: number }[],
  number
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

export const checkPriceAndCabin = requiredCall<
  LegCheck & { acceptValidPrice: '0'; flightType: 'MD' },
  PriceCheck
>('checkPriceAndCabin')

/** The policy rules that the new price breaks. */
export const checkPolicyAndCountFees = maybeCall<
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
  { owList?: FlightSolution['contraryPolicyVOList'] }
>('checkPolicyAndCountFees')

export const queryInsureDetail = listCall<{ suitCorpEq?: string; notQueryGPEq?: 1 }, InsureConfig>(
  'queryInsureDetail',
)

/** What sending the reimbursement voucher costs; nothing comes back when the company doesn't offer it. */
export const queryDeliveryFee = maybeCall<{ corpCodeEq?: string }, { price?: number }>('queryDeliveryFee')

/** The notice of a kind such as "baggageDelivery". */
export const getBaggagePrompt = maybeCall<string, string>('getBaggagePrompt')
export const getBaggageDeliveryUrl = maybeCall<{ oriSono?: Id; agentid: Id }, string>('getBaggageDeliveryUrl')
/** Where to book a lounge for the journey, whose number is sent by itself. */
export const getOrderVipUrl = maybeCall<Id, string>('getOrderVipUrl')

/** Whether these airlines issue electronic itineraries: true, also as a text. */
export const orderJudgeEleAuth = maybeCall<
  { agentId?: Id; corpCode?: string; airlineList: string[] },
  boolean | string
>('orderJudgeEleAuth', { quiet: true })
