import { expect, it, vi } from 'vitest'
import { fill, openWidget, pressKey } from '@host/testing'
import Login from './Login.vue'

it('takes Enter, once while the server is asked', async () => {
  const fetch = vi.spyOn(globalThis, 'fetch').mockReturnValue(new Promise(() => {}))
  await openWidget(Login)
  await fill('密码', 'velmora')
  await pressKey('Enter', '密码')
  await pressKey('Enter', '密码')
  expect(fetch.mock.calls.map(([, request]) => request?.body)).toEqual([expect.stringContaining('velmora')])
})
