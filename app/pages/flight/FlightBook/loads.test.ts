/*
 * Loads the form's data through `loadBookingData` against the answers of `host` and checks both
 * the requests and what ends up in the flight params. Most cases go through `load`, which starts a
 * booking, sets the answers, lets the time of one call pass and returns the filled params. The
 * last cases call the loader directly, to see what happens when the user leaves or comes back.
 */
import { expect, it } from 'vitest'
import type { FlightParams } from '@/core/records/flight'
import {
  aFareGroup,
  aFlight,
  aPassenger,
  aReturnFlight,
  asked,
  goTo,
  host,
  outside,
  startFlightBooking,
  wait,
} from '@host/testing'
import { currentBooking } from './booking'
import { loadBookingData } from './loads'

const products = (...names: string[]) => names.map((name) => ({ name }))
/**
 * Type '0' suits every booking, the others only the same `privateBook`. The differing `userTips`
 * show which configuration the result is based on.
 */
const configs = [
  { privateBookingType: '0', userTips: '0', insureInfoVOList: products('意外险') },
  { privateBookingType: '1', userTips: '1', insureInfoVOList: products('退改险') },
  { privateBookingType: '2', userTips: '1', insureInfoVOList: products('家庭险') },
]

/** All calls go out together, so the form waits for one of them only. */
async function load(params: FlightParams, prepare = () => {}) {
  // Two travellers, so amounts for one have to come out doubled.
  startFlightBooking(params, aPassenger(), aPassenger({ parId: 10_002 }))
  // Set before `prepare`, so that a case can still replace it or make the call fail.
  host.answers.queryInsureDetail = () => configs
  prepare()
  const booking = currentBooking()
  const done = loadBookingData(booking)
  await wait(700)
  await done
  // `params` is the store's object that the loader writes to, so the copy holds the loaded parts.
  return { ...booking.params, booking }
}

// Only an order of type '1' that is not private leaves `notQueryGPEq` out; `toEqual` treats
// undefined like a missing key.
it.each([
  [{ privateBook: '1', orderType: '1' }, undefined, ['意外险', '退改险']],
  [{ privateBook: '1' }, 1, ['意外险', '退改险']],
  [{ privateBook: '2', orderType: '1' }, 1, ['意外险', '家庭险']],
])('offers the insurance for %o', async (params, notQueryGPEq, names) => {
  const { insures } = await load(params)
  expect(asked('queryInsureDetail')[0]).toEqual({ suitCorpEq: 'beichen', notQueryGPEq })
  // `userTips` is '1' as the last fitting configuration gives all fields but the products, which
  // are joined from all fitting ones.
  expect(insures).toMatchObject({ userTips: '1', insureInfoVOList: products(...names) })
})

it('offers the voucher with the default address, and the rules of every airline', async () => {
  const trip = [aFareGroup(1), aFareGroup(2, {}, { ...aReturnFlight(), airlineCode: 'CA' })]
  const { deliveryInfo, selInsures, isBuyInsure } = await load({ selSolutionGroupVOList: trip })
  expect(deliveryInfo).toMatchObject({ showDelivery: true, deliveryFee: 15, contactName: '张伟' })
  expect(asked('queryBaggageRules')[0]).toEqual(['MU', 'CA'])
  // One segment for each flight is prepared with nothing chosen yet, hence false.
  expect([selInsures!.flat().map(({ airportInfo }) => airportInfo), isBuyInsure]).toEqual([
    ['PEKSHA', 'SHAPEK'],
    false,
  ])
})

const violation = { hasContraryPolicy: '1' }
// The price is rounded before it is multiplied: 33.335 becomes 33.34 and then 66.68, not 66.67. A
// negative answer counts as 0.
it.each([
  [120.5, 241],
  [33.335, 66.68],
  [-5, 0],
])('sums up what lies above the policy: %d for each', async (answer, policyPrice) => {
  const params = { selSolutionGroupVOList: [aFareGroup(1, violation)], marlundApprovalFormNo: 'M1' }
  const loaded = await load(params, () => (host.answers.flightPolicyPrice = () => answer))
  expect(loaded.policyPrice).toBe(policyPrice)
  expect(asked('flightPolicyPrice')[0]).toEqual({
    solutionGroupIndex: [1],
    solutionIndex: [10],
    marlundApprovalFormNo: 'M1',
  })
})

it('asks for the legs of a multi-leg trip apart', async () => {
  // Only the second leg violates the policy, yet both are sent, numbered from 0.
  const selSolutionGroupVOList = [aFareGroup(1), aFareGroup(2, violation, aFlight())]
  await load({ selSolutionGroupVOList, internalMuiti: true })
  expect(asked('multiPolicyPrice')[0]).toEqual([
    { sequenceOd: 0, groupIndex: 1, solutionIndex: 10 },
    { sequenceOd: 1, groupIndex: 2, solutionIndex: 20 },
  ])
})

it('leaves out the parts whose calls fail', async () => {
  const { insures, deliveryInfo, agreementRules } = await load({}, () => {
    for (const operation of ['queryInsureDetail', 'queryDeliveryFee', 'queryBaggageRules'] as const) {
      host.trouble(operation, { code: 'BIZ_BUSY', text: '系统繁忙' })
    }
  })
  // The failed parts get empty values and the load itself still succeeds.
  expect([insures, deliveryInfo, agreementRules]).toEqual([null, { showDelivery: false }, []])
})

// A price of 0 is a free delivery and still an offer; only a missing price means there is none.
it.each([
  [{}, false],
  [{ price: 0 }, true],
])('takes the delivery offer %j for one: %s', async (offer, showDelivery) => {
  const { deliveryInfo } = await load({}, () => (host.answers.queryDeliveryFee = () => offer))
  expect(deliveryInfo).toMatchObject({ showDelivery })
})

it('keeps nothing that comes after the user has left', async () => {
  startFlightBooking()
  // Kept from before the user leaves, so that a late write to this object would be noticed.
  const { params } = currentBooking()
  void loadBookingData(currentBooking())
  await goTo(outside)
  await wait(700)
  expect([params.insures, params.agreementRules]).toEqual([undefined, undefined])
})

it('asks for nothing but the policy price when the user comes back', async () => {
  const { booking } = await load({ selSolutionGroupVOList: [aFareGroup(1, violation)] })
  // The other parts are already in the params and are reused. The price has no such shortcut, so
  // one request is expected after this count.
  const before = host.requests.length
  void loadBookingData(booking)
  await wait(700)
  expect(host.requests.slice(before)).toMatchObject([{ url: expect.stringContaining('policyPrice') }])
})
