/*
 * An approver's page is driven against a simulated host, from the offer of decisions to the
 * request that goes out and the dialog that follows. Tests open a journey by number as the
 * signed-in user or by token, often change the host's journey behind the page's back, and then
 * decide. What counts is which requests were asked, how often and with what, since a decision must
 * rest on the journey as it was shown. A fresh app is started before each test, so changes to it
 * don't leak into the next.
 */
import { beforeEach, expect, it } from 'vitest'
import { tokens } from '@host/server/world/approval/approvalLinks'
import { decideJourney } from '@host/server/world/approval/approvals'
import { toApprove } from '@host/server/world/samples/approvalSamples'
import { findJourney } from '@host/server/world/order/journeys'
import * as app from '@host/testing'
import { needApv } from './rules'

const detail = (query: Record<string, string | number>) => ({ name: 'ApprovalDetail', query })
const open = (journeyNo: number) => app.openPage(detail({ journeyNo }))
const journeyOf = (journeyNo: number) => findJourney(app.host.world, journeyNo)
const offersDecisions = () => app.controls().includes('通过')

// This user's `parId` is 10_003, the id that the requests below carry. `void` drops the result,
// because Vitest takes a function returned from `beforeEach` for a cleanup.
beforeEach(() => void app.startApp({ user: 'chenjing' }))

const waitsFor = (apverParId: string | number) => [{ toState: '0', apverParId }]

// An empty history is enough only in state 2. Otherwise the user's own step must be waiting, in a
// state that can be decided; ids match as number or text, so '10003' counts as 10_003.
it.each([
  ['2', [], true],
  ['3', [], false],
  ['2', waitsFor(10_005), false],
  ['6', waitsFor('10003'), true],
  ['6', [{ toState: '1', apverParId: 10_003 }], false],
  ['0', waitsFor(10_003), false],
])('in state %s with the history %j offers the decisions: %s', (jourState, apvHistoryVOList, offered) => {
  expect(needApv({ jourState, apvHistoryVOList })).toBe(offered)
})

it('hands on to the namesake that was picked, also after a picker that was closed', async () => {
  const journeyNo = toApprove.twoLevels
  await open(journeyNo)
  // The approvers are fetched while the page loads, for the level above the current one: 1 + 1
  // gives `apverLevel` 2.
  expect(app.asked('queryApverList')).toEqual([{ numPerPage: 10, apvRuleIdEq: 404, apverLevel: 2 }])
  await app.decideAsApprover('通过')
  await app.tap('取消')
  await app.decideAsApprover('通过', '同意')
  // Two approvers bear this name, so only the id 10_006 in the request tells which one was taken.
  await app.tap('孙涛', { nth: 1 })
  await app.tap('确认')
  expect(app.asked('approvalPass')).toEqual([
    { curApvParId: 10_003, journeyNo, nextApvParId: 10_006, apvComm: '同意' },
  ])
  expect(app.dialog()).toBe(`您已通过${journeyNo}的行程`)
  await app.tap('确认')
  // One read for the first load, one for each of the two tries to pass, and one for the reload
  // after the decision make 4.
  expect(app.asked('queryJourDetailWithApvHisByNo')).toHaveLength(4)
  expect(offersDecisions()).toBe(false)
})

it("rejects under the user's own id when two approvers wait", async () => {
  const steps = journeyOf(toApprove.car).apvHistoryVOList
  // The other approver's step is put in front, so taking the first waiting step would send 10_005.
  steps.unshift({ ...steps[0], apverParId: 10_005 })
  await open(toApprove.car)
  await app.decideAsApprover('拒绝')
  expect(app.asked('approvalReject')).toEqual([
    { curApvParId: 10_003, journeyNo: toApprove.car, apvComm: '' },
  ])
  await app.tap('确认')
  expect(app.text()).toContain('已拒绝')
})

// State 1 stops the pass before anything is sent. An urgent journey in state 6 passes without a
// choice of the next approver, and so does one whose highest level is the current one.
it.each([
  [{ jourState: '1' }, '该行程状态不为审批中无法完成审批', 0],
  [{ jourState: '6', approvalUrgency: '1' }, `您已通过${toApprove.twoLevels}的行程`, 1],
  [{ jourHighestApvLevel: '1' }, `您已通过${toApprove.twoLevels}的行程`, 1],
])('goes by the journey as it is at the pass: %j', async (changed, told, sent) => {
  await open(toApprove.twoLevels)
  // Changed on the host after the page has loaded, so only the read at the pass itself can notice
  // it.
  Object.assign(journeyOf(toApprove.twoLevels), changed)
  await app.decideAsApprover('通过')
  expect(app.dialog()).toBe(told)
  expect(app.asked('approvalPass')).toHaveLength(sent)
})

it('passes no journey that has changed since it was shown, but shows it as it is now', async () => {
  await open(toApprove.againstPolicy)
  const { airItemVOList: flights } = journeyOf(toApprove.againstPolicy)
  flights!.push(...journeyOf(toApprove.byLink).airItemVOList!)
  await app.decideAsApprover('通过')
  expect(app.dialog()).toBe('行程内容已变更，请核对后重新审批')
  expect(app.text()).toContain('首都 → 白云')
  await app.tap('确认')

  // The refused journey is now the one shown, so this second change is measured against it. The
  // price isn't among the compared flight fields and shows up through the fees.
  flights![0].totalPrice = 2500
  await app.decideAsApprover('通过')
  expect(app.dialog()).toBe('行程内容已变更，请核对后重新审批')
  await app.tap('确认')
  expect(app.asked('approvalPass')).toEqual([])
  // Nothing has changed since the last alert, so this pass agrees to what is on the page.
  await app.decideAsApprover('通过')
  expect(app.dialog()).toBe(`您已通过${toApprove.againstPolicy}的行程`)
})

it('takes a booking that moves on for no change', async () => {
  await open(toApprove.urgent)
  const [train] = journeyOf(toApprove.urgent).trainItemVOList!
  const [ticket] = train.passengerVOList as Record<string, unknown>[]
  // None of these fields is compared, and passengers are reduced to their names, so the agreed
  // text stays the same.
  Object.assign(train, { orderStatus: '2', outTicketBillNO: 'E260126' })
  Object.assign(ticket, { trainPrice: 1, trainBox: '09', trainSeatNo: '3A' })
  await app.decideAsApprover('通过')
  expect(app.dialog()).toBe(`您已通过${toApprove.urgent}的行程`)
})

it.each([
  ['another approver', 10_005, '该行程已无需您审批', false],
  ['the same approver', 10_003, '行程内容已变更，请核对后重新审批', true],
])('passes no level above the one that was shown, which awaits %s', async (_, apverParId, told, offered) => {
  await open(toApprove.twoLevels)
  const journey = journeyOf(toApprove.twoLevels)
  // Moves the journey up a level on the host alone. The level differs in both rows, but "no longer
  // awaits you" is checked before "has changed", so another approver's step gives the first
  // message and removes the buttons.
  decideJourney(app.host.world, journey, true, { curApvParId: 10_003, nextApvParId: apverParId })
  await app.decideAsApprover('通过')
  expect([app.dialog(), app.asked('approvalPass')]).toEqual([told, []])
  await app.tap('确认')
  expect(offersDecisions()).toBe(offered)
})

it.each([
  ['1', '通过', true],
  ['1', '拒绝', false],
  ['2', '通过', false],
  ['3', '拒绝', true],
])('with apvOpinion %s, "%s" needs a reason: %s', async (apvOpinion, button, isNeeded) => {
  // Starts again with the preference in the user record, where it is looked up for a signed-in
  // user.
  app.startApp({ user: 'chenjing', userVO: { corpPrefConfig: { apvOpinion } } })
  await open(toApprove.roundTrip)
  await app.decideAsApprover(button)
  expect(app.dialog() === `必须输入${button}原因`).toBe(isNeeded)
})

// A late read of the journey means that the pass is never sent; a late answer to the pass means
// that it has been sent, but its message must not appear over the other journey.
it.each([
  ['queryJourDetailWithApvHisByNo', 0],
  ['approvalPass', 1],
] as const)('says nothing over another journey when %s answers late', async (operation, sent) => {
  await open(toApprove.car)
  app.host.trouble(operation, { slow: 5000 })
  await app.decideAsApprover('通过')
  await app.goTo(detail({ journeyNo: toApprove.roundTrip }))
  // Outlasts even two delays of five seconds in a row.
  await app.wait(12_000)
  expect(app.asked('approvalPass')).toHaveLength(sent)
  expect(app.dialogs().join()).not.toContain('您已通过')
})

it.each([
  ['queryJourDetailWithApvHisByNo', 61_000],
  // Until then an equal pass waits for the answer to the first.
  ['approvalPass', 122_000],
] as const)('can pass again once the answer to %s is given up', async (operation, patience) => {
  await open(toApprove.car)
  app.host.trouble(operation, { silent: true })
  await app.decideAsApprover('通过')
  await app.wait(patience)
  expect(app.dialog()).not.toContain('您已通过')
  await app.tap('确认')
  // Without settings the call ends the silence, so the next try is answered.
  app.host.trouble(operation)
  await app.decideAsApprover('通过')
  expect(app.dialog()).toBe(`您已通过${toApprove.car}的行程`)
})

it("decides by a token alone, under its company's rule, and changes in place", async () => {
  const token = tokens.toDecide
  app.startApp({ user: '' }).enter('setUserInfo', { appName: 'VelmoraApp4iOS' })
  await app.openPage(detail({ token }))
  expect(app.controls()).not.toContain('首页')
  await app.decideAsApprover('拒绝')
  expect(app.dialog()).toBe('必须输入拒绝原因')
  await app.tap('确认')
  await app.decideAsApprover('拒绝', '预算不足')
  await app.tap('确认')
  expect(app.asked('approvalRejectSms')).toEqual([{ apvComm: '预算不足', token }])
  // Read just once: after a decision by token the page shows an adjusted copy of the journey it
  // has.
  expect(app.asked('queryJourDetailWithApvHisByNoSms')).toEqual([token])
  expect(app.text()).toMatch(/审批状态\s*审批拒绝/)
  expect(offersDecisions()).toBe(false)

  app.answerDialogs()
  // A new load has to ask the server with the spent token, and that fails.
  await app.reload()
  expect(app.text()).toMatch(/行程加载失败\s*重新加载/)
})

it('passes no second level by a token whose server still takes it', async () => {
  const journey = journeyOf(toApprove.byLink)
  // Answers with the journey whatever its state, so the refusal has to come from the page's own
  // comparison of levels.
  app.host.answers.queryJourDetailWithApvHisByNoSms = () => journey
  await app.openPage(detail({ token: tokens.toDecide }))
  journey.apvLevel = '2'
  await app.decideAsApprover('通过')
  expect([app.dialog(), app.asked('approvalPassSms')]).toEqual(['该行程已无需您审批', []])
  await app.tap('确认')
  expect(offersDecisions()).toBe(false)
})

// A rejection closes the journey at any level, while a pass closes it only at the highest: level 1
// of 2 stays in approval.
it.each([
  ['拒绝', '2', '已拒绝'],
  ['通过', '1', '已通过'],
  ['通过', '2', '审批中'],
])('heads a journey decided by token with "%s" at level 1 of %s: %s', async (button, highest, heading) => {
  Object.assign(journeyOf(toApprove.byLink), { jourHighestApvLevel: highest, apvruleId: 402 })
  // In mode "1" no next approver is chosen, so no picker gets in the way of the pass at level 1 of
  // 2.
  app.host.answers.queryApvRuleByIdSms = () => ({ chooseApverMode: '1' })
  await app.openPage(detail({ token: tokens.toDecide }))
  await app.decideAsApprover(button, '同意')
  await app.tap('确认')
  expect(app.texts('[aria-label=订单状态] .state')).toEqual([heading])
})

it('lets a decision by token go when the preference has failed', async () => {
  // The failed preference counts as none, so the rejection goes out without a reason.
  app.host.trouble('queryCorpPrefWhenMsgApv', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await app.openPage(detail({ token: tokens.toDecide }))
  await app.tap('确认')
  await app.decideAsApprover('拒绝')
  expect(app.asked('approvalRejectSms')).toHaveLength(1)
})

it("finds the journey again after a look at its fare's rights", async () => {
  // The journey needs such a right for the link to its details to appear.
  const [flight] = journeyOf(toApprove.byLink).airItemVOList!
  flight.agentFareLegalRightVO = { cabinLabel: '贵宾休息室', detailsPage: '可使用一次' }
  await app.openPage(detail({ token: tokens.toDecide }))
  await app.tap('点击查看详情')
  await app.tap('确定')
  expect(app.route().query).toEqual({ token: tokens.toDecide })
})

it('only shows the journey with `orderDetail`, and begins anew with another address', async () => {
  await app.openPage(detail({ token: tokens.toView, orderDetail: 'true' }))
  expect(app.text()).toMatch(/^行程号：.*周\*.*总价\s*￥1460/)
  expect(app.text()).not.toContain('审批信息')
  expect(offersDecisions()).toBe(false)
  // A visit that only views stops after the journey and asks for neither rule nor approvers.
  expect(app.asked('queryApvRuleByIdSms')).toEqual([])

  // The page's name stays the same and only the query changes, so nothing of the first journey may
  // remain.
  await app.goTo(detail({ journeyNo: toApprove.transferTrain }))
  expect(app.text()).not.toContain('CZ3108')
  expect(offersDecisions()).toBe(true)
})
