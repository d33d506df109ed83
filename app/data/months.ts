import { formatDateYmd } from './dates'

export interface MonthGroup<Row> {
  /** "YYYY-MM"; empty for the rows that have no time. */
  month: string
  rows: Row[]
}

/** The rows under their months in Asia/Shanghai. Months stand as they are first met, and rows keep their order. */
export function groupByMonth<Row>(
  rows: readonly Row[],
  timeOf: (row: Row) => number | string | null | undefined,
): MonthGroup<Row>[] {
  const groups = new Map<string, MonthGroup<Row>>()
  for (const row of rows) {
    const month = formatDateYmd(timeOf(row))?.slice(0, 7) ?? ''
    const group = groups.get(month) ?? { month, rows: [] }
    group.rows.push(row)
    groups.set(month, group)
  }
  return [...groups.values()]
}

export const newestMonthFirst = <Row>(groups: readonly MonthGroup<Row>[]) =>
  [...groups].sort((first, second) => second.month.localeCompare(first.month))
