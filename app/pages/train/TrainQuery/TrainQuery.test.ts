import { expect, it } from 'vitest'
import {
  aFlightItem,
  aJourney,
  aPassenger,
  asked,
  aTrainItem,
  controls,
  dialog,
  host,
  openPage,
  outside,
  resultOf,
  route,
  startApp,
  tap,
  told,
} from '@host/testing'
import {
  paramsOf,
  useApvOrderStore,
  useJourneyStore,
  usePsgStore,
  useRefundStore,
  useTrainStore,
} from '@/core'
import type { ApprovalTrainItem } from '@/core/records/booking'
import type { TrainParams } from '@/core/records/train'
import type { UserVO } from '@/core/records/user'
import { startSearch } from './search'

const params = () => useTrainStore().trainParams

function openQuery(last: TrainParams = {}, query = '') {
  startApp()
  usePsgStore().COMMIT_SELECT_PSG([aPassenger()])
  useTrainStore().COMMIT_TRAIN_PARAMS(last)
  return openPage(`/train/query${query}`)
}

function openChange(userVO: UserVO = {}) {
  startApp({ userVO })
  const ticket = aTrainItem({ journeyNo: 7 })
  useRefundStore().updateAlertJourneyVO({ trainItemVO: ticket })
  useRefundStore().updateAlertTrainItemVO({
    ...ticket,
    suppAmountValid: { availableSuppAmount: 80, usedSuppAmount: 20 },
  })
  return openPage('/train/query?changeJourney=true')
}

it('takes five fields over from the last search, a past date too, and nothing else', async () => {
  const kept = {
    depStation: '南京',
    arriveStation: '杭州',
    depDate: '2025-12-30',
    checkGT: true,
    privateBook: '2',
  }
  await openQuery(
    { ...kept, tickets: {}, trainSeatVO: [], marlundApprovalFormNo: 'M1' },
    '?changeJourney=false',
  )
  expect(params()).toEqual({
    ...kept,
    isDraft: true,
    showPrivateBook: true,
    showCostCenter: true,
    addJourney: false,
    changeJourney: false,
    trainItemHistory: [],
  })
})

it.each([
  ['1', '2', false],
  ['2', '1', true],
])(
  'is of kind %s like its journey, after a search of kind %s',
  async (privateBookingType, privateBook, showPrivateBook) => {
    startApp()
    useTrainStore().COMMIT_TRAIN_PARAMS({ privateBook })
    useJourneyStore().COMMIT_JOURNEY_VO(aJourney({ privateBookingType }))
    expect(await resultOf(startSearch(false))).toMatchObject({
      privateBook: privateBookingType,
      showPrivateBook,
    })
  },
)

const signOn = { otherApvNo: 'W1', fromCityName: '西安', arriveCityName: '成都', fromDate: '2026-01-09' }
const form = (...approvalTrainItemVOList: ApprovalTrainItem[]) =>
  useApvOrderStore().COMMIT_APVORDER({ approvalTrainItemVOList })

it.each<[string, UserVO, () => void, string]>([
  ['the user’s city', { defAddChs: '武汉' }, () => {}, '武汉>@2026-01-03'],
  ['the sign-on', { fromSSO: true, SSOConfigInfo: signOn }, () => {}, '西安>成都@2026-01-09'],
  [
    'no private sign-on',
    { defAddChs: '', fromSSO: true, SSOConfigInfo: { ...signOn, privateBookingType: '2' } },
    () => {},
    '北京>@2026-01-03',
  ],
  [
    'the form’s train',
    {},
    () => form({ departure: '南京', trainArrival: '杭州', trainEndTime: '2026-02-01' }),
    '南京>杭州@2026-02-01',
  ],
  [
    'no past day or list of places',
    {},
    () => form({ trainArrival: '杭州,苏州', trainStartTime: '2025-01-01' }),
    '北京>@2026-01-03',
  ],
  [
    'no form with two trains',
    {},
    () => form({ trainArrival: '杭州' }, { trainArrival: '苏州' }),
    '北京>@2026-01-03',
  ],
  [
    'the journey’s last flight',
    {},
    () => useJourneyStore().COMMIT_JOURNEY_VO(aJourney({ airItemVOList: [aFlightItem()] })),
    '上海>@2026-01-05',
  ],
])('begins with %s', async (_, userVO, prepare, trip) => {
  startApp({ userVO })
  prepare()
  const { depStation, arriveStation, depDate } = await resultOf(startSearch(false))
  expect(`${depStation}>${arriveStation}@${depDate}`).toBe(trip)
})

it.each([
  ['', '请选择到达地'],
  ['北京', '出发城市和到达城市不能相同'],
])('does not search to "%s"', async (arriveStation, fault) => {
  await openQuery({ arriveStation })
  await tap('查 询')
  expect(dialog()).toBe(fault)
  expect(asked('updatePrivateBooking')).toEqual([])
})

it('searches once, and offers the pair on the next visit', async () => {
  await openQuery({ arriveStation: '上海' })
  await tap('因私')
  await tap('查 询', { times: 2 })
  expect(asked('updatePrivateBooking')).toEqual(['2'])
  expect(route().name).toBe('TrainList')

  await tap('返回')
  await tap('交换')
  expect(params().depStation).toBe('上海')
  await tap('北京 - 上海')
  expect(params()).toMatchObject({ depStation: '北京', arriveStation: '上海' })
})

it('keeps the departure of a ticket that is changed', async () => {
  await openChange()
  await tap('交换')
  await tap('北京南')
  expect(controls()).not.toContain('南京')
  await tap('上海虹桥')
  await tap('南京')
  expect(params()).toMatchObject({
    depStation: '北京南',
    arriveStation: '南京',
    depDate: '2026-01-05',
    showCostCenter: false,
  })
})

it.each([
  ['0', '1'],
  ['1', '1'],
  ['2', '2'],
])('changes a ticket of kind %s as that, whatever form is held', async (privateBookingType, privateBook) => {
  startApp()
  useApvOrderStore().COMMIT_APVORDER({
    approvalTrainItemVOList: [{ trainDeparture: '南京', trainArrival: '杭州', trainStartTime: '2026-02-01' }],
  })
  useRefundStore().updateAlertJourneyVO({ trainItemVO: aTrainItem({ privateBookingType }) })
  expect(await resultOf(startSearch(true))).toMatchObject({
    depStation: '北京南',
    arriveStation: '上海虹桥',
    depDate: '2026-01-05',
    privateBook,
    showPrivateBook: false,
  })
})

it('offers the crew a refund in place of another station', async () => {
  await openChange({ cfgUserLevel: '0' })
  expect(params().marlundSupplementAmount).toEqual({ minAmount: 100, availableAmount: 80 })
  host.trouble('queryJourDetailWithApvHisByNo', { silent: true })
  await tap('上海虹桥')
  await tap('去退票')
  expect(paramsOf(route())).toEqual({ id: 7, isBack: true })
  expect(useRefundStore().refundTrainItemVO.trainCode).toBe('G1')
})

it.each([
  ['', 1],
  ['?isFromApprovalDetail=true', 0],
])('goes back from "%s"', async (query, timesToShell) => {
  await openQuery({}, query)
  await tap('返回')
  expect(told('nativeMethod')).toHaveLength(timesToShell)
  expect(route().path === outside).toBe(!timesToShell)
})

it('only goes home for a user who came with an outside approval', async () => {
  await openChange({ SSOConfigInfo: signOn })
  await tap('返回')
  expect([told('nativeMethod'), route().name]).toEqual([[[0]], 'TrainQuery'])
})

it.each(['list', 'seat', 'transferSeat', 'book', 'book/alternative'])(
  'leads from /train/%s without records to the traveller choice',
  async (page) => {
    await openPage(`/train/${page}`)
    expect(route()).toMatchObject({ name: 'ChoosePsg', query: { routeName: 'TrainQuery' } })
  },
)
