import type { PayRequest } from '../../../app/services/pay'
import { onlinePayment } from '../world/company'
import { checkPayable, findJourney, payJourney } from '../world/journeys'
import type { World } from '../world/world'
import type { Answers } from './answer'

/** What the payer is asked to pay, for the shell's Alipay and for the payment pages. */
function orderOf({ journeyNo, body, totalFee, returnUrl = '' }: PayRequest, world: World) {
  checkPayable(findJourney(world, journeyNo))
  const order = { journeyNo: String(journeyNo), body, amount: String(totalFee ?? ''), returnUrl }
  return new URLSearchParams(order).toString()
}

export const pay: Answers = {
  queryOnlinePayment: () => onlinePayment,

  checkBeforePay({ journeyNO }: { journeyNO: number }, world) {
    checkPayable(findJourney(world, journeyNO))
  },

  directAliPayForApp: (request: PayRequest, world) => ({ alipayReqUrl: orderOf(request, world) }),
  directAliPay: (request: PayRequest, world, { origin }) => ({
    alipayReqUrl: `${origin}/outside/pay/?${orderOf(request, world)}`,
  }),

  /** The company's money is taken at once, a person's own on the platform's page. */
  directPlatform(request: PayRequest, world, { origin }) {
    if (request.paymentMethod !== 'e') {
      return { alipayReqUrl: `${origin}/outside/pay/?${orderOf(request, world)}` }
    }
    payJourney(findJourney(world, request.journeyNo))
    return {}
  },

  /** The company's account pays at once. */
  directVPay({ journeyNo }: PayRequest, world) {
    payJourney(findJourney(world, journeyNo))
  },
}
