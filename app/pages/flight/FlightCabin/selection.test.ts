/*
 * Takes cabin rows through selectCabin and checks the questions asked, the fare stored in the
 * flight params and the page that follows. A test first calls search, which fills the store and
 * returns its params, then scripts the answers or the host and selects a row. The app is started
 * anew before each test. Trips of several legs get their own group, because there the price is
 * checked with the server before a fare is taken.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { useFlightStore, useJourneyStore, useLoginStore, usePsgStore } from '@/core'
import type { Flight, FlightParams, FlightSolution } from '@/core/records/flight'
import type { CabinRow } from '@/services/rules/flight/cabins'
import { answerDialogs, dialogs, host, passes, route, startApp } from '@host/testing'
import { selectCabin } from './selection'

const fare = (solutionIndex: number, fields?: Partial<FlightSolution>): FlightSolution => ({
  solutionIndex,
  price: 900,
  flightVOForAppList: [{ cabinType: 'Y', cabinCode: 'V' } as Flight],
  ...fields,
})
/**
 * Solution 1 stands in both lists, at 900 and at 990, so the stored price tells which list a
 * choice was taken from.
 */
const group = {
  solutionGroupIndex: 7,
  solutionVOForAppList: [fare(0), fare(1)],
  rightSolutionVOForAppList: [fare(1, { price: 990 })],
}

/**
 * By default it picks solution 1, and its cabinType keeps the special cabin question away.
 */
const row = (fields: Partial<CabinRow> = {}) =>
  ({ solutionIndex: 1, segments: [{ cabinType: 'Y' }], ...fields }) as CabinRow

const roundTrip: FlightParams = { fakeRT: true }
const severalLegs: FlightParams = { internalMuiti: true }

beforeEach(() => startApp())

/** The first words of each question so far. */
const questions = () => dialogs().map((question) => question.slice(0, 5))

function search(params: FlightParams) {
  const store = useFlightStore()
  // Both legs are offered the same group, so a test can choose on either of them.
  store.COMMIT_FLIGHT_PARAMS({ privateBook: '1', solutionGroupVOList: [group, group], ...params })
  return store.flightParams
}
const ofAgency = () => (useLoginStore().userVO.corpVO = { category: '政府机关' })

describe('questions', () => {
  // Raises all three questions: the tag "1" for a flight without seats, the ticketing tag "0" for
  // an agency, and a segment without cabinType for the special cabin.
  const everything = row({
    specialCabinTag: '1',
    flightTypeTag: '0',
    segments: [{ sign: '', cabinName: '', discount: '' }],
  })

  it('come in order, and a cancelled one leaves the trip as it was', async () => {
    ofAgency()
    const params = search({})
    // The second and third questions share their first five characters; this longer beginning
    // refuses the third alone.
    answerDialogs('您所选择的舱位')
    expect(await passes(selectCabin(everything))).toBe(false)
    expect(questions()).toEqual(['当前航班已', '您所选择的', '您所选择的'])
    // askAboutFare writes orderType after the last question, so a late refusal must leave no trace
    // of the answers before it.
    expect(params).toEqual(search({}))
  })

  it.each([
    ['a private booking', { privateBook: '2' }, '0'],
    ['a user outside of the rules', {}, '1'],
  ])('leave out the special cabin for %s', async (_, params, userManageType) => {
    useLoginStore().userVO.userManageType = userManageType
    search(params)
    expect(await passes(selectCabin(everything))).toBe(true)
    expect(questions()).toEqual(['当前航班已'])
  })

  // Tag "4" asks unless it is the first of several legs or the trip adds to a journey. Tag "2"
  // lets the user choose, except on a first leg, where the earlier "1" is cleared to undefined and
  // the choice is left open. Tag "9" is not in the ticketing table, so the orderType already set
  // stays.
  it.each<
    [tag: string, segIndex: string | undefined, params: FlightParams, questions: number, orderType?: string]
  >([
    ['4', undefined, {}, 1, '0'],
    ['4', undefined, { addJourney: true }, 0, '0'],
    ['3', undefined, {}, 0, '1'],
    ['2', undefined, {}, 1, '0'],
    ['9', undefined, { orderType: '1' }, 0, '1'],
    ['4', '0', roundTrip, 0, '0'],
    ['2', '0', { ...severalLegs, orderType: '1' }, 0, undefined],
    ['2', '1', roundTrip, 1, '0'],
  ])(
    'settle the ticketing of an agency: tag %s, leg %s, %o',
    async (flightTypeTag, segIndex, trip, count, orderType) => {
      ofAgency()
      // An empty list still counts as an existing journey. It is set for all rows, so addJourney
      // decides whether the flight is an added one.
      useJourneyStore().COMMIT_JOURNEY_VO({ airItemVOList: [] } as never)
      // Needed by the row with several legs; this result lets the fare through without a question.
      host.answers.checkPriceAndCabin = () => ({ checkResult: '0' })
      const params = search(trip)
      expect(await passes(selectCabin(row({ flightTypeTag }), segIndex))).toBe(true)
      expect(questions()).toHaveLength(count)
      expect(params.orderType).toBe(orderType)
    },
  )

  it('take "政采" as an answer', async () => {
    ofAgency()
    const params = search({})
    // Refusing this question is an answer and not a cancellation: the flow goes on with "1".
    answerDialogs('此舱位')
    expect(await passes(selectCabin(row({ flightTypeTag: '2' })))).toBe(true)
    expect(params.orderType).toBe('1')
    expect(route().name).toBe('FlightBook')
  })
})

it('keeps the chosen premium fare alone, and the search whole', async () => {
  const params = search({})
  const rights = { fareRightVO: { cabinLabel: '贵宾室' }, solutionIndex: 1, contraryPolicyVOList: [{}] }
  expect(
    await passes(selectCabin(row({ fareLegalRightVO: rights, enjoyFlyingPrice: { ticketPrice: 950 } }))),
  ).toBe(true)
  // The price of 990 shows that the fare came from the list with rights; the row's rights and its
  // special price are then laid over it.
  expect(params.selSolutionGroupVOList![0].solutionVOForAppList).toEqual([
    { ...fare(1, { price: 990 }), ...rights, enjoyFlyingPrice: { ticketPrice: 950 } },
  ])
  // The fare must be put together on a copy, or the search results would lose their other
  // solutions.
  expect(params.solutionGroupVOList![0]).toEqual(group)
})

it('forgets what was chosen for another flight', async () => {
  const params = search({ selInsures: [], contraryPolicy: { chineseDesc: '客户指定' }, agreeNotice: true })
  expect(await passes(selectCabin(row()))).toBe(true)
  // The consent in agreeNotice outlives a new choice, while insurances and the policy reason do
  // not.
  expect([params.selInsures, params.contraryPolicy, params.agreeNotice]).toEqual([undefined, undefined, true])
})

const secondLeg = { fullPath: '/flight/flightList?segIndex=1' }

// A first leg leads back to the list for segment 1, the last one to the booking. A search begun
// with the flight goes on to choosing travellers, unless it adds to a journey.
it.each<[params: FlightParams, segIndex: string | undefined, next: object]>([
  [{}, undefined, { name: 'FlightBook' }],
  [{ firstQueryFilght: true }, undefined, { name: 'ChoosePsg' }],
  [{ firstQueryFilght: true, addJourney: true }, undefined, { name: 'FlightBook' }],
  [roundTrip, '0', secondLeg],
  [roundTrip, '1', { name: 'FlightBook' }],
])('goes on from %o, leg %s', async (params, segIndex, next) => {
  search(params)
  expect(await passes(selectCabin(row(), segIndex))).toBe(true)
  expect(route()).toMatchObject(next)
})

describe('a trip of several legs', () => {
  beforeEach(() => {
    // Result "1" reports a changed price, which the user is asked to accept with the server's
    // message.
    host.answers.checkPriceAndCabin = () => ({
      checkResult: '1',
      checkFailedMessage: '价格已变动',
      priceNew: 1200,
      discountNew: 8,
      totalNewCnTax: 50,
      totalNewYqTax: 20,
    })
  })

  it('takes the new price and what it breaks', async () => {
    const broken = [{ chineseDesc: '超过最低价' }]
    host.answers.checkPolicyAndCountFees = () => ({ owList: broken })
    usePsgStore().selectPsg = [
      { parId: 10001, certCardVOAPPs: [{ certNO: 'E1', defaultCert: true }] },
      { seqId: 3 },
    ]
    const params = search(severalLegs)
    expect(await passes(selectCabin(row({ enjoyFlyingPrice: { ticketPrice: 980, fuelTax: 10 } }), '0'))).toBe(
      true,
    )
    // The special price moves by the same amount as the fare: 900 became 1200, so 980 becomes
    // 1280. The taxes are replaced outright, fuelTax going from 10 to 20.
    expect(params.selSolutionGroupVOList![0].solutionVOForAppList[0]).toMatchObject({
      enjoyFlyingPrice: { ticketPrice: 1280, airportTax: 50, fuelTax: 20 },
      price: 1200,
      discount: 8,
      cnTax: 50,
      yqTax: 20,
      contraryPolicyVOList: broken,
      hasContraryPolicy: '1',
    })
    // The traveller without a parId gets a negative id and an empty certificate number, so both
    // lists keep one entry for each of the two travellers.
    expect(host.requests.at(-1)!.data!.requestObject).toMatchObject({
      parIds: [10001, -100002],
      certNum: ['E1', ''],
      psgNum: 2,
      sequenceOd: 0,
      owSolutionGroupIndex: 7,
      owSolutionIndex: 1,
    })
    expect(route()).toMatchObject(secondLeg)
  })

  it('stays on the page without a fare when the new price is refused', async () => {
    answerDialogs('价格已变动')
    const params = search(severalLegs)
    expect(await passes(selectCabin(row(), '1'))).toBe(false)
    // The refusal comes before the fare is stored, so the second leg stays empty and no page is
    // opened.
    expect(params.selSolutionGroupVOList![1]).toBeUndefined()
    expect(route().name).toBeUndefined()
  })

  it('takes no changed fare without its price', async () => {
    answerDialogs()
    const params = search(severalLegs)
    host.answers.checkPriceAndCabin = () => ({ checkResult: '1', checkFailedMessage: '价格已变动' })
    expect(await passes(selectCabin(row(), '0'))).toBe(false)
    // Without priceNew there is nothing to accept: the user is told to search again instead of
    // being asked, and no fare is stored.
    expect([dialogs(), params.selSolutionGroupVOList]).toEqual([['航班可能有变, 请您重新查询！'], []])
  })
})
