import { expect, it, vi } from 'vitest'

const answer = async () => Response.json({ messageCode: '1' })
const noAnswer = () => Promise.reject(new TypeError('Failed to fetch'))
const halfAnAnswer = async () => ({ ok: true, json: noAnswer }) as unknown as Response

it.each([
  ['a web view that always says it is offline', [false, false, false], answer, '1'],
  ['such a one without an answer', [false, false, false], noAnswer, 'HTTP_UNREACHABLE'],
  ['a phone without a network', [true, false, false], noAnswer, 'HTTP_OFFLINE'],
  ['a phone that finds one meanwhile', [true, false, true], noAnswer, 'HTTP_UNREACHABLE'],
  ['a phone that hears half an answer', [true, false, false], halfAnAnswer, 'HTTP_UNREACHABLE'],
])('asks the server for %s', async (_, [atStart, before, after], reply, messageCode) => {
  vi.resetModules()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const { settings } = await import('@/settings')
  const { sendOverHttp } = await import('./http')
  settings.serverBase = '/server/'
  const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(atStart)
  const fetch = vi.spyOn(globalThis, 'fetch').mockImplementation(answer)
  const hybridResponse = vi.fn<(path: string, envelope: unknown) => void>()
  window.getNetwork = { hybridResponse }
  sendOverHttp({ url: 'first', data: {} })
  await vi.waitFor(() => expect(hybridResponse).toHaveBeenCalledOnce())

  onLine.mockReturnValue(before)
  fetch.mockImplementation(() => {
    onLine.mockReturnValue(after)
    return reply()
  })
  sendOverHttp({ url: 'next', data: {} })
  await vi.waitFor(() =>
    expect(hybridResponse).toHaveBeenLastCalledWith('next', expect.objectContaining({ messageCode })),
  )
})
