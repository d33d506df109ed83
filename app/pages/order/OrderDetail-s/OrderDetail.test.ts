/*
 * Runs the order detail page against the faked host through cancelling, submitting, approval,
 * pictures and the ways to other pages. Much of it is about timing: answers that arrive after the
 * page has moved to another journey, double taps, and reloads that are slow or fail. World changes
 * are made after startApp and before the page opens, because the buttons follow from the journey
 * as it was loaded. Slowed operations are often set later, so that they hit only the step under
 * test.
 */
import { findJourney } from '@host/server/world/order/journeys'
import { toSubmit } from '@host/server/world/samples/journeysToSubmit'
import { orders } from '@host/server/world/samples/orders'
import {
  answerDialogs,
  aPicture,
  asked,
  dialog,
  dialogs,
  enterPayPwd,
  fill,
  goTo,
  host,
  openPage,
  pickPictures,
  route,
  sheet,
  startApp,
  tap,
  text,
  texts,
  told,
  valueOf,
  wait,
} from '@host/testing'
import { expect, it, vi } from 'vitest'
import { paramsOf, queryJson, useJourneyStore, useLoginStore, useOrderStore, withParams } from '@/core'
import { approverRows } from './forms/requests'

const detail = (id: number, others = {}) => withParams('OrderDetail-s', { id, ...others })
const buttons = () => texts('footer .velmora-button')

/**
 * Confirms the picker without choosing, which takes the entry it stands on.
 */
async function choosePurpose() {
  await tap('出差目的')
  await tap('确认')
}

it('holds nothing of the journey before: neither its open form nor its late answer', async () => {
  await openPage(detail(orders.roundTrip))
  await tap('送审')
  expect(sheet()).toContain('提交送审')
  host.trouble('queryJourDetailOthersWithApvHisByNo', { slow: 9000 })
  // The answer for this journey takes 9000 ms and the page moves on before it comes. With
  // orderByOthers "1" it is loaded through an operation of its own, so the delay leaves the next
  // journey alone.
  await goTo(detail(orders.byColleague, { orderByOthers: '1' }))
  expect(text()).not.toContain(String(orders.roundTrip))

  await goTo(detail(orders.twoRooms))
  await wait(10_000)
  expect(text()).toContain(`行程号：${orders.twoRooms}`)
  expect(sheet()).toBeUndefined()
  expect(useOrderStore().orderFilter.journey).toEqual({ id: orders.twoRooms })
})

// The third column gives the journey the state in which the button is offered.
it.each([
  ['申请取消订单', 'validateApplyCancel', { jourState: '5', orderedAt: Infinity }],
  ['改签', 'marlundRebookTips', {}],
  ['支付', 'queryOnlinePayment', { jourState: '3', airItemPayStatus: '0' }],
] as const)(
  'lets a late answer to %s neither ask nor lead away on the next journey',
  async (label, operation, state) => {
    startApp()
    Object.assign(findJourney(host.world, orders.transferFlight), state)
    await openPage(detail(orders.transferFlight))
    // Set after the page has opened, because queryOnlinePayment is also part of loading and would
    // hold up the page itself.
    host.trouble(operation, { slow: 9000 })
    await tap(label)
    await goTo(detail(orders.twoRooms))
    await wait(20_000)
    expect(dialogs()).toEqual([])
    expect(paramsOf(route())).toEqual({ id: orders.twoRooms })
  },
)

it("doesn't load a journey again that was left at its success alert", async () => {
  await openPage(detail(orders.roundTrip))
  await tap('取消')
  await tap('确定')
  await goTo(detail(orders.twoRooms))
  // One query for each journey. A third would be the reload that normally follows once the success
  // alert is closed.
  expect(asked('queryJourDetailWithApvHisByNo')).toEqual([orders.roundTrip, orders.twoRooms])
})

it('offers to load again, and the buttons without the urgent one after a failed check', async () => {
  startApp()
  answerDialogs()
  host.trouble('queryOnlinePayment', { code: 'BIZ_BUSY', text: '系统繁忙' })
  host.trouble('queryIsCanSubmitApproval', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await openPage(detail(orders.roundTrip))
  // Only the payment query recovers. The check for urgent approval goes on failing, which must
  // cost that one button and not the whole page.
  host.trouble('queryOnlinePayment')
  await tap('重新加载')
  expect(buttons()).toEqual(['取消', '送审'])
})

it('cancels once, has no buttons while it reloads, and keeps a folded block folded', async () => {
  await openPage(detail(orders.roundTrip))
  expect(text()).toContain('推荐预约接送机')
  await tap('收起')
  answerDialogs()
  // Slows the reload after the cancelling, not the cancelling itself, so the time without buttons
  // can be seen.
  host.trouble('queryJourDetailWithApvHisByNo', { slow: 9000 })
  await tap('取消', { times: 2 })
  expect(asked('cancelJourney')).toEqual([String(orders.roundTrip)])
  expect(buttons()).toEqual([])

  await wait(10_000)
  expect(text()).toContain('已取消')
  expect(text()).not.toMatch(/推荐预约接送机|继续添加|乘机人/)
})

// The uncovered numbers must not outlive the sheet: opened again, it shows them masked. The second
// half opens the same order as the default user, who gets no button to uncover them.
it('uncovers numbers for those who may, until the sheet is closed', async () => {
  await openPage(detail(orders.byColleague), { user: 'liuyang' })
  await tap('点击查看证件')
  await tap('查看', { nth: 1 })
  expect(sheet()).toMatch(/110\*+021X.*13800010001/)
  await tap('关闭')
  await tap('点击查看证件')
  expect(sheet()).toContain('138****0001')

  startApp()
  await openPage(detail(orders.byColleague))
  await tap('点击查看证件')
  expect(sheet()).not.toContain('查看')
})

// The form is refused without a purpose, then held back at the ticket question, and must still
// have its text after that. Only the third attempt reaches the password and sends the order, once
// in spite of the double tap.
it('submits the form after the ticket question and the password, and keeps it filled until then', async () => {
  await openPage(detail(orders.withPassword))
  await tap('提交')
  await tap('提交订单')
  expect(dialog()).toBe('出差目的不能为空')
  await tap('确认')

  await choosePurpose()
  await fill('项目编号', 'P-17')
  await tap('发送已订妥短信通知')
  await tap('提交订单')
  await tap('取消')
  expect(valueOf('项目编号')).toBe('P-17')

  answerDialogs()
  await tap('提交订单', { times: 2 })
  await enterPayPwd()
  expect(asked('submitOrder')).toMatchObject([
    {
      travelPurpose: '客户拜访',
      customFieldVals: [{ inputValueChn: '' }, {}, {}, { customNameChn: '项目编号', inputValueChn: 'P-17' }],
      isSendSms4BookedJourney: '1',
      sendSmsMobile4BookedJourney: '13800010001',
      payPwd: '246810',
    },
  ])
  expect(dialogs().at(-1)).toBe('提交订单成功！')
  expect(sheet()).toBeUndefined()
  expect(text()).toContain('待订妥')
  // What was typed must not find its way into the user record of the login store, where it would
  // turn up in later forms.
  expect(JSON.stringify(useLoginStore().userVO)).not.toContain('P-17')
})

it('waits for a picture that is being converted, and drops one that cannot be read', async () => {
  await openPage(detail(orders.roundTrip))
  await tap('送审')
  await choosePurpose()
  answerDialogs()
  await pickPictures('坏的.png', aPicture('发票.jpeg', { slow: 5000 }), '扫描')
  // Makes just the next read fail. It is a plain function because the error has to be raised on
  // the reader that was called, which an arrow function could not reach through this.
  vi.mocked(FileReader.prototype.readAsDataURL).mockImplementationOnce(function (this: FileReader) {
    this.dispatchEvent(new Event('error'))
  })
  await tap('确定送审')
  await wait(5000)
  expect(dialogs()).toEqual(['图片读取失败，已移除，请重新选择'])
  // Losing a picture stops this submission, so that the user can choose another one. The second
  // tap then sends what is left.
  expect(asked('approvalSubmit')).toEqual([])

  await tap('确定送审')
  const [request] = asked('approvalSubmit')
  // The numbering closes the gap of the dropped picture: the two that remain become 1 and 2. A
  // name without an extension is added whole, without a dot.
  expect(request).toMatchObject({
    attachFile: { name: '发票.jpeg', fileName: '附件1.jpeg' },
    attachFile1: { fileName: '附件2扫描' },
    submitDirectly: '1',
  })
  expect(request).not.toHaveProperty('attachFile2')
})

// The items carry nulls, empty objects and missing lists. None of them may reach the screen as
// undefined, null or NaN.
it('shows a journey whose items come without their fields', async () => {
  startApp()
  host.answers.queryJourDetailWithApvHisByNo = () => ({
    journeyNo: 7,
    di: 'd',
    jourState: '6',
    airItemVOList: [{ airItemState: '1', jourType: 'OW', segmentVOList: [{ takeoffTime: null }] }],
    trainItemVOList: [{ trainItemStatus: '1', passengerVOList: [{}], trainSegmentVOList: [{}, {}] }],
    hotelItemVOList: [{ hotelItemState: '1', passengerVOList: null }],
  })
  await openPage(detail(7))
  for (const block of ['机票信息', '火车信息', '酒店信息', '总价']) await tap(block)
  expect(text()).toContain('总价明细')
  expect(text()).not.toMatch(/undefined|null|NaN|Invalid/)
})

it('hands an urgent approval that is paid first to the pay page, the password beside the address', async () => {
  startApp()
  // The password is required and the contact number is missing, yet a mobile number is expected in
  // what is handed over.
  Object.assign(findJourney(host.world, toSubmit.urgentWithPay), { isPayPwd: '1', contactTel: null })
  await openPage(detail(toSubmit.urgentWithPay))
  await tap('紧急送审')
  await choosePurpose()
  await tap('发送已定妥短信通知')
  await tap('确认并支付')
  await enterPayPwd()

  expect(route().name).toBe('OrderPay')
  expect(paramsOf(route())).toMatchObject({
    journeyCache: {
      selectedApvers: '10003',
      approvalUrgency: '1',
      sendSmsMobile4BookedJourney: '13800010001',
    },
  })
  // The password may travel to the pay page only outside the address. The approval has not been
  // sent at this point, since the payment comes first.
  expect(route().fullPath).not.toContain('246810')
  expect(asked('approvalSubmit')).toEqual([])
})

// Approvers are grouped by level, lowest first, although level 3 stands first in the input. Mode
// "1" or urgency offers each level up to the highest one of the journey; mode "0" without urgency
// offers the first level only. With the highest level "1", level 3 drops out even when it is
// urgent.
it.each([
  ['1', '3', false, [[1, 2], [3]]],
  ['0', '3', true, [[1, 2], [3]]],
  ['0', '3', false, [[1, 2]]],
  ['1', '1', true, [[1, 2]]],
])(
  'in mode %s up to level %s, urgent %s, offers the approvers %j',
  (chooseApverMode, jourHighestApvLevel, isUrgency, ids) => {
    const apverVOList = [
      { apverLevel: '3', apverParId: 3 },
      { apverLevel: '1', apverParId: 1 },
      { apverLevel: '1', apverParId: 2 },
    ]
    const rows = approverRows({ chooseApverMode, apverVOList }, { jourHighestApvLevel }, isUrgency)
    expect(rows.map((row) => row.map(({ apverParId }) => apverParId))).toEqual(ids)
  },
)

it('resends the approval notice, and withdraws only with a reason', async () => {
  await openPage(detail(orders.twoLevels))
  await tap('查看历史')
  await tap('重发审批短信')
  expect(dialog()).toBe('审批短信已重新发送给孙涛')
  await tap('确认')
  await tap('关闭')

  await tap('撤回送审')
  await tap('确定')
  expect(dialog()).toBe('撤回送审理由不能为空')
  expect(asked('approvalBack')).toEqual([])
})

it('cancels a hotel and shows the journey without its price', async () => {
  await openPage(detail(orders.twoRooms))
  answerDialogs()
  await tap('取消酒店', { times: 2 })
  // One request in spite of two taps.
  expect(asked('cancelHotelItem')).toMatchObject([{ corpId: 1001 }])
  expect(text()).toMatch(/已取消.*总价 ￥0/)
  expect(text()).not.toContain('取消酒店')
})

it("opens the partners' services, and the itinerary without anybody's numbers", async () => {
  await openPage(detail(orders.roundTrip), { client: 'ios' })
  answerDialogs()
  await tap('行李配送')
  expect(asked('getBaggageDeliveryUrl')).toEqual([{ oriSono: orders.roundTrip, agentid: '-105' }])
  expect(told('openBrowserUrl')).toHaveLength(1)
  await tap('电子行程单')
  // Each passenger is cut down to id and name before going into the address, so document and phone
  // numbers stay out of it.
  expect(queryJson(route(), 'journey')).toEqual({
    journeyNo: orders.roundTrip,
    orderByOthers: '0',
    passengerVOList: [{ passengerId: 10_001, psgName: '张伟' }],
  })
})

it("adds a product without losing the list's filter, but not from an approval", async () => {
  startApp()
  // The filter is set before the detail opens. Adding a product puts the journey into the store
  // and must leave this filter as it was, for the way back to the list.
  useOrderStore().COMMIT_ORDER_FILTER_PARAMS({ orderState: '1' })
  await openPage(detail(orders.twoRooms, { isFromApprovalDetail: true }))
  expect(text()).not.toContain('继续添加')
  await goTo(detail(orders.twoRooms))
  await tap('机票')
  expect(route().name).toBe('FlightQuery')
  expect(useJourneyStore().journeyVO).toMatchObject({ journeyNo: orders.twoRooms })
  expect(useOrderStore().orderFilter.orderState).toBe('1')
})
