import { vi } from 'vitest'
import { settings } from '@/settings'
import { host } from './app'

/** Lets the server of the running test answer pages that ask it themselves, as in a browser or on HarmonyOS. */
export function answerOverHttp() {
  settings.serverBase = '/server/'
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (address, sent) => {
    const request = { url: String(address).replace('/server/', ''), data: JSON.parse(String(sent?.body)) }
    const envelope = await host.answer(request, host.session)
    // A real response is read on the real clock.
    return { ok: true, json: async () => envelope } as Response
  })
}
