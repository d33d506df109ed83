import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it } from 'vitest'
import type { Flight, FlightParams, FlightSolution, SolutionGroup } from '@/core/records/flight'
import { useFlightStore } from '@/core/stores/flight'
import { useLoginStore } from '@/core/stores/login'
import { buildCabinRows, buildFareRightRows, sortedCabinTypes } from './cabins'
import {
  buildAirlineRows,
  buildFlightRow,
  buildRoundTripRow,
  findRefSolution,
  splitSolutionGroups,
} from './rows'
import { buildBookingFlightSummary, buildInsureSegments, buildSolutionSummary } from './summary'
import { discountText, segmentSignText, solutionProtocolTag } from './texts'

beforeEach(() => setActivePinia(createPinia()))

const book = (params: FlightParams) => useFlightStore().COMMIT_FLIGHT_PARAMS(params)

const flight = (fields: Partial<Flight> = {}): Flight => ({
  airlineCode: 'CA',
  fltNo: '1501',
  departureAirport: 'PEK',
  departureAirportName: '首都国际机场',
  departureCityName: '北京',
  departureTerm: 'T3',
  arrivalAirport: 'SHA',
  arrivalAirportName: '虹桥国际机场',
  arrivalAirportShortName: '虹桥机场',
  arrivalCityName: '上海',
  arrivalTerm: '2',
  departureDate: '2030-03-01',
  departureTime: '08:30',
  arrivalDate: '2030-03-01',
  arrivalTime: '10:45',
  flyTime: '135',
  tpm: 1200,
  cabinType: 'Y',
  cabinCode: 'Y',
  ...fields,
})
const toXian = flight({ arrivalAirport: 'XIY', arrivalCityName: '西安' })
const fromXian = flight({
  departureAirport: 'XIY',
  departureTime: '13:00',
  arrivalDate: '2030-03-02',
  tpm: '800',
})

const fare = (fields: Partial<FlightSolution> = {}, ...flights: Flight[]): FlightSolution => ({
  flightSegType: 'OW',
  price: 1000,
  flightVOForAppList: flights.length ? flights : [flight()],
  ...fields,
})
const transfer = fare(
  { flightSegType: 'TS', transferVO: { transferCityName: '西安', transferDuration: 130, totalFlyTime: 400 } },
  toXian,
  fromXian,
)
const roundTrip = fare(
  { flightSegType: 'RT', discount: 8 },
  flight({ discount: 8.5 }),
  flight({ discount: 10 }),
)

const group = (solutionGroupIndex: number, ...solutionVOForAppList: FlightSolution[]): SolutionGroup => ({
  solutionGroupIndex,
  solutionVOForAppList,
})
const indexes = (rows: { solutionGroupIndex?: number | null }[]) => rows.map((row) => row.solutionGroupIndex)

it.each([
  [9.99, '10.0折'],
  ['10', '全价'],
  [8.45, '8.4折'],
  [0, ''],
  [undefined, ''],
])('writes the discount %s as %s', (discount, text) => expect(discountText({ discount })).toBe(text))

describe('the tag of a fare', () => {
  it.each([
    ['官网', { fliggy: true, flightTypeTag: '1' }],
    ['通用', { flightTypeTag: '2', isB2GProtocal: '1' }],
    ['政采', { flightTypeTag: '3', isB2GProtocal: '1' }],
    ['二协', { isB2GProtocal: '1', accountCode: 'X' }],
    ['三协', { accountCode: 'X' }],
    [undefined, { flightTypeTag: '0' }],
  ])('says %s', (name, fields) =>
    expect(solutionProtocolTag(fare(fields, flight({ fareType: 'PRO' }))).protocolVO?.name).toBe(name),
  )

  it('marks a breach of the policy only for those who are bound by it', () => {
    const breach = fare({ hasContraryPolicy: '1' })
    expect(solutionProtocolTag(breach).isPolicy).toBe(true)
    book({ privateBook: '2' })
    expect(solutionProtocolTag(breach)).not.toHaveProperty('isPolicy')
    book({ privateBook: '1' })
    useLoginStore().COMMIT_USERVO({ userManageType: '1' })
    expect(solutionProtocolTag(breach)).not.toHaveProperty('isPolicy')
  })
})

describe('a search answer', () => {
  it('becomes one row a group, the first of its cheapest fares, by kind of trip', () => {
    const business = fare({ solutionIndex: 0, price: '1200' }, flight({ cabinType: 'C' }))
    const dear = fare({ solutionIndex: 1, price: '980' })
    const cheapest = fare({ solutionIndex: 2, price: '980.00' }, flight({ cabinType: 'W' }))
    const lists = splitSolutionGroups([
      group(1, business, dear, cheapest),
      group(2),
      group(3, transfer),
      group(4, roundTrip),
    ])
    expect(lists.owList).toMatchObject([
      { solutionGroupIndex: 1, solutionIndex: 1, cabinTypeFilter: ['Y', 'W', 'C'], departureTime: '08:30' },
    ])
    expect([indexes(lists.tsList), indexes(lists.rtList)]).toEqual([[3], [4]])
  })

  it('loses the returns that leave before the outbound has landed', () => {
    const leaving = (time: string) => fare({}, flight({ departureTime: time }))
    const returns = [
      group(1, leaving('10:44')),
      group(2, leaving('10:45')),
      group(
        3,
        fare({ flightSegType: 'TS' }, flight({ departureTime: '10:00' }), flight({ departureTime: '14:00' })),
      ),
    ]
    book({ selSolutionGroupVOList: [group(9, fare())] })
    const { owList, tsList } = splitSolutionGroups(returns, true)
    expect([indexes(owList), indexes(tsList)]).toEqual([[2], []])
    expect(splitSolutionGroups(returns).owList).toHaveLength(2)
  })

  it('names the recommended fare and keeps the list whole', () => {
    const groups = [group(3, fare({ solutionIndex: 0 }), fare({ solutionIndex: 1 }))]
    const ordinary = { refSolutionGroupIndex: 3, refSolutionIndex: 0 }
    const find = (ref: SolutionGroup['refSolutionGroupVO']) =>
      findRefSolution({ refSolutionIndexVO: ref }, groups)

    const found = find({ refGPSolutionGroupIndex: -1, refGPSolutionIndex: -1, ...ordinary })
    expect(found?.solutionVOForAppList).toEqual([groups[0].solutionVOForAppList[0]])
    expect(groups[0].solutionVOForAppList).toHaveLength(2)
    expect(find({ refGPSolutionGroupIndex: 3, refGPSolutionIndex: 1, ...ordinary })).toMatchObject({
      solutionVOForAppList: [{ solutionIndex: 1 }],
    })
    expect([find({}), find({ refSolutionGroupIndex: 4, refSolutionIndex: 0 })]).toEqual([null, null])
  })
})

describe('a row of the flight list', () => {
  it('shows a flight', () =>
    expect(
      buildFlightRow(fare({ discount: 7 }, flight({ stopCityList: [{ cityName: '济南' }] }))),
    ).toMatchObject({
      isTs: false,
      isSt: true,
      stopCityName: '济南',
      depAirportName: '首都国际机场T3',
      arrivalAirportName: '虹桥机场T2',
      costTime: '2h15m',
      mileage: '1200KM',
      isCrossOneDay: false,
      price: 1000,
      discount: '7.0折',
    }))

  it('shows a transfer as one trip', () =>
    expect(buildFlightRow({ ...transfer, discount: 7 })).toMatchObject({
      isTs: true,
      transferCityName: '西安',
      costTime: '6h40m',
      mileage: '2000KM',
      isCrossOneDay: true,
      discount: '',
    }))

  it('shows both directions of a round trip', () =>
    expect(buildRoundTripRow(roundTrip)).toMatchObject([
      { depAirportName: '首都国际T3', arrivalAirportName: '虹桥2', discount: '8.5折', cabinName: '经济舱Y' },
      { price: 1000, discount: '全价' },
    ]))
})

const isShared = async (solution: FlightSolution) => (await buildAirlineRows(solution))[0].isShare

it('tells who really flies, unless the company hides it or the trip is a transfer', async () => {
  const shared = flight({ codeShareAirline: 'ZH', codeShareFltNo: '1801', sizeCn: '中', craftCode: '--' })
  const [row, own] = await buildAirlineRows(fare({}, shared, flight()))
  expect(row).toMatchObject({ airNameCode: '中国国际航空CA1501', craftNameCode: '中', punctualityRate: '--' })
  expect(row.shareAirNameCode).toMatch(/深圳航空.*ZH1801$/)
  expect(own).toMatchObject({ isShare: false, shareAirNameCode: '' })

  expect(await isShared(fare({ flightSegType: 'TS' }, shared, flight()))).toBe(false)
  useLoginStore().COMMIT_USERVO({ corpPrefConfig: { shareFlightShow: '0' } })
  expect(await isShared(fare({}, shared))).toBe(false)
})

const inCabin = (cabinType: string, fields: Partial<FlightSolution> = {}) =>
  fare(fields, flight({ cabinType }))

const prices = (rows: Pick<FlightSolution, 'price'>[]) => rows.map(({ price }) => price)

const premium = (price: number, cabinCode = 'Y') => fare({ price }, flight({ cabinCode }))

/** Whether a fare has extra rights, and what it is sold as besides. */
function offers(fields: Partial<FlightSolution>, extras: Partial<Flight>) {
  const [row] = buildCabinRows({
    ...group(1, fare(fields, flight(extras))),
    rightSolutionVOForAppList: [premium(1300), premium(1250, 'M'), premium(1200)],
  })
  return [row.isFareRight, row.moreSeat && prices(row.moreSeat)]
}

describe('the cabins of a flight', () => {
  it('share one last tab when they are special', () => {
    const flights = group(
      1,
      inCabin('S', { price: 1 }),
      inCabin('W', { price: 2 }),
      inCabin('Y', { price: 3 }),
      inCabin('P', { price: 4 }),
      inCabin('F', { price: 5 }),
    )
    expect(sortedCabinTypes(flights)).toEqual(['Y', 'F', 'W', ''])
    expect(prices(buildCabinRows(flights, ''))).toEqual([1, 4])
    expect(prices(buildCabinRows(flights, 'W'))).toEqual([2])
    expect(prices(buildCabinRows(flights))).toEqual([1, 2, 3, 4, 5])
  })

  it('come by price, and those that break the policy last', () => {
    const flights = group(
      1,
      fare({ price: 300, hasContraryPolicy: '1' }),
      fare({ price: 900 }),
      fare({ price: 500 }),
    )
    expect(prices(buildCabinRows(flights))).toEqual([500, 900, 300])
    book({ privateBook: '2' })
    expect(prices(buildCabinRows(flights))).toEqual([300, 500, 900])
  })

  it('offer what else the cabin is sold as', () => {
    book({ privateBook: '1' })
    expect(offers({}, { fareRight: '1' })).toEqual([true, [1000, 1200, 1300]])
    expect(offers({}, { fareRight: '1', isEnjoyFlying: '1' })).toEqual([true, [1000, 1200, 1300, 1000]])
    expect(offers({}, { isEnjoyFlying: '1' })).toEqual([false, [1000]])
    expect(offers({}, {})).toEqual([false, null])
    expect(offers({ flightTypeTag: '1' }, { fareRight: '1', isEnjoyFlying: '1' })).toEqual([false, null])
  })

  it('list the fares with extra rights by price', () => {
    const labelled = fare({ price: 800 }, flight({ fareLegalRightVO: { cabinLabel: '休息室' } }))
    const flights = { ...group(1), rightSolutionVOForAppList: [fare({ price: 900 }), labelled] }
    expect(buildFareRightRows(flights)).toMatchObject([
      { price: 800, cabinLabel: '休息室', cabinName: '经济舱Y' },
      { price: 900, cabinLabel: '' },
    ])
  })
})

const signs = (...chosen: FlightSolution[]) =>
  buildBookingFlightSummary(chosen.map((one, index) => group(index, one))).map(({ flightTypeName, legs }) => [
    flightTypeName,
    ...legs.map(({ sign }) => sign),
  ])

describe('the summary', () => {
  it('heads a fare with its flights', () =>
    expect(buildSolutionSummary({ ...transfer, price: '1000', yqTax: '30', cnTax: 50 })).toMatchObject({
      price: 1000,
      taxFee: 80,
      isUrgent: false,
      legs: [
        { sign: '1程', transferCityName: '西安', transferTime: '2h10m', arrivalAirportName: '虹桥国际机场2' },
        { sign: '2程', mileage: '800KM', isCrossOneDay: true },
      ],
    }))

  it('names both halves of a trip that was searched as two one-ways', () => {
    book({ fakeRT: true })
    expect(signs(fare(), fare())).toEqual([
      ['去程', '去程'],
      ['返程', '返程'],
    ])
    expect(signs(fare(), transfer)[1]).toEqual(['返程', '1程', '2程'])
    expect([segmentSignText('OW', '1'), segmentSignText('TS', '1')]).toEqual(['返程', '中转'])
    book({})
    expect(signs(fare(), roundTrip)).toEqual([
      ['单程', '单程'],
      ['往返', '去程', '返程'],
    ])
  })

  it('takes the prices of the service that is sold with the fare', () => {
    const taxes = { yqTax: 10, cnTax: 50, serviceFee: 5 }
    const enjoyFlyingPrice = { ticketPrice: '1180', fuelTax: 20, airportTax: '50' }
    expect(
      buildBookingFlightSummary([group(1, fare(taxes)), group(2, fare({ ...taxes, enjoyFlyingPrice }))]),
    ).toMatchObject([
      { price: 1000, taxFee: 60, serviceFee: 5, agentServiceFee: 0 },
      { price: 1180, taxFee: 70, serviceFee: 0 },
    ])
  })

  it('splits the insurance of a transfer at its city', () =>
    expect(buildInsureSegments([group(1, transfer)])).toEqual([
      [
        { depCityName: '北京', arriveCityName: '西安', airportInfo: 'PEKXIY', insuresData: [] },
        { depCityName: '西安', arriveCityName: '上海', airportInfo: 'XIYSHA', insuresData: [] },
      ],
    ]))
})
