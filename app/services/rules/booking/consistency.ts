/** Whether the travellers of a booking go together, and whether a journey keeps to the policy. */
import type { BookingPassenger } from '@/core/records/passenger'
import { isExemptUser, useLoginStore } from '@/core/stores/login'
import { isAgainstPolicy, type JourneyVO } from '@/core/records/journey'

/** Whether all travellers are charged to the user's own cost centre. */
export function isSameCostCenterAsUser(travellers?: BookingPassenger[]) {
  if (!Array.isArray(travellers)) return false
  const { costCenter, costCenterType } = useLoginStore().userVO.parInfo ?? {}
  return (
    isExemptUser() ||
    travellers.every(
      (traveller) =>
        (traveller.costCenter ?? '') === (costCenter ?? '') &&
        (!traveller.costCenterType || !costCenterType || traveller.costCenterType === costCenterType),
    )
  )
}

const termsOf = ({ costCenter, costCenterType, apvrule, travelProxy }: BookingPassenger) =>
  [costCenter, costCenterType, apvrule?.apvRuleId, travelProxy?.travelPolicyId].join('|')

/** Whether all travellers share cost centre, approval rule and travel policy. */
export function isConsistentCostCenter(travellers?: BookingPassenger[]) {
  if (!Array.isArray(travellers)) return false
  return isExemptUser() || new Set(travellers.map(termsOf)).size <= 1
}

export function isJourneyAgainstPolicy({
  airItemVOList,
  trainItemVOList,
  carItemVOList,
  hotelItemVOList,
}: JourneyVO) {
  const items = [airItemVOList, trainItemVOList, carItemVOList].flatMap((list) => list ?? [])
  return (
    items.some(isAgainstPolicy) ||
    // A hotel says the opposite: whether it is allowed.
    (hotelItemVOList ?? []).some(({ isDenyTravelPolicy }) => isDenyTravelPolicy === '0')
  )
}
