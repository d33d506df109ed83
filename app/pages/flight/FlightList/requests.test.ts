/*
 * Checks the requests that the flight list builds from the stores, without a page or a server.
 * `plan` puts a trip in the flight store, and the builders then read it together with the login,
 * journey, traveller and approval stores. A fresh Pinia before each test keeps one trip from
 * leaking into the next, so stores must be filled inside the test or in `beforeEach`.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it } from 'vitest'
import { useApvOrderStore, useFlightStore, useJourneyStore, useLoginStore, usePsgStore } from '@/core'
import type { Flight, FlightParams } from '@/core/records/flight'
import {
  buildCabinRequest,
  buildFlightListRequest,
  buildRoundTripListRequest,
  buildSpecificClassRequest,
} from './requests'

/**
 * The departure city is named as an airport and the arrival city isn't, which is what the expected
 * `queryByAirport` values depend on.
 */
const trip: FlightParams = {
  queryFlightType: '1',
  depCityInfo: { name: '北京首都国际机场', code: 'PEK' },
  arriveCityInfo: { name: '上海', code: 'SHA' },
  depDate: '2026-01-06',
  returnDate: '2026-01-09',
}
/**
 * A round trip searched as two one-ways: leg 1 swaps the cities and takes `returnDate` as its day.
 */
const fakeRoundTrip: FlightParams = { ...trip, queryFlightType: '2', fakeRT: true }
const legs = [
  { depCityInfo: trip.depCityInfo!, arriveCityInfo: trip.arriveCityInfo!, depDate: '2026-01-06' },
  {
    depCityInfo: trip.arriveCityInfo!,
    arriveCityInfo: { name: '广州', code: 'CAN' },
    depDate: '2026-01-08',
  },
]
const severalLegs: FlightParams = { queryFlightType: '3', internalMuiti: true, muitiInfo: legs }

const plan = (params: FlightParams) => useFlightStore().COMMIT_FLIGHT_PARAMS(params)

beforeEach(() => {
  setActivePinia(createPinia())
  // Must follow `setActivePinia`, or it would write to the store of the previous test. This hour
  // is used when the trip has no wish that applies.
  useLoginStore().userVO.corpConfigVO = { depExpectTime: '09:00' }
})

describe('a leg', () => {
  it.each<[trip: FlightParams, segIndex: string | undefined, request: object]>([
    [trip, undefined, { departureCode: 'PEK', departureDate: '2026-01-06', queryByAirport: '1' }],
    [
      fakeRoundTrip,
      '1',
      { departureCode: 'SHA', arrivalCode: 'PEK', departureDate: '2026-01-09', queryByAirport: '2' },
    ],
    [
      severalLegs,
      '1',
      { departureCode: 'SHA', arrivalCode: 'CAN', departureDate: '2026-01-08', multiOd: true, sequenceOd: 1 },
    ],
  ])('has its own cities and day: %o, %s', (params, segIndex, request) => {
    // The airport is where the first trip starts, which gives 1, and where the way back ends,
    // which gives 2.
    plan(params)
    expect(buildFlightListRequest(segIndex)).toMatchObject(request)
  })

  it.each<[trip: FlightParams, segIndex: string | undefined, expectTime?: string]>([
    [{ ...trip, depExpectTime: '10:00' }, undefined, undefined],
    [{ ...trip, depExpectTime: '10:00', showExpectTime: true }, undefined, '10:00'],
    [{ ...fakeRoundTrip, depExpectTime: '10:00', showExpectTime: true }, '1', '09:00'],
    [{ ...fakeRoundTrip, arriveExpectTime: '18:00', showExpectTime: true }, '1', '18:00'],
    [{ ...severalLegs, depExpectTime: '10:00', showExpectTime: true }, '0', '09:00'],
  ])('looks around a wished hour where the policy does: %o, %s', (params, segIndex, expectTime) => {
    // Without `showExpectTime` no hour is sent, even if one was wished. The way back ignores
    // `depExpectTime` and falls back to the company's 09:00 unless `arriveExpectTime` is set. A
    // multi-leg trip takes 09:00 despite its wish for 10:00.
    plan(params)
    expect(buildFlightListRequest(segIndex).expectTime).toBe(expectTime)
  })

  it('is ticketed like the journey that it joins, and the way back like the way there', () => {
    useJourneyStore().COMMIT_JOURNEY_VO({ orderType: '1' } as never)
    plan({ ...fakeRoundTrip, orderType: '0' })
    // The journey has type 1 and the trip type 0. The way there follows the journey, and the way
    // back takes what the trip holds.
    expect(buildFlightListRequest('0')).toMatchObject({ endorseQuery: '1', orderType: '1' })
    expect(buildFlightListRequest('1')).toMatchObject({ orderType: '0' })
  })
})

it("names the travellers, the first one's policy and the approval form", () => {
  const policy = { travelPolicyId: 301 }
  // Two of the three travellers have no `parId`, and each is expected to be sent under a negative
  // number of its own.
  usePsgStore().selectPsg = [{ parId: 7, travelProxy: policy }, { seqId: 1 }, { seqId: 2 }]
  useApvOrderStore().COMMIT_APVORDER({ approvalBasicInfoId: 5, approvalAirItemVOList: [{ airItemId: 6 }] })
  plan({ ...trip, isFromMarlundApvOrder: true, marlundApprovalFormNo: 'A1' })
  const common = {
    numOfPerson: 3,
    parIds: [7, -100_002, -100_003],
    travelPolicyVO: policy,
    approvalBasicInfoId: 5,
    approvalAirItemId: 6,
  }
  expect(buildFlightListRequest()).toMatchObject({
    ...common,
    marlundApprovalFormNo: 'A1',
    selectPsgParIdList: common.parIds,
  })
  // The trip still comes from an approval form, and the ids of the form and its flight item are
  // sent, but the form's number belongs to the one-way request alone.
  const both = buildRoundTripListRequest()
  expect(both).toMatchObject({ ...common, queryType: '3', isOnlyMUB2G: '2', returnDate: '2026-01-09' })
  expect(both).not.toHaveProperty('marlundApprovalFormNo')
})

it('asks for the cabins of a flight, and of one with premium fares by its hours', () => {
  plan(fakeRoundTrip)
  const flight = { departureTime: '07:05', arrivalTime: '09:30' } as Flight
  const row = { solutionGroupIndex: 4, flightVOForAppList: [flight] }
  // `toEqual` passes over fields that are undefined but not over others, so the way there must
  // carry no `isReturn: false`.
  expect(buildCabinRequest(row, '0')).toEqual({ solutionGroupIndex: 4 })
  expect(buildCabinRequest(row, '1')).toEqual({ solutionGroupIndex: 4, isReturn: true })
  // The request is that of the leg's own search, hence the departure from SHA, with the hours of
  // the tapped flight added as four digits.
  expect(buildSpecificClassRequest(row, '1')).toMatchObject({
    departureCode: 'SHA',
    fightQueryType: '1',
    solutionGroupIndex: 4,
    takeOffTimeFrom: '0705',
    takeOffTimeTo: '0930',
  })
})
