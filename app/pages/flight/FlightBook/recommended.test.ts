/*
 * Checks when a recommended flight is offered on a leg and what switching to it changes in the
 * booking. The trip below has two chosen fares and a recommendation for the first leg alone; the
 * tables vary it. Dialog answers and the login store are set after the booking starts and before
 * the call under test.
 */
import { expect, it } from 'vitest'
import { useLoginStore } from '@/core'
import type { FlightParams } from '@/core/records/flight'
import { aFareGroup, aReturnFlight, answerDialogs, dialogs, passes, startFlightBooking } from '@host/testing'
import { currentBooking } from './booking'
import { isRecommendShown, switchToRecommended } from './recommended'

const [there, home] = [aFareGroup(1), aFareGroup(2, {}, aReturnFlight())]
/**
 * Tag "4" is one of the two that switchToRecommended takes as lacking procurement, so an agency is
 * asked about it.
 */
const cheaper = aFareGroup(5, { flightTypeTag: '4' })
const trip: FlightParams = {
  selSolutionGroupVOList: [there, home],
  recommendSolutionGroupVOList: [cheaper, null],
}
const ofAgency = () => (useLoginStore().userVO.corpVO = { category: '政府机关' })
const chosen = () =>
  currentBooking().params.selSolutionGroupVOList!.map(({ solutionGroupIndex }) => solutionGroupIndex)

// In the first row leg 0 is offered group 5 against its chosen 1, and leg 1 is offered null. In
// the last, leg 0 is offered the group it already has.
it.each<[string, FlightParams, prepare: () => unknown, shown: boolean[]]>([
  ['where one differs', {}, () => {}, [true, false]],
  ['on a private trip', { privateBook: '2' }, () => {}, [false, false]],
  ['where the company wants none', {}, () => (useLoginStore().userVO.corpPrefConfig = {}), [false, false]],
  ['to an agency on a trip of two one-ways', { fakeRT: true }, ofAgency, [false, false]],
  ['for what is chosen already', { recommendSolutionGroupVOList: [there, cheaper] }, () => {}, [false, true]],
])('a recommendation is shown %s', (_, params, prepare, shown) => {
  startFlightBooking({ ...trip, ...params })
  prepare()
  expect([0, 1].map((leg) => isRecommendShown(currentBooking(), leg))).toEqual(shown)
})

it.each<[string, FlightParams, legs: number[]]>([
  ['one leg', { recommendSolutionGroupVOList: [cheaper, cheaper] }, [5, 2]],
  [
    'both one-ways of a round trip',
    { fakeRT: true, recommendSolutionGroupVOList: [cheaper, cheaper] },
    [5, 5],
  ],
  ['only legs that have a recommendation', { fakeRT: true }, [5, 2]],
])('changes %s, and takes back what belonged to the old flight', async (_, params, legs) => {
  startFlightBooking({ ...trip, ...params, isBuyInsure: true, agreementRules: [], policyPrice: 80 })
  expect(await passes(switchToRecommended(0))).toBe(true)
  expect(chosen()).toEqual(legs)
  // The rules began as an empty list, so the one entry comes from the reload; policyPrice is not
  // touched by the switch.
  expect(currentBooking().params).toMatchObject({
    isBuyInsure: false,
    agreeNotice: false,
    agreementRules: [{}],
    policyPrice: 80,
  })
})

// A refusal ends the flow before orderType or the fares are written, hence undefined and the old
// groups 1 and 2.
it.each([
  ['-', '0', [5, 2]],
  ['您所选择的价格', undefined, [1, 2]],
])('asks an agency before it leaves procurement (refused: "%s")', async (refused, orderType, legs) => {
  startFlightBooking(trip)
  ofAgency()
  answerDialogs(refused)
  await passes(switchToRecommended(0))
  expect(dialogs()).toEqual(['您所选择的价格不支持政采出票，可能会影响您的报销，是否继续？'])
  expect([currentBooking().params.orderType, chosen()]).toEqual([orderType, legs])
})
