/** The texts of approval forms that their lists and their pages share. */
import { displayCityNames, shanghai, weekdayName } from '@/data'
import type { ApprovalFormDetail } from '@/services/approval'
import type { MarlundForm } from '@/services/marlund'

export const formTitle = (form: ApprovalFormDetail) =>
  `出差单号：${form.externalApprovalNumber || form.approvalBasicInfoId || ''}`

/** "2026-01-05 08:00（周一）" */
export const momentText = (time?: string | number | null) =>
  time ? `${shanghai(time).format('YYYY-MM-DD HH:mm')}（${weekdayName(time)}）` : ''

/** The start and the end, each on a line of its own. */
export const tripTimeText = ({ journeyStartTime, journeyEndTime }: ApprovalFormDetail) =>
  [journeyStartTime, journeyEndTime].map(momentText).join('\n').trim()

/** The names of an item's travellers. */
export const splitNames = (names?: string | null) =>
  (names ?? '')
    .split(',')
    .map((name) => name.trim())
    .filter(Boolean)

/** Of more than three travellers the rest is only counted. */
export function passengerNamesText(names: (string | null | undefined)[]) {
  const first = names.slice(0, 3).join('，')
  return names.length > 3 ? `${first}  (等${names.length}人)` : first
}

/** "北京 - 上海" */
export function marlundRouteText(form: MarlundForm) {
  const { departureCityName, arrivalCityName } = displayCityNames(form)
  return [departureCityName, arrivalCityName].filter(Boolean).join(' - ')
}
