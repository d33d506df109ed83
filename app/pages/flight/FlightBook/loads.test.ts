import { afterEach, expect, it, vi } from 'vitest'
import type { FlightParams } from '@/core/records/flight'
import { currentBooking } from './booking'
import { loadBookingData } from './loads'
import { back, flight, group, listen, openBooking, person } from './testBooking'

afterEach(() => void vi.useRealTimers())

const products = (...names: string[]) => names.map((name) => ({ name }))
const configs = [
  { privateBookingType: '0', userTips: '0', insureInfoVOList: products('意外险') },
  { privateBookingType: '1', userTips: '1', insureInfoVOList: products('退改险') },
  { privateBookingType: '2', userTips: '1', insureInfoVOList: products('家庭险') },
]

/** All calls go out together, so the form waits for one of them only. */
async function load(
  params: FlightParams,
  prepare: (host: ReturnType<typeof openBooking>) => void = () => {},
) {
  const host = openBooking(params, person(), person({ parId: 10_002 }))
  host.answers.queryInsureDetail = () => configs
  listen()
  prepare(host)
  const booking = currentBooking()
  const done = loadBookingData(booking, () => true)
  await vi.advanceTimersByTimeAsync(700)
  await done
  const asked = (path: string) => host.requests.find(({ url }) => url.includes(path))?.data?.requestObject
  return { ...booking.params, asked, host, booking }
}

it.each([
  [{ privateBook: '1', orderType: '1' }, undefined, ['意外险', '退改险']],
  [{ privateBook: '1' }, 1, ['意外险', '退改险']],
  [{ privateBook: '2', orderType: '1' }, 1, ['意外险', '家庭险']],
])('offers the insurance for %o', async (params, notQueryGPEq, names) => {
  const { insures, asked } = await load(params)
  expect(asked('insureConfig')).toEqual({ suitCorpEq: 'beichen', notQueryGPEq })
  expect(insures).toMatchObject({ userTips: '1', insureInfoVOList: products(...names) })
})

it('offers the voucher with the default address, and the rules of every airline', async () => {
  const trip = [group(1), group(2, {}, { ...back, airlineCode: 'CA' })]
  const { deliveryInfo, selInsures, isBuyInsure, asked } = await load({ selSolutionGroupVOList: trip })
  expect(deliveryInfo).toMatchObject({ showDelivery: true, deliveryFee: 15, contactName: '张伟' })
  expect(asked('queryBaggageRules')).toEqual(['MU', 'CA'])
  expect([selInsures!.flat().map(({ airportInfo }) => airportInfo), isBuyInsure]).toEqual([
    ['PEKSHA', 'SHAPEK'],
    false,
  ])
})

const violation = { hasContraryPolicy: '1' }
it.each([
  [120.5, 241],
  [33.335, 66.68],
  [-5, 0],
])('sums up what lies above the policy: %d for each', async (answer, policyPrice) => {
  const params = { selSolutionGroupVOList: [group(1, violation)], marlundApprovalFormNo: 'M1' }
  const loaded = await load(params, (host) => (host.answers.flightPolicyPrice = () => answer))
  expect(loaded.policyPrice).toBe(policyPrice)
  expect(loaded.asked('policyPrice')).toEqual({
    solutionGroupIndex: [1],
    solutionIndex: [10],
    marlundApprovalFormNo: 'M1',
  })
})

it('asks for the legs of a multi-leg trip apart', async () => {
  const selSolutionGroupVOList = [group(1), group(2, violation, flight())]
  const { asked } = await load({ selSolutionGroupVOList, internalMuiti: true })
  expect(asked('multiPolicyPrice')).toEqual([
    { sequenceOd: 0, groupIndex: 1, solutionIndex: 10 },
    { sequenceOd: 1, groupIndex: 2, solutionIndex: 20 },
  ])
})

it('leaves out the parts whose calls fail', async () => {
  const { insures, deliveryInfo, agreementRules } = await load({}, (host) => {
    for (const operation of ['queryInsureDetail', 'queryDeliveryFee', 'queryBaggageRules'] as const) {
      host.trouble(operation, { code: 'BIZ_BUSY', text: '系统繁忙' })
    }
  })
  expect([insures, deliveryInfo, agreementRules]).toEqual([null, { showDelivery: false }, []])
})

it('keeps nothing that comes after the user has left', async () => {
  openBooking()
  const { params } = currentBooking()
  void loadBookingData(currentBooking(), () => false)
  await vi.advanceTimersByTimeAsync(700)
  expect([params.insures, params.agreementRules]).toEqual([undefined, undefined])
})

it('asks for nothing but the policy price when the user comes back', async () => {
  const { host, booking } = await load({ selSolutionGroupVOList: [group(1, violation)] })
  const before = host.requests.length
  void loadBookingData(booking, () => true)
  await vi.advanceTimersByTimeAsync(700)
  expect(host.requests.slice(before)).toMatchObject([{ url: expect.stringContaining('policyPrice') }])
})
