/** Refund and change applications as their approvers get them. */
import { Refusal } from '../../refusal'
import { checkIsOwn, isOnTab, type ApproverTab, type Decision } from '../../world/approval/approvals'
import { highestLevelOf } from '../../world/company'
import { changeDetail, type Change } from '../../world/refund/flightChanges'
import { decideApplication } from '../../world/refund/ticketApplications'
import { allTickets, findTicket, ticketConfig, type Ticket } from '../../world/refund/tickets'
import type { World } from '../../world/world'
import { page, type Answers, type Session } from '../answer'

/**
 * A decision names the ticket, not the application.
 */
type TicketDecision = Decision & { tktId: number }

/** One decision or a batch. */
const decide =
  (passed: boolean) =>
  (sent: TicketDecision | TicketDecision[], world: World, { user }: Required<Session>) => {
    // `flat` turns a single decision into a list of one. Each is checked and carried out before
    // the next, so a refusal midway leaves the earlier ones decided.
    for (const decision of [sent].flat()) {
      checkIsOwn(decision, user)
      decideApplication(world, findTicket(world, decision.tktId), passed, decision)
    }
  }

/** Here `psgName` is the traveller's, and no longer the booker's. */
const forApprover = (ticket: Ticket) => ({ ...ticket, psgName: ticket.hostName })

/**
 * Applications lie inside their tickets, so finding one means going through the tickets. The
 * ticket is returned as well, because the detail needs both.
 */
function findApplication(world: World, id: number | string) {
  for (const ticket of allTickets(world)) {
    const application = ticket.bcApplyInfoVOList.find(({ applyId }) => applyId === Number(id))
    if (application) return { ticket, application }
  }
  throw new Refusal('BIZ_APPLY_NOT_EXISTS', '退改申请不存在')
}

export const applicationApproval: Answers = {
  queryApvApprovalPagedResult(tab: ApproverTab, world) {
    // Makes one row for each approval step on the tab, so a ticket with two such steps appears
    // twice. `apvState` follows the spread and thus shows the step's state, the segments are
    // narrowed to the new ones, and the operations to those of the step's application.
    const rows = allTickets(world).flatMap((ticket) =>
      ticket.bcApvHistoryVOList
        .filter((step) => isOnTab(step, tab))
        .map(({ applyId, apvState }) => ({
          ...forApprover(ticket),
          apvState,
          bcSegmentVOList: ticket.bcSegmentVOList.filter(({ isOldSegment }) => isOldSegment === '0'),
          bcOperHistoryVOList: ticket.bcOperHistoryVOList.filter(
            (operation) => operation.applyId === applyId,
          ),
        })),
    )
    // Paged after flattening, so the totals count rows and not tickets.
    return page(rows, tab)
  },

  bckqueryApvDetail(id: number | string, world) {
    const { ticket, application } = findApplication(world, id)
    // A ticket's history can hold steps of several applications; without the filter the detail
    // would mix them.
    const steps = ticket.bcApvHistoryVOList.filter(({ applyId }) => applyId === application.applyId)
    // Type "1" is a change and gets its detail worked out by `changeDetail`, while other types
    // pass on their own fields. These are spread after `oldSegments` and `applyCServiceFee` and
    // would replace them under the same name, but `bcApplyInfoPO` comes later and stands. Without
    // steps `apvLevel` is undefined. Unlike in the list, the segments here are unfiltered.
    return {
      bcTktPO: forApprover(ticket),
      bcChangFlightVO: {
        oldSegments: ticket.bcSegmentVOList,
        applyCServiceFee: Number(ticketConfig.cOperServiceFee),
        ...(application.applyType === '1' ? changeDetail(ticket, application as Change) : application),
        bcApplyInfoPO: {
          tktID: ticket.id,
          applyType: application.applyType,
          approvalUrgency: application.approvalUrgency,
          apvLevel: steps[0]?.apverLevel,
          highestApvLevel: String(highestLevelOf(ticket.apvRuleId)),
        },
      },
      bcApvHistoryVOList: steps,
      bcConfigVO: ticketConfig,
    }
  },

  bcApprovalPass: decide(true),
  bcApprovalReject: decide(false),
  batchRefundApprovalPass: decide(true),
  batchRefundApprovalReject: decide(false),
}
