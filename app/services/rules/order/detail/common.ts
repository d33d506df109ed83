/** What the views of all kinds of items share. */
import { isAgainstPolicy, type JourneyPassenger } from '@/core/records/journey'
import { formatDateYmd, shanghai, weekdayName } from '@/data'

/** Which page shows the journey. */
export interface Mark {
  /** The order's own detail, where numbers can be uncovered and copied. */
  hooksOrder?: boolean
  /** The approver's detail, where names are masked. */
  hooksApproval?: boolean
  /** The pay page, which reads a flight's directions and a hotel's policy from other fields. */
  hooksPay?: boolean
}

export interface Policy {
  contrPolicy: boolean
  contrContent?: string
  contrReason?: string
  policyPrice?: number | string
}

/** Of a flight or a train. */
export function policyOf(item: Omit<Policy, 'contrPolicy'> & { contrPolicy?: string }): Policy {
  const { contrContent, contrReason, policyPrice } = item
  return { contrPolicy: isAgainstPolicy(item), contrContent, contrReason, policyPrice }
}

/** A line of a list of facts. One whose value is `false` or missing is left out. */
export type Fact = [label: string, value: string | false | undefined, state?: string]

/** The empty text for a moment that is missing. */
export const timeText = (moment: number | string | undefined, pattern: string) =>
  moment ? shanghai(Number(moment) || moment).format(pattern) : ''

/** "2026-01-05 周一" */
export const dayText = (moment?: number) => (moment ? `${formatDateYmd(moment)} ${weekdayName(moment)}` : '')

/** "等3人" after names that take more than a line. */
export function namesSuffix(people: JourneyPassenger[]) {
  const length = people.reduce((sum, { psgName = '' }) => sum + psgName.length + 1, 0)
  return length > 23 ? `等${people.length}人` : ''
}
