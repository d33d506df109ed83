/** What the page holds. It outlives a side trip, from which the user comes back to the page as he left it. */
import { reactive, shallowReactive } from 'vue'
import { queryApvRuleRefund, useRefundStore } from '@/core'
import type { WithNulls } from '@/core/records/nulls'
import type { Id } from '@/core/records/person'
import type { ChangeSearch, Ticket } from '@/core/records/ticket'
import type { ChangeDetail } from '@/services/bctkt'
import { approvalRuleQuery, demandsApproval, hasApprovalRule } from '@/services/rules/refund/flightRefund'
import { isRestrictedUser } from '@/services/rules/refund/tickets'
import { usePickedPictures } from '@/widgets/common/pictures/usePickedPictures'
import { keptOnSideTrips } from '@/widgets/refund/keptOnSideTrips'
import { useMaskedPhone } from '@/widgets/refund/useMaskedPhone'
import { keptAnswer } from '../keptAnswer'

/** The segments that the new flight is for. */
function segmentsToChange({ bcSegmentVOList, isSingle, isGo, selectNum }: ChangeSearch) {
  const segments = bcSegmentVOList ?? []
  if (!isSingle || selectNum === 2) return segments
  return isGo ? segments.slice(0, 1) : segments.slice(1, 2)
}

/** The rule by which the change has to be approved, if it has to. */
async function findApprovalRule(ticket: Ticket) {
  if (!hasApprovalRule(ticket)) return undefined
  const [rule] = await queryApvRuleRefund({ ...approvalRuleQuery(ticket), apverTypeEq: '3' })
  const isAsked = ticket.privateBookingType === '1' && ticket.bcConfigVo?.openChangedApv === '1'
  return isAsked && rule && demandsApproval(rule) ? rule : undefined
}

function createVisit() {
  const { alertBctktVO: ticket, alertFlightParams: search, newTktVO } = useRefundStore()
  return shallowReactive({
    /** It keeps the state that it had when the page opened. */
    ticket,
    search,
    newTktVO,
    solutionVO: newTktVO?.owSolutionGroup.solutionVOForAppList[0],
    segmentsToChange: newTktVO ? segmentsToChange(search) : [],
    approvalRule: keptAnswer(() => findApprovalRule(ticket)),

    form: reactive({ reason: '', phone: useMaskedPhone(isRestrictedUser() ? ticket.mobile : '') }),
    picked: usePickedPictures(),
    /** False once the user has turned from the airline's own site to the agent. */
    isB2g: Boolean(ticket.b2gOrderID),

    /** The form is shown: nothing has been applied for yet. */
    isCanAlert: Boolean(newTktVO),
    /** "0" in the form, else the state in which `record` was loaded. */
    flightState: '0',
    record: undefined as WithNulls<ChangeDetail> | undefined,
    /** The application that has still to be loaded, and the state that it has reached. */
    awaited: undefined as { tktId: Id; state: string } | undefined,
  })
}

export type Visit = ReturnType<typeof createVisit>

const useKeptVisit = keptOnSideTrips(['ApvOrderList', 'YouXuanDetail'], createVisit)

export function useVisit() {
  const { alertBctktVO, newTktVO } = useRefundStore()
  return useKeptVisit(alertBctktVO, newTktVO)
}
