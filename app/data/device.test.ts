/*
 * Checks what is read from the user agent, which a spy on the getter replaces, and how a picked
 * file is encoded.
 */
import { expect, it, vi } from 'vitest'
import { fileToDataUrl, isWeiXinWeb, platformOfUserAgent } from './device'

it.each([
  ['Mozilla/5.0 (Linux; Android 14) MicroMessenger/8.0', 'Android', true],
  ['Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7)', 'iOS', false],
  ['Mozilla/5.0 (Windows NT 10.0)', '', false],
])('knows the device %s', (userAgent, platform, isWeiXin) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(userAgent)
  expect([platformOfUserAgent(), isWeiXinWeb()]).toEqual([platform, isWeiXin])
})

it('reads a file as a data address', async () => {
  // The character takes three bytes in UTF-8, which fill four base64 characters without padding.
  expect(await fileToDataUrl(new Blob(['票'], { type: 'text/plain' }))).toBe('data:text/plain;base64,56Wo')
})
