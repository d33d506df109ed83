/*
 * Drives the refund and change approval page against a simulated host, and checks what is shown
 * and which requests a decision sends. For a waiting sample, open starts the app, goes to the page
 * and returns the fields that a decision must carry, so that a test can compare the recorded
 * request with them. An empty record means that nothing was sent. The two tables at the end call
 * flightArray and feeRows directly, without an app.
 */
import { expect, it } from 'vitest'
import { toApprove } from '@host/server/world/samples/approvalSamples'
import { findTicket } from '@host/server/world/refund/tickets'
import { samples } from '@host/server/world/samples/ticketSamples'
import * as app from '@host/testing'
import type { NewSegment } from '@/services/bctkt'
import { feeRows, flightArray } from './application'

/**
 * The returned approver id is fixed and fits the default user; with another user the result can't
 * serve as the expected request.
 */
async function open(journeyNo: number, user = 'chenjing') {
  const ticket = findTicket(app.startApp({ user }).world, `999-${journeyNo}`)
  const [{ applyId }] = ticket.bcApplyInfoVOList
  await app.openPage(`/approval/refundDetail?routeParams=${applyId}`)
  return { journeyNo, curApvParId: 10_003, tktId: ticket.id, applyId }
}

it('shows a refund, and passes it at the last level without asking for anybody', async () => {
  const request = await open(toApprove.refund)
  expect(app.asked('bckqueryApvDetail')).toEqual([String(request.applyId)])
  expect(app.text()).toMatch(/138\*{6}14.*申请退票中.*自愿退票.*正常送审.*退票管理费:￥20\.00/)
  expect(document.querySelector('main dd img')?.getAttribute('src')).toMatch(/%20A%2BB\.jpg$/)
  // Two taps in a row must still end in one request, which the list with a single element below
  // checks.
  await app.tap('通过', { times: 2 })
  await app.tap('确定')
  expect(app.asked('bcApprovalPass')).toEqual([request])
  // The level already equals the highest one, so nextApprover returns before it asks for the rule.
  expect(app.asked('queryApvRuleById')).toEqual([])
  expect(app.dialog()).toBe('您已通过的退改审批冯雪')
  await app.tap('确认')
  expect(app.controls()).not.toContain('通过')
})

it('hands a change on to the approver that was picked', async () => {
  const request = await open(toApprove.change)
  await app.tap('通过')
  await app.fill('通过原因', '同意')
  await app.tap('确定')
  // The level asked for is the application's own plus one, here 1 + 1, and type 3 is what
  // apverTypes holds for a change.
  expect(app.asked('queryApverList')).toEqual([
    { numPerPage: 10, apvRuleIdEq: 404, currentPage: 1, apverLevel: 2, apverTypeEq: 3 },
  ])
  await app.tap('确认')
  expect(app.asked('bcApprovalPass')).toEqual([{ ...request, apvComm: '同意', nextApvParId: 10_027 }])
})

it('shows the old and the new flight of a change that a traveller has applied for', async () => {
  app.startApp()
  await app.openChangeForm(samples.twoLevels, {}, app.aLaterFare({ arrivalTerm: '--' }))
  await app.fill('改签原因', '会议改期')
  await app.tap('改签')
  await app.tap('送审')
  await app.tap('确认')
  const [{ applyId }] = app.sampleTicket(samples.twoLevels).bcApplyInfoVOList
  await app.goTo(`/approval/refundDetail?routeParams=${applyId}`)
  expect(app.texts('article')).toEqual([expect.stringContaining('CZ3102'), expect.stringContaining('5101')])
  expect(app.text()).not.toContain('--')
})

it('sends no pass once the page is left while the rule is on its way', async () => {
  await open(toApprove.change)
  app.host.answers.queryApvRuleById = () => ({ chooseApverMode: '1' })
  app.host.trouble('queryApvRuleById', { slow: 5000 })
  await app.tap('通过')
  await app.tap('确定')
  await app.goTo({ name: 'ApprovalList' })
  // Outlasts the delay of 5000, so the rule has had time to arrive and a pass sent after leaving
  // would be recorded.
  await app.wait(6000)
  expect(app.asked('bcApprovalPass')).toEqual([])
})

it('offers no decision to anybody else', async () => {
  await open(toApprove.refund, 'suntao')
  expect(app.text()).toContain('审批人:陈静')
  expect(app.controls()).not.toContain('拒绝')
})

// A refund drops flight 1, which is marked old. A change keeps 2 and 1 as they came, since two
// aren't sorted, while the three others, 5, 3 and 4, are put in order.
it.each([
  ['0', ['2']],
  ['1', ['2', '1', '3 new', '4', '5 new']],
])('lists the flights of an application of type %s', (applyType, shown) => {
  const segment = (sequenceNo: number, isOldSegment: string) => ({ sequenceNo, isOldSegment })
  const flights = flightArray({
    bcChangFlightVO: {
      bcApplyInfoPO: { applyType },
      oldSegments: [segment(2, '0'), segment(1, '1')],
      oldOtherSegments: [segment(4, '0')],
      applyChgSegments: [5, 3].map((sequenceNo) => ({ sequenceNo, marketAirLine: 'new' }) as NewSegment),
    },
  })
  expect(
    flights.map(({ sequenceNo, marketAirline }) => [sequenceNo, marketAirline].join(' ').trim()),
  ).toEqual(shown)
})

// A fee missing from the data is unknown, but a fee of 0 is an amount. The order id switches the
// refund's service fee from 12.5 to 5, and adds two rows to a change.
it.each([
  ['0', '', ['退票管理费￥12.50', '退票手续费未知']],
  ['0', 'B2G', ['退票管理费￥5.00', '退票手续费未知']],
  ['1', '', ['改签管理费￥20.00']],
  ['1', 'B2G', ['改签管理费￥20.00', '改签手续费￥0.00', '改签差价未知']],
])('lists the fees of type %s with the order id "%s"', (applyType, b2gOrderID, shown) => {
  const fees = { applyBServiceFee: 12.5, autoRefundServiceFee: 5, applyCServiceFee: 20, cfee: 0 }
  const detail = { bcTktPO: { b2gOrderID }, bcChangFlightVO: { applyType, ...fees } }
  const rows = feeRows({ ...detail, bcConfigVO: { showApvRefundFee: '1', showApvChangedFee: '1' } })
  expect(rows.map(({ title, amount }) => title + amount)).toEqual(shown)
  // Without the configuration no fee may show, whatever amounts are there.
  expect(feeRows(detail)).toEqual([])
})
