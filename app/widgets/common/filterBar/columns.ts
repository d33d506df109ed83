/** Columns whose options know which rows they let through, and what the bar's state makes of a list. */
import { unique } from '@/data'
import type { FilterColumn, FilterSortState } from './state'

export interface RowOption<Row> {
  text: string
  value?: string
  keeps: (row: Row) => boolean
}

/** "不限", then each of the options once. */
export const column = <Row>(text: string, options: RowOption<Row>[]): FilterColumn<RowOption<Row>> => ({
  text,
  children: [
    { text: '不限', keeps: () => true },
    ...options.filter((option, i) => options.findIndex((other) => other.text === option.text) === i),
  ],
})

const hours = ['00:00', '06:00', '12:00', '18:00', '24:00']

/** The four quarters of a day, each with both its ends; `timeOf` gives a row's "HH:mm". */
export const hourColumn = <Row>(text: string, timeOf: (row: Row) => string) =>
  column<Row>(
    text,
    hours.slice(1).map((end, i) => ({
      text: `${hours[i]} - ${end}`,
      keeps: (row) => hours[i] <= timeOf(row) && timeOf(row) <= end,
    })),
  )

/** Narrows column by column, gathering rows in the order in which the options were chosen; then sorts, stably. */
export function arrangeRows<Row>(
  rows: Row[],
  { options, fromEarlyToLate, fromLowToHight }: FilterSortState<RowOption<Row>>,
  keys: Record<'departure' | 'price', (row: Row) => number>,
) {
  const keyOf = fromEarlyToLate ? keys.departure : keys.price
  const sign = (fromEarlyToLate ?? fromLowToHight) === '2' ? -1 : 1
  return (options ?? [])
    .reduce((left, chosen) => unique(chosen.flatMap(({ keeps }) => left.filter(keeps))), rows)
    .map((row) => ({ row, key: keyOf(row) }))
    .sort((a, b) => sign * (a.key - b.key))
    .map(({ row }) => row)
}
