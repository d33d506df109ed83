import { FlowEnded } from '@/core/flow'
import type { WithNulls } from '@/core/records/nulls'
import type { Id, TravelPolicy } from '@/core/records/person'
import type { RailOrder } from '@/core/records/ticket'
import type { AgentFee, FeesOfPrice, ServiceFee, Trains, Transfers } from '@/core/records/train'
import { listCall, maybeCall, requiredCall, voidCall } from '@/core/request/serverCall'
import type { OperationName } from '@/core/request/operations'
import { useLoginStore } from '@/core/stores/login'
import type { PageQuery, Paged } from './common'

export interface TrainQuery {
  /** High-speed trains only. */
  isSelected?: boolean
  departureStation?: string
  arriveStation?: string
  /** "YYYY-MM-DD" */
  departureDate?: string
  travelPolicyVO?: TravelPolicy | null
  parIds?: (Id | null | undefined)[]
  isSelectedPrivateBooking?: boolean
  isSelectedCostCenter?: boolean
  mIsAddTrain?: boolean
  marlundApprovalFormNo?: string
  selectPsgParIdList?: Id[]
}

/** The query with the ticket that is being changed. */
export interface TrainChangeQuery extends TrainQuery {
  journeyNo?: Id
  corpCode?: string
  trainItemId?: Id
  trainSegmentId?: Id
  chgPsgIds?: (Id | null | undefined)[]
  trainCode?: string
  channel?: string
  oldPrice?: number
  oldArriveStation?: string
  oldDepartureDate?: string
}

/** A search that marks the lowest price of each train. */
function trainSearch<Query>(operation: OperationName) {
  const search = maybeCall<Query, Trains>(operation, { quiet: true })
  return async (query: WithNulls<Query>, hideLoading?: boolean) => {
    const answer = await search(query, hideLoading)
    for (const train of answer?.trainVOList ?? []) {
      const prices = (train.seatList ?? [])
        .map(({ price }) => Number.parseFloat(String(price)))
        .filter(Number.isFinite)
      train.lowPriceSeat = prices.length ? Math.min(...prices) : 0
    }
    return answer
  }
}

export const queryTickets = trainSearch<TrainQuery>('queryTickets')
/** Trains to change a ticket to. */
export const queryChangeTickets = trainSearch<TrainChangeQuery>('queryChangeTickets')

export const queryTransferTickets = maybeCall<
  TrainQuery & {
    /** From 0. */
    transferCurrentPage?: number
  },
  Transfers
>('queryTransferTickets', { quiet: true })

export interface TrainStop {
  /** "1" where the train starts. */
  stationno?: string
  name?: string
  arrtime?: string
  starttime?: string
  /** Minutes. */
  interval?: string
}

interface StopsQuery {
  trainCode?: string
  channel?: string
  /** "YYYYMMDD" */
  fromDate: string
  corpCode?: string
}

const queryStops = maybeCall<StopsQuery, { trainStationInfoList?: TrainStop[] }>('passingStations')

/** The stops of a train. The user's company replaces the one in `fields`. */
export function passingStations(fields: StopsQuery) {
  fields.corpCode = useLoginStore().userVO.corpCode
  return queryStops(fields)
}

interface FeeQuery {
  corpCode?: string
  ticketPrice?: string | number
}

export const queryTrainServiceFee = maybeCall<FeeQuery, ServiceFee>('queryTrainServiceFee')
export const queryTrainAgentFee = maybeCall<FeeQuery, AgentFee>('queryTrainAgentFee')
export const queryTrainTktsServiceFee = listCall<FeeQuery, FeesOfPrice>('queryTrainTktsServiceFee')

// Refunds and changes. They work on the order that the railway has issued.

export interface TrainOrderQuery extends PageQuery {
  /** "0" refunds, "1" changes. */
  bcType: '0' | '1'
  bookerIdEq?: Id
  privateBookingTypeEq: string
  trainBCStatusEq: string
  includeOrderByOthers?: string
  journeyNoEq?: Id
  psgNameEq?: string
  orderByCreateTime?: 'DESC'
  queryByApp?: boolean
  passengerName?: ''
}

const queryRailOrders = maybeCall<TrainOrderQuery, Paged<RailOrder>>('trainRefundList', {
  quiet: true,
  keepNulls: true,
})

/** Here a page without a list is a failed load, for which the list offers another try. */
export async function trainRefundList(query: TrainOrderQuery, hideLoading?: boolean) {
  const { resultList, totalPage } = (await queryRailOrders(query, hideLoading)) ?? {}
  if (!resultList) throw new FlowEnded()
  return { resultList, totalPage: totalPage ?? 0 }
}

const findOrder = requiredCall<{ journeyNoEq?: Id; outTicketBillNOEq?: string }, RailOrder>(
  'trainApplyDetail',
  { keepNulls: true },
)

/** The order of a listed ticket, whole and as it is now. */
export const trainApplyDetail = (order: WithNulls<{ journeyNo?: Id; outTicketBillNO?: string }>) =>
  findOrder({ journeyNoEq: order.journeyNo, outTicketBillNOEq: order.outTicketBillNO })

export const trainRefundTicket = voidCall<{
  trainItemId?: Id
  /** "0" one passenger, "1" the whole order. */
  refundMethod: '0' | '1'
  passengerId?: Id
  applyBCDesc: string
  phoneNo: string
}>('trainRefundTicket')

/** Ends ticket grabbing; the id of the train item is sent by itself. */
export const cancelRequirement = voidCall<Id>('cancelRequirement')

export interface TrainChangeRequest {
  trainItemId?: Id
  trainSegmentId?: Id
  chgPsgIds: (Id | null | undefined)[]
  selectPsgParIdList?: Id[]
  applyBCDesc?: string
  phoneNo?: string
  trainApplyPsgPO: object
  trainInfoIndex?: number
  trainSeatInfoIndex?: number
  contrPolicy?: string
}

export const trainSubmitChgApply = voidCall<TrainChangeRequest>('trainSubmitChgApply')
/** What the traveller pays himself. */
export const supAmountForSubmitTrainChgApply = maybeCall<
  TrainChangeRequest,
  { usedSuppAmount?: string | number }
>('supAmountForSubmitTrainChgApply')

/** The change of these passengers, who have their new tickets on hold. */
interface HeldChange {
  trainItemId?: Id
  chgPsgIds: (Id | undefined)[]
}

/** What has to be paid before the change is confirmed. */
export const queryTrainBcRepayAmount = maybeCall<
  HeldChange & { outTicketBillNo?: string; applyId?: Id },
  number | string
>('queryTrainBcRepayAmount')
export const submitConfirmChg = voidCall<HeldChange & { outTicketBillNo?: string }>('submitConfirmChg')

export interface TrainApplication {
  applyId?: Id
  orderId?: Id
  dealTime?: string | number
  applyBCDesc?: string
  phoneNo?: string
}

export const cancelChange = voidCall<HeldChange & TrainApplication>('cancelChange')
/** The id of the train item is sent by itself. */
export const queryTrainChangeDetails = maybeCall<Id, { trainBCApplyPO?: TrainApplication }>(
  'queryTrainChangeDetails',
  { keepNulls: true },
)

/** The application's id is sent by itself, as a number. */
export const queryBCApplyInfo = requiredCall<
  number,
  {
    /** "1": to be paid before it is confirmed. */
    repayFlag?: string
    trainChangeMarkup?: string
    trainChangeRunErrandsFee?: string
  }
>('queryBCApplyInfo', { keepNulls: true })
