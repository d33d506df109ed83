/** The x axis of each period, in the device's own time. */
import dayjs, { type Dayjs } from 'dayjs'

export interface Axis {
  labels: string[]
  /** The place of the label that a moment counts for; -1 for none. */
  placeOf(moment: Dayjs): number
  /** Whether the entries of one label add up. Otherwise the later one replaces the earlier. */
  adds: boolean
}

/** From `count` down to 1. */
const countDown = (count: number) => Array.from({ length: count }, (_, index) => count - index)

function axisOf(moments: Dayjs[], pattern: string, adds: boolean): Axis {
  const labels = moments.map((moment) => moment.format(pattern))
  return { labels, adds, placeOf: (moment) => labels.indexOf(moment.format(pattern)) }
}

function daysBefore(today: Dayjs, count: number) {
  const days = countDown(count).map((back) => today.subtract(back, 'day'))
  return axisOf(days, 'MM-DD', false)
}

/** The first days of so many months, the current one last. */
const monthsUpTo = (today: Dayjs, count: number) =>
  countDown(count).map((back) => today.startOf('month').subtract(back - 1, 'month'))

/** Each month is cut into pairs of days by itself, so its last span may be a single day. */
function twoDaySpans(today: Dayjs): Axis {
  const spans = monthsUpTo(today, 3).flatMap((month) => {
    const lastDay = month.isSame(today, 'month') ? today.date() - 1 : month.daysInMonth()
    return Array.from({ length: Math.ceil(lastDay / 2) }, (_, index) => ({
      first: month.date(2 * index + 1),
      last: month.date(Math.min(2 * index + 2, lastDay)),
    }))
  })
  return {
    labels: spans.map(({ first, last }) =>
      first.isSame(last) ? first.format('MM-DD') : `${first.format('MM-DD')}~${last.format('MM-DD')}`,
    ),
    placeOf: (moment) =>
      spans.findIndex(({ first, last }) => moment.isSame(first, 'day') || moment.isSame(last, 'day')),
    adds: true,
  }
}

/** A period's place, as a text, is its `dimension`. */
const periods: { tab: string; axis(today: Dayjs): Axis }[] = [
  { tab: '近1周', axis: (today) => daysBefore(today, 7) },
  { tab: '近1月', axis: (today) => daysBefore(today, today.diff(today.subtract(1, 'month'), 'day')) },
  { tab: '近3月', axis: twoDaySpans },
  { tab: '近半年', axis: (today) => axisOf(monthsUpTo(today, 6), 'YYYY-MM', true) },
  { tab: '近1年', axis: (today) => axisOf(monthsUpTo(today, 12), 'YYYY-MM', true) },
]

export const periodTabs = periods.map(({ tab }) => tab)

/** Only the texts "0" to "4" have an axis. */
export const periodAxis = (dimension: string) =>
  periods.find((_, place) => String(place) === dimension)?.axis(dayjs().startOf('day'))
