import { expect, it } from 'vitest'
import { asked, dialog, dialogs, host, startApp, tap, wait } from '@host/testing'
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
