import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { openHost } from '../../../../host/inProcess'
import { router, useFlightStore, useJourneyStore, useLoginStore, usePsgStore } from '@/core'
import type { Flight, FlightParams, FlightSolution } from '@/core/records/flight'
import { Dialog } from '@/lib'
import type { CabinRow } from '@/services/rules/flight/cabins'
import { selectCabin } from './selection'

const fare = (solutionIndex: number, fields?: Partial<FlightSolution>): FlightSolution => ({
  solutionIndex,
  price: 900,
  flightVOForAppList: [{ cabinType: 'Y', cabinCode: 'V' } as Flight],
  ...fields,
})
const group = {
  solutionGroupIndex: 7,
  solutionVOForAppList: [fare(0), fare(1)],
  rightSolutionVOForAppList: [fare(1, { price: 990 })],
}

const row = (fields: Partial<CabinRow> = {}) =>
  ({ solutionIndex: 1, segments: [{ cabinType: 'Y' }], ...fields }) as CabinRow

const roundTrip: FlightParams = { fakeRT: true }
const severalLegs: FlightParams = { internalMuiti: true }

let host: ReturnType<typeof openHost>
/** The first words of each question, which the user answers with "确定" unless they stand here. */
let asked: string[]
let refused: string

beforeEach(() => {
  setActivePinia(createPinia())
  host = openHost({ user: 'zhangwei' })
  asked = []
  refused = '-'
  vi.spyOn(console, 'log').mockImplementation(() => {})
  vi.spyOn(router, 'push').mockResolvedValue(undefined)
  vi.spyOn(Dialog, 'confirm').mockImplementation(async (question) => {
    const text = String(typeof question === 'string' ? question : question.message)
    asked.push(text.slice(0, 5))
    if (text.startsWith(refused)) throw undefined
  })
})

function search(params: FlightParams) {
  const store = useFlightStore()
  store.COMMIT_FLIGHT_PARAMS({ privateBook: '1', solutionGroupVOList: [group, group], ...params })
  return store.flightParams
}
const ofAgency = () => (useLoginStore().userVO.corpVO = { category: '政府机关' })

describe('questions', () => {
  const everything = row({
    specialCabinTag: '1',
    flightTypeTag: '0',
    segments: [{ sign: '', cabinName: '', discount: '' }],
  })

  it('come in order, and a cancelled one leaves the trip as it was', async () => {
    ofAgency()
    const params = search({})
    refused = '您所选择的舱位'
    await expect(selectCabin(everything)).rejects.toBeUndefined()
    expect(asked).toEqual(['当前航班已', '您所选择的', '您所选择的'])
    expect(params).toEqual(search({}))
  })

  it.each([
    ['a private booking', { privateBook: '2' }, '0'],
    ['a user outside of the rules', {}, '1'],
  ])('leave out the special cabin for %s', async (_, params, userManageType) => {
    useLoginStore().userVO.userManageType = userManageType
    search(params)
    await selectCabin(everything)
    expect(asked).toEqual(['当前航班已'])
  })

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
    async (flightTypeTag, segIndex, trip, questions, orderType) => {
      ofAgency()
      useJourneyStore().COMMIT_JOURNEY_VO({ airItemVOList: [] } as never)
      host.answers.checkPriceAndCabin = () => ({ checkResult: '0' })
      const params = search(trip)
      await selectCabin(row({ flightTypeTag }), segIndex)
      expect(asked).toHaveLength(questions)
      expect(params.orderType).toBe(orderType)
    },
  )

  it('take "政采" as an answer', async () => {
    ofAgency()
    const params = search({})
    refused = '此舱位'
    await selectCabin(row({ flightTypeTag: '2' }))
    expect(params.orderType).toBe('1')
    expect(router.push).toHaveBeenCalled()
  })
})

it('keeps the chosen premium fare alone, and the search whole', async () => {
  const params = search({})
  const rights = { fareRightVO: { cabinLabel: '贵宾室' }, solutionIndex: 1, contraryPolicyVOList: [{}] }
  await selectCabin(row({ fareLegalRightVO: rights, enjoyFlyingPrice: { ticketPrice: 950 } }))
  expect(params.selSolutionGroupVOList![0].solutionVOForAppList).toEqual([
    { ...fare(1, { price: 990 }), ...rights, enjoyFlyingPrice: { ticketPrice: 950 } },
  ])
  expect(params.solutionGroupVOList![0]).toEqual(group)
})

it('forgets what was chosen for another flight', async () => {
  const params = search({ selInsures: [], contraryPolicy: { chineseDesc: '客户指定' }, agreeNotice: true })
  await selectCabin(row())
  expect([params.selInsures, params.contraryPolicy, params.agreeNotice]).toEqual([undefined, undefined, true])
})

const secondLeg = '/flight/flightList?segIndex=1'

it.each<[params: FlightParams, segIndex: string | undefined, next: unknown]>([
  [{}, undefined, { name: 'FlightBook' }],
  [{ firstQueryFilght: true }, undefined, { name: 'ChoosePsg' }],
  [{ firstQueryFilght: true, addJourney: true }, undefined, { name: 'FlightBook' }],
  [roundTrip, '0', secondLeg],
  [roundTrip, '1', { name: 'FlightBook' }],
])('goes on from %o, leg %s', async (params, segIndex, next) => {
  search(params)
  await selectCabin(row(), segIndex)
  expect(router.push).toHaveBeenCalledWith(next)
})

describe('a trip of several legs', () => {
  beforeEach(() => {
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
    await selectCabin(row({ enjoyFlyingPrice: { ticketPrice: 980, fuelTax: 10 } }), '0')
    expect(params.selSolutionGroupVOList![0].solutionVOForAppList[0]).toMatchObject({
      enjoyFlyingPrice: { ticketPrice: 1280, airportTax: 50, fuelTax: 20 },
      price: 1200,
      discount: 8,
      cnTax: 50,
      yqTax: 20,
      contraryPolicyVOList: broken,
      hasContraryPolicy: '1',
    })
    expect(host.requests.at(-1)!.data!.requestObject).toMatchObject({
      parIds: [10001, -100002],
      certNum: ['E1', ''],
      psgNum: 2,
      sequenceOd: 0,
      owSolutionGroupIndex: 7,
      owSolutionIndex: 1,
    })
    expect(router.push).toHaveBeenCalledWith(secondLeg)
  })

  it('stays on the page with the old price when the new one is refused', async () => {
    refused = '价格已变动'
    const params = search(severalLegs)
    await expect(selectCabin(row(), '1')).rejects.toBeUndefined()
    expect(params.selSolutionGroupVOList![1].solutionVOForAppList).toEqual([fare(1)])
    expect(router.push).not.toHaveBeenCalled()
  })
})
