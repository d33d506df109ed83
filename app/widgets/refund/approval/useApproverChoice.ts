import { shallowReactive } from 'vue'
import { FlowEnded } from '@/core'
import type { ApvRule } from '@/core/records/person'
import type { Ticket } from '@/core/records/ticket'
import type { ApproverChoice } from '@/services/rules/refund/approvers'

/** The approver choice as a step of a flow. The page places `<ChooseApvPsg v-bind="approverPopup" />`. */
export function useApproverChoice() {
  let waiting: { resolve: (choice: ApproverChoice) => void; reject: (reason: FlowEnded) => void } | undefined

  const approverPopup = shallowReactive({
    applyInfoVO: {},
    bcTktVO: undefined as Ticket | undefined,
    apvRule: undefined as ApvRule | undefined,
    showRefundAlertApvPsg: false,
    onRefundApplyTktSave: (choice: ApproverChoice) => waiting?.resolve(choice),
    onClosePopup(): void {
      approverPopup.showRefundAlertApvPsg = false
      waiting?.reject(new FlowEnded())
    },
  })

  /** Closing the sheet ends the flow. */
  function chooseApprovers(bcTktVO: Ticket, apvRule: ApvRule) {
    Object.assign(approverPopup, { bcTktVO, apvRule, showRefundAlertApvPsg: true })
    return new Promise<ApproverChoice>((resolve, reject) => (waiting = { resolve, reject }))
  }

  return { approverPopup, chooseApprovers }
}
