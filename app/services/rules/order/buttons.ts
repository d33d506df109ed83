/** What the feet of the two order details share. Each has its own table of buttons. */
import { isBookedByOthers, JourState, type JourneyVO } from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import { isRestrictedUser } from '@/core/stores/login'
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

/** A button that withdraws or cancels is outlined, also where it stands alone. */
export const takesBack = (label: string) => /^(撤回|取消|申请取消)/.test(label)

export const offered = (...rows: [label: Label, applies: unknown][]) =>
  rows.filter(([, applies]) => applies).map(([label]) => label)

function whileBooking({ journey }: { journey: JourneyVO }) {
  const isWithRailway = journey.trainItemVOList?.some(
    ({ orderStatus }) => orderStatus === '0' || orderStatus === '1',
  )
  return offered(
    ['申请取消订单', journey.bcConfigPO?.cancelScheduledTrip === '1' && !isWithRailway],
    ['支付', journey.airItemPayStatus === '2'],
  )
}

type Offer<Situation> = (situation: Situation) => Label[]

/** The buttons for the journey's state. Those who may only look keep the ones of a booked journey. */
export function buttonsByState<Situation extends { journey: JourneyVO; user: UserVO }>(
  situation: Situation,
  own: Record<'whilePlanned' | 'whenApproved' | 'whenBooked', Offer<Situation>>,
): Label[] {
  const byState: Record<string, Offer<Situation> | undefined> = {
    [JourState.planned]: own.whilePlanned,
    [JourState.inApproval]: () => ['撤回送审'],
    [JourState.approved]: own.whenApproved,
    [JourState.rejected]: own.whilePlanned,
    [JourState.beingBooked]: whileBooking,
    [JourState.booked]: own.whenBooked,
  }
  const { jourState = '' } = situation.journey
  const isRestricted = isRestrictedUser(situation.user) || isBookedByOthers(situation.journey)
  return isRestricted && jourState !== JourState.booked ? [] : (byState[jourState]?.(situation) ?? [])
}
