import dayjs from 'dayjs'

export type Day = string | Date

export const dayText = (day?: Day) => dayjs(day).format('YYYY-MM-DD')

/** The months to show from `min` to `max`, each with its days as texts and the weekday number of the first. */
export function monthBlocks(min: Day, max: Day) {
  const first = dayjs(min).startOf('month')
  const count = Math.ceil(dayjs(max).diff(min, 'month', true)) + 1
  return Array.from({ length: Math.max(0, count) }, (_, i) => {
    const month = first.add(i, 'month')
    return {
      year: month.year(),
      month: month.month() + 1,
      weekday: month.day(),
      days: Array.from({ length: month.daysInMonth() }, (__, day) =>
        month.date(day + 1).format('YYYY-MM-DD'),
      ),
    }
  })
}
