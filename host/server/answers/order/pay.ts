import type { MarlundPayRequest, PayRequest } from '../../../../app/services/pay'
import { checkPayable, findJourney } from '../../world/order/journeys'
import {
  amountOf,
  isForApplication,
  onlinePayment,
  paymentsOf,
  payRequests,
  settlePayment,
} from '../../world/order/payments'
import { checkPayPwd } from '../../world/order/submissions'
import { checkTrainAccount } from '../../world/train/trainAccounts'
import type { World } from '../../world/world'
import type { Answers, Session } from '../answer'

type PayAnswer = (request: MarlundPayRequest, world: World, session: Required<Session>) => unknown

/** Checks the request, and keeps it until the money comes. */
function accept(request: MarlundPayRequest, world: World, { user }: Required<Session>) {
  const journey = findJourney(world, request.journeyNo)
  const { payPwd, ...journeyInfoCache } = request.journeyInfoCache ?? {}
  if (!isForApplication(request)) checkPayable(journey)
  // Only a payment that continues a form has been asked for the password.
  if ('travelPurpose' in journeyInfoCache) checkPayPwd(world, journey, user, payPwd)
  payRequests(world).set(journey.journeyNo, { ...request, journeyInfoCache })
  return journey
}

/** What the payer is asked to pay, for the shell's Alipay and for the payment pages. */
function orderOf(request: PayRequest) {
  const { journeyNo, body, returnUrl = '' } = request
  const order = { journeyNo: String(journeyNo), body, amount: amountOf(request), returnUrl }
  return new URLSearchParams(order).toString()
}

const payOnPage: PayAnswer = (request, world, session) => {
  accept(request, world, session)
  return { alipayReqUrl: `${session.origin}/outside/pay/?${orderOf(request)}` }
}

const payAtOnce: PayAnswer = (request, world, session) => {
  settlePayment(world, accept(request, world, session))
  return {}
}

/** The company's money is taken at once, a person's own on a page. */
const payByMethod: PayAnswer = (request, ...rest) =>
  (request.paymentMethod === 'e' ? payAtOnce : payOnPage)(request, ...rest)

/** These requests name no way back: the server knows the pages' address. */
const payChange: PayAnswer = (request, world, session) =>
  payOnPage({ ...request, returnUrl: '/app/index-android.html#/order/alipay' }, world, session)

export const pay: Answers = {
  queryOnlinePayment: (_, world) => onlinePayment(world),

  checkBeforePay({ journeyNO }: { journeyNO: number }, world) {
    checkPayable(findJourney(world, journeyNO))
  },

  directAliPayForApp(request: PayRequest, world, session) {
    accept(request, world, session)
    return { alipayReqUrl: orderOf(request) }
  },
  directAliPay: payOnPage,
  directPlatform: payByMethod,
  directVPay: payAtOnce,
  trainPay: payByMethod,
  trainRefundPay: payByMethod,
  marlundDirectFlightPayUrl: payChange,
  marlundDirectTrainPayUrl(request: MarlundPayRequest, world, session) {
    checkTrainAccount(world, session.user)
    return payChange(request, world, session)
  },

  alipayCacheQuery: (journeyNo: number | string, world) =>
    payRequests(world).get(Number(journeyNo))?.journeyInfoCache ?? null,
  payHistoryQuery: ({ journeyNo }: { journeyNo: number }, world) =>
    paymentsOf(world, findJourney(world, journeyNo)),
}
