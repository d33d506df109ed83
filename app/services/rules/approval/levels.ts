/** The approvers of a rule, level by level. */
import type { Approver, ApvRule } from '@/core/records/person'
import { unique } from '@/data/values'

export interface ApprovalLevel {
  level: string
  apverList: Approver[]
}

/** The levels stand in the order in which the list first names them. Read as numbers, "01" and "1" are one. */
export const groupByLevel = (
  approvers: Approver[],
  levelOf = ({ apverLevel }: Approver): unknown => apverLevel,
): ApprovalLevel[] =>
  unique(approvers.map((one) => String(levelOf(one)))).map((level) => ({
    level,
    apverList: approvers.filter((one) => String(levelOf(one)) === level),
  }))

/** By this rule the applicant names the approvers of all levels, and no approver names the next. */
export const namesAllLevels = (rule?: ApvRule) => rule?.chooseApverMode === '1'

/** An urgent application names all its approvers at once, whatever the rule says. */
export const choosesEachLevel = (rule: ApvRule | undefined, isUrgent: boolean) =>
  isUrgent || namesAllLevels(rule)

export const choosesFirstLevel = (rule?: ApvRule) => rule?.chooseApverMode === '0'

/** The levels on which the applicant chooses; none under a rule without a mode. */
export function approvalLevels(rule: ApvRule | undefined, isUrgent = false) {
  const all = groupByLevel(rule?.apverVOList ?? [])
  if (choosesEachLevel(rule, isUrgent)) return all
  return choosesFirstLevel(rule) ? all.filter(({ level }) => level === '1') : []
}
