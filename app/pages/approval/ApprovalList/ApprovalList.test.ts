/*
 * The approver's lists are opened by address and checked through the queries they send, the cards
 * they show and the batches they submit. Kind and tab come from the address, while the typed name
 * and the marked rows live only as long as the kind, tab or user allows. Most tests use the host's
 * sample journeys; those for batches replace a list's answer to control exactly which rows can be
 * marked.
 */
import { beforeEach, expect, it } from 'vitest'
import { toApprove } from '@host/server/world/samples/approvalSamples'
import * as app from '@host/testing'
import type { JourneyRow } from '@/core/records/journey'

const open = (query = 'type=apv') => app.openPage(`/approval/list?${query}`)
const cards = () => app.texts('main .velmora-card')
const mark = (journeyNo: number) => `选择行程${journeyNo}`

function listOnly(
  operation: 'queryApvJourneyPagedResult' | 'queryApvApprovalPagedResult',
  resultList: object[],
) {
  // Replaces the whole answer, so the filters and page in the request have no effect on these
  // rows.
  app.host.answers[operation] = () => ({ resultList })
}

beforeEach(() => void app.startApp({ user: 'chenjing' }))

it('words every kind of journey, and opens a waiting one as "审批中" whatever its state', async () => {
  // An unknown kind falls back to journeys on the waiting tab, as `approvalStateEq` 0 shows.
  await open('type=unknown')
  expect(app.asked('queryApvJourneyPagedResult')[0]).toEqual({
    apverParIdEq: 10_003,
    currentPage: 1,
    numPerPage: 20,
    approvalStateEq: 0,
    needQueryApverChooseMode: true,
    bookerName: '',
  })
  for (const line of [
    /首都T3 → 虹桥T2.*乘机人：欧阳若兰、冯雪.*虹桥T2 - 首都T3/,
    /虹桥T2 → 天山T4.*违背/,
    /北京 → 新加坡.*新加坡 → 上海/,
    /北京西 - 广州南.*广州南 - 香港西九龙/,
    /火车.*急.*审批中.*北京南 —— 上海虹桥/,
    /组合订单.*入住人：周杰/,
    /用车数量：1辆\s+送机/,
  ]) {
    // Any card may match, so the order of the list doesn't matter.
    expect(cards()).toContainEqual(expect.stringMatching(line))
  }
  await app.tap(/火车.*急/)
  expect(app.route().query).toEqual({ journeyNo: String(toApprove.urgent), journeyState: '2' })
})

it('takes the typed name to another tab, but not to another kind', async () => {
  await open()
  await app.fill('预订人姓名', '赵')
  await app.tap('已通过')
  expect(app.asked('queryApvJourneyPagedResult').at(-1)).toMatchObject({
    approvalStateEq: 2,
    bookerName: '赵',
  })
  // Journeys already passed can't be marked for a batch.
  expect(app.controls('checkbox')).toEqual([])

  await app.tap('行程审批')
  await app.tap('退改审批')
  // The tab survives the change of kind as `status=2`, but the query below carries no name.
  expect(app.route().fullPath).toBe('/approval/list?type=refundApv&status=2')
  expect(app.asked('queryApvApprovalPagedResult')).toEqual([
    { apverParIdEq: 10_003, currentPage: 1, numPerPage: 20, approvalStateEq: 2, agentIdEq: 1 },
  ])

  // Entering the flow anew starts over, with the waiting tab and an empty name.
  await app.enterFlow('APPROVAL')
  expect(app.asked('queryApvJourneyPagedResult').at(-1)).toMatchObject({ approvalStateEq: 0, bookerName: '' })
})

it('never sends a journey that it does not show, and keeps the choice after a failure', async () => {
  const journeys: JourneyRow[] = [
    { journeyNo: 1, createtime: Date.parse('2026-01-02'), trainItemVOList: [app.aTrainItem()] },
    { journeyNo: 2, createtime: Date.parse('2025-12-02'), coachItemVOList: [{}] },
    { journeyNo: 3, createtime: Date.parse('2025-12-01'), airItemVOList: [{ airItemState: '0' }] },
  ]
  listOnly('queryApvJourneyPagedResult', journeys)
  app.host.trouble('batchApprovalReject', { code: 'BIZ_BUSY', text: '系统繁忙' })
  await open()
  expect(app.texts('main h2')).toEqual(['下单日期：2026-01', '下单日期：2025-12'])
  // With nothing marked, the button must not even ask for a reason.
  await app.tap('批量拒绝')
  expect(app.dialogs()).toEqual([])

  await app.tap('全选')
  await app.decideAsApprover('批量拒绝', '')
  // All were chosen, yet only journey 1 is sent.
  expect(app.asked('batchApprovalReject')).toEqual([[{ curApvParId: 10_003, apvComm: '', journeyNo: 1 }]])
  await app.tap('确认')
  expect(app.isOn(mark(1))).toBe(true)
  // Still the first query: a failed batch doesn't reload, which would lose the marks.
  expect(app.asked('queryApvJourneyPagedResult')).toHaveLength(1)
})

it('marks the applications of one journey together, and reloads after their batch', async () => {
  // `tktId` is the negative of `applyId`, so a mix-up of the two would show in the request.
  const row = (journeyNo: number, id: number) => ({
    journeyNo,
    bcOperHistoryVOList: [{ applyId: id, tktId: -id }],
  })
  listOnly('queryApvApprovalPagedResult', [row(7, 1), row(8, 2), row(7, 3)])
  app.host.answers.batchRefundApprovalPass = () => null
  await open('type=refundApv')
  // Marks the second row of journey 7, which takes the first along: applications 1 and 3 are sent,
  // 2 of journey 8 is not.
  await app.tap(mark(7), { nth: 1 })
  await app.decideAsApprover('批量通过', '同意')
  expect(app.asked('batchRefundApprovalPass')).toEqual([
    [1, 3].map((id) => ({ curApvParId: 10_003, apvComm: '同意', applyId: id, tktId: -id })),
  ])
  expect(app.dialog()).toBe('批量审批通过成功')
  await app.tap('确认')
  expect(app.asked('queryApvApprovalPagedResult')).toHaveLength(2)
  // The reload has cleared the marks, so there is nothing left to pass.
  expect(app.isDisabled('批量通过')).toBe(true)
})

it('lists travel orders without a batch, and opens them with the tab', async () => {
  await open('type=travelApv&status=3')
  expect(app.text()).not.toContain('批量')
  await app.tap(/成都/)
  expect(app.route().fullPath).toBe('/approval/travelDetail?slipId=70204&status=3')
})

it("shows the next user nothing of the last one's list", async () => {
  await open()
  // The user changes while the list stays open, so the old cards must vanish without any
  // navigation.
  app.host.handOverUser('liuyang')
  await app.settle()
  expect(cards()).toEqual([])
  await app.enterFlow('APPROVAL')
  // The new query must carry the next user's id, not the 10_003 of the first.
  expect(app.asked('queryApvJourneyPagedResult').at(-1)).toMatchObject({ apverParIdEq: 10_002 })
  expect(app.text()).toContain('暂无需要审批的行程')
})
