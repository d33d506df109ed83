import dayjs from 'dayjs'
import { dayText, type Day } from '../calendar/months'

const side = 7

/** Fifteen days around `day`: it stands in the middle unless the range begins or ends within a week of it. */
export function daysAround(day: string, min: Day, max: Day): string[] {
  const room = (days: number) => Math.min(Math.max(days, 0), side)
  const [before, after] = [room(dayjs(day).diff(min, 'day')), room(dayjs(max).diff(day, 'day'))]
  const start = before < side ? before : 2 * side - after
  return Array.from({ length: 2 * side + 1 }, (_, i) =>
    dayText(
      dayjs(day)
        .add(i - start, 'day')
        .toDate(),
    ),
  )
}
