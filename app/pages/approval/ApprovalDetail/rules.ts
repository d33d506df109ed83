import { useLoginStore } from '@/core'
import {
  isSentUrgently,
  JourState,
  type ApvStep,
  type JourneyPassenger,
  type JourneyVO,
} from '@/core/records/journey'
import type { ApvRule } from '@/core/records/person'
import type { CorpPref, UserVO } from '@/core/records/user'
import { setupTotalPrice } from '@/services/rules/order/fees'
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

const isWaiting = ({ toState }: ApvStep) => String(toState) === '0'

export const ownWaitingStep = ({ apvHistoryVOList = [] }: JourneyVO) =>
  apvHistoryVOList.find(
    (step) => isWaiting(step) && Number(step.apverParId) === Number(useLoginStore().userVO.parId),
  )

/** Whether the signed-in user is offered the decisions. Anybody is, on a journey in approval that has no history. */
export function needApv(journey: JourneyVO) {
  const { jourState = '', apvHistoryVOList } = journey
  if (jourState === JourState.inApproval && !apvHistoryVOList?.length) return true
  return decidableStates.includes(jourState) && Boolean(ownWaitingStep(journey))
}

const waits = ({ apvHistoryVOList = [] }: JourneyVO) => apvHistoryVOList.some(isWaiting)

/** Whether the journey still waits at the level at which it was shown. Who waits there, only the server knows. */
export const waitsAsShown = (now: JourneyVO, shown: JourneyVO) =>
  whole(now.apvLevel) === whole(shown.apvLevel) && (waits(now) || !waits(shown))

/** Of items and fees, at any depth. */
const agreedFields = [
  ['segmentVOList', 'listODAirItemVO', 'marketAirline', 'marketFltNo', 'takeoffTime', 'cabinCode'],
  ['takeoffStn', 'arriveStn'],
  ['trainSegmentVOList', 'trainCode', 'fromStation', 'arriveStation', 'fromTime', 'seatType'],
  ['hotelName', 'roomType', 'roomCount', 'checkinDate', 'checkoutDate'],
  ['passengerVOList', 'name', 'value', 'count'],
].flat()

const namesOf = (people: (JourneyPassenger & { name?: string })[] = []) =>
  people.map(({ psgName, name, hostName }) => psgName || name || hostName).sort()

/**
 * The level, items and fees that a pass agrees to, as a text to compare. A booking's state, seats and ticket prices come
 * by themselves, and the server's lists have no fixed order.
 */
export function agreedTo(journey: JourneyVO, user: UserVO) {
  const { apvLevel, airItemVOList = [], trainItemVOList = [], hotelItemVOList = [] } = journey
  const items = [...airItemVOList, ...trainItemVOList, ...hotelItemVOList]
  const fees = setupTotalPrice(journey, user).totalPriceDetail.flatMap(({ fee }) => fee)
  return [
    whole(apvLevel),
    ...items.map((item) => ({ ...item, passengerVOList: namesOf(item.passengerVOList) })),
    ...fees.filter(({ name }) => name !== '出票成功价'),
  ]
    .map((part) => JSON.stringify(part, agreedFields))
    .sort()
    .join()
}

/** By the company's `apvOpinion`. */
const compulsoryReasons: Record<number, Decision[]> = { 1: ['通过'], 2: ['拒绝'], 3: ['通过', '拒绝'] }

export const needsReason = (decision: Decision, preferences?: CorpPref) =>
  compulsoryReasons[whole(preferences?.apvOpinion)]?.includes(decision)

/** An urgent journey is booked while its approval runs. */
export const canBePassed = (journey: JourneyVO) =>
  journey.jourState === JourState.inApproval || isSentUrgently(journey)

const hasLevelAbove = ({ apvLevel, jourHighestApvLevel }: JourneyVO) =>
  Boolean(apvLevel) && whole(apvLevel) < whole(jourHighestApvLevel)

/** In mode "1" the applicant has named the approvers of all levels. */
export const hasLevelToChoose = (journey: JourneyVO, rule?: ApvRule) =>
  whole(rule?.chooseApverMode) !== 1 && hasLevelAbove(journey)

/** The journey as it is after a decision that isn't read back from the server. */
export function asDecided(journey: JourneyVO, decision: Decision): JourneyVO {
  const isPassed = decision === '通过'
  const toState = isPassed ? '1' : '2'
  const staysInState = journey.jourState !== JourState.inApproval || (isPassed && hasLevelAbove(journey))
  const decided = isPassed ? JourState.approved : JourState.rejected
  return {
    ...journey,
    jourState: staysInState ? journey.jourState : decided,
    apvHistoryVOList: journey.apvHistoryVOList?.map((step, place, steps) =>
      place === steps.length - 1 ? { ...step, toState } : step,
    ),
  }
}
