/*
 * Takes a filled refund form through its confirmation, the choice of approvers, the save and the
 * report of the result. apply asks the question that fits the pressed button and passes on to
 * save, whose result code decides the rest: '0' leads to afterFailure, which may save again, and
 * other codes lead to tellResult and then a reload. The approval rules and isAutomatic are shared
 * by these steps and outlive a single call. A page may call loadRule early, so that the approval
 * step need not wait for the rules.
 */
import { queryApvRuleRefund, stillOnPage, useI18n, useLoginStore } from '@/core'
import type { ApvRule } from '@/core/records/person'
import type { Application, Config, Ticket } from '@/core/records/ticket'
import { Dialog, Toast } from '@/lib'
import { applyTktSave } from '@/services/bctkt'
import { decideOn } from '@/services/rules/refund/decide'
import {
  approvalRuleQuery,
  demandsApproval,
  hasApprovalRule,
  mayNeedApproval,
  saveRequest,
  type RefundForm,
} from '@/services/rules/refund/flightRefund'
import { useApproverChoice } from '@/widgets/refund/approval/useApproverChoice'

interface Refund {
  ticket: Ticket
  config?: Config | null
  estimate: Application
  form: RefundForm
}

/** Which button was pressed; "b2g" where the airline's site refunds at once, whichever it was. */
type Way = 'plain' | 'automatic' | 'b2g'

/**
 * A checked refund form on its way to the server: the last question, the approvers, the save and its result. `reload`
 * runs when the ticket may have changed. The page places `<ChooseApvPsg v-bind="approverPopup" />`.
 */
export function useFlightRefund(reload: () => Promise<unknown>) {
  const { t } = useI18n()
  const { approverPopup, chooseApprovers } = useApproverChoice()
  /** Absent until the server has answered. */
  let rules: ApvRule[] | undefined
  let isAutomatic = false

  async function loadRule(ticket: Ticket) {
    if (hasApprovalRule(ticket)) rules = await queryApvRuleRefund(approvalRuleQuery(ticket))
  }

  async function approversFor({ ticket, config, form }: Refund) {
    if (!mayNeedApproval(ticket, config, form.isVoluntary)) return undefined
    // An empty list counts as an answer and is not asked for again; the rule is then undefined and
    // the save goes ahead without approvers.
    if (!rules) await loadRule(ticket)
    const rule = rules?.[0]
    return rule && demandsApproval(rule) ? chooseApprovers(ticket, rule) : undefined
  }

  async function save(refund: Refund, isManual = false): Promise<unknown> {
    const approvers = await approversFor(refund)
    const request = saveRequest(refund.ticket, refund.estimate, refund.form, { isAutomatic, isManual })
    const application = applyTktSave({ ...request, ...approvers })
    const result = String(await decideOn(refund.ticket, application, (code) => String(code) === '0'))
    if (result === '0') return afterFailure(refund)
    // The application is saved, however its message is closed.
    await stillOnPage(tellResult(result, approvers?.approvalUrgency === '0')).finally(reload)
  }

  async function afterFailure(refund: Refund) {
    if (refund.estimate.b2gRefund === '1') {
      const triesAgain = await Dialog.choose({
        message: t('b2gAutoFailed'),
        confirmText: '继续退票',
        cancelText: '转人工处理',
      })
      // A whole new save, so the approvers are settled again. Declining the retry sets isManual,
      // and another '0' brings the question back.
      return save(refund, !triesAgain)
    }
    if (!isAutomatic) return Dialog.alert(t('autoFailed'))
    Toast(t('autoRefundFailTips'))
    return reload()
  }

  async function tellResult(result: string, waitsForApproval: boolean) {
    if (waitsForApproval) await Dialog.alert('您的退票申请已送审成功')
    if (result === '1') Toast(t(isAutomatic ? 'autoRefundSuccessTips' : 'autoSucessed'))
    // Left out when approval is pending, because the dialog above has already told the user.
    if (result === '2' && !waitsForApproval) await Dialog.alert(t('manualSucessed'))
  }

  async function apply(refund: Refund, way: Way) {
    const autoFee = useLoginStore().userVO.bcConfigAppVO?.autoRefundServiceFee
    if (way === 'b2g') await Dialog.confirm(t('systemAutoRefund'))
    // A missing fee gives NaN and a fee of '0' gives 0; both are falsy and lead to the question
    // without an amount.
    if (way === 'automatic')
      await Dialog.confirm(Number(autoFee) ? t('autoRefundTips', { autoFee }) : '是否确认要自动退票')
    // For "b2g" the flag keeps its earlier value, and that value goes into the request.
    if (way !== 'b2g') isAutomatic = way === 'automatic'
    await save(refund)
  }

  return { approverPopup, loadRule, apply }
}
