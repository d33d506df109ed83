import dayjs from 'dayjs'

export type Day = string | Date

export const dayText = (day?: Day) => dayjs(day).format('YYYY-MM-DD')

const monthDayList = (month: dayjs.Dayjs) =>
  Array.from({ length: month.daysInMonth() }, (_, i) => ({
    text: i + 1,
    dateInfo: month.format('YYYY-MM-') + `${i + 1}`.padStart(2, '0'),
  }))

/** The months to show from `min` to `max`: each with its days, and the weekday number of the first. */
export function monthBlocks(min: Day, max: Day) {
  const first = dayjs(min).startOf('month')
  const count = Math.ceil(dayjs(max).diff(min, 'month', true)) + 1
  return Array.from({ length: Math.max(0, count) }, (_, i) => {
    const month = first.add(i, 'month')
    return { title: month.format('YYYY年 M月'), weekday: month.day(), days: monthDayList(month) }
  })
}
