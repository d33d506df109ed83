/*
 * Opens pay, submit and after-booking pages on journeys that mix live items with deleted ones and
 * reference fares, and reads the outcome from the rendered text and buttons. Each case goes
 * through `open`, which first sets the journey the host answers with and then opens the page, so
 * the page's own loading and filtering take part.
 */
import { beforeEach, expect, it } from 'vitest'
import { withParams } from '@/core'
import type { JourneyVO } from '@/core/records/journey'
import {
  aFlightItem,
  aHotelItem,
  aJourney,
  answerDialogs,
  aTrainItem,
  controls,
  host,
  openPage,
  startApp,
  text,
} from '@host/testing'

beforeEach(() => {
  startApp()
  answerDialogs()
})

/**
 * A `lowestType` drops a flight whatever its state, so these 600 must never reach a total.
 */
const reference = aFlightItem({ lowestType: '1', totalPrice: 600 })
/**
 * State "0" is neither "1" nor empty, so `itemsToOrder` removes all three. Their policy and
 * payment fields are set so that a wrongly kept item could show.
 */
const deleted = {
  airItemVOList: [aFlightItem({ airItemState: '0', contrPolicy: '1' })],
  trainItemVOList: [aTrainItem({ trainItemStatus: '0' })],
  hotelItemVOList: [
    aHotelItem({
      hotelItemState: '0',
      paymentMethod: 'Y',
      hotelSource: '1',
      exceedStandardAmount: 80,
    }),
  ],
}

/** Opens a step of an unpaid journey with these fields. */
function open(page: Parameters<typeof openPage>[0], fields: JourneyVO) {
  // The case's fields come last and may replace the unpaid defaults.
  const journey = aJourney({ jourState: '1', airItemPayStatus: '0', ...fields })
  host.answers.queryJourDetailWithApvHisByNo = () => journey
  return openPage(page)
}

it('charges neither deleted items nor reference fares, but an item without any state', async () => {
  const flight = aFlightItem({ airItemState: undefined, totalPrice: 780 })
  await open(withParams('OrderPay', { journeyNo: 7 }), {
    ...deleted,
    airItemVOList: [reference, flight],
    exceedStandardFlag: '1',
  })
  expect(text()).toContain('在线支付金额: ¥850.00')
})

it('holds the journey against the policy by the first item that stands', async () => {
  // The reference fare stands first on purpose: `policyAmountOf` looks only at index 0, so it must
  // be filtered out before this flight is judged.
  const flight = aFlightItem({ contrPolicy: '1' })
  await open(withParams('OrderSubmit', { submitParams: { orderId: 7 } }), {
    airItemVOList: [reference, flight],
    amountPolicyPrice: 120,
  })
  expect(text()).toMatch(/违背金额.*120/)
})

it('offers no payment after a booking for what was deleted', async () => {
  await open('/bookFinish?journeyNo=7', { ...deleted, carItemVOList: [{ carItemStatus: '1' }] })
  expect(controls()).toContain('提交订单')
  expect(controls()).not.toContain('支付')
})

it.each(['OrderPay', 'OrderPayS'])(
  'sends no payment from %s for a coach, which is not paid online',
  async (page) => {
    // Coaches aren't among the lists that `hasItems` knows, so nothing payable is left once the
    // deleted items are gone.
    await open(withParams(page, { journeyNo: 7 }), { ...deleted, coachItemVOList: [{}] })
    expect(text()).toContain('此订单没有需要在线支付的费用')
    expect(controls()).not.toContain('确认并支付')
  },
)
