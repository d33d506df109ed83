import type { Approver, ApvRule } from '@/core/records/person'
import { unique } from '@/data'

export interface Level {
  level: string
  approvers: Approver[]
  /** The row of the chosen approver. */
  chosen: number
}

/** The levels for which the applicant names an approver: by the rule's mode the first alone, or all of them. */
export function levelsOf({ chooseApverMode, apverVOList }: ApvRule): Level[] {
  const all = apverVOList ?? []
  const levelOf = ({ apverLevel }: Approver) => String(apverLevel)
  const offered: Record<string, string[] | undefined> = { '0': ['1'], '1': unique(all.map(levelOf)) }
  return (offered[chooseApverMode ?? ''] ?? []).map((level) => ({
    level,
    approvers: all.filter((approver) => levelOf(approver) === level),
    chosen: 0,
  }))
}

export const selectedApvers = (levels: Level[]) =>
  levels.flatMap(({ approvers, chosen }) => approvers[chosen]?.apverParId ?? []).join(',')
