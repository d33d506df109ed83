/** What lies between the order's pages: entries of the shell, steps back, slow and empty answers, another user. */
import { describe, expect, it, vi } from 'vitest'
import { tokens } from '@host/server/world/approval/approvalLinks'
import { findJourney } from '@host/server/world/order/journeys'
import { firstPayPwd } from '@host/server/world/order/submissions'
import { toSubmit } from '@host/server/world/samples/journeysToSubmit'
import { mixed } from '@host/server/world/samples/mixedJourneys'
import { orders } from '@host/server/world/samples/orders'
import * as app from '@host/testing'
import { asked, goBack, goTo, openPage, route, tap, text, texts, toasts, wait } from '@host/testing'
import {
  keepPayOrder,
  localStore,
  paramsOf,
  readSecureCache,
  useApvOrderStore,
  useLoginStore,
  useOrderStore,
  withParams,
} from '@/core'
import type { OperationName } from '@/core/request/operations'
import type { PayRequest } from '@/services/pay'

const journeyNo = toSubmit.withPassword
const busy = { code: 'BIZ_BUSY', text: '系统繁忙' }
/**
 * Shown when a request ends without a known outcome, as after a time-out.
 */
const unknown = '未能获取操作结果，请先到订单详情确认，避免重复操作'

const bookFinish = (id = journeyNo) => `/bookFinish?journeyNo=${id}`
const payPage = (id = journeyNo, name = 'OrderPay') => withParams(name, { journeyNo: id, journeyCache: {} })
const detail = (id: number) => withParams('OrderDetail', { id })
const submitForm = (isNeedPayOrder: boolean) =>
  withParams('OrderSubmit', { submitParams: { orderId: journeyNo, isNeedPayOrder } })
const approvalForm = (params = {}) =>
  withParams('OrderSubmitApv', { apvParams: { orderId: journeyNo, ...params } })
const urgentWithPay = { titleText: '紧急送审', isUrgencyCanPay: true }
const buttons = () => texts('footer .velmora-button')

/** Starts the app with these fields on the server's journey. Every question is confirmed. */
function given(fields: object = {}, id = journeyNo) {
  const { world } = app.startApp()
  app.answerDialogs()
  useLoginStore().userVO.corpPrefConfig!.isFillJourneyPurpose = '0'
  // The given fields come last and can override isPayPwd. What is returned is the server's own
  // journey, so a test that changes it later changes the next answers.
  return Object.assign(findJourney(world, id), { isPayPwd: '0' }, fields)
}

/**
 * Needs an open pay page that offers the method by this label.
 */
async function pay(method = '支付宝支付') {
  await tap(method)
  await tap('确认并支付')
}

describe('a second entry of the shell', () => {
  it('pays the journey that it names', async () => {
    given()
    Object.assign(findJourney(app.host.world, toSubmit.againstPolicy), {
      needApv: '0',
      airItemPayStatus: '0',
    })
    await openPage('/fake')
    // Both entries reach an app that is already running, and the payment must follow the second.
    for (const id of [journeyNo, toSubmit.againstPolicy]) await app.enterFlow('BOOKFINISH', String(id))
    await tap('支付')
    expect(paramsOf(route())).toMatchObject({ submitParams: { orderId: toSubmit.againstPolicy } })
  })

  it('shows the same order as it is now', async () => {
    const journey = given()
    await openPage('/fake')
    await app.enterFlow('ORDER-DETAIL', { journeyNo })
    // The state changes on the server between two entries with the same number, so a page kept
    // from the first would still show its old buttons.
    journey.jourState = '0'
    await app.enterFlow('ORDER-DETAIL', { journeyNo })
    expect([text().includes('已取消'), buttons()]).toEqual([true, []])
  })
})

// The record is kept while the first user is signed in. The second gets neither its password nor
// its order: his request carries just the number from the page's own parameters.
it.each([
  ['zhangwei', { journeyNo, payPwd: firstPayPwd }, { id: journeyNo }],
  ['liuyang', { journeyNo }, {}],
])('lets %s, handed over at a new start, pay with %j and confirm %j', async (user, cache, order) => {
  given()
  await app.resultOf(keepPayOrder({ journeyNo, payPwd: firstPayPwd }))
  // The raw record is set aside so that it can be put back for /payNotify, whatever the payment
  // has done with it.
  const left = await localStore.getItem('PAY_ORDER_INFO')
  useLoginStore().$reset()
  app.host.handOverUser(user)
  await openPage(payPage())
  await pay()
  expect(asked<PayRequest>('directAliPayForApp')[0].journeyInfoCache).toEqual(cache)

  await localStore.setItem('PAY_ORDER_INFO', left)
  await goTo('/payNotify')
  expect(paramsOf(route())).toEqual(order)
})

describe('a payment whose page has gone', () => {
  const noOrder = { code: 'BIZ_ALIPAY_VELMORAORDERNO_NULL' }

  // The password is forgotten on success and kept in the other cases, where the user may have to
  // pay again. The same answer can mean different things: the missing order number is a success
  // for 企业支付 and a failure for 个人额度支付, and an empty answer is a success for directVPay but leaves
  // directPlatform's outcome unknown for 个人额度支付.
  it.each<[method: string, OperationName, trouble: object, word: string, keepsPassword: boolean]>([
    ['公司账号代扣', 'directVPay', {}, '支付成功', false],
    ['公司账号代扣', 'directVPay', { empty: true }, '支付成功', false],
    ['公司账号代扣', 'directVPay', busy, '系统繁忙', true],
    ['企业支付', 'directPlatform', {}, '支付成功', false],
    ['企业支付', 'directPlatform', noOrder, '支付成功', false],
    ['个人额度支付', 'directPlatform', noOrder, '操作未成功', true],
    ['个人额度支付', 'directPlatform', {}, '支付尚未完成，请到订单详情继续支付', true],
    ['个人额度支付', 'directPlatform', { empty: true }, unknown, true],
    ['支付宝支付', 'directAliPayForApp', {}, '支付尚未完成，请到订单详情继续支付', true],
  ])('by %s (%s %j) tells "%s"', async (method, operation, trouble, word, keepsPassword) => {
    given({ bookType: operation === 'directPlatform' ? '1' : '2' })
    useOrderStore().updateOrderPayInfo({ journeyNo: String(journeyNo), payPwd: firstPayPwd })
    // The answer takes nine seconds, so it arrives after the step back and within the wait that
    // follows.
    app.host.trouble(operation, { slow: 9000, ...trouble })
    await openPage(payPage())
    await pay(method)
    await goBack()
    await wait(9000)
    // The password lies both in the store and in the encrypted cache, and the two must agree.
    const kept = [useOrderStore().orderPayInfo, await readSecureCache<object>('PAY_ORDER_INFO')]
    expect(kept.map((info) => 'payPwd' in (info ?? {}))).toEqual([keepsPassword, keepsPassword])
    expect([toasts(), route().path, app.host.calls]).toEqual([[word], app.outside, []])
  })

  it('is not taken for that of the next journey when its answer comes after the time-out', async () => {
    given()
    // The first answer is due at 75 seconds. The second payment starts at 61, after the time-out,
    // and its answer is due at 81. The late one thus arrives while the second is still out, and
    // the last wait, to 101, covers both.
    app.host.trouble('directAliPayForApp', { slow: 75_000 })
    await openPage(payPage())
    await pay()
    await wait(61_000)
    app.host.trouble('directAliPayForApp', { slow: 20_000 })
    await goTo(payPage(toSubmit.urgentWithPay))
    await pay()
    await wait(40_000)
    expect(app.dialogs()).toContain(unknown)
    // One call to the Alipay app, with the second journey's number, shows that the late answer
    // started nothing.
    expect(app.told('callAliPayForApp')).toEqual([[expect.stringContaining(`=${toSubmit.urgentWithPay}&`)]])
  })
})

describe('a journey that has moved on', () => {
  // Six of the rows leave nothing but a look at the order. The last is paid and still needs
  // approval, so its next step is 送审.
  it.each([
    [{ jourState: '5', airItemPayStatus: '1' }, ['查看订单']],
    [{ jourState: '5', airItemPayStatus: 'n' }, ['查看订单']],
    [{ jourState: '2', needApv: '1' }, ['查看订单']],
    [{ jourState: '3', needApv: '1' }, ['查看订单']],
    [{ jourState: '0' }, ['查看订单']],
    [{ airItemPayStatus: 'c' }, ['查看订单']],
    [{ airItemPayStatus: '1', needApv: '1', sendApvMode: '1' }, ['送审']],
  ])('with %j is offered %j on the book-finish page', async (fields, offered) => {
    given(fields)
    await openPage(bookFinish())
    expect(buttons()).toEqual(offered)
    expect(text()).not.toMatch(/继续添加|送机/)
  })

  // Each page is opened for a journey whose state no longer allows what the page is for, and must
  // give way to the detail with a single notice.
  it.each([
    [submitForm(true), { airItemPayStatus: '1' }],
    [submitForm(false), { jourState: '5' }],
    [approvalForm(), { jourState: '2' }],
    [approvalForm(), { jourState: '3' }],
    [approvalForm(urgentWithPay), { airItemPayStatus: '1' }],
    [payPage(), { jourState: '6', airItemPayStatus: '3' }],
    [payPage(), { jourState: '0', airItemPayStatus: '0' }],
    [payPage(journeyNo, 'OrderPayS'), { airItemPayStatus: '1' }],
  ])('leads from %j to its detail with %j', async (page, fields) => {
    given(fields)
    await openPage(page)
    expect([route().name, toasts()]).toEqual(['OrderDetail-s', ['订单状态已更新']])
  })

  it('is not paid again after steps back from its payment', async () => {
    given()
    await openPage(bookFinish())
    await tap('支付')
    await tap('确定')
    await pay('公司账号代扣')
    // The step back from the payment must land on the detail and not on the pay page, where the
    // journey could be charged twice.
    await goBack()
    expect(route().name).toBe('OrderDetail-s')
    expect(asked('directVPay')).toHaveLength(1)
  })

  // The step back leaves the form while its request is out. One row then waits on the book-finish
  // page, the other goes forward to the form again. The answer comes after 12 seconds, and the
  // page then open must take it in.
  it.each([
    ['book-finish page', async () => {}, () => expect(buttons()).toEqual(['查看订单'])],
    ['form', app.goForward, () => expect(route().name).toBe('OrderDetail-s')],
  ])('is seen so by the %s that was opened while the submission was out', async (_, step, check) => {
    given()
    app.host.trouble('submitOrder', { slow: 12_000 })
    await openPage(bookFinish())
    await tap('提交订单')
    await tap('确定')
    await goBack()
    await step()
    await wait(15_000)
    expect(toasts()).toContain('订单已提交')
    check()
  })

  // After a payment "0" may just mean that the server lags behind, so no button is offered. An "f"
  // that was not there before tells of a failure, and the journey can be paid again.
  it.each([
    ['0', []],
    ['f', ['确认并支付']],
  ])('after a payment is offered its pay page while the server says "%s": %j', async (status, offered) => {
    const journey = given()
    const before = { ...journey }
    await openPage(payPage())
    await pay('公司账号代扣')
    // Puts the journey's fields back to what they were before the payment and then sets the status
    // of the row.
    Object.assign(journey, before, { airItemPayStatus: status })
    await goTo(payPage())
    expect(buttons()).toEqual(offered)
  })

  // The status was "f" before this payment too, so an "f" right after it says nothing of the new
  // attempt. The button stays away at first and returns once a minute has passed and the
  // book-finish page has been opened again.
  it('can be paid for as often as its payment falls through', async () => {
    const journey = given({ airItemPayStatus: 'f' })
    const before = { ...journey }
    await openPage(payPage())
    await pay('公司账号代扣')
    Object.assign(journey, before)
    await goTo(payPage())
    expect(buttons()).toEqual([])
    await wait(60_000)
    await goTo(bookFinish())
    await goTo(payPage())
    expect(buttons()).toEqual(['确认并支付'])
  })

  it("doesn't offer a train's repayment again at a step forward", async () => {
    given({ bookType: '1' })
    app.host.answers.trainPay = () => ({})
    // The amount stays in the page's parameters after the payment, so a step forward finds it
    // there again and must still offer no button.
    const journeyCache = { repayAmount: 5, trainItemVO: { bcApplyId: 7 } }
    await openPage(withParams('OrderPayTrain', { journeyNo, journeyCache }))
    await pay('企业支付')
    await goBack()
    await app.goForward()
    expect([route().name, buttons()]).toEqual(['OrderPayTrain', []])
  })

  it('is looked at again when the browser brings the pay page back as it was left', async () => {
    const journey = given({ bookType: '1' })
    // Stubbed so that a payment which leads out of the app doesn't try to leave the test's page.
    vi.spyOn(location, 'assign').mockImplementation(() => {})
    await openPage(payPage())
    await pay('个人额度支付')
    journey.airItemPayStatus = '1'
    // Browsers fire pageshow when they bring a page back from their cache with its old state. The
    // status changed before it, so the page has to ask the server again.
    window.dispatchEvent(new Event('pageshow'))
    await app.settle()
    expect(route().name).toBe('OrderDetail-s')
  })
})

describe('a form waits for its loads', () => {
  const paidRecord = { costCenterInfo: '南海项目', selectedApvers: '10005,10006' }
  const twoLevels = { needApv: '1', apvruleId: 402, jourHighestApvLevel: '2', sendApvMode: '0' }

  it.each([
    ['is slow', { slow: 8000 }],
    ['fails', busy],
  ])('and sends nothing to the default approvers while the paid record %s', async (_, trouble) => {
    given({ ...twoLevels, payconfirm: '1', airItemPayStatus: '1' })
    app.host.answers.alipayCacheQuery = () => paidRecord
    app.host.trouble('alipayCacheQuery', trouble)
    await openPage(approvalForm())
    await tap('确定送审')
    expect(asked('approvalSubmit')).toEqual([])

    // Called without a second argument, trouble() lifts what was set. A failed load then needs
    // 重新加载, while a slow one is already on its way and just needs its eight seconds.
    app.host.trouble('alipayCacheQuery')
    await (trouble === busy ? tap('重新加载') : wait(8000))
    await tap('确定送审')
    // The approvers have to be those of the paid record, which an earlier tap would have missed.
    expect(asked('approvalSubmit')).toMatchObject([{ selectedApvers: '10005,10006' }])
  })

  // The preference arrives as autoTopend "1" and must reach the pay page as submitDirectly "1".
  // Until its 15 seconds are over the button is disabled, and the failure of queryTravelTarget
  // must not open the way sooner.
  it.each([
    ['page', () => openPage(approvalForm(urgentWithPay))],
    ['sheet', () => openPage(detail(journeyNo)).then(() => tap('紧急送审'))],
  ])('so that the %s hands the preference on, also when another load has failed', async (_, open) => {
    given({ ...twoLevels, airItemPayStatus: '0' })
    app.host.answers.queryParPrefVOByParId = () => ({ autoTopend: '1' })
    app.host.trouble('queryParPrefVOByParId', { slow: 15_000 })
    app.host.trouble('queryTravelTarget', busy)
    await open()
    expect(app.isDisabled('确认并支付')).toBe(true)
    // A tap on the disabled button must have no effect, which the route then shows.
    await tap('确认并支付')
    expect(route().name).not.toMatch(/^OrderPay/)
    await wait(15_000)
    await tap('确认并支付')
    expect(paramsOf(route())).toMatchObject({ journeyCache: { submitDirectly: '1' } })
  })

  it('and for its approvers, also when it is filled already', async () => {
    given({ ...twoLevels, airItemPayStatus: '0' })
    await openPage(approvalForm(urgentWithPay))
    await tap('确认并支付')
    // The first visit has loaded the approvers and gone on to the pay page. After the step back
    // they are asked for again and fail, and the form must stop there.
    app.host.trouble('queryApvRuleWithApverById', busy)
    await goBack()
    await tap('确认并支付')
    expect([route().name, toasts()]).toEqual(['OrderSubmitApv', ['缺少审批人信息!']])
  })

  // Unlike the approvers, the preference is no condition for sending: once its load has failed,
  // the form may go without it.
  it('but goes without a preference that has failed', async () => {
    given(twoLevels)
    app.host.trouble('queryParPrefVOByParId', busy)
    await openPage(approvalForm())
    await tap('确定送审')
    expect(asked('approvalSubmit')).toHaveLength(1)
  })
})

it.each([
  ['page', '出差原因', '确定', () => openPage(submitForm(false))],
  ['sheet', '行程说明', '提交订单', () => openPage(detail(journeyNo)).then(() => tap('提交'))],
])('keeps what was typed on the %s when nobody knows what came of it', async (_, field, button, open) => {
  given({ airItemPayStatus: '1' })
  app.host.trouble('submitOrder', { silent: true })
  await open()
  await app.fill(field, '展会布展')
  await tap(button)
  // Long enough for the unanswered request to time out.
  await wait(65_000)
  expect(app.dialogs().at(-1)).toBe(unknown)
  // Where the button is gone, the form has to be opened again, and the text must have survived
  // that as well.
  if (!app.controls().includes(button)) await tap('提交')
  expect(app.valueOf(field)).toBe('展会布展')
})

describe('an approval whose answer is lost', () => {
  const orderId = toSubmit.twoLevels
  const openForm = () => openPage(approvalForm({ orderId }))

  // The label of the level differs between page and sheet. The last tap sets the automatic
  // submission, so that the repeated request can be compared on this choice too.
  async function choose(level: string) {
    await tap(level)
    await tap('赵敏')
    await tap('确认')
    await tap('审批通过后自动提交订单')
  }

  it.each([
    ['from the page', {}, openForm, () => choose('审批人1')],
    [
      'from the sheet',
      {},
      () => openPage(detail(orderId)).then(() => tap('送审')),
      () => choose('一级审批人'),
    ],
    ['of a paid journey', { payconfirm: '1', airItemPayStatus: '1' }, openForm, async () => {}],
  ])('is repeated as it was, %s', async (_, fields, open, fill) => {
    given(fields, orderId)
    app.host.answers.alipayCacheQuery = () => ({ costCenterInfo: '南海项目', selectedApvers: '10005,10006' })
    app.host.trouble('approvalSubmit', { silent: true })
    await open()
    await fill()
    await tap('确定送审')
    // Until then the answer may still come.
    await wait(125_000)
    if (!app.controls().includes('确定送审')) await tap('送审')
    await tap('确定送审')
    const [first, second] = asked('approvalSubmit')
    expect(first).toMatchObject({ selectedApvers: '10005,10006' })
    // The whole requests are compared, so a choice lost between the attempts would show.
    expect(second).toEqual(first)
  })
})

describe('the details', () => {
  it('count neither of two hotels that were cancelled on a slow line', async () => {
    const journey = given({ jourState: '1' }, orders.twoRooms)
    const [hotel] = journey.hotelItemVOList!
    journey.hotelItemVOList = [1, 2].map((hotelItemId) => ({ ...hotel, hotelItemId, hotelBookStatus: 'CON' }))
    await openPage(detail(orders.twoRooms))
    // Index 0 is used twice because an opened card no longer has this button, which makes the next
    // card the first. The cancellations below count in the same way.
    for (const nth of [0, 0]) await tap('展开', { nth })
    app.host.answers.queryJourDetailWithApvHisByNo = () => {
      // The answer is copied when it is asked for and delivered ten seconds later. The reload
      // after the first cancellation can therefore still show the second hotel as confirmed, and
      // must not bring it back.
      const asItWas = structuredClone(journey)
      return new Promise((resolve) => setTimeout(resolve, 10_000, asItWas))
    }
    for (const nth of [0, 0]) await tap('取消酒店', { nth })
    await wait(25_000)
    expect(text()).not.toContain('已确认')
    expect(texts('footer .velmora-price')).toEqual(['￥0'])
  })

  it.each([mixed.everything, orders.roundTrip])(
    'put "重新加载" in the place of the old cards of %s when a reload fails',
    async (id) => {
      given({}, id)
      await openPage(detail(id))
      app.host.trouble('queryJourDetailWithApvHisByNo', busy)
      await tap('取消')
      // The pattern is tied to both ends of the text: before the error there is room for four
      // characters and one space, so an old card left above it would fail the test.
      expect(text()).toMatch(/^.{4}\s?订单加载失败.*重新加载$/)
    },
  )

  // An empty object comes as a successful answer, yet both details have to treat it as a failed
  // load.
  it.each(['OrderDetail', 'OrderDetail-s'])('take no empty record for a journey: %s', async (name) => {
    given()
    app.host.answers.queryJourDetailWithApvHisByNo = () => ({})
    await openPage(withParams(name, { id: journeyNo }))
    expect(text()).toContain('订单加载失败')
    expect(text()).not.toContain('行程号')
  })

  // A fee of 0 is a known fee and is shown, and the second request then cancels. Without a known
  // fee it ends after the first request, which merely asks.
  it.each([
    [null, '未能获取取消费', 1],
    [{ cancelFee: null }, '未能获取取消费', 1],
    [{ cancelFee: 0 }, '取消费：0元', 2],
  ])('answer the fee %j with "%s"', async (answer, word, requests) => {
    given({}, mixed.loneCar)
    app.host.answers.updateOrderCarStatus = () => answer
    await openPage(detail(mixed.loneCar))
    await tap('取消')
    expect(app.dialogs()[1]).toContain(word)
    expect(asked('updateOrderCarStatus')).toHaveLength(requests)
  })

  it('say nothing of a fee that was only asked for when the user left', async () => {
    given({}, mixed.loneCar)
    app.host.trouble('updateOrderCarStatus', { slow: 5000 })
    await openPage(detail(mixed.loneCar))
    await tap('取消')
    await goBack()
    await wait(5000)
    // The count of one shows that no cancellation followed the question about the fee.
    expect([toasts(), asked('updateOrderCarStatus').length]).toEqual([[], 1])
  })

  it('apply to cancel when the check has nothing against it', async () => {
    const booking = { ...given(), jourState: '5', bcConfigPO: { cancelScheduledTrip: '1' } }
    app.host.answers.queryJourDetailWithApvHisByNo = () => booking
    app.host.answers.validateApplyCancel = () => ({ validateCode: null })
    await openPage(detail(journeyNo))
    await tap('申请取消订单')
    expect(asked('applyCancel')).toHaveLength(1)
  })

  it('hand the outside approval number to a flow that has opened before it came', async () => {
    given({ relatedApprovalNO: 5 }, mixed.everything)
    app.host.answers.psgApproveNumber = () => ({ externalApprovalNumber: 'OA-5' })
    await openPage(detail(mixed.everything))
    await tap('添加火车票')
    // The number is read from the store, where a flow can find it even when it arrives late.
    expect(useApvOrderStore().externalApvorder).toBe('OA-5')
  })

  it.each([
    ['e', '已改签'],
    ['E', '已改签'],
    ['C', '取消中'],
    ['A', '已废除'],
    ['x', undefined],
  ])('head the state %s with %s', async (jourState, word) => {
    given({ jourState }, mixed.everything)
    await openPage(detail(mixed.everything))
    // The pattern also holds 计划中, so a fallback to the planned state would be caught. The unknown
    // "x" must show none of the four words.
    expect(/已改签|取消中|已废除|计划中/.exec(texts('[aria-label=订单状态]')[0])?.[0]).toBe(word)
  })
})

it.each(['OrderDetail-s', 'OrderPayS'])('steps back from a preferred fare to %s', async (name) => {
  const id = orders.withLounge
  given({ jourState: '1', airItemPayStatus: '0' }, id)
  // The detail reads its number as id and the pay page as journeyNo, so both are given.
  await openPage(withParams(name, { id, journeyNo: id }))
  await tap('点击查看详情')
  await tap('确定')
  expect(route().name).toBe(name)
  await goBack()
  // The next step back leaves at once, so the fare's pages must not remain in the history.
  expect(route().path).toBe(app.outside)
})

// Without a repayment record no request goes out at all, whereas an amount of 0 is a known sum and
// is sent as "0.00".
it.each([
  [undefined, []],
  [{ repayAmount: 0 }, ['0.00']],
])('pays the repayment %j as %j', async (jourRepayVO, amounts) => {
  given({ jourState: '6', airItemPayStatus: '2', jourRepayVO })
  await openPage(payPage())
  await pay()
  expect(asked<PayRequest>('directAliPayForApp').map(({ totalFee }) => totalFee)).toEqual(amounts)
})

// Both users see the second leg, so the train itself is loaded in each case and the sign-in alone
// decides about the stops.
it.each([
  ['zhangwei', true],
  ['', false],
])('offers "%s" the stops of a train on the page of a link: %s', async (user, isOffered) => {
  const { world, answers } = app.startApp({ user })
  app.host.enter('setUserInfo', { appName: 'VelmoraApp4iOS' })
  answers.queryJourDetailWithApvHisByNoSms = () => findJourney(world, orders.transferTrain)
  await openPage({ name: 'ApprovalDetail', query: { token: tokens.toDecide } })
  expect([text().includes('第 2 程'), text().includes('经停信息')]).toEqual([true, isOffered])
})

it('offers no blank row for a custom field without choices', async () => {
  given()
  useLoginStore().userVO.corpPrefConfig!.customFields = [{ nameChn: '费用类别', canuse: '1', type: '1' }]
  await openPage(submitForm(false))
  await tap('费用类别')
  // No sheet opens for the empty list, and a notice takes its place.
  expect([app.sheet(), toasts()]).toEqual([undefined, ['暂无数据']])
})
