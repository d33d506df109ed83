/*
 * Opens the refund pages with tickets of the test server and checks what they show, send and lead
 * to. open() must put the ticket into the refund store before the route is opened, because a page
 * without its record goes to the list. The fee table at the end calls feeRows directly, without a
 * page.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import * as app from '@host/testing'
import { answerDialogs, asked, controls, dialogs, fill, host, tap, text } from '@host/testing'
import { findTicket, ticketConfig } from '@host/server/world/refund/tickets'
import { samples } from '@host/server/world/samples/ticketSamples'
import { useRefundStore } from '@/core'
import type { ApplicationPicture, Ticket } from '@/core/records/ticket'
import { feeRows, type Shown } from './rows'

beforeEach(() => void app.startApp())

async function open(journeyNo: number, fields: Ticket = {}) {
  const ticket = Object.assign(findTicket(host.world, `999-${journeyNo}`), fields)
  // The fields go onto the server's ticket while the store gets a deep copy, so changes made by
  // the page don't reach the server's data.
  useRefundStore().updateRefundTicketVO({ ...structuredClone(ticket), bcConfigVo: ticketConfig })
  await app.openPage('/refund/flightDetail')
}

/**
 * Gives one list for each request, or undefined where it carried no pictures.
 */
const sentPictures = () =>
  asked<{ attachList?: ApplicationPicture[] }>('applyTktSave').map(({ attachList }) =>
    attachList?.map(({ attachContent }) => app.pictureIn(attachContent)),
  )

describe('the classic flight refund', () => {
  it('sends exactly the pictures that it shows, also at a second attempt', async () => {
    // This answer makes the refund fail, which leaves the form open for a second attempt.
    host.answers.applyTktSave = () => '0'
    await open(samples.private)
    answerDialogs()
    // The broken picture causes the first dialog and must be missing from both requests. The first
    // attempt sends 一 and 二, the second just 二 after the deletion.
    await app.pickPictures('一.png', '二.png', app.aPicture('坏.png', { broken: true }))
    await fill('退票说明', '不去了')
    await tap('退票')
    await tap('附件1')
    await tap('删除')
    await tap('确认')
    await tap('退票')
    expect(dialogs()).toEqual(['格式转换错误', '自动退票失败', '自动退票失败'])
    expect(sentPictures()).toEqual([
      ['一.png 800x600 at 0.40', '二.png 800x600 at 0.40'],
      ['二.png 800x600 at 0.40'],
    ])
  })

  it('keeps its form while a picture is looked at', async () => {
    await open(samples.private)
    await fill('退票说明', '不去了')
    await app.pickPictures('一.png')
    await tap('附件1')
    await tap('大图')
    await tap('确认')
    // The large picture is a page of its own, so the text and the pictures have to outlive the
    // form's page.
    expect(app.route().name).toBe('CheckPicturn')
    await app.goBack()
    expect(app.valueOf('退票说明')).toBe('不去了')
    expect(controls()).toContain('附件1')
  })

  it('keeps nothing of it for a flow that begins after the picture was left another way', async () => {
    await open(samples.private)
    await fill('退票说明', '不去了')
    await app.pickPictures('一.png')
    await tap('附件1')
    await tap('大图')
    await tap('确认')
    // The ticket is the same but is stored anew, and that alone has to count as the start of
    // another flow.
    useRefundStore().updateRefundTicketVO({ ...useRefundStore().refundTicketVO })
    await app.goTo('/refund/flightDetail')
    expect(app.valueOf('退票说明')).toBe('')
  })

  it('wants a phone for a B2G refund', async () => {
    await open(samples.b2g)
    answerDialogs()
    await fill('退票说明', '不去了')
    // The first tap meets an empty phone field and ends in the format error. The question comes
    // with the second.
    await tap('退票')
    await fill('手机号', '13900001111')
    await tap('退票')
    expect(dialogs()).toEqual(['手机号码格式有误!', '系统提交自动退票，不可申请撤销，是否继续'])
    expect(text()).toMatch(/退票状态: ?已退票/)
  })

  it('cancels with the contact phone of the application', async () => {
    host.answers.queryAllOperDetailByTktId = () => [{ phoneNo: '1', contactPhone: '2', exchangeStatus: '1' }]
    await open(samples.applied)
    await tap('申请取消退票')
    await fill('取消申请原因', '照常出行')
    await tap('确定')
    // The record has two phones, and contactPhone "2" has to be sent as phoneNo.
    expect(asked('applyTktCancel')).toMatchObject([{ phoneNo: '2', exchangeStatus: '1' }])
    expect(app.texts('.velmora-foot')).toEqual([])
  })

  it('leads to the list after a withdrawal', async () => {
    await open(samples.waitsForApprover)
    await tap('撤回送审')
    await fill('请输入撤回送审原因', '已出院')
    await tap('确定')
    await tap('确认')
    expect(asked('bckApprovalBack')).toMatchObject([{ apvComm: '已出院' }])
    expect(app.route().name).toBe('RefundList')
    // The step back goes outside, so the detail of the withdrawn application must not remain
    // behind the list.
    await app.goBack()
    expect(app.route().path).toBe(app.outside)
  })

  it('has no form for a ticket that reads "不可退票"', async () => {
    // Replaces the app started before each test, so it must come before open(), which changes the
    // ticket in the current server's data.
    app.startApp({ userVO: { cfgUserLevel: '0' } })
    await open(samples.automatic, { changeAndRefundAuth: false })
    expect(text()).toContain('不可退票')
    expect(app.texts('.velmora-foot button')).toEqual([])
  })

  it('has no button without its estimate, and loads again on request', async () => {
    // Set before the page opens, because the estimate is loaded on opening.
    host.trouble('applyTktRefund', { code: 'BIZ_BUSY', text: '系统繁忙' })
    answerDialogs()
    await open(samples.automatic)
    expect(app.texts('.velmora-foot button')).toEqual([])
    host.trouble('applyTktRefund')
    await tap('重新加载')
    expect(app.texts('.velmora-foot button')).toEqual(['自动退票', '申请退票'])
  })
})

it.each(['/refund/flightDetail', '/refund/trainApply', '/refund/trainDetail'])(
  '%s leads to the list without its record',
  async (path) => {
    await app.openPage(path)
    expect(app.route().name).toBe('RefundList')
    // Without a record there is nothing to ask for, so neither history may be requested on the way
    // to the list.
    expect([...asked('queryBcTktHis'), ...asked('trainApplyDetail')]).toEqual([])
  },
)

/**
 * The two service fees differ, 15 and 20, so the amount shown tells which one was taken.
 */
const b2g = {
  allowUserAutoRefund: '1',
  b2gRefund: '1',
  autoRefundServiceFee: 15,
  applyBServiceFee: 20,
  applyBOperFee: 0,
}
const done = { dealBOperFee: 0, dealBServiceFee: 0, autoRefundServiceFee: 15 }
const operations = (...types: string[]) => types.map((operType) => ({ operType }))
const twice = [80, 0].map((refundFee) => ({ operType: '3', refundFee }))

// A voluntary refund with status "7" takes 15, an involuntary one 20. The last two rows hold the
// same two refunds, but one more entry in front turns the second amount from 0.00 into 80.00, so
// the place in the history counts.
it.each<[Ticket, Partial<Shown>, string]>([
  [{ bcStatus: '7' }, { estimate: b2g }, '15.00 未知'],
  [{ bcStatus: '7' }, { estimate: b2g, isVoluntary: false }, '20.00 未知'],
  [{ bcStatus: '1', bcOperHistoryVOList: operations('0') }, { estimate: b2g }, '20.00 未知'],
  [{ bcAppStatus: '2', bcOperHistoryVOList: operations('3', '17') }, { record: done }, '15.00 0.00 未知'],
  [{ bcAppStatus: '2', bcOperHistoryVOList: twice }, { record: done }, '0.00 0.00 未知'],
  [{ bcAppStatus: '2', bcOperHistoryVOList: [{}, ...twice] }, { record: done }, '0.00 80.00 未知'],
])('shows the fees of case %#', (ticket, shown, amounts) => {
  // Rows whose key doesn't end in ¥ are left out, so the expected text lists amounts alone, in the
  // order of the rows.
  const rows = feeRows({ ticket, isVoluntary: true, ...shown }).filter(({ key }) => key?.endsWith('¥'))
  expect(rows.map(({ value }) => value).join(' ')).toBe(amounts)
})
