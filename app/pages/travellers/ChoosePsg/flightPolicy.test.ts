/*
 * Tests how checkFlightPolicy asks about the chosen fares and marks them, and how
 * loadRecommendedFlights finds fares again in the stored searches. book starts the app and sets up
 * two travellers, two chosen groups and the server's answer, so it has to run first. check then
 * runs the policy check and reads the marks back from the first fare of each group.
 */
import { expect, it } from 'vitest'
import { localStore, useFlightStore, usePsgStore } from '@/core'
import type { FlightParams, SolutionGroup } from '@/core/records/flight'
import {
  asked,
  dialogs,
  host,
  passes,
  resultOf,
  startApp,
  storeTroubles,
  troubleStore,
  wait,
} from '@host/testing'
import { checkFlightPolicy, loadRecommendedFlights } from './flightPolicy'

const group = (solutionGroupIndex: number, solutionIndex = 0): SolutionGroup => ({
  solutionGroupIndex,
  solutionVOForAppList: [{ solutionIndex, flightVOForAppList: [] }],
})
const tooDear = { reasonDesc: '折扣高于差旅标准' }

/** Two travellers with the chosen flights, and what the server says of them. */
function book(params: FlightParams, answer: (fields: { sequenceOd?: number }) => object | null = () => ({})) {
  startApp({ user: 'liuyang' })
  host.answers.checkTravelPolicy = answer
  // The first traveller's policy counts for both. Its lowestPrice of 1 makes the request carry the
  // expected time, and corpfarePriceFirst matters only once a case sets orderType to "0".
  usePsgStore().selectPsg = [
    { parId: 7, travelProxy: { travelPolicyId: 301, lowestPrice: 1, corpfarePriceFirst: '1' } },
    { seqId: 9, certCardVOAPPs: [{ type: '1', certNO: '110', defaultCert: true }] },
  ]
  // The two groups differ in both indexes, so a mix-up of the legs would show in the request. A
  // case's own params come last and may override them.
  useFlightStore().COMMIT_FLIGHT_PARAMS({ selSolutionGroupVOList: [group(4, 1), group(6, 2)], ...params })
}

async function check() {
  await resultOf(checkFlightPolicy('10:00'))
  return useFlightStore().flightParams.selSolutionGroupVOList!.map(
    ({ solutionVOForAppList: [{ hasContraryPolicy, contraryPolicyVOList }] }) => [
      hasContraryPolicy,
      contraryPolicyVOList,
    ],
  )
}

it('asks about both ways of a split round trip, and marks the way back with the way out', async () => {
  book({ fakeRT: true, queryFlightType: '2' }, () => ({ owlist: [tooDear], rtlist: null }))
  // The way back is marked "1" with an empty list of its own, since 1 broken rule there plus 0
  // back is more than none.
  expect(await check()).toEqual([
    ['1', [tooDear]],
    ['1', []],
  ])
  // psgNum counts both travellers, but only the second has an ID card to give to certNum.
  expect(asked('checkTravelPolicy')).toEqual([
    {
      isQueryRT: false,
      intlFlag: 0,
      travelPolicyId: 301,
      owSolutionGroupIndex: 4,
      owSolutionIndex: 1,
      rtSolutionGroupIndex: 6,
      rtSolutionIndex: 2,
      exceptTime: '10:00',
      psgNum: 2,
      certNum: ['110'],
      parIds: [7, -100_002],
    },
  ])
})

it('asks about each leg of a multi-leg trip by itself, and lets no violation vanish', async () => {
  // sequenceOd 0 is falsy, so the first leg gets an empty list and only the second a violation.
  book({ internalMuiti: true }, ({ sequenceOd }) => ({ owlist: sequenceOd ? [tooDear] : [] }))
  expect(await check()).toEqual([
    ['0', []],
    ['1', [tooDear]],
  ])
  expect(asked('checkTravelPolicy')).toMatchObject([
    { multiOd: true, sequenceOd: 0, owSolutionGroupIndex: 4, owSolutionIndex: 1 },
    { multiOd: true, sequenceOd: 1, owSolutionGroupIndex: 6, owSolutionIndex: 2 },
  ])
})

it('marks every leg of an ordinary fare where the company puts its own fares first', async () => {
  // The answer names no violation; the marks come from corporateFareFirst alone.
  book({ orderType: '0' })
  expect(await check()).toEqual([
    ['1', []],
    ['1', []],
  ])
})

it('does not take a missing answer for a fare that keeps the policy', async () => {
  // Null is no answer at all, unlike the empty object of the case before, which reports no broken
  // rule.
  book({}, () => null)
  expect(await passes(checkFlightPolicy('10:00'))).toBe(false)
  expect(dialogs()).toEqual(['服务器没有返回数据，请稍后重试'])
})

it.each([undefined, ...storeTroubles])(
  'finds the recommended fare of each leg in what its search brought (store: %s)',
  async (trouble) => {
    book({})
    // One inner list for each leg. Leg 0 gets no recommendation and stays null; leg 1 finds index
    // 3 as the second group of its own search.
    const searches = [[group(1)], [group(2), group(3)]]
    await localStore.setItem('allSolutionGroupVOList', JSON.stringify(searches))
    // Set only after the searches are written, so that the trouble meets the reading.
    troubleStore(trouble)
    host.answers.buildRefFlight = () => [null, { refSolutionGroupIndex: 3, refSolutionIndex: 0 }]
    await Promise.all([loadRecommendedFlights(), wait(3000)])
    expect(useFlightStore().flightParams.recommendSolutionGroupVOList).toEqual([null, group(3)])
  },
)
