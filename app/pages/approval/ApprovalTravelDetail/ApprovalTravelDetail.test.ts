/*
 * Checks how an approver decides on a travel order, from the opened page to the request and the
 * closing dialog. Each test starts with a fresh app and the same approver, then opens an order by
 * its id. Several change the host's records or answers, before opening to shape what is loaded, or
 * afterwards to make the shown order outdated. That order matters, because a pass compares the
 * shown order with a newly queried one.
 */
import { beforeEach, expect, it } from 'vitest'
import { findTravelOrder, withdrawTravelOrder } from '@host/server/world/approval/travelOrders'
import * as app from '@host/testing'

const open = (slipId: number, status = '0') =>
  app.openPage({ name: 'ApprovalTravelDetail', query: { slipId, status } })

// The void keeps the result from Vitest, which would run a returned function as a cleanup.
beforeEach(() => void app.startApp({ user: 'chenjing' }))

it('shows plans and history, without buttons from a tab of decided orders', async () => {
  await open(70_201, '2')
  expect(app.text()).toMatch(
    /出差计划1.*北京\s至\s上海.*出差计划2.*酒店.*上海\s*支付方式\s*预付.*一级审批人.*已通过.*同意/,
  )
  expect(app.controls()).not.toContain('通过')
})

it('hands on to the approver that was picked, leaves out an empty reason, and goes back', async () => {
  await open(70_207)
  await app.decideAsApprover('通过')
  await app.tap('确认')
  expect(app.asked('travelApvPass')).toEqual([{ curApvParId: 10_003, slipId: 70_207, nextApvParId: 10_027 }])
  expect(app.dialog()).toBe('您已通过 张伟 的出差单审批')
  await app.tap('确认')
  expect(app.route().name).not.toBe('ApprovalTravelDetail')
})

it('says so when there is no next approver, and can still reject', async () => {
  // Set before the page opens, since the rule is loaded along with the order and isn't asked for
  // again on deciding.
  app.host.answers.queryApvRuleRefund = () => []
  await open(70_207)
  await app.decideAsApprover('通过')
  expect(app.dialog()).toContain('没有可选的下一级审批人')
  await app.tap('确认')
  await app.decideAsApprover('拒绝')
  expect(app.asked('travelApvPass')).toEqual([])
  expect(app.dialog()).toBe('您已拒绝 张伟 的出差单审批')
})

it('passes no order that has changed since it was shown, but shows it as it is now', async () => {
  await open(70_206)
  // Changes the host's record only; the page still holds the old date until the pass queries the
  // order again.
  findTravelOrder(app.host.world, 70_206).bizTripSlipAirVOs[0].takeoffTimeE = '2026-03-31'
  await app.decideAsApprover('通过')
  expect([app.dialog(), app.asked('travelApvPass')]).toEqual(['出差单内容已变更，请核对后重新审批', []])
  expect(app.text()).toContain('2026-03-31')
  await app.tap('确认')
  // The reload has made the new contents the shown ones, so the comparison now finds them equal.
  await app.decideAsApprover('通过')
  expect(app.dialog()).toBe('您已通过 张伟 的出差单审批')
})

it('passes no order that the applicant has taken back', async () => {
  await open(70_206)
  withdrawTravelOrder(findTravelOrder(app.host.world, 70_206))
  await app.decideAsApprover('通过')
  await app.tap('确认')
  expect([app.asked('travelApvPass'), app.controls()]).toEqual([[], expect.not.arrayContaining(['通过'])])
})

it("offers the decisions while the user's own step waits, however far the order's status is", async () => {
  // Status 3 alone would count as past the user, but isPastUser looks at his own steps first.
  findTravelOrder(app.host.world, 70_206).status = '3'
  await open(70_206)
  expect(app.controls()).toContain('通过')
})

it('offers no decision until all has loaded', async () => {
  // The order, the rule and the history load as one, so a failing history withholds the decisions
  // although the order itself has arrived.
  app.host.trouble('travelApvHistory', { code: 'BIZ_BUSY' })
  await open(70_206)
  expect(app.controls()).not.toContain('通过')
  app.host.trouble('travelApvHistory')
  await app.tap('重新加载')
  await app.decideAsApprover('通过')
  expect(app.asked('travelApvPass')).toEqual([{ curApvParId: 10_003, slipId: 70_206 }])
})
