import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { FlowEnded, router, useLoginStore } from '@/core'
import { openHost } from '../../../../host/inProcess'
import { usePrivacyPolicy } from './usePrivacyPolicy'

let host: ReturnType<typeof openHost>

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(router, 'replace').mockResolvedValue()
  setActivePinia(createPinia())
  host = openHost({ user: 'wanghao' })
})
afterEach(() => {
  vi.useRealTimers()
  document.querySelectorAll('.velmora-dialog').forEach((dialog) => dialog.remove())
})

const texts = () => document.body.textContent
async function press(name: string) {
  ;[...document.querySelectorAll('button')].findLast((button) => button.textContent!.trim() === name)!.click()
  await vi.advanceTimersByTimeAsync(1000)
}

it('opens the page once the user has agreed, in the company’s theme', async () => {
  const { showPrivacyPolicy, finishSignIn } = usePrivacyPolicy(false)
  useLoginStore().userVO.pageStyle = '1'
  const finished = finishSignIn('Home')
  await press('《Velmora客户隐私条款》')
  expect(showPrivacyPolicy.value).toBe(true)
  expect(router.replace).not.toHaveBeenCalled()

  await press('同意')
  await finished
  expect(host.world.users.find(({ userName }) => userName === 'wanghao')).toMatchObject({
    privacyStatus: '1',
  })
  expect(document.documentElement.dataset.theme).toBe('GAT')
  expect(router.replace).toHaveBeenCalledWith({ name: 'Home' })
})

it.each([
  [true, '请您再次跳转并同意Velmora隐私政策后使用！'],
  [false, ''],
])('ends the flow after a refusal; with a message: %s', async (alertOnRefusal, message) => {
  const ended = expect(usePrivacyPolicy(alertOnRefusal).finishSignIn('Home')).rejects.toThrow(FlowEnded)
  await press('不同意')
  expect(texts()).toContain(message)
  if (message) await press('确认')
  await ended
  expect(router.replace).not.toHaveBeenCalled()
})

it('does not ask a user who agreed long ago', async () => {
  useLoginStore().userVO.privacyStatus = '1'
  await usePrivacyPolicy(false).finishSignIn('WXHome')
  expect(router.replace).toHaveBeenCalledWith({ name: 'WXHome' })
})
