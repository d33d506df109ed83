/** What the charts page shows of a summary, and of which side. */
import { agents, chartKeys, ownCompany, type Summary } from './records'

export const sides = [
  { code: ownCompany, label: 'Korhalt' },
  { code: agents, label: '代理' },
]

const metrics = [
  ['航段量', 'segment'],
  ['日活量', 'dailyActive'],
  ['酒店间夜量', 'hotelRoomNight'],
  ['商城访问量', 'mallVisits'],
  ['保险量', 'insurance'],
  ['贵宾室访问量', 'loungeVisits'],
  ['火车票票量', 'trainTickets'],
  ['用车量', 'vehicleUsage'],
] as const

const buildMetricList = (summary: Summary) =>
  metrics.map(([name, figure], index) => ({
    id: index + 1,
    name,
    value: summary[`${figure}Number`],
    percent: summary[`${figure}GrowthRate`],
  }))

// The platform's own company has no figures for trains and cars.
export const metricsOf = (summary: Summary, side: string) =>
  buildMetricList(summary).filter(({ id }) => side !== ownCompany || id <= 6)

export const chartKeysOf = (side: string) =>
  chartKeys.filter((key) => side !== ownCompany || (key !== 'train' && key !== 'car'))

export function growthOf(rate?: string | null) {
  if (!rate) return { text: '' }
  if (rate.includes('-')) return { text: rate.replace('-', '- '), trend: 'falls' }
  return { text: `+ ${rate}`, trend: 'rises' }
}
