/** What the buttons of an order's detail do. */
import { router, stopWithAlert, useLoginStore, withParams } from '@/core'
import { i18n } from '@/core/i18n'
import { isPrivate } from '@/core/records/booking'
import { JourState, type CarItem, type JourneyVO } from '@/core/records/journey'
import type { Id } from '@/core/records/person'
import { amountIn } from '@/data/money'
import { Dialog } from '@/lib'
import { updateOrderCarStatus } from '@/services/car'
import { isPrepaid } from '@/services/codes/hotel'
import {
  applyCancel,
  approvalBack,
  cancelJourney,
  submitOrder,
  validateApplyCancel,
} from '@/services/journey'
import { queryOnlinePayment, type PaymentConfig } from '@/services/orgConfig'
import { validateOnlinePayment } from '@/services/privateBooking'
import { checkTrainTimeValid } from '../train/hours'
import { hasItems, hasOnly, isOwnHotelItem, isPaid, isPaidInAdvance, onlyOwnHotel } from './items'
import { confirmTicketing } from './submission'

const { t } = i18n.global

export interface SubmitParams {
  orderId: Id
  /** The journey counts as submitted only once it is paid. */
  isNeedPayOrder: boolean
  isHasAirItem: boolean
}

export interface ApvParams {
  orderId: Id
  isUrgency?: boolean
  isHasAirItem: boolean
  titleText: '送审' | '紧急送审'
  /** An urgent approval that is paid first. */
  isUrgencyCanPay: boolean
  jourState?: string
}

/** The page whose button was pressed. */
export interface OperationHost {
  reload(): unknown
  openSubmitForm(params: SubmitParams): unknown
  openApprovalForm(params: ApvParams): unknown
  /** The password gate. */
  askPayPwd(journey: JourneyVO): Promise<string | undefined>
  /** Takes the payment configuration that "支付" has just loaded. */
  keepPayConfig(config: PaymentConfig): void
  /** See `onlyOwnHotel`. */
  ownHotelSource?: string
  /** Title and button of the alerts which say that the journey isn't paid in the app. */
  payRefusal?: { title: string; confirmText: string }
}

type Reloading = Pick<OperationHost, 'reload'>

/** The journey has changed on the server, however the alert is closed. */
export const tellAndReload = (message: string, host: Reloading) =>
  Dialog.alert(message).finally(() => void host.reload())

const doneText = (deed: string, { journeyNo }: JourneyVO) => `${deed}${journeyNo}${t('tipJourney')}`

// Cancelling

/** Asks twice, the second time with the provider's fee. */
export async function cancelCarOrder(
  { journeyNo, carItemId: caritemId }: CarItem,
  feeText = (fee: number) => (fee ? fee.toFixed(2) : '0'),
) {
  await Dialog.confirm('如果取消该订单，可能会产生取消费，请您确认是否取消该订单？')
  const answer = await updateOrderCarStatus({ journeyNo, caritemId, orderOperation: 'FEE_CAN_Q' })
  const fee = amountIn(answer?.cancelFee) ?? (await stopWithAlert('未能获取取消费，请稍后重试'))
  await Dialog.confirm(
    `该订单取消需要支付取消费：${feeText(fee)}元<br>` +
      '您点击确定后将发起取消申请，请耐心等候。当订单状态改为"已取消"后标识订单取消成功，请及时留意订单状态!',
  )
  await updateOrderCarStatus({ journeyNo, caritemId, orderOperation: 'CAN' })
}

/** Whether the ride hasn't begun, in a journey whose state lets it be cancelled. */
export function isCarCancellable({ vendorCode, resStatus = '' }: CarItem, { jourState = '' }: JourneyVO) {
  const states = [JourState.beingBooked, JourState.booked, JourState.beingCancelled]
  if (vendorCode !== 'QV') states.push(JourState.planned, JourState.approved, JourState.rejected)
  return ['RES', 'DIS', 'DEP', 'ARR'].includes(resStatus) && states.includes(jourState)
}

/** A journey of cars alone is cancelled at the provider of the first, while that ride hasn't begun. */
function carToCancel(journey: JourneyVO) {
  const car = journey.carItemVOList?.[0]
  const isOpen = car && hasOnly(journey, 'car') && car.vendorCode !== 'QV' && isCarCancellable(car, journey)
  return isOpen ? car : undefined
}

/** Cancels the journey itself, and asks no car's provider. */
export async function cancelWholeJourney(journey: JourneyVO, host: Reloading) {
  await Dialog.confirm(t('tipIsConfirmCancelOrder'))
  await cancelJourney(String(journey.journeyNo))
  await tellAndReload(doneText(t('tipYouHaveCanceled'), journey), host)
}

export async function cancelOrder(journey: JourneyVO, host: Reloading) {
  const car = carToCancel(journey)
  if (!car) return cancelWholeJourney(journey, host)
  await cancelCarOrder(car)
  await tellAndReload('取消申请已提交成功', host)
}

export async function applyCancelOrder(journey: JourneyVO, host: OperationHost) {
  const journeyNo = String(journey.journeyNo)
  if (hasItems(journey, 'flight')) {
    const { validateCode, validateMsg } = await validateApplyCancel({ journeyNo, cdFlag: 'C' })
    if (validateCode === '1') await stopWithAlert(validateMsg ?? '')
    if (validateCode === '0') await Dialog.confirm(validateMsg ?? '')
  } else {
    const hotels = journey.hotelItemVOList ?? []
    const staysBooked =
      onlyOwnHotel(journey, host.ownHotelSource) && hotels.length === 1 && isPaidInAdvance(hotels[0])
    await Dialog.confirm(t(staysBooked ? 'tipIsConfirmOwnHotelCancelOrder' : 'tipIsConfirmApplyCancelOrder'))
  }
  await applyCancel(journeyNo)
  await tellAndReload(doneText(t('tipYouHaveApplyCancel'), journey), host)
}

// Submitting and paying

function hasPrepaidHotel({ hotelItemVOList = [] }: JourneyVO) {
  const ownHotelsArePrepaid = useLoginStore().userVO.onlinePaymentVO?.paymentType === '0'
  return hotelItemVOList.some((hotel) => isPrepaid(hotel) || (isOwnHotelItem(hotel) && ownHotelsArePrepaid))
}

const hasTickets = (journey: JourneyVO) => hasItems(journey, 'flight') || hasItems(journey, 'train')

/** Not yet paid, and not kept from online payment; a missing pay state is both. */
const mayOwePayment = ({ airItemPayStatus }: JourneyVO) => !['1', 'n', '9'].includes(airItemPayStatus ?? '')

/** The company pays online in one of the known ways. */
export const hasOnlinePayment = (config?: PaymentConfig | null) =>
  ['0', '1', '2'].includes(config?.alipayMentType ?? '')

const submitParamsOf = (journey: JourneyVO): SubmitParams => ({
  orderId: journey.journeyNo!,
  isNeedPayOrder: mayOwePayment(journey) && (hasTickets(journey) || hasPrepaidHotel(journey)),
  isHasAirItem: hasItems(journey, 'flight'),
})

async function submitDirectly(journey: JourneyVO, host: OperationHost) {
  const payPwd = await host.askPayPwd(journey)
  await submitOrder({ journeyNo: String(journey.journeyNo), needMailPassenger: 1, payPwd })
  await tellAndReload(doneText(t('tipYouHaveCommit'), journey), host)
}

/** They are issued as soon as they are submitted. */
export async function submitTickets(journey: JourneyVO, host: OperationHost) {
  await confirmTicketing()
  await submitDirectly(journey, host)
}

export const hasPrivateTickets = (journey: JourneyVO) => isPrivate(journey) && hasTickets(journey)

/** Private tickets need no form, nor does a journey that filled it in for its approval. */
export async function commitOrder(journey: JourneyVO, host: OperationHost) {
  if (isPrivate(journey) && useLoginStore().userVO.isOpenPrivateBooking === '0') {
    await stopWithAlert(t('noPrivateRightTips'))
  }
  const history = journey.apvHistoryVOList ?? []
  const hasFlight = hasItems(journey, 'flight')
  const isApprovedFlight = hasFlight && history.some(({ toState }) => toState === '1')
  if (isApprovedFlight || hasPrivateTickets(journey)) return submitTickets(journey, host)
  if (!hasFlight && history.length && journey.jourState === JourState.approved)
    return submitDirectly(journey, host)
  await host.openSubmitForm(submitParamsOf(journey))
}

export async function payOrder(journey: JourneyVO, host: OperationHost) {
  const corpCodeEq = useLoginStore().userVO.corpCode
  if (isPrivate(journey)) {
    const isOpen = await validateOnlinePayment({
      corpCodeEq,
      privateBookingFrontTypeEq: journey.privateBookingType,
    })
    if (Number.parseInt(`${isOpen}`, 10) !== 1) return
  }

  const config = await queryOnlinePayment({ corpCodeEq })
  if (!config) return stopWithAlert({ ...host.payRefusal, message: t('payOfflineTip') })
  host.keepPayConfig(config)
  const kind = String(config.alipayMentType)
  if (kind === '0') return stopWithAlert({ ...host.payRefusal, message: t('payWebTip') })
  if (String(config.privateBookingType) === '2') {
    if (!isPrivate(journey)) return stopWithAlert(t('privateJourNoPayTips'))
    return host.openSubmitForm(submitParamsOf(journey))
  }
  const paysInApp = kind === '1' || kind === '2' || config.platformPayConfigList?.length
  if (!paysInApp) return stopWithAlert(t('payOfflineTip'))
  if (journey.jourState === JourState.planned && !isPrivate(journey))
    return host.openSubmitForm(submitParamsOf(journey))
  return router.push(withParams('OrderPay', { journeyNo: journey.journeyNo, journeyCache: {} }))
}

// Approval

export async function auditOrder(
  journey: JourneyVO,
  host: OperationHost,
  { isUrgency, payConfig }: { isUrgency?: boolean; payConfig?: PaymentConfig | null } = {},
) {
  if (hasItems(journey, 'train')) await checkTrainTimeValid()
  await host.openApprovalForm({
    orderId: journey.journeyNo!,
    isUrgency,
    isHasAirItem: hasItems(journey, 'flight'),
    titleText: isUrgency ? '紧急送审' : '送审',
    isUrgencyCanPay:
      Boolean(isUrgency) && mayOwePayment(journey) && !isPaid(journey) && hasOnlinePayment(payConfig),
    jourState: journey.jourState,
  })
}

export async function cancelAuditOrder(journey: JourneyVO, host: Reloading) {
  const apvBackReason = await Dialog.prompt({
    type: 'textarea',
    title: t('approvalCallback'),
    maxlength: 100,
    placeholder: t('approvalCallbackReason'),
  })
  if (!apvBackReason) await stopWithAlert(t('approvalCallbackReasonTips'))
  await approvalBack({ journeyNo: String(journey.journeyNo), apvBackReason })
  await tellAndReload(doneText(t('tipYouHaveCallback'), journey), host)
}
