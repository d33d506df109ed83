import { useLoginStore } from '@/core'
import { isSentUrgently, JourState, type JourneyVO } from '@/core/records/journey'
import type { ApvRule } from '@/core/records/person'
import type { CorpPref } from '@/core/records/user'
import { whole, type Decision } from '../deciding/decisions'

const decidableStates = [
  JourState.planned,
  JourState.inApproval,
  JourState.approved,
  JourState.rejected,
  JourState.beingBooked,
  JourState.booked,
  JourState.beingCancelled,
]

export const ownWaitingStep = ({ apvHistoryVOList = [] }: JourneyVO) =>
  apvHistoryVOList.find(
    ({ toState, apverParId }) =>
      String(toState) === '0' && Number(apverParId) === Number(useLoginStore().userVO.parId),
  )

/** Whether the signed-in user is offered the decisions. Anybody is, on a journey in approval that has no history. */
export function needApv(journey: JourneyVO) {
  const { jourState = '', apvHistoryVOList } = journey
  if (jourState === JourState.inApproval && !apvHistoryVOList?.length) return true
  return decidableStates.includes(jourState) && Boolean(ownWaitingStep(journey))
}

/** By the company's `apvOpinion`. */
const compulsoryReasons: Record<number, Decision[]> = { 1: ['通过'], 2: ['拒绝'], 3: ['通过', '拒绝'] }

export const needsReason = (decision: Decision, preferences?: CorpPref) =>
  compulsoryReasons[whole(preferences?.apvOpinion)]?.includes(decision)

/** An urgent journey is booked while its approval runs. */
export const canBePassed = (journey: JourneyVO) =>
  journey.jourState === JourState.inApproval || isSentUrgently(journey)

/** In mode "1" the applicant has named the approvers of all levels. */
export const hasLevelToChoose = ({ apvLevel, jourHighestApvLevel }: JourneyVO, rule?: ApvRule) =>
  whole(rule?.chooseApverMode) !== 1 && Boolean(apvLevel) && whole(apvLevel) < whole(jourHighestApvLevel)

/** The journey as it is after a decision that isn't read back from the server. */
export function withLastStepDecided(journey: JourneyVO, decision: Decision): JourneyVO {
  const toState = decision === '通过' ? '1' : '2'
  return {
    ...journey,
    apvHistoryVOList: journey.apvHistoryVOList?.map((step, place, steps) =>
      place === steps.length - 1 ? { ...step, toState } : step,
    ),
  }
}
