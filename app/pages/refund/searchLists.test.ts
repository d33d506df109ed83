/*
 * Runs the refund and change searches in a test app against a simulated server, and judges them by
 * the requests that arrived, the dialogs and toasts shown and the page that is open at the end.
 * Changes to the store or to the server's world come before the page that reads them is opened.
 * openJourney plays a user who arrives from an order, while a bare address plays a search by name.
 * A delay of 20 seconds followed by a wait of 21 plays a user who leaves while an answer is still
 * under way.
 */
import { describe, expect, it } from 'vitest'
import * as app from '@host/testing'
import { answerDialogs, asked, dialog, fill, host, openPage, route, startApp, tap } from '@host/testing'
import { findTicket } from '@host/server/world/refund/tickets'
import { samples } from '@host/server/world/samples/ticketSamples'
import { useRefundStore } from '@/core'

/**
 * Undefined while no refundList request has been sent.
 */
const lastQuery = () => asked('refundList').at(-1)

/**
 * Needs a started app, since it writes to the store first. The single empty record in the
 * product's array is enough: the refund list looks only at the array's length, and with one
 * product filled it shows that product whatever the address says.
 */
async function openJourney(path: string, journeyNO: number, product = 'hasFlight') {
  useRefundStore().updateFromOrderDetail({
    journeyNO,
    [product]: [{}],
    isPrivateBooking: '1',
    orderByOthers: '0',
  })
  await openPage(`${path}?keywords=张伟`)
}

describe('the refund search', () => {
  it('passes a name through, and keeps a chosen filter for the next one', async () => {
    await openPage('/refund/search?type=RefundList&isFlight=true&keywords=张伟')
    expect(lastQuery()).toMatchObject({
      psgNameEq: '张伟',
      privateBookingFrontTypeEq: '1',
      isOldSegmentEq: '0',
    })
    expect(app.texts('h2.month')[0]).toMatch(/^\d{4}年\d\d月$/)
    await tap('全部')
    await tap('取消中')
    await app.goTo('/refund/search?type=RefundList&isFlight=false&keywords=无此人')
    // Nothing was tapped after the second page opened, so the status '3' can only come from the
    // filter chosen under the first name.
    expect(lastQuery()).toMatchObject({ psgNameEq: '无此人', bcAppStatusList: ['3'] })
    expect(app.text()).toMatch(/取消中.*没有更多了/)
  })

  it('keeps to the kind of trips that the company books', async () => {
    const bcConfigAppVO = { refundPermission: '1', privateBookingType: '2' }
    await openPage('/refund/searchList?keywords=张伟', { userVO: { bcConfigAppVO } })
    await tap('因私订票')
    await tap('因公订票')
    expect(app.toasts()).toEqual(['无权限'])
    // Matching an array compares its length too, so one request went out in all: neither the tap
    // on the kind already shown nor the refused one asked again.
    expect(asked('refundList')).toMatchObject([{ privateBookingFrontTypeEq: '2' }])
    expect(app.controls()).not.toContain('重新加载')
  })

  it.each([
    [samples.lowCost, '春秋航空暂不支持'],
    [samples.withLounge, '您所退的机票下有贵宾室订单'],
  ])('has a word before it opens %i', async (journeyNo, word) => {
    startApp()
    await openJourney('/refund/searchList', journeyNo)
    await tap('票号')
    expect(dialog()).toContain(word)
  })

  it("opens the ticket that one customer's portal names, once", async () => {
    startApp({ userVO: { corpCode: 'pellaro' } })
    // With a single journey left in the world, the ticket number in the address and the list both
    // lead to the same ticket.
    host.world.journeys = host.world.journeys.filter(({ journeyNo }) => journeyNo === samples.twoLevels)
    await openPage(`/refund/searchList?keywords=张伟&ticketNoEq=999-${samples.twoLevels}`)
    expect(route().name).toBe('RefundFlightDetail')
    await tap('返回')
    // Going back mounts the list under the same address, ticket number included. It must stay
    // there, or the user could never leave the ticket.
    expect(route().name).toBe('SearchRefundList')
    await app.goTo('/refund/list')
    await app.goTo('/refund/searchList?keywords=张伟&ticketNoEq=1')
    expect(dialog()).toBe('没有找到对应票号，请联系管理员')
  })

  it('leads to the train form, which sends the masked number in full and checks a typed one', async () => {
    startApp()
    await openJourney('/refund/searchList', samples.trainForTwo, 'hasTrain')
    answerDialogs()
    await tap('订单号')
    await tap('申请退票', { nth: 1 })
    // The phone number is left as the form shows it, so the full number expected in the request
    // below has to replace a masked one.
    await fill('退票原因', '会议取消')
    await tap('退票')
    expect(asked('trainRefundTicket')).toMatchObject([
      { refundMethod: '0', passengerId: 10_008, phoneNo: '13800010001' },
    ])
    expect(app.text()).toContain('申请中')
    expect(app.controls()).not.toContain('全部退票')

    await tap('申请退票')
    await fill('退票原因', '会议取消')
    // Ten characters, one short of a mobile number, so this is no longer the mask that the form
    // filled in and is checked as typed.
    await fill('通知手机号', '138****000')
    await tap('退票')
    expect(app.dialogs().at(-1)).toBe('手机号码格式有误')
  })
})

it.each([
  ['/change/list', { ifShowTrainQuery: '0' }],
  ['/change/searchList?isFlight=false', { marlundChangeFlag: '1' }],
  ['/refund/searchList?isFlight=false', { ifShowTrainQuery: '0' }],
  ['/refund/searchList?isFlight=false', { marlundRefundFlag: '1' }],
])('%s asks nothing for a user without any right (%j)', async (path, rights) => {
  await openPage(path, { userVO: { bcConfigAppVO: {}, ...rights } })
  expect(app.text()).toContain('暂无订单')
  // The requests of both products are counted, so a list that fell back to the other product would
  // fail here as well.
  expect([...asked('refundList'), ...asked('trainRefundList')]).toEqual([])
})

it("names a flight's cities as the airports do", async () => {
  startApp()
  const [segment] = findTicket(host.world, `999-${samples.twoLevels}`).bcSegmentVOList
  // The segment is changed in place before the list is opened, so the answer carries these codes.
  // The pattern wants the names of both cities twice, for the flight and again for its insurance.
  Object.assign(segment, { takeoffCity: 'YNJ', arriveCity: 'GYS' })
  await openJourney('/refund/searchList', samples.twoLevels)
  expect(app.text()).toMatch(/延吉.*广元.*保险：延吉-广元/)
})

describe('the train form', () => {
  // Stops just before the tap on 退票, so that a test can first set the trouble for the calls which
  // that tap makes.
  async function fillForm() {
    startApp()
    await openJourney('/refund/searchList', samples.trainForTwo, 'hasTrain')
    await tap('订单号')
    await tap('全部退票')
    await fill('退票原因', '会议取消')
  }

  it('sends nothing once it is left during the check of the hour', async () => {
    await fillForm()
    host.trouble('trainValidateTime', { slow: 20_000 })
    await tap('退票')
    await app.goBack()
    await app.wait(21_000)
    // The check of the hour comes before the refund itself. Its late answer must not set off the
    // second call, because the user has already gone back.
    expect(asked('trainRefundTicket')).toEqual([])
  })

  // The last column holds the full list of dialogs, so a message shown twice fails too.
  // YEE_ERROR_108 expects none, as the form reacts to that code instead of reporting it.
  it.each([
    ['trainRefundTicket', 'YEE_ERROR_901', ['铁路系统拒绝']],
    ['trainValidateTime', 'YEE_ERROR_905', ['铁路系统拒绝']],
    ['trainRefundTicket', 'BIZ_BUSY', ['铁路系统拒绝']],
    ['trainRefundTicket', 'YEE_ERROR_108', []],
  ] as const)('tells a refusal of %s with %s once, unless it acts on it', async (operation, code, said) => {
    await fillForm()
    host.trouble(operation, { code, text: '铁路系统拒绝' })
    await tap('退票')
    expect(app.dialogs()).toEqual(said)
  })

  it('tells a refusal that gives no reason', async () => {
    await fillForm()
    host.trouble('trainRefundTicket', { code: 'BIZ_BUSY', text: '' })
    await tap('退票')
    expect(dialog()).toBe('操作未成功')
  })

  it.each([
    [{}, '退票申请已提交', 'RefundTrainApply'],
    [{ code: 'YEE_ERROR_901', text: '已过退票时间' }, '已过退票时间', 'RefundTrainDetail'],
  ])(
    'that was left during its call (%j) tells %s, and a step forward ends on %s',
    async (trouble, word, page) => {
      await fillForm()
      host.trouble('trainRefundTicket', { slow: 20_000, ...trouble })
      await tap('退票')
      await app.goBack()
      await app.wait(21_000)
      await app.goForward()
      // The outcome must come as a toast, since a dialog would cover a page that has nothing to do
      // with the form. After a success the step forward must not reach the form again, while after
      // a refusal it may.
      expect([app.toasts(), app.dialogs(), route().name]).toEqual([[word], [], page])
    },
  )
})

describe('an answer that comes after the user has left', () => {
  // The operation has to be one that the button itself sets off, or the delay would not fall
  // between the tap and the departure. Both a late dialog and a late change of page count as
  // failures.
  async function leaveWhileAsking(operation: Parameters<typeof host.trouble>[0], button: string) {
    host.trouble(operation, { slow: 20_000 })
    await tap(button)
    await app.goTo('/refund/search')
    await app.wait(21_000)
    expect(dialog()).toBeFalsy()
    expect(route().name).toBe('RefundSearch')
  }

  // Each operation is one that its list awaits between the tap on a ticket and the opening of that
  // ticket.
  it.each([
    ['/refund/searchList', 'queryHasVipRoom'],
    ['/change/searchList', 'queryPage'],
  ] as const)('opens no ticket of %s', async (path, operation) => {
    startApp()
    await openJourney(path, samples.b2g)
    await leaveWhileAsking(operation, '票号')
  })

  it('does not go back from the train form', async () => {
    startApp()
    await openJourney('/refund/searchList', samples.trainForTwo, 'hasTrain')
    await tap('订单号')
    await tap('全部退票')
    await fill('退票原因', '会议取消')
    await leaveWhileAsking('trainRefundTicket', '退票')
  })
})

describe('the change search', () => {
  it.each([
    [samples.twoLevels, 'AlertFlightList'],
    [samples.roundTrip, 'AlertFlightApply'],
    [samples.b2g, 'AlertFlightList'],
    [samples.changed, 'AlertFlightDetail'],
  ])('hands %i to %s, with the configuration', async (journeyNo, page) => {
    startApp()
    await openJourney('/change/searchList', journeyNo)
    // Without a filter the change list leaves this field out, whereas the refund list sends '0'
    // from the start.
    expect(lastQuery()).not.toHaveProperty('isOldSegmentEq')
    await tap('票号')
    expect(route().name).toBe(page)
    expect(useRefundStore().alertBctktVO).toMatchObject({ journeyNo, bcConfigVo: { openChangedApv: '1' } })
  })

  it('changes a changed ticket again under a saved "可改签"', async () => {
    startApp()
    // Saved before the page opens, as if chosen on an earlier visit. The table above sends the
    // same ticket to AlertFlightDetail when no filter is set, so the filter alone makes the
    // difference.
    useRefundStore().updateAlertList({ isFlight: true, option: { journeyIndex: 1, orderByOthersIndex: 0 } })
    host.world.journeys = host.world.journeys.filter(({ journeyNo }) => journeyNo === samples.changed)
    await openPage('/change/searchList?keywords=张伟')
    expect(lastQuery()).toMatchObject({
      bcAppStatusList: ['0', '7'],
      isOldSegmentEq: '0',
      includeOrderByOthers: '2',
    })
    await tap('票号')
    expect(route().name).toBe('AlertFlightList')
  })

  it('starts no change without an agreement, nor one that reads "不可改签"', async () => {
    startApp({ userVO: { cfgUserLevel: '0' } })
    // An empty answer carries no agreement, which is what the first tap runs into.
    host.answers.queryPage = () => ({})
    answerDialogs()
    await openJourney('/change/searchList', samples.b2g)
    await tap('票号')
    findTicket(host.world, `999-${samples.b2g}`).changeAndRefundAuth = false
    await app.goTo('/refund/search?type=AlertList&keywords=张伟')
    await tap('不可改签')
    // One dialog for two taps: the first ticket explains why it can't be changed, while the tap on
    // "不可改签" does nothing at all.
    expect(app.dialogs()).toEqual(['暂时查不到可改签航班，请联系您的差旅管理员。'])
    expect(route().name).toBe('SearchChangeList')
  })

  it('offers no further change of a ticket that reads "不可改签"', async () => {
    startApp({ userVO: { cfgUserLevel: '0' } })
    findTicket(host.world, `999-${samples.changed}`).changeAndRefundAuth = false
    await openJourney('/change/searchList', samples.changed)
    await tap('不可改签')
    expect(app.text()).toContain('已改签')
    expect(app.controls()).not.toContain('继续改签')
  })

  it('goes back when its box is emptied', async () => {
    await openPage('/change/searchList?keywords=张伟&isFlight=false')
    // The change list sends passengerName as an empty string beside the name that is searched for.
    expect(asked('trainRefundList')[0]).toMatchObject({ bcType: '1', passengerName: '', psgNameEq: '张伟' })
    await tap('清除')
    expect(route().path).toBe(app.outside)
  })
})
