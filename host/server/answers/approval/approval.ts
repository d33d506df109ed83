/*
 * Takes journeys through approval, for signed-in approvers and for those who come by a link. The
 * former go through `decide`, which compares the decision with the session's user; the latter
 * through `decideByLink`, where `openLink` turns a token into a journey and its approver. Both end
 * in `decideJourney`. The remaining handlers submit, recall and list journeys or show what a link
 * leads to.
 */
import { openLink } from '../../world/approval/approvalLinks'
import {
  checkIsOwn,
  decideJourney,
  stepToDecide,
  waitingStep,
  type ApproverTab,
  type Decision,
} from '../../world/approval/approvals'
import { approversOfRule, findApvRule } from '../../world/company'
import type { Journey } from '../../world/order/journeyRecord'
import { findJourney, moveJourney } from '../../world/order/journeys'
import { checkPayPwd, keepForm, sendToApprovers, type ApprovalForm } from '../../world/order/submissions'
import type { World } from '../../world/world'
import { page, type Answers, type Session } from '../answer'

type JourneyDecision = Decision & { journeyNo: number }

/** One decision or a batch, of which all are taken or none. */
const decide =
  (passed: boolean) =>
  (sent: JourneyDecision | JourneyDecision[], world: World, { user }: Required<Session>) => {
    // Journeys are looked up for the whole batch first, so an unknown number can stop it before
    // anything is decided.
    const decisions = [sent]
      .flat()
      .map((decision) => [findJourney(world, decision.journeyNo), decision] as const)
    // A pass for checks alone: the result of `stepToDecide` is dropped, and what counts is that it
    // may throw. Merged with the loop below, a refusal at the third decision would leave two
    // already taken.
    for (const [journey, decision] of decisions) {
      checkIsOwn(decision, user)
      stepToDecide(journey, decision)
    }
    for (const [journey, decision] of decisions) decideJourney(world, journey, passed, decision)
  }

const decideByLink = (passed: boolean) => (decision: Decision & { token: string }, world: World) => {
  const { journey, apverParId } = openLink(world, decision.token)
  // `curApvParId` stands after the spread, so the link's approver replaces whatever id the request
  // sent.
  decideJourney(world, journey, passed, { ...decision, curApvParId: apverParId })
}

function standsOn(journey: Journey, { apverParIdEq, approvalStateEq }: ApproverTab) {
  // Tab 0, or none, holds the journeys that wait for this approver.
  if (!approvalStateEq) return waitingStep(journey, apverParIdEq)
  // Tab 2 shows what the approver passed, and other tabs what was rejected: 2 looks for steps with
  // `toState` "1", 3 for "2".
  const decided = approvalStateEq === 2 ? '1' : '2'
  return journey.apvHistoryVOList.some(
    ({ apverParId, toState }) => apverParId === Number(apverParIdEq) && toState === decided,
  )
}

export const approval: Answers = {
  approvalSubmit(form: ApprovalForm, world, { user }) {
    const journey = findJourney(world, form.journeyNo!)
    // Has to precede `sendToApprovers`; a wrong password must not leave a journey already sent.
    checkPayPwd(world, journey, user, form.payPwd)
    sendToApprovers(world, journey, form)
    keepForm(world, journey, form)
  },

  approvalBack({ journeyNo }: { journeyNo: number }, world) {
    // Empties the history, so earlier decisions no longer put the journey on the tabs of decided
    // ones.
    moveJourney(findJourney(world, journeyNo), 'recall').apvHistoryVOList = []
  },

  approvalPass: decide(true),
  approvalReject: decide(false),
  batchApprovalPass: decide(true),
  batchApprovalReject: decide(false),

  queryApvJourneyPagedResult({ bookerName = '', ...tab }: ApproverTab & { bookerName?: string }, world) {
    // `standsOn` and the booker's name both have to fit; the name may match in part and is
    // case-sensitive.
    const listed = world.journeys.filter(
      (journey) => standsOn(journey, tab) && String(journey.bookerName).includes(bookerName),
    )
    // `tab` also carries the page number and size, which `page` reads from it.
    return page(listed, tab)
  },

  queryJourDetailWithApvHisByNoSms: (token: string, world) => openLink(world, token).journey,
  // The rule is found through the link's journey, so the client needs no rule id.
  queryApvRuleByIdSms: (token: string, world) => findApvRule(openLink(world, token).journey.apvruleId),
  queryApverListSms: (token: string, world) =>
    page(approversOfRule(openLink(world, token).journey.apvruleId), {}),
  /** Who rejects by a link has to say why. */
  queryCorpPrefWhenMsgApv(token: string, world) {
    // Opened just for the check of the token; the answer is the same for each valid link.
    openLink(world, token)
    return { apvOpinion: '2' }
  },
  approvalPassSms: decideByLink(true),
  approvalRejectSms: decideByLink(false),
}
