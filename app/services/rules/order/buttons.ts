/** What the feet of the two order details share. Each has its own table of buttons. */
import type { JourneyVO } from '@/core/records/journey'
import type { RefundChangeLabel } from './refundChange'

export type Label =
  | RefundChangeLabel
  | '取消'
  | '提交'
  | '送审'
  | '紧急送审'
  | '支付'
  | '撤回送审'
  | '取消订单'
  | '申请取消订单'

export const offered = (...rows: [label: Label, applies: unknown][]) =>
  rows.filter(([, applies]) => applies).map(([label]) => label)

export function whileBooking({ journey }: { journey: JourneyVO }) {
  const isWithRailway = journey.trainItemVOList?.some(
    ({ orderStatus }) => orderStatus === '0' || orderStatus === '1',
  )
  return offered(
    ['申请取消订单', journey.bcConfigPO?.cancelScheduledTrip === '1' && !isWithRailway],
    ['支付', journey.airItemPayStatus === '2'],
  )
}
