/*
 * Runs the train list page against a simulated host and checks what the user sees, which requests
 * went out and where the route leads. Each test first fills the stores through prepare, then bends
 * the host with answers, trouble or wish, and opens the page last, because opening it already
 * sends a search. The tests cover direct trains, transfers, ticket changes and the account steps
 * on the way to a transfer.
 */
import { expect, it, onTestFinished, vi } from 'vitest'
import {
  aGuest,
  anIdCard,
  aPassenger,
  asked,
  aTrain,
  aTrainItem,
  aTrainSeat,
  controls,
  dialog,
  fill,
  host,
  openPage,
  route,
  startApp,
  tap,
  text,
  texts,
  valueOf,
  wait,
} from '@host/testing'
import { router, usePsgStore, useRefundStore, useTrainStore } from '@/core'
import type { TrainParams } from '@/core/records/train'
import type { UserVO } from '@/core/records/user'
import { List } from '@/lib'
import { buildTrainQueryRequest } from './request'

const params = () => useTrainStore().trainParams
const codes = () => texts('.train-way .code')

/**
 * The app starts before the stores are filled, and the given fields override the default trip from
 * 北京 to 上海.
 */
function prepare(fields: TrainParams = {}, userVO: UserVO = {}) {
  startApp({ userVO })
  usePsgStore().COMMIT_SELECT_PSG([aPassenger({ travelProxy: { travelPolicyId: 301 } })])
  const trip = { depStation: '北京', arriveStation: '上海', depDate: '2026-01-05', privateBook: '1' }
  useTrainStore().COMMIT_TRAIN_PARAMS({ ...trip, ...fields })
}

// The guest has no employee number of his own, yet is named too, by a negative id. The policy is
// left out although the stored traveller has one.
it('names the travellers of an approval form, and no policy for a private trip', () => {
  prepare({ privateBook: '2', isFromMarlundApvOrder: true, marlundApprovalFormNo: 'M1' })
  const request = buildTrainQueryRequest([aPassenger({ travelProxy: {} }), aGuest('李四')])
  expect(request).toMatchObject({ isSelectedPrivateBooking: true, selectPsgParIdList: [10_001, -100_002] })
  expect(request).not.toHaveProperty('travelPolicyVO')
})

it('searches a change by the old ticket’s day of arrival, without transfers', async () => {
  prepare({ changeJourney: true }, { cfgUserLevel: '0' })
  usePsgStore().COMMIT_SELECT_PSG([aPassenger({ parId: 5, psgParId: 10_001 })])
  // Six in the morning in Shanghai is still 5 January in UTC, so the expected 2026-01-06 also
  // shows that the day is taken in Shanghai's time. The trip's own date, 5 January, must not be
  // used.
  const trainItemVO = aTrainItem({ arriveTime: Date.parse('2026-01-06T06:00+08:00') })
  useRefundStore().updateAlertJourneyVO({ trainItemVO })
  await openPage('/train/list')
  // The two ids of the traveller differ on purpose: chgPsgIds carries parId 5, the other lists
  // psgParId 10001.
  expect(asked('queryChangeTickets')).toMatchObject([
    {
      chgPsgIds: [5],
      parIds: [10_001],
      selectPsgParIdList: [10_001],
      oldDepartureDate: '2026-01-06',
      oldPrice: 550,
    },
  ])
  expect(controls('tab')).toEqual([])
})

it('filters and sorts, beginning with the fast trains when they were asked for', async () => {
  prepare({ checkGT: true })
  const dear = aTrainSeat({ price: '900', contrpolicy: '1' })
  // K1 has null for its seats, which the list must bear, and is hidden at first as it isn't a fast
  // train. G3 is listed before G1 but leaves later, so the first expectation proves the sorting by
  // time.
  host.answers.queryTickets = () => ({
    trainTypeList: ['5', '0'],
    trainVOList: [
      aTrain({ trainIndex: 0, trainCode: 'G3', fromTime: '23:59', seatList: [dear, aTrainSeat()] }),
      aTrain({ trainIndex: 1, trainCode: 'K1', trainType: '5', seatList: null as never }),
      aTrain({ trainIndex: 2, trainCode: 'G1', fromTime: '06:00', seatList: [dear] }),
    ],
  })
  await openPage('/train/list')
  expect(codes()).toEqual(['G1', 'G3'])
  expect(texts('.velmora-tag-warn')).toEqual(['违背'])
  await tap('价格')
  // G3 moves up because its cheapest seat is the default one, while G1 has just the seat at 900.
  expect(codes()).toEqual(['G3', 'G1'])

  // Both morning bands are ticked, and 06:00 lies on their border; G3 at 23:59 falls outside.
  for (const name of ['筛选', '出发时段', '00:00 - 06:00', '06:00 - 12:00', '查看结果']) await tap(name)
  expect(codes()).toEqual(['G1'])
  // The time filter is cleared first, or G3 would stay hidden. It keeps to the policy through its
  // second seat.
  for (const name of ['筛选', '清空筛选', '差旅政策', '符合政策', '查看结果']) await tap(name)
  expect(codes()).toEqual(['G3'])
})

it('keeps a picked station in the popup until it is searched', async () => {
  prepare()
  await openPage('/train/list')
  // Closing the popup drops the pick of 广州, so the stored station is unchanged.
  for (const name of ['北京 - 上海', '上海', '广州', '关闭']) await tap(name)
  expect(params().arriveStation).toBe('上海')
  for (const name of ['北京 - 上海', '上海', '北京', '搜 索']) await tap(name)
  expect(dialog()).toBe('出发城市和到达城市不能相同')
  // The one request is that of the opening page; the search for two equal cities was stopped
  // before it was sent.
  expect(asked('queryTickets')).toHaveLength(1)
})

// The second search starts while the first is still waiting. When the first answer is due the list
// must stay empty, as it belongs to the old direction; the reversed trip then shows G2 first.
it('shows only the answer to the latest search', async () => {
  prepare()
  host.trouble('queryTickets', { slow: 20_000 })
  await openPage('/train/list')
  for (const name of ['北京 - 上海', '交换', '搜 索']) await tap(name)
  await wait(20_000)
  expect(codes()).toEqual([])
  await wait(22_000)
  expect(codes()[0]).toBe('G2')
})

it('shows the search that the server has had last', async () => {
  prepare()
  host.trouble('queryTickets', { slow: 20_000 })
  await openPage('/train/list')
  // Swapping twice returns to the first direction, with a search each time. An answer for the
  // reversed trip would put G2 on top, so G1 proves that the last search won.
  for (const title of ['北京 - 上海', '上海 - 北京'])
    for (const name of [title, '交换', '搜 索']) await tap(name)
  await wait(65_000)
  expect(codes()[0]).toBe('G1')
  expect(asked('queryTickets').at(-1)).toMatchObject({ departureStation: '北京' })
})

it('offers to search again after a failure', async () => {
  prepare()
  host.trouble('queryTickets', { code: 'BUSY' })
  await openPage('/train/list')
  expect(controls()).not.toContain('筛选')
  // Called without options, trouble lifts the failure set before, and the retry succeeds.
  host.trouble('queryTickets')
  await tap('重新查询')
  await tap('G7')
  expect(route().name).toBe('TrainSeat')
  expect(params().trainVO?.trainCode).toBe('G7')
})

it('sells transfers only to a linked account', async () => {
  prepare()
  host.answers.queryAccounts = () => null
  await openPage('/train/list')
  await tap('中转')
  expect(dialog()).toBe('请关联12306账号，再进行查询')
  await tap('去关联')
  expect(route().name).toBe('Train12306Modify')
  // The missing account is noticed before any transfer search is sent.
  expect(asked('queryTransferTickets')).toEqual([])
})

it('searches transfers after the SMS check, each page replacing the one before', async () => {
  prepare()
  host.wish('trains: accounts need an SMS code')
  await openPage('/train/list')
  await tap('中转')
  await fill('验证码', '123456')
  await tap('确定')
  await tap('确认')
  // Page 0 is asked for twice, once before the SMS code and once after it; page 1 follows.
  expect(asked('queryTransferTickets').map((query) => query.transferCurrentPage)).toEqual([0, 0, 1])
  expect(texts('.transfer-info')).toHaveLength(8)
  expect(text()).toContain('没有更多了')

  await tap('换乘')
  await tap('同意')
  expect(route().name).toBe('TrainTransferSeat')
})

it('keeps a transfer that is chosen as the list asks for its next page', async () => {
  prepare()
  const list = (await openPage('/train/list?type=train-transfer')).getComponent(List)
  await tap('天津南')
  // The hook fires the list's load event while the route is changing, which is when a new page
  // could replace the chosen transfer. It returns undefined, so the navigation goes on, and
  // beforeEach hands back its remover for the end of the test.
  onTestFinished(router.beforeEach(() => void list.vm.$emit('load')))
  await tap('同意')
  expect(route().name).toBe('TrainTransferSeat')
})

// Goes through both pages to a stored journey. The certificate's birth date and the traveller's
// gender are given because the checks may demand them. The two last buttons differ by a space in
// their names.
it('books a transfer from the list into a journey', async () => {
  prepare({ privateBook: '2' }, { bizTripSlipConfig: null })
  const certCardVOAPPs = [anIdCard({ birthDate: '1990-03-07' })]
  usePsgStore().COMMIT_SELECT_PSG([aPassenger({ gender: 'M', email: 'zw@beichen.example', certCardVOAPPs })])
  await openPage('/train/list?type=train-transfer')
  for (const name of ['天津南', '同意', '预订', '预 订']) await tap(name)
  expect(host.world.journeys[0].trainItemVOList).toMatchObject([
    {
      trainSegmentVOList: [
        { trainCode: 'G1', seatType: '3', price: 51 },
        { trainCode: 'G3', seatType: '2', price: 837 },
      ],
    },
  ])
})

it('offers another account when the railway refuses the password', async () => {
  prepare()
  host.wish('trains: accounts need a new link')
  await openPage('/train/list')
  await tap('中转')
  await tap('切换账号')
  // The account to be replaced travels in the query, so that the next page knows which one to
  // edit.
  expect(route().query).toEqual({ purchaseAccountId: '12316001' })
})

it('takes the crew back to direct trains with a new date', async () => {
  prepare({ marlundSupplementAmount: { minAmount: 100, availableAmount: 70.1 } }, { cfgUserLevel: '0' })
  await openPage('/train/list?type=train-transfer')
  await tap('01-06')
  expect(asked('queryTickets')).toMatchObject([{ departureDate: '2026-01-06' }])
  // The used amount is 100 - 70.1, which floating point makes slightly more than 29.9, so the text
  // also needs rounding.
  expect(text()).toContain('补差金额：100，已使用：29.9，剩余：70.1')
})

it('begins its day strip with Shanghai’s day, wherever the device is', async () => {
  // At the simulated ten o'clock of 3 January in Shanghai it is still the evening of 2 January in
  // Los Angeles; a strip built on the device's day would show 01-02.
  vi.stubEnv('TZ', 'America/Los_Angeles')
  onTestFinished(() => void vi.unstubAllEnvs())
  prepare()
  await openPage('/train/list')
  expect(text()).toMatch(/01-03/)
  expect(text()).not.toMatch(/01-02/)
})

it('names the new account in the SMS check after a switch', async () => {
  prepare({ trainAccount: { accountNo: '13800010001', purchaseAccountId: 1 } })
  host.trouble('queryTransferTickets', { code: 'YEE_ERROR_901' })
  await openPage('/train/list?type=train-transfer')
  await tap('切换账号')
  // The trouble is changed before the new account is sent, so that the search after the switch
  // meets the request for an SMS code instead of the first refusal.
  host.trouble('queryTransferTickets', { code: 'YEE_ERROR_905' })
  await fill('用户名', 'zhangwei8888')
  await fill('密码', 'secret')
  await fill('证件号后四位', '1234')
  await tap('确定')
  // The masked name keeps the first three and last four characters of zhangwei8888; the old
  // account, 13800010001, would not match.
  expect(valueOf('用户名')).toMatch(/^zha\*+8888$/)
})
