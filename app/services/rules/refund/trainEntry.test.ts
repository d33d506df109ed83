import { beforeEach, expect, it } from 'vitest'
import { answerDialogs, dialogs, passes, route, startApp } from '@host/testing'
import { paramsOf, useLoginStore } from '@/core'
import type { TrainOrder, TrainPassenger } from '@/core/records/ticket'
import { enterTicketRefund, enterWholeRefund, offersWholeRefund } from './trainEntry'

beforeEach(() => void startApp())

const inMinutes = (minutes: number) => Date.now() + minutes * 60_000
const legwork = '跑腿退票'

it.each([
  ['0', 179, false, '3小时内'],
  ['0', 180, true, '跑腿退票服务费：15.00元x1人'],
  ['1', 10, true, ''],
  ['1', -1, false, '已过发车时间'],
  ['2', 600, false, ''],
])(
  'lets a ticket of model %s, %i minutes before its new train, go on: %s',
  async (ticketModel, minutes, goesOn, told) => {
    answerDialogs(legwork)
    const order = { ticketModel, fromTime: inMinutes(9000), trainRefundServiceFee: 15 }
    expect(
      await passes(enterTicketRefund(order, { trainChangedTktPO: { fromTime: inMinutes(minutes) } })),
    ).toBe(goesOn)
    expect(dialogs().join()).toContain(told)
  },
)

it('keeps the three hours for a whole order of any model', async () => {
  answerDialogs()
  expect(await passes(enterWholeRefund({ ticketModel: '1', fromTime: inMinutes(120) }))).toBe(false)
})

const unpaid = { passengerId: 7, trainSegmentId: 2, trainRefundRepayFlag: '1' }
const transfer = (): TrainOrder => ({
  journeyNo: 5,
  ticketModel: '0',
  fromTime: inMinutes(600),
  trainRefundServiceFee: 15,
  trainSegmentVOList: [{ trainSegmentId: 1 }, { trainSegmentId: 2 }],
  passengerVOList: [
    { passengerId: 8, trainSegmentId: 2, trainRefundRepayFlag: '1' },
    { passengerId: 7, trainSegmentId: 1 },
    unpaid,
  ],
})

it('collects the legwork fee of just that passenger and leg first', async () => {
  answerDialogs(legwork)
  expect(await passes(enterTicketRefund(transfer(), { passengerId: 7, trainSegmentId: 1 }))).toBe(true)
  expect(await passes(enterTicketRefund(transfer(), { passengerId: '7', trainSegmentId: 2 }))).toBe(false)
  expect(route().name).toBe('OrderPayTrain')
  expect(paramsOf(route())).toMatchObject({
    journeyNo: 5,
    repayType: 'refund',
    journeyCache: {
      repayAmount: 15,
      trainRefundRepayFlag: true,
      trainItemVO: { passengerVOList: [{ passengerId: 7, trainSegmentId: 2 }] },
    },
  })
})

it('takes no fee from a restricted user', async () => {
  useLoginStore().userVO.cfgUserLevel = '0'
  answerDialogs(legwork)
  expect(await passes(enterTicketRefund(transfer(), unpaid))).toBe(true)
})

const changed = { trainBCStatus: '8', trainChangedTktPO: { changeAndRefundAuth: true } }

it.each<[TrainOrder, TrainPassenger | undefined, boolean]>([
  [{}, changed, true],
  [{ channel: '1' }, changed, false],
  [{}, { trainBCStatus: '3' }, false],
  [{}, { ...changed, trainChangedTktPO: { changeAndRefundAuth: false } }, false],
  [{}, undefined, false],
  [{ ticketModel: '0' }, changed, false],
  [{ trainSegmentVOList: [{}] }, changed, false],
  [{ channel: '1', grabTicketFlag: '1' }, { trainBCStatus: '0' }, false],
])('offers a restricted user the whole of %j with %j: %s', (order, second, isOffered) => {
  useLoginStore().userVO.cfgUserLevel = '0'
  const passengerVOList = [{ trainBCStatus: '0' }, ...(second ? [second] : [])]
  expect(offersWholeRefund({ ticketModel: '1', passengerVOList, ...order })).toBe(isOffered)
})
