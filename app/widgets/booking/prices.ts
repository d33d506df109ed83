/** What a booking costs, from the lines that its form gives. */
import { isEmpty } from '@/data'

export interface PriceItem {
  name: string
  /** Yuan for one traveller, room or car. */
  value?: number | string
  /** Copies for each traveller. */
  parts?: number
  /** A heading with the total of its group. */
  segment?: boolean
  /** The traveller's own share of a hotel night. */
  policyPrice?: number | string
}

const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0)

/** The amount for one traveller, room or car. What is no number counts nothing. */
export const unitPrice = (items: PriceItem[]) =>
  sum(items.map(({ value, parts }) => Number(value) * (parts || 1) || 0))

/** What the traveller pays of a room; nothing when the company pays it all. */
export function ownShare(items: PriceItem[]) {
  const shares = items.flatMap(({ policyPrice }) => (isEmpty(policyPrice) ? [] : [Number(policyPrice) || 0]))
  return shares.length ? sum(shares) : undefined
}

/** Two decimals, but a plain 0, and what is no number as it is. */
export const amountText = (value: number | string = '') =>
  value && !Number.isNaN(Number(value)) ? Number(value).toFixed(2) : value

/** The amount of a line, such as "¥30.00 x 2 份/人 x 3 人"; `count` is "3 人". */
export function priceText({ value, parts, policyPrice }: PriceItem, count: string) {
  const factors = [`¥${amountText(value)}`, ...(parts ? [`${parts} 份/人`] : []), count].join(' x ')
  return isEmpty(policyPrice) ? factors : `${factors}\u00a0自付¥${Number(policyPrice).toFixed(2)}`
}
