/*
 * Drives the pages for changing a train ticket against a simulated host, from offering a change to
 * confirming, paying or cancelling it. A typical case starts the app, puts a copy of one order
 * into the refund store, opens the detail page and taps buttons by their labels. What the user
 * sees is checked through dialogs, text and route, and what the server was told through the
 * recorded requests. The copy is taken when the order is opened, so a case that edits the world
 * decides by its order of steps whether the page starts with the new state or the old.
 */
import { describe, expect, it } from 'vitest'
import { paramsOf, useRefundStore } from '@/core'
import type { TrainItem } from '@/core/records/journey'
import type { TrainOrder } from '@/core/records/ticket'
import { changeAllTickets, changeOneTicket, isShowAllAlert } from '@/services/rules/change/trains'
import { changeSamples } from '@host/server/world/samples/changeSamples'
import { findJourney } from '@host/server/world/order/journeys'
import { settlePayment } from '@host/server/world/order/payments'
import { railOrdersOf } from '@host/server/world/refund/railOrders'
import { samples } from '@host/server/world/samples/ticketSamples'
import {
  answerDialogs,
  asked,
  controls,
  dialog,
  dialogs,
  fill,
  goBack,
  goForward,
  host,
  openPage,
  outside,
  passes,
  pressKey,
  reload,
  route,
  shellCalls,
  startApp,
  tap,
  text,
  valueOf,
  wait,
} from '@host/testing'

const busy = { code: 'BIZ_BUSY', text: '系统繁忙' }
/**
 * Looks the order up anew on each call and takes the first rail order of the journey. Cases write
 * into the result and expect a later call to show it, so it must be the world's own object.
 */
const orderOf = (journeyNo: number) => railOrdersOf(findJourney(host.world, journeyNo))[0]
const statesOf = (journeyNo: number) => orderOf(journeyNo).passengerVOList.map((one) => one.trainBCStatus)

async function pay() {
  await tap('个人额度支付')
  await tap('确认并支付')
}

async function openOrder(journeyNo: number) {
  // The clone keeps page and world apart: what the page writes into the store leaves the world
  // alone, and a later change in the world is not seen until the page asks for it.
  useRefundStore().updateAlertTrainItemVO(structuredClone(orderOf(journeyNo)))
  await openPage('/change/trainDetail')
}

describe('starting a change', () => {
  const passengers = (...states: string[]) => states.map((trainBCStatus) => ({ trainBCStatus }))
  // The baseline that may be changed for all at once. Each row below replaces whole fields of it,
  // so a refusal comes from the field named in that row.
  const forTwo: TrainOrder = {
    channel: '2',
    seatType: '3',
    fromTime: Date.parse('2026-01-03T09:00+08:00'),
    passengerVOList: passengers('0', '3'),
  }

  it.each<[TrainOrder, boolean]>([
    [{}, true],
    [{ seatType: '20' }, true],
    [{ seatType: '6' }, false],
    [{ channel: '1' }, false],
    [{ grabTicketFlag: '1' }, false],
    [{ trainSegmentVOList: [{}] }, false],
    [{ passengerVOList: passengers('0') }, false],
    [{ passengerVOList: passengers('0', '8') }, false],
    [{ passengerVOList: [{ trainBCStatus: '0', trainSeatType: '2' }, ...passengers('0')] }, false],
  ])('for all at once with %j: %s', (fields, isOffered) => {
    expect(isShowAllAlert({ ...forTwo, ...fields })).toBe(isOffered)
  })

  // The train leaves at 09:00 on 3 January. At 23:59 that day no dialog appears, though the train
  // is long gone; two minutes later the day is over and the change is refused.
  it.each([
    ['2026-01-03T23:59+08:00', []],
    ['2026-01-04T00:01+08:00', ['已过发车当天24时，无法进行改签。']],
  ])('works until midnight: %s', async (now, said) => {
    await openPage(outside, { now })
    answerDialogs()
    await passes(changeAllTickets(forTwo))
    expect(dialogs()).toEqual(said)
  })

  it("waits for a fellow traveller's refund", async () => {
    startApp()
    answerDialogs()
    const passengerVOList = passengers('0', '1')
    // The traveller asked for is in state '0' himself. The '1' of the other one is what blocks
    // him.
    expect(await passes(changeOneTicket({ ...forTwo, passengerVOList }, passengerVOList[0]))).toBe(false)
    expect(dialogs()).toEqual(['存在改签或退票未完成订单，请稍后再试'])
  })

  it('by legwork goes on at "跑腿改签" alone', async () => {
    startApp()
    await openOrder(samples.trainByLegwork)
    await tap('全部改签')
    expect(dialog()).toContain('跑腿改签服务费：15.00元x2人')
    // Escape and the close button both have to leave the user on the detail page; the third
    // attempt shows that neither spoiled the offer.
    await pressKey('Escape')
    await tap('全部改签')
    await tap('关闭')
    expect(route().name).toBe('AlertTrainDetail')
    await tap('全部改签')
    await tap('跑腿改签')
    expect(text()).toContain('￥445.00 X 2')
  })

  it("tells the order's legwork and fee for a leg that says nothing of them", async () => {
    startApp()
    const order = orderOf(samples.trainTransfer)
    // The order is edited before it is opened, because openOrder clones it. With null in the leg,
    // the page has to fall back to the order's fee of 15.
    Object.assign(order, { ticketModel: '0', trainChangeServiceFee: 15 })
    Object.assign(order.trainSegmentVOList![0], { ticketModel: null, trainChangeServiceFee: null })
    await openOrder(samples.trainTransfer)
    await tap('申请改签')
    expect(dialog()).toContain('跑腿改签服务费：15.00元')
  })

  it("hands the passenger's leg and the real number to the search, and has them again on the way back", async () => {
    startApp()
    orderOf(samples.trainTransfer).contactorTel = '01012345678'
    await openOrder(samples.trainTransfer)
    await tap('申请改签', { nth: 1 })
    // A reason of one blank does not hold up the search.
    await fill('改签原因', ' ')
    await tap('申请改签')
    expect(route().fullPath).toContain('changeJourney=true')
    // The field shows the number masked, but the store must get all eleven digits, together with
    // the leg of the tapped button.
    expect(useRefundStore().alertJourneyVO).toMatchObject({
      changeMobile: '01012345678',
      trainItemVO: {
        fromStation: '南京南',
        arriveStation: '杭州东',
        passengerVOList: [{ trainSequenceNo: 2 }],
      },
    })

    await goBack()
    expect(valueOf('改签手机')).toBe('010****5678')
    // One digit more and the text is no longer the mask that stands for the real number, so it is
    // checked as typed and fails.
    await fill('改签手机', '010****56789')
    await tap('申请改签')
    expect(dialog()).toBe('手机格式有误.')
  })
})

describe('a held change', () => {
  it('is confirmed for all, with the fee of each', async () => {
    startApp()
    await openOrder(changeSamples.trainHeldByLegwork)
    // Two taps must still lead to a single submission, which the count of requests below proves.
    await tap('确认改签', { times: 2 })
    expect(dialog()).toBe('新车票价445元，原车票价445元，跑腿改签服务费为15元x2人，请确认是否改签？')
    await tap('确定')
    expect(asked('submitConfirmChg')).toHaveLength(1)
    expect(text()).toMatch(/原车票.*\(已改签\).*现车票.*\(已出票\)/)
  })

  it('names the fee of each in whole cents', async () => {
    // The two fees are for both travellers together: 15.2 + 10.1 = 25.3, halved to 12.65. Binary
    // fractions may miss such a sum slightly, so the text has to be rounded to cents.
    startApp().answers.queryBCApplyInfo = () => ({ trainChangeMarkup: 15.2, trainChangeRunErrandsFee: 10.1 })
    await openOrder(changeSamples.trainHeldByLegwork)
    await tap('确认改签')
    expect(dialog()).toContain('跑腿改签服务费为12.65元x2人')
  })

  it('is not offered again when the order cannot be read after the confirmation', async () => {
    startApp()
    answerDialogs()
    await openOrder(changeSamples.trainHeldByLegwork)
    // Set after the page has loaded, so the failure hits the reading that follows the
    // confirmation. The button must go even though the new state is unknown.
    host.trouble('trainApplyDetail', busy)
    await tap('确认改签')
    expect(text()).not.toContain('确认改签')
    host.trouble('trainApplyDetail')
    await tap('重新加载')
    expect(text()).toContain('(已改签)')
  })

  it('is not confirmed unpaid when its application did not come', async () => {
    startApp()
    host.trouble('queryBCApplyInfo', busy)
    answerDialogs()
    await openOrder(changeSamples.trainHeldDearer)
    await tap('确认改签')
    // Without a second argument the trouble is lifted. The second tap then gets the application
    // and must lead to payment, with nothing submitted on the way.
    host.trouble('queryBCApplyInfo')
    await tap('确认改签')

    expect(asked('submitConfirmChg')).toEqual([])
    expect(route().name).toBe('OrderPayTrain')
    await pay()
    expect(asked('trainPay')).toMatchObject([
      { journeyInfoCache: { repayAmount: 303.5, trainBCTktApplyVO: { repayFlag: '1' } } },
    ])
    settlePayment(host.world, findJourney(host.world, changeSamples.trainHeldDearer))
    expect(statesOf(changeSamples.trainHeldDearer)).toEqual(['8'])
  })

  it('is paid without papers in the address, also after a reload and at a second attempt', async () => {
    startApp()
    answerDialogs('这笔订单的支付是否已成功')
    await openOrder(changeSamples.trainHeldDearer)
    await tap('确认改签')
    // Kept before paying, since the checks at the end concern the address with which the payment
    // page was first opened.
    const { fullPath } = route()
    await pay()
    await reload()
    await pay()
    await shellCalls('setAliPayCallStatus', 'success')
    expect([route().name, route().fullPath]).toEqual(['OrderPayTrain', expect.not.stringContaining('certNo')])
    await pay()

    expect(fullPath).not.toContain('certNo')
    const [first, ...later] = asked('trainPay')
    expect(first.journeyInfoCache).toMatchObject({
      trainItemVO: { passengerVOList: [{ certNo: expect.any(String) }] },
    })
    // Three payments in all. The ones after the reload must equal the first, certificate number
    // included, although the address does not carry it.
    expect(later).toEqual([first, first])
  })

  it('is cancelled for all', async () => {
    startApp()
    await openOrder(changeSamples.trainHeld)
    await tap('取消改签')
    expect(text()).toContain('￥445.00 x 2元')
    await fill('必填', '不改了')
    await tap('取消改签')
    await tap('确认')
    expect(asked('cancelChange')).toMatchObject([{ applyId: expect.any(Number), applyBCDesc: '不改了' }])
    expect(controls()).toContain('全部改签')
    // Going forward must not bring back the cancellation form of a change that is already
    // cancelled.
    await goForward()
    expect(route().name).toBe('AlertTrainDetail')
  })

  it('is not offered for cancellation once it is confirmed', async () => {
    startApp()
    answerDialogs()
    await openOrder(changeSamples.trainHeld)
    await tap('取消改签')
    // Leaves the cancellation form one step ahead in the history, so that going forward after the
    // confirmation tries to reopen it.
    await goBack()
    await tap('确认改签')
    await goForward()
    expect([statesOf(changeSamples.trainHeld), route().name]).toEqual([['8', '8'], 'AlertTrainDetail'])
  })

  it('is not confirmed by a button from before the order was read', async () => {
    startApp()
    answerDialogs()
    host.trouble('trainApplyDetail', busy)
    await openOrder(changeSamples.trainHeld)
    // The world moves on while the page still holds the copy made at opening. The tap must go by a
    // fresh reading and submit nothing.
    for (const ticket of orderOf(changeSamples.trainHeld).passengerVOList) ticket.trainBCStatus = '8'
    host.trouble('trainApplyDetail')
    await tap('确认改签')
    expect(asked('submitConfirmChg')).toEqual([])
  })

  // Undefined, an object and an empty string are no amounts and keep the user on the detail page
  // with a message. Zero is a real amount and goes on to payment. 45.3 - 40 comes out slightly
  // below 5.3 and has to arrive as 5.3.
  it.each([
    [undefined, 'AlertTrainDetail'],
    [{}, 'AlertTrainDetail'],
    ['', 'AlertTrainDetail'],
    [0, 'OrderPayTrain'],
    [45.3 - 40, 'OrderPayTrain', 5.3],
  ])('that owes %j ends on %s', async (amount, page, owed = 0) => {
    startApp().answers.queryTrainBcRepayAmount = () => amount
    answerDialogs()
    await openOrder(changeSamples.trainHeldDearer)
    await tap('确认改签')
    expect(route().name).toBe(page)
    expect(dialogs().includes('未能获取补款金额，请稍后重试')).toBe(page === 'AlertTrainDetail')
    if (page === 'OrderPayTrain')
      expect(paramsOf(route())).toMatchObject({ journeyCache: { repayAmount: owed } })
  })

  it('takes the user no further back when he has left before it is cancelled', async () => {
    startApp()
    answerDialogs()
    host.trouble('cancelChange', { slow: 30_000 })
    await openOrder(changeSamples.trainHeld)
    await tap('取消改签')
    await fill('必填', '不改了')
    await tap('取消改签')
    await goBack()
    // Outlasts the 30 seconds of the slow answer. Its arrival must not trigger a second step back,
    // as the user has already taken one.
    await wait(40_000)
    expect(route().name).toBe('AlertTrainDetail')
  })

  it.each(['BIZ_BUSY', 'YEE_ERROR_901'])(
    'tells why it was not cancelled before it leads back to the detail: %s',
    async (code) => {
      startApp()
      host.trouble('cancelChange', { ...busy, code })
      await openOrder(changeSamples.trainFailed)
      await tap('取消改签')
      await fill('必填', '不改了')
      await tap('取消改签')
      // The message has to be read and closed before the page changes; both codes take the same
      // path.
      expect(dialog()).toBe('系统繁忙')
      await tap('确认')
      expect(route().name).toBe('AlertTrainDetail')
    },
  )

  it('that the shell has started is found, and its way back leads to the order', async () => {
    startApp()
    // Fills the journey in the store instead of calling openOrder, so the page has to find its
    // order in trainItemVO.
    useRefundStore().updateAlertJourneyVO({
      trainItemVO: structuredClone(orderOf(changeSamples.trainHeld)) as TrainItem,
    })
    await openPage('/change/trainDetail?routeParams=exchangeSuccess')
    expect(controls()).toContain('确认改签')
    await tap('返回')
    expect(route()).toMatchObject({
      name: expect.stringMatching(/^OrderDetail/),
      query: { routeParams: `{"id":${changeSamples.trainHeld}}` },
    })
  })
})
