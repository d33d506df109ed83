/*
 * Follows a sign-in ticket from its making to the page where the entry ends, against a host that
 * answers over HTTP. Most of the address and refusal checks go through `enter`, which puts a spy
 * in place of the router's `replace`, so they compare the address asked for while the entry page
 * stays open. The tests in the real pages let navigation happen and send one link after another,
 * because there slow answers and the state of an earlier user matter. The last group starts from
 * the page that requests such links.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { loginRecord } from '@host/server/world/account/loginRecord'
import { issueTicket, ssoClient, type Ticket } from '@host/server/world/account/outsideSignIn'
import * as app from '@host/testing'
import { router, useApvOrderStore, useClientStore, useLoginStore, usePsgStore } from '@/core'
import { settings } from '@/settings'
import { ticketOf } from '../SSOTest/requests'

beforeEach(() => {
  app.startApp({ client: 'browser', user: '' })
  app.answerOverHttp()
})

/**
 * A function and not a value, so that a check reads the store as it stands after the sign-ins the
 * test has run.
 */
const user = () => useLoginStore().userVO

/** Gives where the entry has led; those pages stay closed. */
async function enter(ticket: Ticket, loginFields: object = {}) {
  const { world, answers } = app.host
  const { SSOlogin } = answers
  // The extra fields are laid over the host's own answer at the top level only. A nested record
  // such as `loginInfoVO` therefore has to be passed whole.
  answers.SSOlogin = (...request) => ({ ...(SSOlogin!(...request) as object), ...loginFields })
  const pordelToken = issueTicket(world, { username: 'zhangwei', ...ticket })
  // The spy has to stand before the page opens, since the entry may ask for its replacement while
  // the page is still opening. It resolves to undefined, as a successful navigation does.
  const replace = vi.spyOn(router, 'replace').mockResolvedValue(undefined)
  await app.openPage({ name: 'SSO', query: { pordelToken } })
  // Joins the addresses of the calls so far. An empty string thus means that the entry has not
  // moved on yet, and a second replacement would show up after a comma.
  return () => replace.mock.calls.map(([to]) => router.resolve(to).fullPath).join()
}

// Without a `journeyNo`, `JSON.stringify({ id: undefined })` gives `{}`; with 7 it gives
// `{"id":7}`, whose quotes appear as %22 in the address. The text '11' finds no key in the map of
// targets and ends at home. The form 'none' comes back empty, which also leads home. With
// `privateBookingType` '2' the booking is private, so the approval number 'W' is passed over and
// the flight page opens directly.
it.each<[Ticket, string]>([
  [{ targetType: 5 }, '/order/list?journeyType=3&routeParams={}'],
  [{ targetType: 3, params: { journeyNo: 7 } }, '/order/detail?journeyType=&routeParams={%22id%22:7}'],
  [{ targetType: 10 }, '/refund/list?journeyType=train&routeParams={}'],
  [
    { targetType: 19, marlundApprovalFormNo: 'ML1' },
    '/travelorder-marlund/detail?journeyType=&routeParams={}&approvalFormNo=ML1',
  ],
  [{ targetType: '11' as never }, '/home?journeyType=&routeParams={}'],
  [{ targetType: 22 }, '/apvOrder/detail?journeyType=&routeParams={}'],
  [{ targetType: 22, params: { applyApprovalFormNo: 'SP50301' } }, '/apvOrder/detail?fromSSO=true'],
  [{ targetType: 22, params: { applyApprovalFormNo: 'none' } }, '/home'],
  [{ targetType: 17 }, '/choosePsg?type=car&routeName=RentCarList'],
  [{ targetType: 11, username: 'zhaomin' }, '/flight/query'],
  [
    { targetType: 11, username: 'zhaomin', params: { otherApvNo: 'W', privateBookingType: '2' } },
    '/flight/query',
  ],
])('leads %j to %s', async (ticket, address) => expect((await enter(ticket))()).toBe(address))

it.each([
  [7, '您没有机票改签权限'],
  [8, '您没有火车票退改权限'],
  [9, '您没有机票退票权限'],
  [12, '您没有火车票预订权限'],
  [13, '您没有酒店预订权限'],
  [17, '您没有用车预订权限'],
])('refuses target %i to a user without rights', async (targetType, refusal) => {
  const { world } = app.host
  // The record of an existing user stays, but with an empty `bcConfigAppVO`, so the checks for
  // changes and refunds find no permission. Trains, hotels and cars are taken away by the other
  // two fields in the call below.
  const loginInfoVO = { ...loginRecord(world, world.users[0]).loginInfoVO, bcConfigAppVO: {} }
  const ledTo = await enter({ targetType }, { ifShowTrainQuery: '0', roleVOList: [], loginInfoVO })
  // The second value must still be empty here: the way home is asked for only after the alert has
  // been closed.
  expect([app.dialog(), ledTo()]).toEqual([refusal, ''])
  await app.tap('确认')
  expect(ledTo()).toBe('/home')
})

it('holds a user who refuses the consent to the limits of the outside system', async () => {
  const ledTo = await enter({ username: 'wanghao', marlundUserLevel: '0', marlundRefundFlag: '' })
  await app.tap('不同意')
  expect([app.dialog(), ledTo()]).toEqual(['请您再次跳转并同意Velmora隐私政策后使用！', ''])
  // `cfgUserLevel` is filled from `marlundUserLevel`, as the ticket brings no level of its own.
  // The text '0' is not empty and so survives the `||` in `marksOf`, whereas the empty refund flag
  // becomes null.
  expect(user()).toMatchObject({
    fromSSO: true,
    cfgUserLevel: '0',
    marlundRefundFlag: null,
    SSOConfigInfo: {},
  })
})

it('takes the theme and the icon of the company', async () => {
  // `showCompanyIcon` compares the user's `corpCode` with exactly this code, and for another one
  // returns before it touches the page head.
  await enter({}, { pageStyle: '1', corpCode: 'brnqt' })
  expect([useClientStore().clientName, document.documentElement.dataset.theme]).toEqual(['H5', 'GAT'])
  expect(document.querySelector('link[rel=icon]')).not.toBeNull()
})

it('signs nobody in with a ticket that the server does not know', async () => {
  await app.openPage('/sso?pordelToken=spent')
  // `SSOlogin` has not been asked at all, because `signInByTicket` waits for the ticket first and
  // a failure there ends it.
  expect([app.dialog(), app.asked('SSOlogin'), app.route().name]).toEqual(['授权登录失败', [], 'SSO'])
  await app.tap('确认')
  expect(app.text()).toBe('未能进入，请返回原系统重新打开')
})

describe('in the real pages', () => {
  const link = (ticket: Ticket) =>
    `/sso?pordelToken=${issueTicket(app.host.world, { username: 'zhangwei', ...ticket })}`

  // Moves on inside the running app, so the stores still hold what the entry before has left in
  // them.
  async function follow(address: string) {
    await router.push(address)
    await app.settle()
  }

  it.each([
    [9, '机票退票'],
    [10, '火车票退票'],
  ])('opens target %i on %s', async (targetType, product) => {
    await app.openPage(link({ targetType }))
    // Both targets open the same page and differ in the kind of journey, so the product in the
    // filter shows that the kind has arrived.
    expect(app.route().query.filterParams).toContain(product)
  })

  it('takes the next link after a refused consent', async () => {
    await app.openPage(link({ username: 'wanghao' }))
    await app.tap('不同意')
    await follow(link({ username: 'wanghao' }))
    await app.tap('同意')
    // Two requests prove that the second link had its own ticket exchanged, and that the refusal
    // did not end the page's work for good.
    expect([app.route().name, app.asked('authorizedUser').length]).toEqual(['Home', 2])
  })

  it('keeps neither travellers nor approval of the ticket before', async () => {
    await app.openPage(
      link({ username: 'zhaomin', targetType: 11, params: { otherApvNo: 'W-2601018', empNos: 'B1008' } }),
    )
    // Shows first that the traveller was there; without this the absence checked below would prove
    // nothing.
    expect(app.text()).toContain('欧阳若兰')
    await follow(link({ username: 'liuyang', targetType: 12 }))
    expect(app.text()).not.toContain('欧阳若兰')
    expect([app.route().name, useApvOrderStore().apvorder?.applyApprovalFormNo]).toEqual([
      'ChoosePsg',
      undefined,
    ])
  })

  // The level tells how far the entry got. Leaving while the ticket is exchanged stops it before
  // any mark is written, so the level stays undefined; a sign-in already under way still completes
  // and leaves '0'.
  it.each([
    ['authorizedUser', undefined],
    ['SSOlogin', '0'],
    ['bizTripSlipConfig', '0'],
  ] as const)('asks nothing of a user who has left during %s', async (operation, level) => {
    app.host.trouble(operation, { slow: 8000 })
    await app.openPage(link({ username: 'wanghao', marlundUserLevel: '0' }))
    await follow('/flyRemind')
    // Outlasts the delay of 8000 ms, so the late answer has arrived before the checks.
    await app.wait(10_000)
    expect([app.route().name, app.dialogs(), user().cfgUserLevel]).toEqual(['FlyRemind', [], level])
  })

  it.each(['authorizedUser', 'SSOlogin'] as const)(
    'ends with the user of the later link when %s is slow',
    async (operation) => {
      // The delay holds for both links, so the first entry is still waiting when the second
      // begins. Store and host session must name the same user at the end, or later requests would
      // run for somebody other than the one shown.
      app.host.trouble(operation, { slow: 4000 })
      await app.openPage(link({ username: 'zhaomin' }))
      await follow(link({ username: 'liuyang' }))
      await app.wait(12_000)
      expect([app.route().name, user().userName, app.host.session.user?.userName]).toEqual([
        'Home',
        'liuyang',
        'liuyang',
      ])
    },
  )

  it('leads home where the last user had been, also during a sign-in', async () => {
    await app.openPage(link({}))
    await follow('/person/editAppPerInfo')
    app.host.trouble('SSOlogin', { slow: 8000 })
    await follow(link({ username: 'liuyang' }))
    // The page behind belongs to the user before, so going back must end at home instead, while
    // the slow sign-in goes on and completes.
    await app.goBack()
    expect(app.route().name).toBe('Home')
    await app.wait(10_000)
    expect([app.route().name, user().userName]).toEqual(['Home', 'liuyang'])
  })

  it('has nobody after a sign-in that has timed out', async () => {
    await app.openPage(link({}))
    // Longer than the request is allowed to take. The sign-in fails, and the user of the first
    // link must not reappear in its place.
    app.host.trouble('SSOlogin', { slow: 63_000 })
    await follow(link({ username: 'liuyang' }))
    await app.wait(65_000)
    expect(user()).toEqual({})
  })

  it("gives the next user neither the last one's Feishu nor his WeChat", async () => {
    window.ENV_Feishu = true
    useLoginStore().COMMIT_WX_AUTH_INFO({ openId: 'last' })
    await app.openPage(link({}))
    expect([window.ENV_Feishu, useLoginStore().wx_authInfo]).toEqual([false, null])
  })

  // A failed form still leaves the approval number to go on with, hence the choice of travellers.
  // Failed travellers end the hand-off at home.
  it.each([
    ['queyApvInfoByApvNo', 'ChoosePsg'],
    ['queryParByEmpNos', 'Home'],
  ] as const)(
    'tells of a failed %s before it leads to %s, unless the user leaves',
    async (operation, page) => {
      const ticket = { targetType: 11, params: { otherApvNo: 'W-2601018', empNos: 'B1001' } }
      app.host.trouble(operation, { code: 'BUSY', text: '系统繁忙' })
      await app.openPage(link(ticket))
      expect([app.route().name, app.dialog()]).toEqual(['SSO', '系统繁忙'])
      await app.tap('确认')
      expect(app.route().name).toBe(page)

      // The same failure again, but now the user goes elsewhere while the alert is open, and the
      // entry must not pull him to the expected page.
      await follow(link(ticket))
      await follow('/flyRemind')
      expect(app.route().name).toBe('FlyRemind')
    },
  )
})

describe('an outside approval', () => {
  // 'nobody' matches no employee, so three numbers give two travellers.
  const ticket = {
    username: 'zhaomin',
    targetType: 11,
    params: { otherApvNo: 'W-2601018', empNos: 'B1001,B1002,nobody' },
  }
  const travellerChoice = '/choosePsg?type=flight&routeName=FlightQuery'

  it('brings its form and travellers, and puts them before the flights', async () => {
    // In the table above the same user goes straight to the flights with this target; here the
    // approval puts the travellers first.
    expect((await enter(ticket))()).toBe(travellerChoice)
    expect(user().corpPrefConfig?.commonBookConfig).toBe('1')
    expect(useApvOrderStore().apvorder?.applyApprovalFormNo).toBe('SP50301')
    expect(usePsgStore().selectPsg.map(({ parChnName }) => parChnName)).toEqual(['张伟', '刘洋'])
  })

  it('goes on with its number alone when the form cannot be had', async () => {
    app.host.trouble('queyApvInfoByApvNo', { code: 'BUSY' })
    expect((await enter(ticket))()).toBe(travellerChoice)
    expect(useApvOrderStore().$state).toMatchObject({ apvorder: null, externalApvorder: 'W-2601018' })
  })

  it('ends at home, after one alert, when the travellers cannot be had', async () => {
    app.host.trouble('queryParByEmpNos', { code: 'BUSY', text: '系统繁忙' })
    const ledTo = await enter(ticket)
    // The failed request has raised an alert of its own, which `handOff` closes and replaces by
    // one it can wait for. A single tap must therefore leave no dialog behind.
    expect([app.dialog(), ledTo()]).toEqual(['系统繁忙', ''])
    await app.tap('确认')
    expect([app.dialog(), ledTo()]).toEqual([undefined, '/home'])
  })
})

describe('the test page', () => {
  it('asks once for a link with its presets, and enters with the ticket', async () => {
    // Set before the page opens, because the blank requests copy these settings when they are
    // made.
    settings.ssoTest = { ...settings.ssoTest, ...ssoClient, token: 'fixed' }
    await app.openPage('/ssotest')
    await app.fill('公司编码', 'beichen')
    await app.fill('用户名', 'liuyang')
    await app.tap('登录', { times: 2 })
    const params = { fromCityCode: 'CAN', fromDate: '2023-05-16', privateBookingType: '1' }
    expect(app.asked('checkSSOUrl')).toMatchObject([{ token: 'fixed', targetType: 1, params }])
    expect([user().userName, app.route().name]).toEqual(['liuyang', 'Home'])
  })

  // The pattern takes what stands between the first "=" after the "?" and the next "=". In the
  // second link that is `T1&lang`, and without a "?" there is no match and the result is
  // undefined.
  it.each([
    ['https://a.example/#/sso?pordelToken=T1', 'T1'],
    ['https://a.example/?pordelToken=T1&lang=cn', 'T1&lang'],
    ['https://a.example/a=b', undefined],
  ])('reads the ticket of %s', (link, ticket) => expect(ticketOf(link)).toBe(ticket))
})
