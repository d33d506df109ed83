import { beforeEach, expect, it } from 'vitest'
import { FlowEnded, useLoginStore } from '@/core'
import { host, route, startApp, tap, text } from '@host/testing'
import { usePrivacyPolicy } from './usePrivacyPolicy'

beforeEach(() => startApp({ user: 'wanghao' }))

it('opens the page once the user has agreed, in the company’s theme', async () => {
  const { showPrivacyPolicy, finishSignIn } = usePrivacyPolicy(false)
  useLoginStore().userVO.pageStyle = '1'
  const finished = finishSignIn('Home')
  await tap('《Velmora客户隐私条款》')
  expect(showPrivacyPolicy.value).toBe(true)
  expect(route().name).toBeUndefined()

  await tap('同意')
  await finished
  expect(host.world.users.find(({ userName }) => userName === 'wanghao')).toMatchObject({
    privacyStatus: '1',
  })
  expect(document.documentElement.dataset.theme).toBe('GAT')
  expect(route().name).toBe('Home')
})

it.each([
  [true, '请您再次跳转并同意Velmora隐私政策后使用！'],
  [false, ''],
])('ends the flow after a refusal; with a message: %s', async (alertOnRefusal, message) => {
  const ended = expect(usePrivacyPolicy(alertOnRefusal).finishSignIn('Home')).rejects.toThrow(FlowEnded)
  await tap('不同意')
  expect(text()).toContain(message)
  if (message) await tap('确认')
  await ended
  expect(route().name).toBeUndefined()
})

it('does not ask a user who agreed long ago', async () => {
  useLoginStore().userVO.privacyStatus = '1'
  await usePrivacyPolicy(false).finishSignIn('WXHome')
  expect(route().name).toBe('WXHome')
})
