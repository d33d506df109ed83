/** Which buttons the foot offers. They look like those of the single-product detail, and follow other rules. */
import { isInternational, JourState, type JourneyVO } from '@/core/records/journey'
import type { UserVO } from '@/core/records/user'
import type { PaymentConfig } from '@/services/orgConfig'
import { buttonsByState, offered, type Label } from '@/services/rules/order/buttons'
import { hasOnly, isProviderRide, productsOf } from '@/services/rules/order/items'
import { hasOnlinePayment } from '@/services/rules/order/operations'
import { refundChangeButtons } from '@/services/rules/order/refundChange'

export interface Situation {
  journey: JourneyVO
  user: UserVO
  /** The page's own; the user's record has another. */
  payConfig?: PaymentConfig
  /** Every traveller of the company may be sent for urgent approval. */
  mayBeUrgent: boolean
}

const payStateOf = ({ airItemPayStatus }: JourneyVO) => airItemPayStatus || 'n'
const needsNoPayment = (journey: JourneyVO) => ['n', '1', '9'].includes(payStateOf(journey))
/** Paid and not yet received, or failed. */
const isStuck = (journey: JourneyVO) => ['c', 'f'].includes(payStateOf(journey))

/** The pay page has nothing to pay for, whatever the pay state. */
const isLoneCoach = (journey: JourneyVO) => journey.coachItemVOList?.length && !productsOf(journey).length

function withoutApproval({ journey, user, payConfig }: Situation): Label {
  if (isLoneCoach(journey)) return '提交'
  const alwaysPays = payConfig?.platformPayConfigList?.some(({ paymentMethod }) => paymentMethod === 'n')
  return alwaysPays || (hasOnlinePayment(user.onlinePaymentVO) && !needsNoPayment(journey)) ? '支付' : '提交'
}

/** The first row that holds gives all the buttons. */
function withUrgentApproval({ journey, payConfig }: Situation, mayCancel: boolean): Label[] {
  const payState = payStateOf(journey)
  const isConfirmed = journey.payconfirm === '1'
  const paysOnWeb = payConfig?.alipayMentType === '0'
  const paysOnline = hasOnlinePayment(payConfig)
  const rows: [holds: boolean, withCancel: Label[], without: Label[]][] = [
    [payState === 'n' || payState === '9', ['取消', '紧急送审', '送审'], ['送审', '紧急送审']],
    [paysOnWeb && (payState === '1' || isConfirmed), ['取消', '紧急送审'], ['紧急送审']],
    [paysOnline && isConfirmed, ['取消', '紧急送审'], ['送审', '紧急送审']],
    [paysOnline, ['取消', '紧急送审', '送审'], ['送审', '紧急送审']],
    [payState === '1', ['紧急送审'], ['紧急送审']],
    [true, ['取消', '送审', '紧急送审'], ['送审', '紧急送审']],
  ]
  const [, withCancel, without] = rows.find(([holds]) => holds)!
  return mayCancel ? withCancel : without
}

function waysOn(situation: Situation): Label[] {
  const { journey, mayBeUrgent } = situation
  const mayCancel = journey.jourState === JourState.rejected || journey.bcConfigPO?.cancelPlannedTrip === '1'
  const cancel = offered(['取消', mayCancel])
  if (journey.needApv !== '1') return [...cancel, withoutApproval(situation)]
  const isUrgent = mayBeUrgent && journey.sendApvMode === '0'
  return isUrgent ? withUrgentApproval(situation, mayCancel) : [...cancel, '送审']
}

function whilePlanned(situation: Situation) {
  const { journey } = situation
  const hotelsFailed =
    hasOnly(journey, 'hotel') &&
    journey.hotelItemVOList!.every((hotel) => hotel.hotelBookStatus === 'FAILURE')
  const isPaid = payStateOf(journey) === 'c'
  const labels = waysOn(situation)
    .slice(0, hotelsFailed || isStuck(journey) ? 1 : undefined)
    .filter((label) => !(isPaid && label === '支付'))
  return isProviderRide(journey) ? labels.slice(1, 2) : labels
}

function whenApproved({ journey }: Situation): Label[] {
  if (isStuck(journey)) return ['取消订单']
  // Here a pay state that is null or empty differs from a missing one: it is still to be paid.
  const isBlank = journey.airItemPayStatus === null || journey.airItemPayStatus === ''
  const isSubmitted = isLoneCoach(journey) || (needsNoPayment(journey) && !isBlank)
  return ['取消订单', isSubmitted ? '提交' : '支付']
}

function whenBooked({ journey, user }: Situation) {
  // International flights are neither refunded nor changed here, and don't keep the trains from it.
  const tickets = isInternational(journey) ? { ...journey, airItemVOList: undefined } : journey
  return [...refundChangeButtons(tickets, user), ...offered(['支付', payStateOf(journey) === '2'])]
}

export const footerButtons = (situation: Situation) =>
  buttonsByState(situation, { whilePlanned, whenApproved, whenBooked })
