/** A journey's way through its approvers, level by level, and what all kinds of approval share. */
import { Refusal } from '../../refusal'
import { approversOfRule } from '../company'
import type { Journey } from '../order/journeyRecord'
import { moveJourney, noteApproval } from '../order/journeys'
import type { User } from '../account/users'
import type { World } from '../world'

export interface Decision {
  curApvParId: number | string
  nextApvParId?: number | string
  apvComm?: string
}

export interface ApproverTab {
  apverParIdEq: number | string
  /** 0 pending, 2 passed, 3 rejected. */
  approvalStateEq: number
  currentPage?: number
  numPerPage?: number
}

/** For the steps of applications and travel orders, which wait in state "1". */
export const isOnTab = (step: { apverParId?: unknown; apvState?: string }, tab: ApproverTab) =>
  step.apverParId === Number(tab.apverParIdEq) && Number(step.apvState) === (tab.approvalStateEq || 1)

const notApprover = () => new Refusal('BIZ_APV_NOT_APPROVER', '您不是当前审批人')

/** Nobody decides in another's name. */
export function checkIsOwn({ curApvParId }: Decision, user: User) {
  if (Number(curApvParId) !== user.parId) throw notApprover()
}

/** Whom the approver below has named, else whom the applicant has, else the rule's first. */
export function askApprover(world: World, journey: Journey, level: number, named?: number | string) {
  const [first] = approversOfRule(journey.apvruleId, level)
  journey.apvLevel = String(level)
  noteApproval(world, journey, Number(named) || journey.chosenApvers?.[level - 1] || first?.apverParId)
}

/** An urgent journey may be booked while its approval runs. */
const isInApproval = ({ jourState, approvalUrgency }: Journey) =>
  jourState === '2' || (approvalUrgency === '1' && ['5', '6'].includes(jourState))

export const waitingStep = (journey: Journey, parId: number | string) =>
  journey.apvHistoryVOList.find(
    ({ toState, apverParId }) => isInApproval(journey) && toState === '0' && apverParId === Number(parId),
  )

export function stepToDecide(journey: Journey, { curApvParId }: Decision) {
  const step = waitingStep(journey, curApvParId)
  if (!step) throw notApprover()
  return step
}

/** Below the highest level a pass hands the journey on. */
export function decideJourney(world: World, journey: Journey, passed: boolean, decision: Decision) {
  const step = stepToDecide(journey, decision)
  const level = Number(step.apverLevel)
  Object.assign(step, {
    toState: passed ? '1' : '2',
    apvComm: decision.apvComm ?? '',
    createTime: Date.now(),
  })
  if (passed && level < Number(journey.jourHighestApvLevel)) {
    askApprover(world, journey, level + 1, decision.nextApvParId)
  } else if (journey.jourState === '2') {
    moveJourney(journey, passed ? 'pass' : 'reject')
    const isOnAccount = journey.airItemPayStatus === 'n'
    if (passed && isOnAccount && journey.submitDirectly === '1') moveJourney(journey, 'submit')
  }
}
