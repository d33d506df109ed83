/** For the tests of these pages: opens one with the stand-in server behind it. */
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { onTestFinished, vi } from 'vitest'
import type { Component } from 'vue'
import { openHost } from '../../../host/inProcess'
import { router } from '@/core'
import { serviceUrls, type OperationName } from '@/core/request/operations'
import { Dialog } from '@/lib'

export function signIn(user = 'liuyang') {
  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockImplementation(() => {})
  vi.spyOn(window, 'scrollTo').mockImplementation(() => {})
  setActivePinia(createPinia())
  onTestFinished(() => void vi.useRealTimers())
  const host = openHost({ user })
  return {
    ...host,
    /** The fields of the requests of an operation. */
    asked: (operation: OperationName) =>
      host.requests
        .filter(({ url }) => url === serviceUrls[operation])
        .map(({ data }) => data?.requestObject as Record<string, unknown>),
  }
}

/** All dialogs are confirmed; `alerts` has their messages. */
export async function openPage(component: Component, path: string) {
  await router.push(path)
  const page = mount(component, {
    global: { plugins: [router], config: { errorHandler: () => {} } },
    attachTo: document.body,
  })
  onTestFinished(() => page.unmount())
  const push = vi.spyOn(router, 'push').mockResolvedValue()
  const back = vi.spyOn(router, 'back').mockReturnValue()
  const alert = vi.spyOn(Dialog, 'alert').mockResolvedValue()
  vi.spyOn(Dialog, 'confirm').mockResolvedValue()
  const settle = () => vi.advanceTimersByTimeAsync(5000)
  await settle()
  return {
    page,
    push,
    back,
    settle,
    alerts: () => alert.mock.calls.map(([message]) => message),
    /** Presses what begins with the text or has it as its label. */
    async tap(name: string) {
      const [control] = page
        .findAll('button, [role=checkbox], [role=tab]')
        .filter((one) => one.text().startsWith(name) || one.attributes('aria-label') === name)
      if (!control) throw new Error(`Nothing to tap is called ${name}`)
      await control.trigger('click')
      await settle()
    },
  }
}
