import { describe, expect, it } from 'vitest'
import {
  aFareGroup,
  aPassenger,
  aTrainSeat,
  answerOverHttp,
  asked,
  controls,
  goBack,
  goTo,
  host,
  isOn,
  openPage,
  openWidget,
  route,
  settle,
  startApp,
  tap,
  text,
  texts,
  told,
  wait,
} from '@host/testing'
import TravelInfo from './ApvOrderDetail/TravelInfo.vue'
import {
  useApvOrderStore,
  useClientStore,
  useFlightStore,
  useJourneyStore,
  useOrderStore,
  usePsgStore,
  useTrainStore,
} from '@/core'
import type { ApprovalFormDetail } from '@/services/approval'
import { passengerNamesText } from '@/services/rules/approval/forms'
import { buildItemApprovalForm, itemsOf } from './ApvOrderDetail/items'

const whole = { approvalMechanism: '1', applyApprovalFormNo: 'SP50301' }
const byItem = { approvalMechanism: '1', applyApprovalFormNo: 'SP50302' }

async function openForm(form: ApprovalFormDetail, query = '') {
  useApvOrderStore().COMMIT_APVORDER_ITEM(form)
  await openPage(`/apvOrder/detail?${query}`)
}

/** The stand-in answers a shell only, so the pages take themselves for a browser's after the form has come. */
const leaveShell = () => useClientStore().COMMIT_CLIENT_INFO('H5')

const handed = () =>
  (told('approvelOrderBook') as { approvel: string; psgList: string }[][]).map(([{ approvel, psgList }]) => [
    JSON.parse(approvel),
    JSON.parse(psgList),
  ])

describe('the list', () => {
  it('filters by state and source, each keeping the other', async () => {
    await openPage('/apvorder/list?journeyType=HotelBook')
    expect(text()).toContain('请选择出差单')
    await tap('所有状态')
    await tap('未提交')
    await tap('我的出差单')
    await tap('授权出差单')
    expect(asked('queryApvFormPaged')).toMatchObject([
      { approvalStateEq: '', type: '2', approvalFormStateEq: 1, approvalMechanismEq: '1' },
      { approvalStateEq: 1, type: '2', currentPage: 1 },
      { approvalStateEq: 1, type: '3', currentPage: 1 },
    ])
    expect(text()).toContain('暂无出差申请单')
  })

  it('starts its bar, but not its request, from the order list', async () => {
    startApp()
    useOrderStore().COMMIT_ORDER_FILTER_PARAMS({ orderState: '', orderSource: '3' })
    await openPage('/apvOrder/list')
    expect(texts('.velmora-tabs button')).toEqual(['全部', '授权出差单'])
    expect(asked('queryApvFormPaged')).toMatchObject([{ type: '2' }])
    await tap('授权出差单')
    expect(isOn('我的出差单')).toBe(false)
  })
})

it('counts the names beyond three', () => {
  expect(passengerNamesText([...'甲乙丙'])).toBe('甲，乙，丙')
  expect(passengerNamesText([...'甲乙丙丁戊'])).toBe('甲，乙，丙  (等5人)')
})

it('gives an item its own list and the travellers of its whole names', () => {
  startApp({ userVO: { corpCode: 'brnqt' } })
  const trip = { trainItemId: 2, departure: '北京,天津', unitPrice: 600, pasengerNames: '李明华,王芳' }
  const form = {
    approvalPassengerVOList: [{ passengerName: '李明' }, { passengerName: '李明华' }],
    approvalAirItemVOList: [{ airItemId: 1 }],
    approvalTrainItemVOList: [trip, { trainItemId: 3 }],
  }
  const item = itemsOf(form)[1]
  expect(Object.fromEntries(item.facts)).toEqual({
    出发城市: '北京，天津',
    到达城市: '',
    出差人员: '李明华，王芳',
  })
  expect(buildItemApprovalForm(form, item)).toEqual({
    controlItemId: 2,
    approvalTrainItemVOList: [trip],
    approvalPassengerVOList: [{ passengerName: '李明华' }],
  })
})

describe('a form', () => {
  it.each([
    ['', 4],
    ['journeyType=TrainBook', 1],
    ['hideBookButton=true', 0],
  ])('opened with "%s" has %i links', async (query, count) => {
    startApp()
    await openForm(byItem, query)
    expect(controls().filter((name) => name === '去预订')).toHaveLength(count)
  })

  it('is found by the id that a booking is tied to, and leads to its journeys', async () => {
    await openPage('/apvorder/detail?relatedApprovalNO=50301')
    expect(text()).toContain('出差单号：W-2601018')
    await tap('关联行程')
    await tap('行程号：2601050001')
    expect(route().query.routeParams).toBe('{"id":2601050001,"isFromApprovalDetail":true}')
  })

  it('names no journey that has no number', async () => {
    const journeyShowList = [
      { journeyNo: null, journeyState: '1' },
      { journeyNo: 7, journeyState: null },
    ]
    await openWidget(TravelInfo, { approvalFormVO: { journeyShowList } })
    expect(text()).toMatch(/关联行程7/)
    expect(text()).not.toContain('null')
  })

  it('is loaded again after a failure', async () => {
    startApp().trouble('queryApvFormShow', { code: 'BIZ_BUSY', text: '系统繁忙' })
    await openForm(whole)
    await tap('确认')
    host.trouble('queryApvFormShow')
    await tap('重新加载')
    expect(controls()).toContain('去预订')
  })

  it('that is approved during its trip books nothing', async () => {
    startApp()
    await openForm({ approvalMechanism: '2', journeyNo: '2601050003' })
    await tap('去预订')
    expect(asked('queryApvFormShow')).toEqual([{ journeyNoEq: 2_601_050_003 }])
    expect(useApvOrderStore().apvorder).toBeNull()
  })

  it.each(['0', '1'])('of mode %s reaches the shell with its null fields', async (approvalMode) => {
    const form = {
      ...whole,
      approvalMode,
      approvalInfoVO: null,
      arriveCities: null,
      journeyShowList: null,
      approvalPassengerVOList: null,
      approvalAirItemVOList: [{ airItemId: 1, discount: null, pasengerNames: null }],
    }
    const { answers } = startApp()
    answers.queryApvFormPaged = () => ({ resultList: [form], totalPage: 1 })
    answers.queryApvFormShow = () => ({ ...form, approvalHotelVOList: null })
    await openPage('/apvOrder/list')
    await tap('查看详情')
    expect(text()).not.toContain('null')
    await tap('去预订')
    expect(handed()).toMatchObject([[form, []]])
  })

  it('goes to the shell once, as its opener stored it', async () => {
    startApp()
    await openForm(whole)
    await tap('去预订', { times: 2 })
    expect(handed()).toEqual([[{ ...whole, approvalNumber: 'SP50301' }, []]])
    expect(told('nativeMethod')).toEqual([[0]])
    expect(useApvOrderStore().externalApvorder).toBe('W-2601018')
  })

  it('is the one of the latest entry, on the screen and for the shell', async () => {
    await openPage('/fake')
    for (const apvOrderDetail of [whole, byItem]) {
      host.enter('routeType', 'APV-ORDER-DETAIL', {
        fromPage: 'shell',
        journeyType: 'FlightBook',
        apvOrderDetail,
      })
      await settle()
    }
    expect(text()).not.toContain('W-2601018')
    await tap('去预订')
    expect(handed()).toMatchObject([[{ approvalNumber: 'SP50302' }, []]])
  })

  it("stays chosen on HarmonyOS's home, until the user goes home again", async () => {
    startApp({ client: 'harmony' })
    answerOverHttp()
    await openForm(whole)
    await tap('去预订')
    expect([route().name, useApvOrderStore().apvorder]).toMatchObject(['Home', whole])
    await tap('我的')
    await tap('首页')
    expect(useApvOrderStore().apvorder).toBeNull()
  })

  it('stays chosen on the home page of a browser', async () => {
    startApp()
    await openForm(whole)
    leaveShell()
    await tap('去预订')
    expect(route().name).toBe('Home')
    expect(useApvOrderStore().apvorder).toMatchObject(whole)
  })
})

describe('an item', () => {
  it('of a flight goes to the shell with its travellers', async () => {
    startApp()
    await openForm(byItem)
    await tap('去预订', { nth: 1, times: 2 })
    expect(handed()).toMatchObject([[{ controlItemId: 503_021 }, [{ parId: 10_008 }, { parId: 10_025 }]]])
    expect(route().name).toBe('ApvOrderDetail')
  })

  it.each([
    ['住宿', 'type=hotel&routeName=HotelQuery', [10_001, 10_008, 10_025]],
    ['火车', 'type=train&routeName=TrainQuery', [7]],
  ])('of %s leads to the traveller choice', async (near, query, parIds) => {
    startApp()
    usePsgStore().COMMIT_SELECT_PSG([aPassenger({ parId: 7 })])
    await openForm(byItem)
    await tap('去预订', { near })
    expect(route().fullPath).toBe(`/choosePsg?${query}&isFromApprovalDetail=true`)
    expect(usePsgStore().selectPsg.map(({ parId }) => parId)).toEqual(parIds)
  })

  it('of the user alone starts the search from its own city', async () => {
    startApp().answers.queryParForAppByParIds = () => {
      leaveShell()
      return [{ parId: 10_001 }]
    }
    useFlightStore().COMMIT_FLIGHT_PARAMS({ arriveCityInfo: { name: '杭州', code: 'HGH' } })
    await openForm(byItem)
    await tap('去预订')
    expect(route().fullPath).toBe('/flight/query?isFromApprovalDetail=true')
    expect(useFlightStore().flightParams.arriveCityInfo?.name).toBe('上海')
  })

  it('starts from its own city and day where flights are chosen first, also as the second', async () => {
    startApp({ client: 'harmony', userVO: { corpPrefConfig: { commonBookConfig: '0' } } })
    answerOverHttp()
    await openForm(byItem)
    const searches = []
    for (const nth of [0, 1]) {
      await tap('去预订', { nth })
      await tap('机票')
      const { depCityInfo, arriveCityInfo, depDate } = useFlightStore().flightParams
      searches.push([depCityInfo?.name, arriveCityInfo?.name, depDate].join())
      await goBack()
      await goBack()
    }
    expect(searches[1]).not.toBe(searches[0])
  })

  it.each([1, 3])('number %i books nothing for a user who has left', async (nth) => {
    startApp().trouble('queryParForAppByParIds', { slow: 4000 })
    await openForm(byItem)
    await tap('去预订', { nth })
    await goBack()
    await wait(5000)
    expect([route().path, handed(), usePsgStore().selectPsg]).toEqual(['/outside', [], []])
  })

  it.each(['去预订', '返回'])('leaves a booking in the pages as it was at %s', async (button) => {
    startApp()
    useFlightStore().COMMIT_FLIGHT_PARAMS({ depDate: '2026-01-06' })
    await openForm(byItem, 'fromPage=FlightBook&journeyType=FlightBook')
    await tap(button)
    expect(route().path).toBe('/outside')
    expect([...handed(), ...told('nativeMethod')]).toEqual([])
    expect(useFlightStore().flightParams).toEqual({ depDate: '2026-01-06' })
  })

  // The server remembers only the last search, so what was chosen from the one before can't be ordered.
  it.each([
    ['/apvOrder/detail?relatedApprovalNO=50302&fromPage=TrainBook', '关联行程', '北京送机', [1, 1]],
    ['/travelorder-marlund/detail?approvalFormNo=ML2601001&journeyType=TrainBook', '飞机', '火车票', [1, 0]],
    ['/travelorder-marlund/detail?approvalFormNo=ML2601001&journeyType=FlightBook', '飞机', '机票', [0, 1]],
  ])('%s keeps a waiting booking over a look at its journey', async (page, near, addition, stillChosen) => {
    const { answers } = startApp()
    answers.queryApvFormShow = () => ({ ...byItem, journeyShowList: [{ journeyNo: 2_601_180_004 }] })
    answers.marlundQueryDetailByApprovalFormNo = () => ({ airBook: { airJourneyNo: [2_601_180_004] } })
    useFlightStore().flightParams = { selSolutionGroupVOList: [aFareGroup(0)] }
    useTrainStore().trainParams = { depDate: '2026-01-06', trainSeatVO: [aTrainSeat()] }
    usePsgStore().selectPsg = [aPassenger({ parId: 7 })]
    await openPage(page)
    await tap(near)
    await tap(/2601180004/)
    await tap(addition)
    // The addition waits for a form, too.
    await goTo(page)
    for (let step = 0; step < 3; step++) await goBack()
    const { depDate, trainSeatVO = [] } = useTrainStore().trainParams
    const flights = useFlightStore().flightParams.selSolutionGroupVOList
    expect([flights?.length, trainSeatVO.length]).toEqual(stillChosen)
    expect([depDate, usePsgStore().selectPsg, useJourneyStore().journeyVO]).toMatchObject([
      '2026-01-06',
      [{ parId: 7 }],
      null,
    ])
  })

  it.each([
    ['a booking that was begun anew', 'FlightBook', 2],
    ['the change of another ticket', 'AlertFlightDetail', 1],
  ])('brings no form back for %s', async (_, fromPage, steps) => {
    startApp().answers.queryApvFormShow = () => ({ journeyShowList: [{ journeyNo: 2_601_180_004 }] })
    const forms = useApvOrderStore()
    forms.COMMIT_APVORDER({ approvalNumber: 'SP50301' })
    await openForm(byItem, `fromPage=${fromPage}`)
    const page = route().fullPath
    await tap('关联行程')
    await tap(/2601180004/)
    forms.COMMIT_APVORDER(null)
    await goBack(steps)
    if (route().fullPath !== page) await goTo(page)
    expect(forms.apvorder).toBeNull()
  })

  it('goes back to the shell that asked for it', async () => {
    startApp()
    useClientStore().appFirstPage = 'APV-ORDER-DETAIL'
    await openForm(byItem, 'fromPage=FlightBook&journeyType=FlightBook')
    await tap('去预订')
    expect(handed()).toMatchObject([[{ controlItemId: 503_020, approvalNumber: 'SP50302' }, []]])
    expect(told('nativeMethod')).toEqual([[1]])
  })
})
