import { findJourney, moveJourney, noteApproval } from '../journeys'
import type { World } from '../world'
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
  approvalSubmit(fields: { journeyNo: number; selectedApvers?: string; travelPurpose?: string }, world) {
    const { journeyNo, selectedApvers = '', travelPurpose } = fields
    const journey = moveJourney(findJourney(world, journeyNo), 'sendForApproval')
    journey.travelPurpose = travelPurpose
    for (const parId of selectedApvers.split(',')) noteApproval(world, journey, Number(parId))
  },

  approvalBack({ journeyNo }: { journeyNo: number }, world) {
    moveJourney(findJourney(world, journeyNo), 'recall').apvHistoryVOList = []
  },

  approvalPass: (decision: Decision, world) => decide(world, true, decision),
  approvalReject: (decision: Decision, world) => decide(world, false, decision),
  batchApprovalPass: (decisions: Decision[], world) => decisions.forEach((one) => decide(world, true, one)),
  batchApprovalReject: (decisions: Decision[], world) =>
    decisions.forEach((one) => decide(world, false, one)),

  queryApvJourneyPagedResult(
    filter: { apverParIdEq: number; approvalStateEq: number; currentPage: number; numPerPage: number },
    world,
  ) {
    const mine = world.journeys.filter(
      ({ jourState, apvHistoryVOList }) =>
        tabs[filter.approvalStateEq]?.includes(jourState) &&
        apvHistoryVOList.some(({ apverParId }) => apverParId === Number(filter.apverParIdEq)),
    )
    return page(mine, filter)
  },
}
