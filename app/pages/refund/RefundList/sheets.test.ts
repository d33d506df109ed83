/*
 * Plays through the sheets that open from the refund list: applying for a flight refund,
 * withdrawing or cancelling one, and refunding trains. Each test opens the list of one sample
 * journey with `open`, taps through the sheet and compares the recorded requests, dialogs and
 * toasts. Server behaviour is bent in two ways: `host.answers` replaces an answer, and
 * `host.trouble` makes a request fail, lag or stay silent until it is called again without a
 * setting.
 */
import { describe, expect, it } from 'vitest'
import * as app from '@host/testing'
import {
  answerDialogs,
  asked,
  controls,
  dialog,
  dialogs,
  fill,
  host,
  sheet,
  tap,
  texts,
  toasts,
} from '@host/testing'
import { findJourney } from '@host/server/world/order/journeys'
import { railOrdersOf } from '@host/server/world/refund/railOrders'
import { ticketConfig } from '@host/server/world/refund/tickets'
import { samples } from '@host/server/world/samples/ticketSamples'
import { useRefundStore } from '@/core'

const saved = () => asked('applyTktSave')

/** The list of one journey, with its first flight or train tapped. */
async function open(journeyNO: number, before = () => {}, options: Parameters<typeof app.startApp>[0] = {}) {
  // `before` runs between the start of the app and the opening of the page, so that changed
  // answers already hold for the first request of the list.
  app.startApp(options)
  before()
  // Sample journeys numbered from `trainForTwo` upwards are the ones with trains; a new sample
  // must keep to that order.
  useRefundStore().updateFromOrderDetail({
    journeyNO,
    hasTrain: journeyNO >= samples.trainForTwo ? [{}] : [],
  })
  await app.openPage('/refund/list')
  // Matches a flight row as well as a train row.
  await tap(/出发日期|第 一 程/)
}

/**
 * The default picks the voluntary refund; for one that is not voluntary the text of its reason is
 * passed in.
 */
async function giveReason(reason = '请输入退票说明') {
  await tap('退票类型')
  await tap(reason)
  await fill('必须填写退票说明', '不去了')
  await tap('确认退票原因')
}

describe('applying for a flight refund', () => {
  it.each([
    [samples.checkedIn, '客票状态为已值机，请您先取消值机再进行退票。'],
    [samples.flown, '客票状态为已飞，暂不支持退票，若您需要退票，请联系您的差旅服务商。'],
  ])('is refused for %i', async (journeyNo, refusal) => {
    await open(journeyNo)
    expect(dialog()).toBe(refusal)
  })

  it('does not begin for a ticket that reads "不可退票"', async () => {
    // The sample ticket itself is changed, which works because `open` calls this before the list
    // is read.
    const bar = () => void (app.sampleTicket(samples.private).changeAndRefundAuth = false)
    await open(samples.private, bar, { userVO: { cfgUserLevel: '0' } })
    expect(asked('applyTktRefund')).toEqual([])
  })

  it('numbers what it shows, and wants an explanation, and pictures where it is not voluntary', async () => {
    await open(samples.private)
    // Only the first two characters are compared: the numbering must run without a gap.
    expect(texts('[role=dialog] h3').map((title) => title.slice(0, 2))).toEqual([
      '01',
      '02',
      '03',
      '04',
      '05',
      '06',
    ])
    answerDialogs()
    // The first attempt lacks an explanation. The second has one but no pictures, which the reason
    // chosen here calls for, so each attempt stops at a different message.
    await tap('申请退票')
    await giveReason('重大事件')
    await tap('申请退票')
    expect(dialogs()).toEqual(['请输入退票说明', '请添加退票材料说明'])

    await app.pickPictures('通知.png')
    // Two quick taps must lead to one save, which the single expected entry below proves.
    await tap('申请退票', { times: 2 })
    expect(saved()).toMatchObject([
      {
        refundType: '1',
        tktrfdRemark: '重大事件',
        phoneNo: '13800010001',
        attachList: [{ fileName: '附件1.png' }],
      },
    ])
    // From the list the reason goes out as text only, without its code.
    expect(saved()[0]).not.toHaveProperty('tktInvRefd')
    expect(sheet()).toBeFalsy()
    expect(app.text()).toContain('申请退票中')
  })

  it('needs approval again after going back to voluntary', async () => {
    await open(samples.roundTrip, () => {
      // With this setting a refund that is not voluntary goes without an approver. The second
      // choice of type must therefore undo what the first one led to.
      host.answers.refundList = () => ({
        bcConfigVO: { ...ticketConfig, involuntaryRefundApproval: '0' },
        pageResult: { resultList: [app.sampleTicket(samples.roundTrip)], totalPage: 1 },
      })
    })
    await giveReason('系统原因')
    await giveReason()
    await tap('申请退票')
    expect(sheet()).toContain('选择审批人')
  })

  it('needs approval although a later page of the list has come back empty', async () => {
    await open(samples.roundTrip, () => {
      const pageResult = { resultList: [app.sampleTicket(samples.roundTrip)], totalPage: 2 }
      // Only page 1 brings the configuration; the empty answer for page 2 must not wipe it out.
      host.answers.refundList = ({ currentPage }: { currentPage: number }) =>
        currentPage === 1 ? { bcConfigVO: ticketConfig, pageResult } : undefined
    })
    // Makes sure that the empty page was really asked for before the rest is checked.
    expect(asked('refundList')).toHaveLength(2)
    await giveReason()
    await tap('申请退票')
    expect(sheet()).toContain('选择审批人')
  })

  it('asks nothing over the next page when its failure comes late', async () => {
    await open(samples.b2g, () => void (host.answers.applyTktSave = () => '0'))
    await giveReason()
    host.trouble('applyTktSave', { slow: 20_000 })
    await tap('申请退票')
    await tap('确定')
    await app.goTo('/refund/search')
    // The save takes 20 seconds, so after 21 its failure has arrived, while another page is open.
    // A toast may still tell of it, but no dialog may ask how to go on.
    await app.wait(21_000)
    expect(dialog()).toBeFalsy()
    expect(toasts()).toEqual(['退票失败，请到退票列表查看'])
  })

  it('reads the list again although the sheet was closed during its save', async () => {
    await open(samples.private)
    await giveReason()
    host.trouble('applyTktSave', { slow: 20_000 })
    await tap('申请退票')
    // The sheet is gone while its save still has most of its 20 seconds to run. The state text at
    // the end can therefore come only from a list that was read again.
    await app.pressKey('Escape')
    expect(sheet()).toBeFalsy()
    answerDialogs()
    await app.wait(25_000)
    expect(app.text()).toContain('申请退票中')
  })

  it('loads nothing over the next page when its message is left by the back key', async () => {
    await open(samples.private)
    await giveReason()
    await tap('申请退票')
    await app.goTo('/refund/search')
    // The one query is from the opening of the sheet; a second would mean that it reloaded after
    // the user had left.
    expect(asked('queryBcTktHis')).toHaveLength(1)
  })

  it('saves nothing while the rule is unknown, and calls no failure a success', async () => {
    await open(samples.roundTrip, () => {
      answerDialogs()
      host.trouble('queryApvRuleRefund', { code: 'BIZ_BUSY', text: '系统繁忙' })
      host.answers.applyTktSave = () => '0'
    })
    await giveReason()
    await tap('申请退票')
    // Without the rule it is not known whether an approver is needed, so nothing may be sent.
    expect(saved()).toEqual([])

    host.trouble('queryApvRuleRefund')
    await tap('申请退票')
    await tap('送审')
    expect(saved()).toMatchObject([{ selectedApvers: '10003', approvalUrgency: '0' }])
    // The rule fails twice before the trouble is lifted, hence the same message twice. The third
    // comes from the save that answers '0'.
    expect(dialogs()).toEqual(['系统繁忙', '系统繁忙', '自动退票失败'])
  })

  // Neither value tells of success or failure, so the user is sent to the list to look instead of
  // being invited to try again.
  it.each([undefined, {}])('says that the result %j is none, and reads the list again', async (result) => {
    await open(samples.automatic, () => answerDialogs())
    await giveReason()
    host.answers.applyTktSave = () => result
    // Counted after the sheet has opened, so that only requests caused by the save can raise the
    // number.
    const loads = asked('refundList').length
    await tap('申请退票')
    expect(dialogs()).toEqual(['未能获取操作结果，请先到退票列表确认，避免重复操作'])
    expect(asked('refundList').length).toBeGreaterThan(loads)
  })

  it('gives way to the list, read again, after a time-out', async () => {
    await open(samples.private)
    await giveReason()
    host.trouble('applyTktSave', { silent: true })
    await tap('申请退票')
    // Long enough to outlast the time-out of a request that is never answered.
    await app.wait(62_000)
    expect(dialog()).toContain('请先到退票列表确认')
    await tap('确认')
    // Two requests for the list: the one at its opening and the one after the message was
    // confirmed.
    expect([sheet(), asked('refundList').length]).toEqual([undefined, 2])
  })

  it('refunds automatically after a question that names the fee', async () => {
    await open(samples.automatic)
    await giveReason()
    answerDialogs()
    await tap('自动退票')
    // The fee is part of the question, so the user agrees to the amount and not just to the
    // refund.
    expect(dialogs()).toEqual(['是否确认要自动退票（提示：自动退票的操作管理费为￥5）'])
    expect(toasts()).toEqual(['自动退票成功，请联系差旅服务商退款'])
    expect(app.text()).toContain('实退金额')
  })

  it('repeats a failed B2G refund or hands it over, but not at the Escape key', async () => {
    await open(samples.b2g, () => void (host.answers.applyTktSave = () => '0'))
    await giveReason()
    await tap('申请退票')
    await tap('确定')
    await tap('继续退票')
    await tap('转人工处理')
    await app.pressKey('Escape')
    // Three saves: the first attempt, its repetition, and the one handed over, which alone carries
    // '1'. The Escape key adds none.
    expect(saved().map(({ b2gManualFlag }) => b2gManualFlag)).toEqual(['', '', '1'])
  })
})

describe('a flight refund under way', () => {
  it('is withdrawn, not cancelled, while it waits for its approver', async () => {
    await open(samples.waitsForApprover)
    expect(controls()).not.toContain('申请取消退票')
    // The space and the Chinese characters of the stored path must be percent-encoded in the
    // address; `%20` stands before the final `1.jpg`.
    expect(document.querySelector<HTMLImageElement>('.picture img')?.src).toMatch(
      /ByUrl\.json\?path=refunds\/%E8.*%201\.jpg$/,
    )
    await tap('撤回送审')
    // A reason of blanks counts as none: a toast asks for it, and no request goes out.
    await fill('请输入撤回送审原因', '  ')
    await tap('确定')
    expect(toasts()).toEqual(['请输入撤回送审原因'])
    expect(asked('bckApprovalBack')).toEqual([])
  })

  it('is cancelled once it is approved', async () => {
    await open(samples.applied)
    await tap('申请取消退票')
    await fill('取消申请原因', '照常出行')
    await tap('确定')
    const { id, ticketNo, bcOperHistoryVOList } = app.sampleTicket(samples.applied)
    // The application is named by the `applyId` of the first operation in the ticket's history.
    expect(asked('applyTktCancel')).toMatchObject([
      {
        idForIos: bcOperHistoryVOList[0].applyId,
        tktID: id,
        tktNo: ticketNo,
        srcStatusApp: '1',
        manipulate: '张伟',
      },
    ])
    // The row is opened once more to see the new state and the reason that was just given.
    await tap(/出发日期/)
    expect(sheet()).toMatch(/申请取消退票中.*申请取消退票原因：照常出行/)
  })
})

describe('a train refund', () => {
  it('takes the whole order, but not at night', async () => {
    await open(samples.trainForTwo, () => void (host.answers.trainValidateTime = () => false))
    await tap('全部退票')
    expect(texts('[role=dialog] h3')).toEqual([
      '01 确认退票的旅客及行程',
      '02 确认退票类型及原因',
      '03 接收通知的手机号码',
    ])
    answerDialogs()
    await fill('请输入退票原因', '会议取消')
    await tap('申请退票')
    // The first tap was refused because of the hour. From here the time is allowed, and the double
    // tap must still send one request.
    host.answers.trainValidateTime = () => true
    await tap('申请退票', { times: 2 })
    expect(dialogs()).toEqual(['当日23：20至次日5：10不可进行火车票操作', '退票申请已提交'])
    expect(asked('trainRefundTicket')).toEqual([
      { applyBCDesc: '会议取消', phoneNo: '13800010001', trainItemId: expect.any(Number), refundMethod: '1' },
    ])
    expect(sheet()).toBeFalsy()
  })

  it('is not offered for a whole order with a ticket that reads "不可退票"', async () => {
    function barInList() {
      const [order] = railOrdersOf(findJourney(host.world, samples.trainForTwo))
      // The clone keeps the host's own order as it is; only the row in the list changes.
      const row = structuredClone(order)
      row.passengerVOList[1].trainChangedTktPO = { trainCode: 'G13' }
      host.answers.trainRefundList = () => ({ resultList: [row], totalPage: 1 })
    }
    await open(samples.trainForTwo, barInList, { userVO: { cfgUserLevel: '0' } })
    expect(sheet()).toContain('不可退票')
    // One of the two tickets cannot be refunded, which takes away the button for the whole order;
    // the other ticket keeps its own.
    expect(controls().filter((name) => name.includes('退票'))).toEqual(['去退票'])
  })

  it('by legwork leads to no payment without its fee', async () => {
    await open(samples.trainByLegwork, () => {
      const [order] = railOrdersOf(findJourney(host.world, samples.trainByLegwork))
      const passengerVOList = order.passengerVOList.map((one) => ({ ...one, trainRefundRepayFlag: '1' }))
      // The passengers are marked for repayment but the amount is null, so the flow must stop with
      // a message and not open a payment.
      host.answers.trainApplyDetail = () => ({ ...order, passengerVOList, trainRefundServiceFee: null })
    })
    await tap('去退票')
    await tap('跑腿退票')
    expect(dialog()).toBe('未能获取补款金额，请稍后重试')
  })

  it('by legwork goes on only at its own button', async () => {
    await open(samples.trainByLegwork)
    await tap('去退票')
    await app.pressKey('Escape')
    // Escape closes the question only: the sheet is still at the choice of the order, and nothing
    // has been chosen.
    expect(sheet()).toContain('选择退票订单')
    await tap('去退票')
    await tap('跑腿退票')
    expect(sheet()).toContain('确认退票的乘客')
  })
})
