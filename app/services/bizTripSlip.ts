import { withCleanUp } from '@/core/visit'
import type { WithNulls } from '@/core/records/nulls'
import type { Id } from '@/core/records/person'
import type { UserVO } from '@/core/records/user'
import { listCall, maybeCall, pageCall, voidCall } from '@/core/request/serverCall'
import type { PageQuery } from './common'

type SlipConfig = NonNullable<UserVO['bizTripSlipConfig']>

const queryConfigs = pageCall<{ corpCodeEq?: string }, SlipConfig>('bizTripSlipConfig')

/** The company's configuration of travel orders; an empty record when it has none. */
export const bizTripSlipConfig = (fields: { corpCodeEq?: string }): Promise<SlipConfig> =>
  withCleanUp(queryConfigs(fields), ({ resultList }) => resultList[0] ?? {})

/** A travel order (business-trip slip). */
export interface TravelOrder {
  slipId?: Id
  /** "0" saved, "1" in approval, "2" rejected, "3" ready to use. */
  status?: string
  createDate?: string | number
  createtime?: string | number
  applyName?: string
  matter?: string
  /** City names, joined by ",". */
  takeoffCity?: string
  arriveCity?: string
  /** The first and the last day of all plans. */
  takeoffTime?: string | number
  returnTime?: string | number
  travelpolicyId?: Id
  apvruleId?: Id
  apvLevel?: string | number
  highestApvLevel?: string | number
  /** The cost centre's name, kind ("1" a department's) and id. */
  costcenter?: string
  costcenterType?: string
  costcenterId?: Id
  bizTripSlipAirVOs?: TravelOrderTrip[]
  bizTripSlipTrainVOs?: TravelOrderTrip[]
  bizTripSlipHotelVOs?: TravelOrderStay[]
}

/** An order as the server gives it, and as the shell gets it. */
export type LoadedTravelOrder = WithNulls<TravelOrder>

interface TravelOrderItem {
  bizTripSlipPsgVOs?: { parId?: Id; name?: string }[]
}

export interface TravelOrderTrip extends TravelOrderItem {
  airId?: Id
  trainId?: Id
  takeoffCity?: string
  takeoffCityName?: string
  arriveCity?: string
  arriveCityName?: string
  /** The first and last day for the departure. */
  takeoffTimeS?: string | number
  takeoffTimeE?: string | number
}

export interface TravelOrderStay extends TravelOrderItem {
  hotelId?: Id
  hotelCity?: string
  hotelCityName?: string
  checkinDateS?: string | number
  checkoutDateE?: string | number
  /** "T" at the hotel, "S" prepaid, any other value either. */
  paymentMethod?: string
}

export const travelStateQueryPaged = pageCall<
  PageQuery & { apverParIdEq?: Id; approvalStateEq: number },
  TravelOrder
>('travelStateQueryPaged', { quiet: true, keepNulls: true })

export interface TravelApvStep {
  apvHisId?: Id
  apverLevel?: string
  apverName?: string
  /** "1" pending, "2" passed, "3" rejected. */
  apvState?: string
  apvComm?: string
  createTime?: string | number
}

export const travelApvHistory = listCall<{ slipIdEq?: Id; queryToApvFlag: boolean }, TravelApvStep>(
  'travelApvHistory',
)

/** Approvers are person ids joined by ","; without any the order goes its usual way. */
export const travelApvSubmit = maybeCall<{ slipId?: Id; selectedApvers?: string }, Id>('travelApvSubmit')
export const travelApvBack = voidCall<{ slipId?: Id; apvComm: string }>('travelApvBack')

interface TravelDecision {
  slipId?: Id
  curApvParId?: Id
  apvComm?: string
}

export const travelApvPass = voidCall<TravelDecision & { nextApvParId?: Id }>('travelApvPass')
export const travelApvReject = voidCall<TravelDecision>('travelApvReject')
