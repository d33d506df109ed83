import { stopWithAlert } from '@/core/flow'
import { amountIn, rounded } from '@/data/money'

/** 0 is an amount, and nothing is none. */
export const isAmount = (value: unknown): value is number | string =>
  typeof value !== 'object' && amountIn(value) !== undefined

/** What a train's refund or change has to be paid with, in whole cents. Without it the user is told and the flow ends. */
export const amountOwed = async (value: unknown) =>
  isAmount(value) ? rounded(amountIn(value)) : stopWithAlert('未能获取补款金额，请稍后重试')
