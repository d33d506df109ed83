import type { MarlundPayRequest, Payment } from '../../../../app/services/pay'
import { settleFlightChanges } from '../refund/flightChanges'
import type { Journey } from './journeyRecord'
import { checkPayable, payJourney } from './journeys'
import { settlePaidChange } from '../refund/railChanges'
import { clearLegworkFee } from '../refund/railOrders'
import { keepForm, sendToApprovers } from './submissions'
import { ticketsOf } from '../refund/tickets'
import { subject, type World } from '../world'

/** Who takes the money of business journeys. */
export const paymentPlatforms = subject(() => ({ codes: 'ge' }))

/** Where no platform is offered, Alipay and the company's account are. */
export const onlinePayment = (world: World) => ({
  alipayMentType: '1',
  privateBookingType: '0',
  vpayFlag: '1',
  platformPayConfigList: [...paymentPlatforms(world).codes].map((paymentMethod) => ({
    paymentMethod,
    bookType: '1',
  })),
})

/** The last pay request for each journey, by its number. */
export const payRequests = subject(() => new Map<number, MarlundPayRequest>())

const histories = subject(() => new Map<number, Payment[]>())

export const paymentsOf = (world: World, { journeyNo }: Journey) => histories(world).get(journeyNo) ?? []

export function notePayment(world: World, journey: Journey, payment: Payment) {
  const id = world.nextNumber()
  const entry: Payment = {
    id,
    operationTime: Date.now(),
    alipayNo: `${journey.journeyNo}2200${id}`,
    distributeRoy: [{ alipaymentName: '远行商旅服务有限公司' }],
    payState: '1',
    ...payment,
  }
  histories(world).set(journey.journeyNo, [...paymentsOf(world, journey), entry])
}

/** A change or a refund owes its money whatever state the journey itself is in. */
export const isForApplication = (request?: MarlundPayRequest) =>
  Boolean(request?.journeyInfoCache?.trainItemVO || request?.marlundBCOperType)

/** One of the pay pages names its amount in the description only. */
export const amountOf = (request?: MarlundPayRequest) =>
  String(request?.totalFee ?? request?.body?.split('¥')[1] ?? 0)

/** The money for the journey's last pay request has come. */
export function settlePayment(world: World, journey: Journey) {
  const request = payRequests(world).get(journey.journeyNo)
  const form = request?.journeyInfoCache ?? {}
  if (isForApplication(request)) {
    if (journey.airItemPayStatus === '2') payJourney(journey)
  } else if (form.selectedApvers) {
    checkPayable(journey)
    sendToApprovers(world, journey, form)
    Object.assign(journey, { airItemPayStatus: '1', payconfirm: '1' })
  } else {
    payJourney(journey)
  }
  if (request?.trainbcPassengerId) clearLegworkFee(journey, request.trainbcPassengerId)
  if (request?.trainbcApplyId) settlePaidChange(journey, request.trainbcApplyId, form.trainItemVO)
  if (request?.bcTktId) {
    const paidFor = ticketsOf(world, journey).filter(({ id }) => id === Number(request.bcTktId))
    settleFlightChanges(world, paidFor)
  }
  keepForm(world, journey, form)
  const payAmount = Number(amountOf(request))
  const isRepayment = isForApplication(request) || journey.airItemPayStatus === '3'
  notePayment(world, journey, { payAmount, ...(isRepayment && { payState: '3', remark: '补款' }) })
}
