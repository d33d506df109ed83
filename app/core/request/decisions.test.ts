import { expect, it } from 'vitest'
import { asked, dialog, dialogs, host, startApp, tap, wait } from '@host/testing'
import { beginVisit } from '@/core/visit'
import { decisionOf } from './decisions'
import { serviceUrls, type OperationName } from './operations'
import { serviceApi } from './serviceApi'

const fields = { requestObject: { paymentMethod: '8' } }
const decisions = (Object.keys(serviceUrls) as OperationName[]).filter((name) => decisionOf(name, fields))

const decide = (name: OperationName) => {
  const outcome = { result: undefined as unknown, failure: undefined as unknown }
  serviceApi[name](fields).then(
    (result) => (outcome.result = result),
    (failure) => (outcome.failure = failure),
  )
  return outcome
}

it.each(decisions)('%s is refused with a word, and never done twice', async (name) => {
  startApp()
  for (const [code, text, told] of [
    ['ERROR_TOTAL', '余额不足', '余额不足'],
    ['BIZ_BUSY', '', '操作未成功'],
  ]) {
    host.trouble(name, { code, text })
    decide(name)
    await wait(700)
    expect(dialog()).toBe(told)
    await tap('确认')
  }

  host.trouble(name, { silent: true })
  decide(name)
  await wait(61_000)
  expect(dialog()).toMatch(/^未能获取操作结果，请先到.+确认，避免重复操作$/)
  await tap('确认')
  const sent = asked(name).length
  const again = decide(name)
  await wait(5000)
  expect(asked(name)).toHaveLength(sent)
  // The answer that was owed.
  window.getNetwork!.hybridResponse(serviceUrls[name], {
    messageCode: 'LATE',
    messageDescription: '已处理过',
  })
  await wait(700)
  expect([dialogs().at(-1), again.failure]).toMatchObject(['已处理过', { name: 'FlowEnded' }])
})

const ticket = (trainItemId: number, passengerId: number) => ({ trainItemId, passengerId })

it.each<[OperationName, unknown, OperationName, unknown, isSent: boolean]>([
  ['directVPay', { journeyNo: 88 }, 'directAliPayForApp', { journeyNo: '88' }, false],
  ['directVPay', { journeyNo: 88 }, 'cancelJourney', 88, false],
  ['batchApprovalPass', [{ journeyNo: 87 }, { journeyNo: 88 }], 'approvalReject', { journeyNo: 88 }, false],
  ['bcApprovalPass', { tktId: 5, journeyNo: 88 }, 'bcApprovalReject', { tktId: 6, journeyNo: 88 }, true],
  ['trainRefundTicket', ticket(3, 5), 'trainSubmitChgApply', { trainItemId: 3, chgPsgIds: [5] }, false],
  ['trainRefundTicket', ticket(3, 5), 'trainSubmitChgApply', { trainItemId: 3, chgPsgIds: [6] }, true],
  ['trainRefundTicket', ticket(3, 5), 'trainSubmitChgApply', { trainItemId: 4, chgPsgIds: [5] }, true],
  ['updateOrderCarStatus', { journeyNo: 88, caritemId: 1 }, 'carItemDel', 1, false],
])('while %s is out for %j, a user who has stepped back sends %s for %j: %s', async (...row) => {
  const [first, record, next, other, isSent] = row
  startApp()
  host.trouble(first, { slow: 5000 })
  void serviceApi[first]({ requestObject: record })
  beginVisit()
  const decideNext = () => void serviceApi[next]({ requestObject: other })
  decideNext()
  await wait(700)
  expect(asked(next)).toHaveLength(isSent ? 1 : 0)
  expect(dialogs().includes('上一次操作仍在处理中，请稍后查看结果')).toBe(!isSent)

  await wait(5000)
  decideNext()
  expect(asked(next)).toHaveLength(isSent ? 2 : 1)
})
