/** Who is asked to approve a journey. */
import type { JourneyVO } from '@/core/records/journey'
import type { Approver, ApvRule } from '@/core/records/person'
import type { JourneyCache } from '@/services/pay'
import { choosesEachLevel, groupByLevel } from '../approval/levels'

const levelOf = ({ apverLevel }: Approver) => Number(apverLevel)
const highestLevelOf = ({ jourHighestApvLevel }: JourneyVO) => Number(jourHighestApvLevel) || 0

/** The journey's highest level decides who is offered. */
function offeredApprovers({ apverVOList }: ApvRule, journey: JourneyVO) {
  return (apverVOList ?? []).filter((one) => highestLevelOf(journey) > 1 || levelOf(one) === 1)
}

export const isIncomplete = (rule: ApvRule, journey: JourneyVO) =>
  !offeredApprovers(rule, journey).length || !highestLevelOf(journey) || !rule.chooseApverMode

/** The candidates of each level that the traveller chooses for: all levels, or only the lowest. */
export function candidatesByLevel(rule: ApvRule, journey: JourneyVO, isUrgent: boolean) {
  const offered = offeredApprovers(rule, journey).filter((one) => levelOf(one) >= 1)
  offered.sort((one, other) => levelOf(one) - levelOf(other))
  const levels = groupByLevel(offered, levelOf).map(({ apverList }) => apverList)
  return choosesEachLevel(rule, isUrgent) ? levels : levels.slice(0, 1)
}

/** One for each level: who has been chosen before, as long as the journey still offers him, else the first. */
export const chosenOf = (levels: Approver[][], before: Approver[]) =>
  levels.map(
    (candidates, place) =>
      candidates.find(({ apverParId }) => apverParId === before[place]?.apverParId) ?? candidates[0],
  )

export const approverIds = (chosen: Approver[]) =>
  chosen.flatMap(({ apverParId }) => apverParId || []).join(',')

/**
 * The approvers of an earlier attempt to pay, in the order of their levels; none when it named none. Nothing when the
 * record no longer fits the journey's rule.
 */
export function approversOfCache(cache: JourneyCache, { apverVOList }: ApvRule, journey: JourneyVO) {
  if (!cache.costCenterInfo) return undefined
  if (!cache.selectedApvers) return []
  const ids = String(cache.selectedApvers).split(',')
  const known = ids.flatMap((id) => apverVOList?.find(({ apverParId }) => String(apverParId) === id) ?? [])
  return known.length === ids.length && ids.length === highestLevelOf(journey) ? known : undefined
}
