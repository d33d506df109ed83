/*
 * Mocks `fetch` with a promise that never settles, so that two taps and one Enter must give three
 * requests, each with the password in its body.
 */
import { expect, it, vi } from 'vitest'
import { fill, openWidget, pressKey, tap } from '@host/testing'
import Login from './Login.vue'

it('asks the server at every press, also while an answer is still owed', async () => {
  const fetch = vi.spyOn(globalThis, 'fetch').mockReturnValue(new Promise(() => {}))
  await openWidget(Login)
  await fill('密码', 'velmora')
  await tap('登录', { times: 2 })
  await pressKey('Enter', '密码')
  const sent = expect.stringContaining('velmora')
  expect(fetch.mock.calls.map(([, request]) => request?.body)).toEqual([sent, sent, sent])
})
