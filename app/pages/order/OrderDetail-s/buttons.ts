/** Which buttons a journey's foot offers. */
import { isSoldByAirline, JourState, type JourneyVO } from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import type { PaymentConfig } from '@/services/orgConfig'
import { buttonsByState, offered, type Label } from '@/services/rules/order/buttons'
import { hasItems, isProviderRide } from '@/services/rules/order/items'
import { hasOnlinePayment } from '@/services/rules/order/operations'
import { refundChangeButtons } from '@/services/rules/order/refundChange'

export interface Situation {
  journey: JourneyVO
  user: UserVO
  payConfig?: PaymentConfig
  /** Every traveller of the company may be sent for urgent approval. */
  emergencyAuditAuth: boolean
}

function payStateOf({ airItemPayStatus }: JourneyVO) {
  const status = airItemPayStatus || 'n'
  return {
    isOffline: status === 'n',
    isPaid: status === '1' || status === '9',
    isDue: !['n', '1', '9'].includes(status),
    /** Failed, or not yet received. */
    isStuck: status === 'f' || status === 'c',
    owesMore: status === '2',
  }
}

function mayBeUrgent({ journey, payConfig, emergencyAuditAuth }: Situation) {
  const { needApv, sendApvMode, airItemPayStatus, payconfirm } = journey
  const { isOffline, isPaid } = payStateOf(journey)
  const kind = payConfig?.alipayMentType
  const canBePaid =
    isOffline ||
    airItemPayStatus === '9' ||
    payconfirm === '1' ||
    kind === '1' ||
    kind === '2' ||
    (kind === '0' && isPaid)
  return needApv === '1' && sendApvMode === '0' && emergencyAuditAuth && canBePaid
}

function whilePlanned(situation: Situation): Label[] {
  const { journey, user, payConfig } = situation
  const { isDue, isStuck } = payStateOf(journey)
  if (isProviderRide(journey)) return []
  const hotelsFailed =
    hasItems(journey, 'hotel') &&
    journey.hotelItemVOList!.every((hotel) => hotel.hotelBookStatus === 'FAILURE')
  if (isStuck || (user.onlyHotelAuth && hotelsFailed)) return ['取消']

  const needsApproval = journey.needApv === '1'
  const paysFirst = isDue && hasOnlinePayment(payConfig)
  return offered(
    ['取消', journey.jourState === JourState.rejected || journey.bcConfigPO?.cancelPlannedTrip === '1'],
    ['提交', !needsApproval && !paysFirst],
    ['送审', needsApproval],
    ['紧急送审', mayBeUrgent(situation)],
    ['支付', !needsApproval && paysFirst],
  )
}

function whenApproved({ journey }: Situation): Label[] {
  const { isDue, isStuck } = payStateOf(journey)
  return isStuck ? ['取消订单'] : ['取消订单', isDue ? '支付' : '提交']
}

const whenBooked = ({ journey, user }: Situation) => [
  ...refundChangeButtons(journey, user),
  ...offered(['支付', payStateOf(journey).owesMore]),
]

export const setupOperatBtn = (situation: Situation) =>
  isSoldByAirline(situation.journey)
    ? []
    : buttonsByState(situation, { whilePlanned, whenApproved, whenBooked })
