/*
 * Plays the shell's side: `enter` calls an entry of the pages by name, and the tests check the
 * address that the router is sent to or the records that land in the stores. Importing the
 * bridge's index is enough to put the entries in place. `push` is mocked, so the router notes
 * where it should go but stays where it is.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { router } from '@/core/router'
import { useApvOrderStore, usePsgStore, useRefundStore } from '@/core/stores/booking'
import { useClientStore } from '@/core/stores/client'
import { useHybridToH5Store } from '@/core/stores/handover'
import { useLoginStore } from '@/core/stores/login'
import { localStore } from '@/data/localStore'
import { openHost } from '@host/testing'
import './index'

beforeEach(() => {
  setActivePinia(createPinia())
  vi.spyOn(console, 'log').mockImplementation(() => {})
  vi.spyOn(router, 'push').mockResolvedValue()
})

/** The address that the pages went to last. */
const opened = () => {
  // Undefined as long as nothing has been pushed, which is how the tests tell that an entry has
  // opened no page.
  const to = vi.mocked(router.push).mock.lastCall?.[0]
  // Decoded so that the JSON in `routeParams` can be written plainly in the expectations.
  return to && decodeURIComponent(router.resolve(to).fullPath)
}

describe('routeType', () => {
  // Each row gives the entry type, its argument and the address. A car entry ignores its other
  // fields unless `isFromFlight` is true; car type `'1'` becomes `JJ` and `segementId` becomes
  // `segmentId`. An approval order needs a `fromPage`, though its value `a` never shows up in the
  // address. A type without a flow, such as `CRUISE`, opens nothing.
  it.each<[string, unknown, string | undefined]>([
    ['FLIGHT', undefined, '/choosePsg?type=flight&routeName=FlightQuery'],
    ['TRAIN', undefined, '/train/query'],
    ['ALERTTRAIN', undefined, '/train/query?changeJourney=true'],
    ['CAR', undefined, '/rentCar/rentCarList'],
    ['CAR', { isFromFlight: false, selectedCarType: '1' }, '/rentCar/rentCarList'],
    [
      'CAR',
      {
        isFromFlight: true,
        selectedCarType: '1',
        airLineCode: 'CA1',
        segementId: 5,
        takeoffDate: '2030-01-02',
      },
      '/rentCar/rentCarList?isFromFlight=true&selectedCarType=JJ&airLineCode=CA1&segmentId=5&takeoffDate=2030-01-02',
    ],
    ['HOTEL', undefined, '/hotel/query'],
    ['ORDER', undefined, '/order/list?journeyType=0'],
    ['BOOKFINISH', '88', '/bookFinish?journeyNo=88'],
    ['COACH-CHOOSE-PSG', undefined, '/choosePsg?type=coach&routeName=CoachQuery'],
    ['HOTEL-CHOOSE-PSG', undefined, '/choosePsg?type=hotel&routeName=HotelQuery'],
    ['TRAIN-CHOOSE-PSG', undefined, '/choosePsg?type=train&routeName=TrainQuery'],
    ['CAR-CHOOSE-PSG', undefined, '/choosePsg?type=car&routeName=RentCarList'],
    ['TRAVEL', 'FlightBook', '/travelorder/list?journeyType=FlightBook'],
    ['TRAVEL-DETAIL', '7', '/travelorder/detail?slipId=7&travelState=3&journeyType=FlightBook'],
    ['FLY-REMIND', undefined, '/flyRemind'],
    ['INTER-BOOK-MODIFY-PSG', undefined, '/common/book/modifyIntlPsg'],
    [
      'ORDER-DETAIL',
      { journeyNo: '88', orderByOthers: '1' },
      '/order/detail-s?routeParams={"id":"88","orderByOthers":"1"}',
    ],
    ['EDIT-PERSON-INFO', undefined, '/person/editAppPerInfo'],
    ['APPROVAL', undefined, '/approval/list?type=apv&status=0'],
    ['APV-ORDER-LIST', undefined, '/apvOrder/list'],
    [
      'APV-ORDER-DETAIL',
      { fromPage: 'a', hideBookButton: true },
      '/apvOrder/detail?fromPage=FlightBook&hideBookButton=true',
    ],
    [
      'APV-ORDER-DETAIL',
      { fromPage: 'a', journeyType: 'TrainBook' },
      '/apvOrder/detail?fromPage=FlightBook&journeyType=TrainBook',
    ],
    ['APV-ORDER-DETAIL', { journeyType: 'TrainBook', apvOrderDetail: {} }, undefined],
    ['SMS-REMINDER', undefined, '/smsReminder'],
    ['CHANGE', undefined, '/change-s/list'],
    ['REFUND', undefined, '/refund/list'],
    ['CRUISE', undefined, undefined],
  ])('opens %s', (type, argument, address) => {
    for (const client of ['ios', 'android'] as const) {
      // Without this, the address from the iOS round would hide an Android round that opens
      // nothing.
      vi.mocked(router.push).mockClear()
      openHost({ client }).enter('routeType', type, argument)
      expect(opened()).toBe(address)
    }
    // Holds for `CRUISE` too, as the type is stored before its flow is looked up.
    expect(useClientStore().appFirstPage).toBe(type)
  })

  it('asks for flights first where the company wants it so', () => {
    // The flow asks the login store at the moment of the entry, so the setting has to be there
    // first. Without it, the table above shows `FLIGHT` opening the choice of travellers.
    useLoginStore().userVO = { corpPrefConfig: { commonBookConfig: '0' } }
    openHost().enter('routeType', 'FLIGHT')
    expect(opened()).toBe('/flight/query')
  })
})

describe.each(['ios', 'android'] as const)('the %s shell hands over', (client) => {
  it('the user', () => {
    const { enter } = openHost({ client, user: 'zhangwei' })
    expect(useLoginStore().userVO).toMatchObject({
      userName: 'zhangwei',
      parInfo: { birthday: '1990-03-07' },
    })

    // This second hand-over carries no `userVO`. It changes the client's name and version and must
    // leave the user alone.
    enter('setUserInfo', { appName: 'VelmoraApp4Harmony', appVersion: '8.0' })
    expect(useClientStore()).toMatchObject({ clientName: 'VelmoraApp4Harmony', appVersion: '8.0' })
    expect(useLoginStore().userVO.userName).toBe('zhangwei')
  })

  // The text is split at `(`. `出差单(A-1)` gives two parts and, without the closing bracket, `A-1`.
  // No bracket gives one part and two pairs give three, and both of these count as having no
  // outside number.
  it.each([
    ['出差单(A-1)', 'A-1'],
    ['出差单', null],
    ['出差(北京)单(A-1)', null],
  ])('the approval form %s', (approvalInfo, externalNo) => {
    const form = { approvalBasicInfoId: 1 }
    openHost({ client }).enter('setApproval', { approvalInfo, approvalDetail: form, apvOrderDetail: form })
    expect(useApvOrderStore()).toMatchObject({
      apvorder: form,
      externalApvorder: externalNo,
      apvorderItem: form,
    })
  })

  it('a train change, travellers and a traveller to edit', () => {
    const { enter } = openHost({ client })
    // The line break in the reason must survive the way from the shell into the store.
    enter('setChangeTrainInfo', { journeyNo: '5' }, { reason: '会议改期\n请尽快', mobile: '139' })
    expect(useRefundStore().alertJourneyVO).toEqual({
      changeReason: '会议改期\n请尽快',
      changeMobile: '139',
      trainItemVO: { journeyNo: '5' },
    })
    enter('setSelectedPassengers', [{ seqId: 2, name: '高远' }, { parId: 1 }])
    // The traveller with a `parId` comes first although the shell named that one second, and the
    // `name` of the other has become `parChnName`.
    expect(usePsgStore().selectPsg).toMatchObject([{ parId: 1 }, { parChnName: '高远' }])
    // Characters that mean something in HTML must arrive as they are, not escaped.
    enter('setInterBookModifyPsgInfo', { parId: 1, hostName: 'A & B <C>' })
    expect(useHybridToH5Store().interModifyPsgInfo).toEqual({ parId: 1, hostName: 'A & B <C>' })
  })
})

it('raises the parse error of a damaged text and keeps the stores', () => {
  const { enter } = openHost({ user: 'zhangwei' })
  // The text breaks off in the middle. It is parsed before anything is committed, so the error
  // reaches the shell and the client's name stays.
  expect(() => enter('setUserInfo', '{"appName":')).toThrow(SyntaxError)
  expect(useClientStore().clientName).toBe('VelmoraApp4iOS')
})

it('finds the user for an order that is opened after a payment', async () => {
  // The login store has no company at this point, which is what makes the entry look for the user
  // kept for the payment.
  await localStore.setItem('ORDER_PAY_CACHE_USERVO', { corpCode: 'beichen' })
  openHost().enter('goToOrderDetailWithNo', '88')
  await vi.waitFor(() => expect(opened()).toBe('/order/detail?routeParams={"id":"88"}'))
  expect(useLoginStore().userVO.corpCode).toBe('beichen')

  // The second round has neither a user in memory nor a kept one. The order opens all the same.
  useLoginStore().$reset()
  await localStore.clear()
  openHost().enter('goToOrderDetailWithNo', '88')
  // Counts the pushes, one from each round, because the address is the same both times and
  // couldn't tell them apart.
  await vi.waitFor(() => expect(router.push).toHaveBeenCalledTimes(2))
  expect(useLoginStore().userVO).toEqual({})
})

it('goes on after Alipay, or says that it is missing', () => {
  // This entry goes on by `replace`, which the common setup leaves unmocked.
  const replace = vi.spyOn(router, 'replace').mockResolvedValue()
  const { enter } = openHost()
  enter('setAliPayCallStatus', 'success')
  expect(replace).toHaveBeenCalledWith({ name: 'OrderPayNotify' })
  enter('setAliPayCallStatus', 'fail')
  expect(document.body.textContent).toContain('检测到您未安装支付宝 App')
})
