/*
 * Checks that a decision by an approver is sent only once, even when they leave the page while the
 * answer is still out and then step forward again. One table runs the same taps over journey,
 * refund and travel order pages, and a last test looks for the decided journey in the list.
 */
import { describe, expect, it } from 'vitest'
import { findTicket } from '@host/server/world/refund/tickets'
import { toApprove } from '@host/server/world/samples/approvalSamples'
import * as app from '@host/testing'
import { router } from '@/core'

const journey = () => ({ name: 'ApprovalDetail', query: { journeyNo: toApprove.car } })
/**
 * The table holds its pages as functions, so the refund's id is looked up in the host's world only
 * after startApp has run.
 */
function refund() {
  const [{ applyId }] = findTicket(app.host.world, `999-${toApprove.refund}`).bcApplyInfoVOList
  return `/approval/refundDetail?routeParams=${applyId}`
}
const travelOrder = (slipId: number) => () => `/approval/travelDetail?slipId=${slipId}&status=0`

describe.each([
  ['approvalReject', '拒绝', journey],
  ['approvalPass', '通过', journey],
  ['bcApprovalReject', '拒绝', refund],
  ['travelApvReject', '拒绝', travelOrder(70_206)],
  // It goes on to a second level.
  ['travelApvPass', '通过', travelOrder(70_207)],
] as const)('%s', (operation, button, page) => {
  it.each([0, 8000])('is not offered again by back and forward (answer after %i ms)', async (slow) => {
    app.startApp({ user: 'chenjing' })
    await app.openPage(page(), { from: '/flyRemind' })
    app.host.trouble(operation, { slow })
    await app.tap(button)
    await app.tap('确定')
    if (app.sheet()) await app.tap('确认')
    await app.goBack()
    router.forward()
    // This outlasts the slow answer of 8000 ms, which therefore comes after the way back and is
    // reported by one toast.
    await app.wait(14_000)

    expect(app.route().name).toBe(router.resolve(page()).name)
    expect([app.asked(operation).length, app.toasts()]).toEqual([1, slow ? [`审批已${button}`] : []])
    expect(app.controls()).not.toContain('重新加载')
    expect(app.controls()).not.toContain(button)
  })
})

it('lists no journey as waiting whose decision was still out on the way back', async () => {
  const isListed = () => app.controls('checkbox').includes(`选择行程${toApprove.car}`)
  await app.openPage({ name: 'ApprovalList' }, { user: 'chenjing' })
  expect(isListed()).toBe(true)
  await app.goTo(journey())
  app.host.trouble('approvalReject', { slow: 5000 })
  await app.tap('拒绝')
  await app.tap('确定')
  await app.goBack()
  await app.wait(7000)
  // The control to select all proves that the list has loaded, so the missing journey cannot be
  // mistaken for an empty page.
  expect([app.controls().includes('全选'), isListed()]).toEqual([true, false])
})
