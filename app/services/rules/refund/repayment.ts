import { withParams } from '@/core/bridge/routeParams'
import { stopWithAlert } from '@/core/flow'
import type { Id } from '@/core/records/person'
import type { TrainOrder } from '@/core/records/ticket'
import { router } from '@/core/router'
import { amountIn, rounded } from '@/data/money'
import { handOver } from '../handedRecord'
import { passengersOf } from './trainTickets'

/** 0 is an amount, and nothing is none. */
export const isAmount = (value: unknown): value is number | string =>
  typeof value !== 'object' && amountIn(value) !== undefined

/** What a train's refund or change has to be paid with, in whole cents. Without it the user is told and the flow ends. */
export const amountOwed = async (value: unknown) =>
  isAmount(value) ? rounded(amountIn(value)) : stopWithAlert('未能获取补款金额，请稍后重试')

/** What tickets of a train order still owe. */
interface Repayment {
  journeyNo?: Id | null
  /** Only with the passengers who pay. */
  trainItemVO?: TrainOrder
  repayAmount?: number | string
  trainRefundRepayFlag?: boolean
  /** Of a change that is bought by legwork. */
  trainAlertRepayFlag?: boolean
  /** The application of a change. */
  trainBCTktApplyVO?: object
}

/** What the address of the repayment page holds: by this the order and its tickets are found again. */
export function repaymentIds({ trainItemVO: order = {}, ...record }: Repayment): Repayment {
  const { journeyNo, repayAmount, trainRefundRepayFlag, trainAlertRepayFlag } = record
  const { outTicketBillNO, ticketModel } = order
  const passengerVOList = passengersOf(order).map(({ passengerId, trainSegmentId }) => ({
    passengerId,
    trainSegmentId,
  }))
  const trainItemVO = { outTicketBillNO, ticketModel, passengerVOList }
  return { journeyNo, trainItemVO, repayAmount, trainRefundRepayFlag, trainAlertRepayFlag }
}

export const openRepayment = (record: Repayment, repayType: 'refund' | 'change') =>
  router.push(
    withParams('OrderPayTrain', {
      journeyNo: record.journeyNo,
      journeyCache: handOver(record, repaymentIds(record)),
      repayType,
    }),
  )
