/*
 * Turns the per-leg summaries of a booking and its chosen insurances into rows of a price list,
 * one group a leg.
 */
import type { PriceItem } from '@/widgets/booking/prices'
import type { Booking } from './booking'

/** What one traveller pays, leg by leg; several legs get a heading each. */
export function priceGroups({ params, summaries }: Booking): PriceItem[][] {
  return summaries.map(({ price, taxFee, serviceFee, agentServiceFee }, leg) => {
    // Insurances are matched to summaries by position; a leg without any adds no rows.
    const insurances = (params.selInsures?.[leg] ?? []).flatMap(({ insuresData }) => insuresData)
    return [
      ...(summaries.length > 1 ? [{ name: `${leg ? '返程' : '去程'}合计`, segment: true }] : []),
      { name: '票价', value: price },
      { name: '税费', value: taxFee },
      { name: '管理费', value: serviceFee + agentServiceFee },
      ...insurances.map(({ name = '', salePrice, count }) => ({
        name,
        value: Number(salePrice),
        parts: count,
      })),
    ]
  })
}
