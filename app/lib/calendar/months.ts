import dayjs from 'dayjs'

export type Day = string | Date

export const dayText = (day?: Day) => dayjs(day).format('YYYY-MM-DD')

/** The months to show from `min` to `max`: each with its days as texts, and the weekday number of the first. */
export function monthBlocks(min: Day, max: Day) {
  const first = dayjs(min).startOf('month')
  const count = Math.ceil(dayjs(max).diff(min, 'month', true)) + 1
  return Array.from({ length: Math.max(0, count) }, (_, i) => {
    const month = first.add(i, 'month')
    const days = Array.from({ length: month.daysInMonth() }, (__, day) => `${day + 1}`.padStart(2, '0'))
    return {
      title: month.format('YYYY年 M月'),
      weekday: month.day(),
      days: days.map((day) => month.format('YYYY-MM-') + day),
    }
  })
}
