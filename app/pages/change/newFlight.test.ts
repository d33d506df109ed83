import { describe, expect, it } from 'vitest'
import { useFlightStore, useRefundStore, useTrainStore } from '@/core'
import type { Flight, FlightSolution } from '@/core/records/flight'
import type { ChangeFare, ChangeSearch, Segment, Ticket } from '@/core/records/ticket'
import { qingdaoNotice } from '@/services/rules/change/flightChoice'
import { resultCell } from '@/widgets/change/flights/resultCell'
import { samples } from '@host/server/world/samples/ticketSamples'
import {
  aFare,
  aFareGroup,
  aFlight,
  aLaterFare,
  aReturnFlight,
  answerDialogs,
  asked,
  dialog,
  dialogs,
  fill,
  goForward,
  outside,
  toasts,
  goBack,
  goTo,
  handOverSample,
  host,
  isOn,
  route,
  sampleTicket,
  startApp,
  tap,
  text,
  texts,
  wait,
} from '@host/testing'
import { orderCabins } from './AlertFlightCabinList/cabinOrder'
import { flightQueryRequest, orderGroups } from './AlertFlightList/search'

const search = () => useRefundStore().alertFlightParams

function offer(...groups: ReturnType<typeof aFareGroup>[]) {
  host.answers.queryFlightCompressed = () => ({ solutionGroupVOForAppList: groups })
}

async function chooseSegments(journeyNo: number, ...flights: string[]) {
  await handOverSample(journeyNo)
  for (const flight of flights) await tap(flight)
  await tap('确定')
}

async function apply() {
  await fill('改签原因', '会议改期')
  await tap('改签')
}

describe('the choice of segments', () => {
  it.each([
    [
      'transfer',
      ['MU5411'],
      { queryType: '1', exchangeSegIndex: 1, anotherDepartureDate: '2026-02-17 09:30' },
    ],
    ['transfer', ['CA1519', 'MU5411'], { queryType: '0', selectNum: 2, isTransfer: true }],
    ['roundTrip', ['CA1520'], { isSingle: true, isGo: false, exchangeSegIndex: 1 }],
    ['roundTrip', ['CA1519', 'CA1520'], { isSingle: false, queryType: 3, returnFlight: true }],
  ] as const)('searches for a %s with %j', async (name, flights, expected) => {
    startApp({ userVO: { corpPrefConfig: { showTransferFlight: '1' } } })
    await chooseSegments(samples[name], ...flights)
    expect(search()).toMatchObject(expected)
  })

  it('keeps the marks for the way back, but nothing of the last search', async () => {
    startApp()
    await chooseSegments(samples.roundTrip, 'CA1519', 'CA1520')
    await goBack()
    await tap('CA1519')
    await tap('确定')
    expect(search()).not.toHaveProperty('returnFlight')
    expect(asked('queryFlightCompressed').at(-1)).toMatchObject({
      queryType: '1',
      departureDate: '2026-02-20',
    })
  })

  it('drops what a waiting booking has chosen, since the server remembers only the last search', async () => {
    startApp()
    const flights = (useFlightStore().flightParams = { selSolutionGroupVOList: [aFareGroup(0)] })
    const trains = (useTrainStore().trainParams = { trainSeatVO: [] })
    Object.assign(sampleTicket(samples.roundTrip), { marlundChangeFlightFlag: '1' })
    await chooseSegments(samples.roundTrip, 'CA1520')
    expect([flights.selSolutionGroupVOList, trains.trainSeatVO]).toEqual([[], undefined])
  })

  it('marks together what is priced together', async () => {
    startApp()
    await handOverSample(samples.roundTrip, { flightPriceType: '2' })
    await tap('确定')
    expect(dialog()).toBe('请选择航段')
    await tap('确认')
    await tap('CA1520')
    expect(isOn('CA1519')).toBe(true)
  })

  it('takes a ticket that names no kind for the round trip that it is', async () => {
    startApp()
    Object.assign(sampleTicket(samples.roundTrip), { flightSegType: null })
    await chooseSegments(samples.roundTrip, 'CA1520')
    expect(search()).toMatchObject({ flightSegType: 'RT', exchangeSegIndex: 1 })
  })

  it('puts a reissued way there before the way back', async () => {
    startApp()
    sampleTicket(samples.roundTrip).bcSegmentVOList.reverse()
    await chooseSegments(samples.roundTrip, 'CA1520')
    answerDialogs()
    await tap(/虹桥.*首都/)
    expect(route().name).toBe('AlertFlightCabinList')
  })

  describe('of three', () => {
    /** Beijing, Shanghai and Chengdu on the 17th; on the 20th to `lastCity`. */
    async function chooseOfThree(flightSegType: string, lastCity: string, flights: readonly string[]) {
      startApp()
      const { bcSegmentVOList: segments } = sampleTicket(samples.transfer)
      Object.assign(sampleTicket(samples.transfer), { flightSegType, apvRuleId: null })
      const route = { takeoffCity: 'CTU', arriveCity: lastCity, departureDate: '2026-02-20' }
      segments.push({ ...segments[1], ...route, marketFltNo: '5999', sequenceNo: 3 })
      await chooseSegments(samples.transfer, ...flights)
    }

    it.each([
      ['RT', 'BJS', ['MU5999'], 'CTU', 'BJS', [3]],
      ['RT', 'BJS', ['MU5411'], 'SHA', 'CTU', [2]],
      ['RT', 'BJS', ['CA1519', 'MU5411'], 'BJS', 'CTU', [1, 2]],
      ['TS', 'CAN', ['CA1519', 'MU5411', 'MU5999'], 'BJS', 'CAN', [1, 2, 3]],
    ] as const)(
      'of a %s to %s, applies for %j',
      async (kind, city, flights, departureCode, arrivalCode, numbers) => {
        await chooseOfThree(kind, city, flights)
        expect(asked('queryFlightCompressed')).toMatchObject([{ departureCode, arrivalCode }])
        useRefundStore().updateNewTktVO({
          flightType: 'OW',
          owSolutionGroup: { solutionVOForAppList: [aLaterFare()] },
        })
        await goTo({ name: 'AlertFlightDetail' })
        await apply()
        expect(asked('submitChgApply')).toMatchObject([
          { oldSegments: numbers.map((sequenceNo) => ({ sequenceNo })) },
        ])
      },
    )

    it.each([
      ['RT', 'BJS', ['CA1519', 'MU5411', 'MU5999']],
      ['RT', 'BJS', ['MU5411', 'MU5999']],
      ['TS', 'CAN', ['CA1519', 'MU5999']],
    ] as const)('of a %s to %s, refuses %j', async (kind, city, flights) => {
      await chooseOfThree(kind, city, flights)
      expect(dialog()).toBe('所选航段无法一起改签，请分别改签或联系差旅服务商')
    })

    it.each([
      ['2026-02-16', '早于2026-02-17 09:30'],
      ['2026-02-21', '晚于2026-02-20 14:10'],
    ])('keeps the middle one in its place: %s', async (departureDate, bound) => {
      await chooseOfThree('TS', 'CAN', ['MU5411'])
      offer(aFareGroup(0, {}, aFlight({ departureDate })))
      await goBack()
      await tap('确定')
      await tap(/08:00/)
      expect(dialog()).toContain(bound)
    })
  })

  it('changes two one-way fares one by one', async () => {
    startApp()
    const ticket = Object.assign(sampleTicket(samples.roundTrip), { flightPriceType: '1' })
    ticket.bcSegmentVOList[0].flightSegType = 'OW'
    await chooseSegments(samples.roundTrip, 'CA1519', 'CA1520')
    expect(dialog()).toBe('该票的去程和返程需分别改签，请先选择一程')
  })
})

describe('the search', () => {
  const leg = (takeoffCity: string, arriveCity: string, departureDate: string, price = 0): Segment => ({
    takeoffCity,
    arriveCity,
    departureDate,
    price,
  })
  const transfer = { isSingle: true, isGo: true, isTransfer: true }

  it.each<[string, ChangeSearch, object]>([
    [
      'a past day from today',
      { isSingle: true, isGo: true, bcSegmentVOList: [leg('BJS', 'SHA', '2025-12-30')] },
      { departureDate: '2026-01-03' },
    ],
    [
      'a past return for tomorrow',
      {
        returnFlight: true,
        bcSegmentVOList: [leg('BJS', 'SHA', '2025-12-30'), leg('SHA', 'BJS', '2026-01-02')],
      },
      { returnDate: '2026-01-04', queryReturn: true },
    ],
    [
      'a reversed transfer in flying order',
      {
        ...transfer,
        bcSegmentVOList: [leg('SHA', 'CTU', '2026-01-09', 700), leg('BJS', 'SHA', '2026-01-08')],
      },
      { departureCode: 'BJS', arrivalCode: 'CTU', departureDate: '2026-01-08', limitSolutionPrice: 700 },
    ],
    [
      'a transfer between two airports as it is listed',
      {
        ...transfer,
        bcSegmentVOList: [
          { ...leg('BJS', 'SHA', '2026-01-08'), arriveStn: 'SHA' },
          { ...leg('SHA', 'CTU', '2026-01-08'), takeoffStn: 'PVG' },
        ],
      },
      { departureCode: 'BJS', arrivalCode: 'CTU' },
    ],
  ])('asks for %s', (_, context, expected) => {
    startApp()
    expect(flightQueryRequest({}, context)).toMatchObject(expected)
  })

  it('goes by the current segment of a reissued ticket', async () => {
    startApp()
    const { bcSegmentVOList } = sampleTicket(samples.changed)
    expect(bcSegmentVOList.map(({ isOldSegment }) => isOldSegment)).toEqual(['1', '0'])
    await handOverSample(samples.changed, {}, 1)
    expect(asked('queryFlightCompressed')).toMatchObject([{ departureDate: '2026-02-18' }])
    await tap(/首都.*虹桥/)
    await tap(/^经济舱/)
    answerDialogs()
    await apply()
    await tap('送审')
    expect(asked('submitChgApply')).toMatchObject([{ oldSegments: [{ id: bcSegmentVOList[1].idForIos }] }])
  })

  it('names cities that have no hotels, or another code for them', async () => {
    startApp()
    Object.assign(sampleTicket(samples.private).bcSegmentVOList[0], { takeoffCity: 'DNH', arriveCity: 'GYS' })
    await handOverSample(samples.private, { marlundChangeFlightFlag: '1' })
    expect(text()).toMatch(/敦煌\s*广元/)
    expect(asked('queryTickets')).toMatchObject([{ departureStation: '敦煌', arriveStation: '广元' }])
  })

  it('tells the server nothing more once the page is left, and leaves a waiting booking its choice', async () => {
    startApp()
    useFlightStore().flightParams = { selSolutionGroupVOList: [aFareGroup(0)] }
    host.trouble('queryTravelPolicy', { slow: 30_000 })
    await handOverSample(samples.private)
    await goBack()
    await wait(40_000)
    expect(asked('updatePrivateBooking')).toEqual([])
    expect(useFlightStore().flightParams.selSolutionGroupVOList).toHaveLength(1)
  })

  it("asks for a crew member's trains first, and shows him the way to other cities", async () => {
    startApp({ userVO: { cfgUserLevel: '0' } })
    await handOverSample(samples.private, { marlundChangeFlightFlag: '1', changeAndRefundAuth: true })
    expect(asked('queryTickets')).toMatchObject([
      { departureStation: '上海', arriveStation: '北京', isSelectedPrivateBooking: true },
    ])
    await tap(/^上海\s*北京$/)
    await tap('去退票')
    expect(JSON.parse(String(route().query.routeParams))).toMatchObject({ isBack: true })
  })

  it.each([
    ['2021-08-31T23:59+08:00', '2021-08-12', true],
    ['2021-08-01T10:00+08:00', '2021-08-11', false],
    ['2021-09-01T00:00+08:00', '2021-09-02', false],
  ])("at %s announces Qingdao's new airport for %s: %s", (now, date, isAnnounced) => {
    startApp({ now })
    expect(qingdaoNotice(['BJS', 'TAO'], date) !== '').toBe(isAnnounced)
  })

  it.each<[Ticket, number]>([
    [{}, 1],
    [{ ticketNoOld: '999-1' }, 0],
    [{ bcAppStatus: '7' }, 0],
    [{ autoTktStatus: '1' }, 0],
  ])('re-shops only a first automatic change (%j)', async (fields, reshops) => {
    startApp()
    await handOverSample(samples.automatic, fields, 1)
    expect(asked('queryReShopFlight')).toHaveLength(reshops)
    expect(asked('queryFlightCompressed')).toHaveLength(1 - reshops)
  })

  it('lists direct flights first, then by policy, time and price', () => {
    const group = (index: number, departureTime: string, price: number, fare: Partial<FlightSolution> = {}) =>
      aFareGroup(index, fare, aFlight({ departureTime, price }))
    const groups = [
      group(5, '06:00', 1, { flightSegType: 'TS' }),
      group(4, '07:00', 1, { hasContraryPolicy: '1' }),
      group(3, '21:00', 1),
      group(2, '09:00', 1000),
      group(1, '09:00', 900),
    ]
    expect(orderGroups(groups).map(({ solutionGroupIndex }) => solutionGroupIndex)).toEqual([1, 2, 3, 4, 5])
  })

  it("shows none of the last day's flights after a failure", async () => {
    startApp()
    await handOverSample(samples.twoLevels)
    expect(texts('.flight-item')).not.toEqual([])
    host.trouble('queryFlightCompressed', { code: 'BIZ_BUSY', text: '系统繁忙' })
    answerDialogs()
    await tap(/2026-02-22/)
    await tap('2026年 2月24日')
    expect(texts('.flight-item')).toEqual([])

    host.trouble('queryFlightCompressed')
    await tap('重新加载')
    expect(asked('queryFlightCompressed').at(-1)).toMatchObject({
      departureDate: '2026-02-24',
      airlineCodes: ['CZ'],
    })
    expect(texts('.flight-item')).not.toEqual([])
  })

  it('keeps the chosen day for the way back from the cabins', async () => {
    startApp()
    await handOverSample(samples.twoLevels)
    await tap(/2026-02-22/)
    await tap('2026年 2月24日')
    await tap(/首都/)
    await goBack()
    expect(asked('queryFlightCompressed').at(-1)).toMatchObject({ departureDate: '2026-02-24' })
    expect(text()).toContain('2026-02-24 周二')
  })

  it('says so when there is no flight, or no cabin', async () => {
    startApp().trouble('queryFlightCompressed', { empty: true })
    await handOverSample(samples.twoLevels)
    expect(text()).toContain('暂无可预定航班')

    host.trouble('queryFlightCompressed')
    host.trouble('queryCabin', { empty: true })
    await handOverSample(samples.twoLevels)
    await tap(/首都/)
    expect(text()).toContain('该航班暂无可预订舱位')
  })

  it.each([
    ['2026-02-21', 'PEK', '您好，您不可以改签晚于2026-02-20 17:00时的航班', 'AlertFlightList'],
    ['2026-02-18', 'PKX', '您选择改签到同一出发地/到达地的不同机场，请谨慎操作。', 'AlertFlightCabinList'],
  ])('warns of a flight on %s from %s', async (departureDate, departureAirport, message, page) => {
    startApp()
    offer(aFareGroup(0, {}, aFlight({ departureDate, departureAirport })))
    await chooseSegments(samples.roundTrip, 'CA1519')
    answerDialogs()
    await tap(/08:00/)
    expect(dialogs()[0]).toBe(message)
    expect(route().name).toBe(page)
  })

  it('names who flies a shared flight without choosing it', async () => {
    startApp({ userVO: { corpPrefConfig: { shareFlightShow: '1' } } })
    offer(aFareGroup(0, {}, aFlight({ codeShareAirline: 'FM', codeShareFltNo: '9' })))
    await handOverSample(samples.twoLevels)
    await tap('共享')
    expect(text()).toContain('承运航班：FM9')
    await tap('关闭')
    expect(dialogs()).toEqual([])
  })

  it('offers the cabins of the return flight that was tapped', async () => {
    startApp()
    const fare = (fltNo: string, departureTime: string, price: number) =>
      aFare({
        flightSegType: 'RT',
        price,
        flightVOForAppList: [aFlight(), aReturnFlight({ fltNo, departureTime })],
      })
    offer({
      solutionGroupIndex: 3,
      solutionVOForAppList: [fare('1', '12:00', 900), fare('2', '19:00', 1000), fare('2', '19:00', 2000)],
    })
    await chooseSegments(samples.roundTrip, 'CA1519', 'CA1520')
    await tap(/08:00/)
    await tap(/19:00/)
    expect(texts('.cabin .velmora-price')).toEqual(['¥1000.00', '¥2000.00'])
  })

  it.each<[Partial<Flight>, Partial<FlightSolution>, object]>([
    [
      { price: 1200.456, discount: 9.96, tpm: -1 },
      {},
      { price: 1200.46, discount: '10.0折', route: { duration: '' } },
    ],
    [
      { departureAirportName: "Pudong Int'LApt", departureTerm: '--', arrivalDate: '2026-01-07' },
      {},
      { route: { from: { place: 'Pudong ' }, days: 2 } },
    ],
    [{ codeShareAirline: 'FM', codeShareFltNo: '9' }, {}, { isShared: true, operator: { flight: 'FM9' } }],
    [
      { codeShareAirline: 'FM', codeShareFltNo: '9' },
      { accountCode: 'GP' },
      { isShared: false, logo: 'FM', airlines: [{ text: 'FM9' }] },
    ],
    [{}, { flightSegType: 'RT', hasContraryPolicy: '1' }, { price: 900, breaksPolicy: false }],
  ])('words a result (%#)', (flight, fare, expected) => {
    startApp({ userVO: { corpPrefConfig: { shareFlightShow: '1' } } })
    const solutionVO = aFare({ ...fare, flightVOForAppList: [aFlight(flight)] })
    expect(resultCell({ solutionVO, isRTDeptTrip: true })).toMatchObject(expected)
  })
})

describe('the cabins', () => {
  const cabin = (flight: Partial<ChangeFare['flightVOForAppList'][0]>, solutionIndex = 1): ChangeFare => ({
    ...aFare({ solutionIndex }),
    flightVOForAppList: [{ ...aFlight({ cabinCode: 'V', price: 800 }), ...flight }],
  })
  const chosen = () => useRefundStore().newTktVO

  async function openCabins(journeyNo: number, ...fares: ChangeFare[]) {
    host.answers.queryCabin = () => ({ solutionVOForAppList: fares })
    await handOverSample(journeyNo)
    useRefundStore().updateAlertFlightParams({ ...search(), goSolutionGroupIndex: 0 })
    await goTo({ name: 'AlertFlightCabinList' })
  }

  it('stand by class, special ones first, then by price', () => {
    const fares = [
      cabin({ cabinType: 'C' }, 4),
      cabin({ price: 900 }, 2),
      cabin({ cabinType: '0' }, 3),
      cabin({}, 1),
      cabin({ cabinType: '' }, 0),
    ]
    expect(orderCabins(fares, false).map(({ solutionIndex }) => solutionIndex)).toEqual([0, 1, 2, 3, 4])
  })

  it('add up fees that come as texts, and hand over the fare with rights that was tapped', async () => {
    startApp()
    const right = cabin({ price: 920, differFare: '420', reissueFee: null, fareBasis: 'VYX' }, 101)
    await openCabins(
      samples.automatic,
      cabin({ reissueFee: '50', differFare: '300', rightSolutionVOForApp: [right] }),
    )
    expect(text()).toContain('改签手续费¥50 改签差价¥300 操作管理费¥20 改签预估费¥370')
    await tap(/经济舱/)
    await tap('优选 ¥920.00')
    expect(chosen()).toMatchObject({
      autoTkt: { alertManagerFee: '20.00', alertFee: '50.00', alertUpFee: '420.00' },
      owSolutionGroup: {
        solutionVOForAppList: [
          { solutionIndex: 101, flightVOForAppList: [{ price: 920, fareBasis: 'VYX' }] },
        ],
      },
    })
  })

  it('never show the first service, and keep nothing of a choice that was cancelled', async () => {
    startApp()
    host.answers.getEnjoyFlyingPrice = () => [{ ticketPrice: 810 }, { ticketPrice: '880.00' }]
    await openCabins(samples.twoLevels, cabin({ cabinType: '', isEnjoyFlying: '1' }))
    await tap(/特殊舱/)
    expect(texts('.offer .velmora-price')).toEqual(['￥880'])
    await tap('优享飞 ￥880')
    await tap('取消')
    await tap(/普通预订/)
    await tap('确定')
    expect(chosen()?.owSolutionGroup.solutionVOForAppList[0]).not.toHaveProperty('enjoyFlyingPrice')
  })

  it.each([
    [
      'MU',
      [{ applyChgSegments: [{ takeOffTime: Date.parse('2026-01-05T08:00+08:00'), oi: '0', sequenceNo: 1 }] }],
    ],
    ['HO', []],
  ])('have the airline price a B2G change to %s', async (airlineCode, checks) => {
    startApp()
    await openCabins(samples.b2g, cabin({ airlineCode }))
    await tap(/经济舱/, { times: 2 })
    expect(asked('tktPostUpgradeCheck')).toMatchObject(checks)
    expect(route().name).toBe('AlertFlightDetail')
  })

  it('take an empty price of the airline for none', async () => {
    startApp().answers.tktPostUpgradeCheck = () => ({})
    await openCabins(samples.b2g, cabin({}))
    await tap(/经济舱/)
    expect(text()).not.toContain('¥0.00')
  })

  it('tell the rules of a low-cost fare in one run', async () => {
    startApp()
    host.answers.queryFlightRule = () => [{ refundAndReissues: ['退票#不得退票。', null, '改期#收费'] }]
    await openCabins(samples.twoLevels, { ...cabin({}), source: 'LCC_NDC' })
    await tap('退改签、行李额规则')
    expect(dialog()).toMatch(/退票 - 不得退票。改期 - 收费\s*行李规定\s*以航司舱位额度为准/)
  })
})

describe('steps in the history', () => {
  async function openForm() {
    startApp()
    await handOverSample(samples.private)
    await tap(/虹桥.*首都/)
    await tap(/^经济舱/)
  }

  it('lead to no cabin of the last search', async () => {
    await openForm()
    await goBack()
    await goBack()
    const cabinQueries = asked('queryCabin').length
    await goForward()
    expect(route().name).toBe('AlertFlightList')
    expect(asked('queryCabin')).toHaveLength(cabinQueries)
    expect(useRefundStore().newTktVO).toBeNull()
  })

  it.each([
    ['after it', 0, []],
    ['during it', 20_000, ['改签申请已提交']],
  ])('pass every page of a change that was sent: %s', async (_, slow, said) => {
    await openForm()
    host.trouble('submitChgApply', { slow })
    await apply()
    await goBack()
    expect(route().path).toBe(outside)
    await wait(slow)
    await goForward()
    expect([route().path, toasts()]).toEqual([outside, said])
  })

  it('lead back to the cabins when the change was refused', async () => {
    await openForm()
    host.trouble('submitChgApply', { code: 'BIZ_BUSY', text: '系统繁忙' })
    await apply()
    await goBack()
    expect(route().name).toBe('AlertFlightCabinList')
  })
})
