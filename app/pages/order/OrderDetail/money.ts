import type { Fact } from '@/services/rules/order/detail/common'
import { sumInCents } from '@/services/rules/order/fees'

/** The sum of the amounts; those that are missing count nothing. */
export const twoDecimals = (...amounts: unknown[]) => sumInCents(...amounts).toFixed(2)

/** "票价：" and "￥860.00x2" */
export const priceFact = (label: string, amount: unknown, count: number): Fact => [
  `${label}：`,
  `￥${twoDecimals(amount)}x${count}`,
]
