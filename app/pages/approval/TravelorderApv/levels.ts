import type { ApvRule } from '@/core/records/person'
import { approvalLevels, choosesFirstLevel, type ApprovalLevel } from '@/services/rules/approval/levels'

export interface Level extends ApprovalLevel {
  /** The row of the chosen approver. */
  chosen: number
}

/** Where the first level alone is chosen, it has its row even with nobody on it. */
export function levelsOf(rule: ApvRule): Level[] {
  const levels = approvalLevels(rule)
  if (!levels.length && choosesFirstLevel(rule)) levels.push({ level: '1', apverList: [] })
  return levels.map((level) => ({ ...level, chosen: 0 }))
}

export const selectedApvers = (levels: Level[]) =>
  levels.flatMap(({ apverList, chosen }) => apverList[chosen]?.apverParId ?? []).join(',')
