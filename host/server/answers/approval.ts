/*
 * Takes journeys through approval: submitting, recalling, deciding and listing them for an
 * approver. Decisions, single or in a batch, go through `decide`, which moves the journey and then
 * records who decided. Handlers work on the journeys in `world`, so the list reflects a decision
 * at once.
 */
import { findJourney, moveJourney, noteApproval } from '../world/journeys'
import { checkPayPwd, keepForm, sendToApprovers, type ApprovalForm } from '../world/submissions'
import type { World } from '../world/world'
import { page, type Answers } from './answer'

interface Decision {
  journeyNo: number
  curApvParId: number | string
  apvComm?: string
}

function decide(world: World, passed: boolean, { journeyNo, curApvParId, apvComm }: Decision) {
  const journey = moveJourney(findJourney(world, journeyNo), passed ? 'pass' : 'reject')
  noteApproval(world, journey, Number(curApvParId), apvComm, passed)
}

/** The state codes of the approver's tabs, and the journey states they show. */
const tabs: Record<number, string> = { 0: '2', 2: '356', 3: '4' }

export const approval: Answers = {
  approvalSubmit(form: ApprovalForm, world, { user }) {
    const journey = findJourney(world, form.journeyNo!)
    // Comes before the journey is sent. Its result isn't used, so it can stop the submission just
    // by throwing.
    checkPayPwd(world, journey, user, form.payPwd)
    sendToApprovers(world, journey, form)
    keepForm(world, journey, form)
  },

  approvalBack({ journeyNo }: { journeyNo: number }, world) {
    // A recalled journey loses its history and so leaves the approvers' tabs.
    moveJourney(findJourney(world, journeyNo), 'recall').apvHistoryVOList = []
  },

  approvalPass: (decision: Decision, world) => decide(world, true, decision),
  approvalReject: (decision: Decision, world) => decide(world, false, decision),
  // Taken one after another: if one throws, those before it stay decided.
  batchApprovalPass: (decisions: Decision[], world) => decisions.forEach((one) => decide(world, true, one)),
  batchApprovalReject: (decisions: Decision[], world) =>
    decisions.forEach((one) => decide(world, false, one)),

  queryApvJourneyPagedResult(
    filter: { apverParIdEq: number; approvalStateEq: number; currentPage: number; numPerPage: number },
    world,
  ) {
    // `includes` looks for the state's character in the tab's string: on tab 2, "356" admits the
    // states 3, 5 and 6. An unknown tab gives undefined and so an empty list.
    const mine = world.journeys.filter(
      ({ jourState, apvHistoryVOList }) =>
        tabs[filter.approvalStateEq]?.includes(jourState) &&
        apvHistoryVOList.some(({ apverParId }) => apverParId === Number(filter.apverParIdEq)),
    )
    return page(mine, filter)
  },
}
