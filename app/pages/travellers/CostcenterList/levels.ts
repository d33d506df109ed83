import type { CostCenter } from '@/core/records/person'

/** One list for each level, from the company down: the way to the cost centre, itself, and what lies below it. */
export function levelsAround(center: CostCenter, centers: CostCenter[]): CostCenter[][] {
  const { costCenterName = '', depLevel = 0 } = center
  const steps = costCenterName.split('/')
  const way = Array.from({ length: depLevel }, (_, level) => steps.slice(0, level + 1).join('/'))
  return [
    ...way.map((name, level) =>
      centers.filter((other) => other.depLevel === level && other.costCenterName === name),
    ),
    [center],
    centers.filter(
      (other) => other.depLevel === depLevel + 1 && other.costCenterName?.startsWith(costCenterName),
    ),
  ]
}
