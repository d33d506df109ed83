/*
 * Tests the booking page from the flight parameters in the store to the order it sends. Most cases
 * begin with `open`, which fills the store before the page is opened, answers `createJourney` with
 * a number and prepares the reply to the reminder about insurance. What was ordered is then read
 * from the requests the host received.
 */
import { expect, it } from 'vitest'
import { useFlightStore } from '@/core'
import type { FlightParams } from '@/core/records/flight'
import {
  aFareGroup,
  aFlight,
  answerDialogs,
  asked,
  controls,
  goTo,
  host,
  openPage,
  startFlightBooking,
  tap,
  text,
} from '@host/testing'

async function open(params?: FlightParams) {
  startFlightBooking(params)
  host.answers.createJourney = () => '7'
  answerDialogs('您尚未添加出行保障')
  await openPage('/flight/flightBook')
}

it('creates one journey however often the button is pressed, and another try after a failure', async () => {
  await open()
  host.trouble('createJourney', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await tap('预 订', { times: 2 })
  expect(asked('createJourney')).toHaveLength(1)

  // Called without a trouble, this lifts the one set above, so the next try succeeds.
  host.trouble('createJourney')
  await tap('预 订')
  expect(asked('createJourney')).toHaveLength(2)
  // The number from `createJourney` is handed on to the page that finishes the order.
  expect(host.calls.at(-1)).toEqual({ name: 'pushToOrderFinish', args: ['7'] })
})

it('forgets what belongs to the flight when the user goes back to the cabins, and only then', async () => {
  await open({ contraryPolicy: { chineseDesc: '客户指定' }, policyPrice: 80 })
  const { flightParams } = useFlightStore()
  const fields = ['insures', 'selInsures', 'isBuyInsure', 'agreementRules', 'contraryPolicy'] as const
  // Only undefined counts as forgotten; an empty list or false would still be kept.
  const kept = () => fields.filter((field) => flightParams[field] !== undefined)

  // The insurance page is a side step within the same booking, so nothing may be lost on the way
  // there.
  await goTo({ name: 'FlightInsures', query: { groupIndex: 0, segIndex: 0 } })
  expect(kept()).toEqual(fields)

  await goTo('/flight/flightBook')
  flightParams.solutionGroupVOList = [aFareGroup(1)]
  await goTo({ name: 'FlightCabin' })
  expect(kept()).toEqual([])
  // Consent, policy price and delivery do not go with the cabin and outlive the return.
  expect(flightParams).toMatchObject({
    agreeNotice: true,
    policyPrice: 80,
    deliveryInfo: { showDelivery: true },
  })
})

it('calls a booking without a free seat a request', async () => {
  await open({ selSolutionGroupVOList: [aFareGroup(1, { specialCabinTag: '1' })] })
  expect(controls()).toContain('预 约')
})

it('orders a recommended flight with its own amount above the policy', async () => {
  const breach = { hasContraryPolicy: '1' }
  startFlightBooking({
    selSolutionGroupVOList: [aFareGroup(1, breach)],
    recommendSolutionGroupVOList: [aFareGroup(2, { ...breach, price: 980.3, cnTax: 60.1, yqTax: 0 })],
    contraryPolicy: { chineseDesc: '客户指定' },
  })
  // The amount depends on the index, so it reveals which flight was asked about: the recommended
  // one has index 20, and 1000 / 20 gives the 50 expected in the order.
  host.answers.flightPolicyPrice = ({ solutionIndex: [index] }: { solutionIndex: number[] }) => 1000 / index
  host.answers.createJourney = () => '7'
  answerDialogs('您尚未添加出行保障')
  await openPage('/flight/flightBook')
  await tap('推荐航班')
  // 980.3 fare + 60.1 + 0 taxes = 1040.4, for one traveller.
  expect(text()).toContain('总价: ¥1040.4x1')
  await tap('变更为现有推荐航班')
  await tap('我已确认')
  await tap('预 订')
  expect(asked('createJourney')).toMatchObject([{ owSolutionIndex: 20, policyPrice: 50 }])
})

it('prints no null of a fare or of the recommended flight', async () => {
  await open({
    selSolutionGroupVOList: [aFareGroup(1, { fareRightVO: { cabinLabel: null } })],
    recommendSolutionGroupVOList: [aFareGroup(2, {}, aFlight({ cabinCode: null }))],
  })
  await tap('优选')
  expect(text()).toMatch(/优选查看详情.*推荐航班.*经济舱/)
  expect(text()).not.toContain('null')
})
