import { FlowEnded, router, useOnce, withParams } from '@/core'
import type { JourneyVO } from '@/core/records/journey'
import type { Label } from '@/services/rules/order/buttons'
import { hasItems } from '@/services/rules/order/items'
import {
  applyCancelOrder,
  auditOrder,
  cancelAuditOrder,
  cancelOrder,
  cancelWholeJourney,
  commitOrder,
  hasPrivateTickets,
  payOrder,
  submitTickets,
  type OperationHost,
} from '@/services/rules/order/operations'
import { changeOrder, refunedOrder } from '@/services/rules/order/refundChange'
import { checkTrainTimeValid } from '@/services/rules/train/hours'
import { askPayPwd } from '@/widgets/order/passwordGate'
import type { JourneyDetail } from '../useJourney'

type Action = (journey: JourneyVO, host: OperationHost) => Promise<unknown>

const inRailwayHours =
  (action: Action): Action =>
  async (journey, host) => {
    if (hasItems(journey, 'train')) await checkTrainTimeValid()
    await action(journey, host)
  }

/** Only a lone car is cancelled at its provider. */
const cancel: Action = (journey, host) =>
  journey.carItemVOList?.length === 1 ? cancelOrder(journey, host) : cancelWholeJourney(journey, host)

/** Unlike in the single-product detail, private tickets are submitted also where private booking has been closed. */
const commit: Action = (journey, host) =>
  hasPrivateTickets(journey) ? submitTickets(journey, host) : commitOrder(journey, host)

/** The last step before a direct submission. Private tickets that the server has marked are never submitted. */
async function releaseSubmission(journey: JourneyVO) {
  if (journey.isApproval && hasPrivateTickets(journey)) throw new FlowEnded()
  return askPayPwd(journey)
}

/** Gives what a press on a button of the foot runs, one action at a time. */
export function useFooterActions(detail: JourneyDetail) {
  const host: OperationHost = {
    reload: detail.load,
    openSubmitForm: (form) =>
      router.push(withParams('OrderSubmit', { submitParams: { ...form, orderId: String(form.orderId) } })),
    openApprovalForm(form) {
      // The form knows by its title which button was pressed; `isUrgency` says what the travellers may.
      const apvParams = {
        ...form,
        orderId: String(form.orderId),
        isUrgency: detail.isHaveUrgencyApproval.value,
        // Unlike in the single-product detail, a journey without a pay state isn't paid first.
        isUrgencyCanPay: form.isUrgencyCanPay && Boolean(detail.journey.value?.airItemPayStatus),
      }
      return router.push(withParams('OrderSubmitApv', { apvParams }))
    },
    askPayPwd: releaseSubmission,
    keepPayConfig: (config) => (detail.payConfig.value = config),
    ownHotelSource: '1',
    payRefusal: { title: '温馨提示', confirmText: '关闭' },
  }

  const actions: Record<Label, Action> = {
    取消: cancel,
    取消订单: cancel,
    申请取消订单: applyCancelOrder,
    撤回送审: cancelAuditOrder,
    送审: auditOrder,
    紧急送审: (journey) =>
      auditOrder(journey, host, { isUrgency: true, payConfig: detail.firstPayConfig.value }),
    提交: inRailwayHours(commit),
    支付: inRailwayHours(payOrder),
    退票: refunedOrder,
    改签: changeOrder,
  }
  return useOnce((label: Label) => actions[label](detail.journey.value!, host)).run
}
