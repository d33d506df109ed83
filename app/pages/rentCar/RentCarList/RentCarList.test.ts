/*
 * Covers the car form, its link to a booked flight and the list of prices, partly by calling the
 * query builder and the sorting directly and partly by tapping through the app. The store keeps
 * one record for each service type, and many tests check what may pass between those records, or
 * from one journey to the next, and what must be dropped. openForm fills the store before it opens
 * the page; openFor and enterFor bring a flight along instead, the one by the address and the
 * other by entering the flow.
 */
import { describe, expect, it } from 'vitest'
import {
  aFlightItem,
  aJourney,
  aPassenger,
  asked,
  aTrainItem,
  controls,
  dialog,
  dialogs,
  enterFlow,
  goBack,
  goTo,
  host,
  isDisabled,
  openPage,
  outside,
  route,
  sheet,
  startApp,
  tap,
  text,
  texts,
  wait,
} from '@host/testing'
import { useCarStore, useJourneyStore, usePsgStore, withParams } from '@/core'
import type { CarParams, CarType } from '@/core/records/car'
import type { JourneyVO } from '@/core/records/journey'
import { buildPriceQuery } from './form'
import { all, arrangeOffers, lowest } from './priceList'

/**
 * Filled in far enough for several services, so that a test replaces just the fields it is about.
 * The place's name and address differ on purpose, which shows which of the two a query takes.
 */
const trip: CarParams = {
  startDate: '2026-01-05 09:00',
  departure: {
    name: '起',
    address: '起路',
    point: { lng: 116.6, lat: 40.08 },
    cityCode: 'BJS',
    airportCode: 'PEK',
  },
  arrive: { name: '终', address: '终路', point: { lng: 116.4, lat: 39.9 }, flightNo: 'CA1501' },
}

/**
 * A field passed as undefined overrides the one in trip, which is how the tests below leave
 * something out. The app has to be started before the stores are touched.
 */
async function openForm(
  type: CarType,
  fields: CarParams = {},
  travellers = [aPassenger({ costCenter: '研发' })],
) {
  startApp()
  usePsgStore().COMMIT_SELECT_PSG(travellers)
  useCarStore().COMMIT_CAR_PARAMS({ ...trip, ...fields }, type)
  await openPage({ name: 'RentCarList', query: { selectedCarType: type } })
}

const carTime = '2026-01-05 09:00:00'

// The third column names keys that must not be in the query at all. Types count in the match: JJ
// sends slat as a number, while SJ and YY send the same value as text.
it.each<[CarType, object, string[]]>([
  [
    'JJ',
    {
      slat: 40.08,
      elat: '39.9',
      endAddress: '终路',
      terminal: '起',
      airCode: 'PEK',
      flightDateTime: carTime,
    },
    [],
  ],
  ['SJ', { slat: '40.08', endAddress: '终', terminal: '终', flt: 'CA1501' }, []],
  [
    'YY',
    { slat: '40.08', startAddress: '起', endAddress: '终路', travelPolicyVO: '', carTime },
    ['terminal'],
  ],
  ['BR', { slng: '116.6', getOnCityCode: 'BJS' }, ['endName', 'elat', 'flightDateTime']],
])('asks for the prices of %s', (type, fields, absent) => {
  startApp()
  const query = buildPriceQuery(trip, type)
  expect(query).toMatchObject({ serviceId: type, ...fields })
  // Testing with "in" also catches a key that is present with the value undefined.
  expect(absent.filter((field) => field in query)).toEqual([])
})

describe('the form', () => {
  // Some rows lack more than the message names, which fixes what is demanded: JS has no date
  // either but is asked for the place, and BR has no destination but is told about the time. In
  // the JJ row the car would come one minute before the landing.
  it.each<[string, CarType, CarParams]>([
    ['请选择用车日期', 'YY', { startDate: undefined }],
    ['请选择上车地点', 'ZR', { departure: undefined }],
    ['请选择下车地点', 'JS', { startDate: undefined, arrive: {} }],
    ['用车时间不能小于当前时间', 'BR', { startDate: '2026-01-03 09:59', arrive: undefined }],
    ['用车时间早于航班到达时间', 'JJ', { departure: { name: '起', arriveDateTime: '2026-01-05 09:01:00' } }],
  ])('says %s', async (message, type, fields) => {
    await openForm(type, fields)
    await tap('选择车型')
    expect(dialog()).toContain(message)
    // The checks come before the request, so a faulty form never asks for prices.
    expect(asked('queryCarPriceList')).toEqual([])
  })

  it('keeps a car for its own service, until the time changes', async () => {
    await openForm('YY')
    await tap('选择车型')
    await tap('舒适型 首汽约车')
    await tap('立即叫车')
    // The other service has its own record, so neither the places nor the car of the first one
    // show here.
    expect(text()).toMatch(/请输入上车地点.*请选择你需要的车型/)
    await tap('预约用车')
    expect(text()).toMatch(/舒适型 首汽约车 ￥\d+/)
    // Confirming the time drops the chosen car, since its price was asked for the earlier time;
    // the order button then finds none.
    for (const name of ['出发时间', '确定', '预 订']) await tap(name)
    expect(dialog()).toBe('请选择用车类型')
  })

  it('opens a pick-up for a service that the company lacks', async () => {
    startApp({ userVO: { corpConfigVO: {} } })
    usePsgStore().COMMIT_SELECT_PSG([aPassenger()])
    await openPage('/rentCar/rentCarList?selectedCarType=ZR')
    // The requested ZR has no tab here, so the form falls back to the pick-up, which is recognised
    // below by its question for the airport of arrival.
    expect(controls('tab')).toEqual(['接机', '送机', '立即叫车', '预约用车'])
    expect(text()).toContain('请输入到达机场')
  })

  it('leads home where the company hails rides instead', async () => {
    await openPage({ name: 'RentCarList' }, { userVO: { corpConfigVO: { amapCarFlag: '1' } } })
    expect(dialog()).toBe('暂不支持普通用车')
    await tap('确认')
    expect(route().name).toBe('Home')
  })
})

describe('for a booked flight', () => {
  async function openFor(selectedCarType: string, airLineCode: string) {
    startApp()
    useJourneyStore().COMMIT_JOURNEY_VO(aJourney({ costCenterInfo: '研发' }))
    const query = { isFromFlight: 'true', selectedCarType, airLineCode, takeoffDate: '2026-01-05' }
    await openPage({ name: 'RentCarList', query })
  }

  async function enterFor(airLineCode: string) {
    // Entering the flow needs a page to start from. When the form is already open, a second entry
    // starts from there, as the test with two flights needs.
    if (!route().name) await openPage(outside)
    await enterFlow('CAR', {
      isFromFlight: true,
      selectedCarType: 1,
      airLineCode,
      takeoffDate: '2026-01-05',
    })
  }

  it('locks the airport of a drop-off, and leaves the time to the user', async () => {
    await openFor('SJ', 'CA1500')
    expect(controls('tab')).toEqual(['送机'])
    expect([isDisabled('到达机场'), isDisabled('成本中心')]).toEqual([true, true])
    const { startDate, arrive } = useCarStore().carParams.SJ
    // The landing time is known but does not become the time of the ride, which stays empty for
    // the user to choose.
    expect(startDate).toBeUndefined()
    expect(arrive).toMatchObject({
      airportCode: 'SHA',
      flightNo: 'CA1500',
      arriveDateTime: expect.any(String),
    })
  })

  it.each([{ slow: 20_000 }, { code: 'BIZ_BUSY' }])(
    'keeps its flight while the travellers are %j',
    async (trouble) => {
      startApp()
      useJourneyStore().COMMIT_JOURNEY_VO(aJourney({ passengerVOList: [{ psgParId: 10_001 }] }))
      // Set before the flow is entered, so that it strikes the loading of the journey's
      // travellers.
      host.trouble('queryByParIdsAll', trouble)
      await enterFor('CA1501')
      expect(text()).not.toContain('下车地点')
      host.trouble('queryByParIdsAll')
      // The slow answer arrives by itself within the 25 seconds, whereas the refused one needs the
      // button that loads again.
      await ('slow' in trouble ? wait(25_000) : tap('重新加载'))
      await tap('下车地点')
      await goBack()
      // Choosing a place leaves the form and comes back, and the flight in the address must
      // survive that detour.
      expect(route().query.airLineCode).toBe('CA1501')
    },
  )

  it('shows the airport of a second flight', async () => {
    await openFor('JJ', 'CA1501')
    await enterFor('CA1500')
    expect(useCarStore().carParams.JJ.departure?.flightNo).toBe('CA1500')
  })

  it('takes nothing of a pick-up into the ride of another journey', async () => {
    await openFor('JJ', 'CA1501')
    Object.assign(useCarStore().carParams.JJ, { segmentId: '5', carInfo: { productUuid: 'p1' } })
    useJourneyStore().COMMIT_JOURNEY_VO(aJourney({ journeyNo: 8 }))
    await goTo({ name: 'RentCarList' })
    // Another journey number empties the record completely, so neither the segment nor the car of
    // journey one can end up in an order for journey 8.
    expect(useCarStore().carParams.JJ).toEqual({})
  })

  it.each<[string, string, JourneyVO]>([
    ['OrderDetail-s', '用车', {}],
    ['OrderDetail', '添加用车', { trainItemVOList: [aTrainItem()] }],
  ])('begins anew from %s', async (page, button, items) => {
    startApp({ userVO: { openCarAuth: true } })
    // Left over from an earlier ride; entering from an order must clear it, whether the order
    // holds a flight alone or a train as well.
    useCarStore().COMMIT_CAR_PARAMS({ segmentId: '5', carInfo: { productUuid: 'p1' } }, 'JJ')
    const journey = aJourney({
      jourState: '1',
      privateBookingType: '1',
      airItemVOList: [aFlightItem()],
      ...items,
    })
    host.answers.queryJourDetailWithApvHisByNo = () => journey
    await openPage(withParams(page, { id: 7 }))
    await tap(button)
    expect([route().name, useCarStore().carParams.JJ]).toEqual(['RentCarList', {}])
  })

  it.each(['BIZ_BUSY', 'BIZ_CAR_NONAIR_MSG'])('tells of the refusal %s once', async (code) => {
    startApp()
    usePsgStore().COMMIT_SELECT_PSG([aPassenger()])
    host.trouble('queryCarFilght', { code, text: '无此航班' })
    await enterFor('CA1501')
    // The complete list is compared, so a message shown by both the request and the page would
    // fail.
    expect(dialogs()).toEqual(['无此航班'])
  })

  it('tells why the flight is not found, and leaves the airport open', async () => {
    await openFor('JJ', '')
    expect(dialog()).toBe('请输入航班号')
    await tap('确认')
    await tap('到达机场')
    // The date handed on is not the takeoffDate of 2026-01-05 that openFor passes, since no flight
    // was found to take it from.
    expect(route().query).toEqual({ serviceType: 'JJ', selDate: '2026-01-03' })
  })
})

describe('the price list', () => {
  it('keeps the lowest of each platform and kind of price, with their ties', () => {
    const offers = ['CC F 50 EC', 'CC F 40 EC', 'CC F 40 CO', 'CC E 60 CO', 'DD E 45 EC', 'DD E 70 CO'].map(
      (id) => {
        // Each text holds platform, kind of price, amount and class of car, and serves as the id
        // as well.
        const [vendorCode, priceType, amount, carType] = id.split(' ')
        return { productUuid: id, vendorCode, priceType, amount: Number(amount), carType }
      },
    )
    const amounts = (carType: string | typeof all) =>
      arrangeOffers(offers, { platform: lowest, carType }, ['CC', 'DD'], true).map(({ amount }) => amount)
    // For all classes, CC F keeps both offers at 40 and drops 50, CC E keeps 60, and DD E keeps 45
    // and drops 70.
    expect(amounts(all)).toEqual([40, 40, 45, 60])
    // The class is filtered before the lowest is picked. The other way round, DD's 70 would
    // already have lost to the 45 of class EC and the platform would vanish from the list.
    expect(amounts('CO')).toEqual([40, 60, 70])
  })

  it('turns its order, and marks every car of the chosen amount', async () => {
    await openForm('BR')
    for (const name of ['选择车型', '畅享型 滴滴', '选择车型']) await tap(name)
    // A single offer was tapped, but another one has the same amount and is marked with it.
    expect(texts('.car-offer[aria-pressed=true]')).toHaveLength(2)
    // Tapping the label for rising prices reverses the list, so the dearest class comes first.
    await tap('从低到高')
    expect(texts('.car-offer')[0]).toContain('豪华型')
  })

  it('takes no reason against the policy along to another car', async () => {
    const traveller = aPassenger({ costCenter: '研发', travelProxy: { carDetail: '经济型' } })
    await openForm('YY', { contraryPolicy: { chineseDesc: '行李多' } }, [traveller])
    // The reason was in the record before this car was picked, and picking it must remove the
    // reason. The first 预 订 opens the check page and the second one meets its check.
    for (const name of ['选择车型', '豪华型 滴滴', '预 订', '预 订']) await tap(name)
    expect(dialog()).toBe('请填写违背原因')
  })

  it.each([{ empty: true }, { code: 'BIZ_BUSY' }])(
    'never brings back earlier cars after %j',
    async (trouble) => {
      await openForm('YY')
      await tap('选择车型')
      await tap('关闭')
      // Set after a first list has loaded, so the second request fails or brings nothing while
      // earlier offers could still be at hand.
      host.trouble('queryCarPriceList', trouble)
      await tap('选择车型')
      // Changing the filter arranges the offers anew, which would bring the earlier cars back if
      // they had been kept.
      await tap('滴滴')
      expect(sheet()).toContain('暂无车型')
    },
  )
})
