/** Where a booked journey goes from here. */
import { isPrivate } from '@/core/records/booking'
import type { JourneyVO } from '@/core/records/journey'
import type { RouteName } from '@/core/router/routeTable'
import { isPrepaid } from '@/services/codes/hotel'
import type { PaymentConfig } from '@/services/orgConfig'
import { isPaid, takesApproval } from '@/services/rules/order/items'
import { emergencyAudit } from '@/services/rules/order/urgency'

export interface Operations {
  commitOption?: boolean
  auditOption?: boolean
  emergencyAuditOption?: boolean
  payOption?: boolean
}

const isPayable = ({ airItemVOList, trainItemVOList, hotelItemVOList }: JourneyVO) =>
  Boolean(airItemVOList?.length || trainItemVOList?.length || hotelItemVOList?.some(isPrepaid))

/** Hotels alone, and one of them could not be booked. */
const isFailed = ({ airItemVOList, trainItemVOList, carItemVOList, hotelItemVOList }: JourneyVO) =>
  !airItemVOList?.length &&
  !trainItemVOList?.length &&
  !carItemVOList?.length &&
  hotelItemVOList?.some(({ hotelBookStatus }) => hotelBookStatus === 'FAILURE')

/** A step back may reach the page when the journey has moved on. One that is paid may still need its approval. */
export const isPast = (journey: JourneyVO) =>
  !takesApproval(journey) || (isPaid(journey) && (journey.needApv !== '1' || isPrivate(journey)))

/** A missing pay status is unpaid, so that the journey can be submitted, and isn't "n", so that it can be paid too. */
export function stepsOf(journey: JourneyVO, config?: PaymentConfig | null): Operations {
  const { airItemPayStatus: status, needApv } = journey
  const auditOption = needApv === '1'
  if (!isPayable(journey)) return { commitOption: isPrivate(journey) || !auditOption, auditOption }
  if (isPrivate(journey)) return { payOption: true }
  const canSubmit = !status || status === 'n'
  const canPay = status !== 'n' && ['', '0', '1', '2'].includes(config?.alipayMentType ?? '')
  return {
    commitOption: canSubmit && !auditOption,
    auditOption: auditOption && (canSubmit || canPay),
    payOption: canPay && !auditOption,
  }
}

const canBeUrgent = async (journey: JourneyVO) =>
  (await emergencyAudit(journey)) && journey.sendApvMode !== '1' && journey.needApv !== '0'

export async function operationsOf(journey: JourneyVO, config?: PaymentConfig | null): Promise<Operations> {
  if (isFailed(journey) || isPast(journey)) return {}
  return { ...stepsOf(journey, config), emergencyAuditOption: await canBeUrgent(journey) }
}

export type PageWithParams = [routeName: RouteName, params: object]

export const submitPage = ({ journeyNo: orderId }: JourneyVO): PageWithParams => [
  'OrderSubmit',
  { submitParams: { orderId, isNeedPayOrder: false, isHasAirItem: true } },
]

export function approvalPage(journey: JourneyVO, isUrgency = false): PageWithParams {
  const { journeyNo: orderId, amountPolicyPrice: policyPrice, jourState, airItemPayStatus: status } = journey
  const apvParams = {
    orderId,
    isUrgency,
    isHasAirItem: Boolean(journey.airItemVOList?.length),
    titleText: isUrgency ? '紧急送审' : '送审',
    isUrgencyCanPay: isUrgency && isPayable(journey) && Boolean(status) && status !== 'n' && !isPaid(journey),
    jourState,
  }
  return ['OrderSubmitApv', { policyPrice, apvParams }]
}

/** A private journey is paid at once; any other first needs the fields of a submission. */
export function payPage(journey: JourneyVO, config?: PaymentConfig | null): PageWithParams {
  const { journeyNo } = journey
  const canPayHere = config?.alipayMentType || String(config?.vpayFlag) === '1'
  return isPayable(journey) && isPrivate(journey) && canPayHere
    ? ['OrderPay', { journeyNo, journeyCache: {} }]
    : ['OrderSubmit', { submitParams: { orderId: journeyNo, isNeedPayOrder: true } }]
}
