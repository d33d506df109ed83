import type { ApvRule, Approver } from '@/core/records/person'

/** What the approver choice adds to an application. */
export interface ApproverChoice {
  /** "0" as usual, "1" urgent. */
  approvalUrgency: '0' | '1'
  /** Person ids joined by ",". */
  selectedApvers: string
}

export interface ApprovalLevel {
  level: string
  apverList: Approver[]
}

/** The levels on which the applicant chooses. An urgent application names all its approvers at once. */
export function approvalLevels(rule: ApvRule | undefined, isUrgent: boolean): ApprovalLevel[] {
  const approvers = rule?.apverVOList ?? []
  const all = [...new Set(approvers.map(({ apverLevel }) => String(apverLevel)))].map((level) => ({
    level,
    apverList: approvers.filter(({ apverLevel }) => String(apverLevel) === level),
  }))
  if (isUrgent || rule?.chooseApverMode === '1') return all
  return rule?.chooseApverMode === '0' ? all.filter(({ level }) => level === '1') : []
}

/** The first of a level until a name is picked. Namesakes can't be told apart, so they are chosen together. */
export const chosenApprovers = ({ apverList }: ApprovalLevel, name?: string) =>
  name === undefined ? apverList.slice(0, 1) : apverList.filter(({ apverName }) => apverName === name)
