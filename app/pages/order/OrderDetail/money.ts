import { twoDecimals } from '@/data'
import type { Fact } from '@/services/rules/order/detail/common'

/** "票价：" and "￥860.00x2" */
export const priceFact = (label: string, amount: unknown, count: number): Fact => [
  `${label}：`,
  `￥${twoDecimals(amount)}x${count}`,
]
