import { mount, type VueWrapper } from '@vue/test-utils'
import { createPinia, getActivePinia, setActivePinia } from 'pinia'
import { onTestFinished, vi } from 'vitest'
import type { Component } from 'vue'
import { START_LOCATION, type RouteLocationRaw } from 'vue-router'
import { FlowEnded } from '@/core/flow'
import { i18n } from '@/core/i18n'
import PageScreen from '@/core/pages/PageScreen.vue'
import type { UserVO } from '@/core/records/user'
import { router } from '@/core/router'
import { flowMark } from '@/core/router/flowMark'
import { useLoginStore } from '@/core/stores/login'
import { beginVisit } from '@/core/visit'
import { localStore } from '@/data/localStore'
import { Dialog } from '@/lib/dialog'
import { settings } from '@/settings'
import { storeAtRest } from './deviceStore'
import { startHistory } from './history'
import { openHost, type Host, type HostOptions } from './host'
import { shown, topDialog } from './screen'

export interface AppOptions extends HostOptions {
  /** What the clock shows; Saturday, 3 January 2026, 10:00 in Beijing without it. */
  now?: string | number | Date
  /** Fields that differ from the signed-in user's record. */
  userVO?: UserVO
  settings?: Partial<typeof settings>
}

/** The address of the empty page that lies before the first one of a test. */
export const outside = '/outside'

/** Shell and server of the running test. */
export let host: Host

const cacheKey = btoa('0123456789abcdef')

interface Run {
  mounted: VueWrapper[]
  faults: unknown[]
  /** The dialogs and toasts that have shown, the oldest first. */
  notices: Set<HTMLElement>
  /** Answers the open dialog, where the test has left that to the harness. */
  answer?: (dialog: HTMLElement) => void
}

let running: Run | undefined

export function currentRun() {
  if (!running) throw new Error('Begin the test with startApp, openPage or openWidget')
  return running
}

/** Fresh stores, local store, history, shell and server, a clock that the test holds, and a signed-in user. */
export function startApp({ now = '2026-01-03T10:00+08:00', user = 'zhangwei', ...options }: AppOptions = {}) {
  if (running) unmountAll()
  else running = beginRun()
  vi.setSystemTime(new Date(now))
  Object.assign(settings, { cacheKey }, options.settings)
  void localStore.clear()
  localStorage.clear()
  sessionStorage.clear()
  startHistory()
  setActivePinia(createPinia())
  router.options.history.replace(outside, { ...flowMark() })
  beginVisit()
  host = openHost({ client: options.client, user })
  Object.assign(useLoginStore().userVO, options.userVO)
  return host
}

function beginRun() {
  const run: Run = { mounted: [], faults: [], notices: new Set() }
  const settingsBefore = { ...settings }
  const onError = (event: ErrorEvent) => noteFault(event.error)

  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockImplementation(() => {})
  vi.spyOn(window, 'scrollTo').mockImplementation(() => {})
  const removeRoute = router.addRoute({ path: outside, component: { render: () => null } })
  const stopListening = router.onError(noteFault)
  process.on('unhandledRejection', noteFault)
  window.addEventListener('error', onError)

  onTestFinished(async () => {
    try {
      await endFlows()
    } finally {
      removeRoute()
      stopListening()
      process.off('unhandledRejection', noteFault)
      window.removeEventListener('error', onError)
      Object.assign(settings, settingsBefore)
      vi.useRealTimers()
      running = undefined
    }
    if (run.faults.length) throw run.faults[0]
  })
  return run
}

function noteFault(error: unknown) {
  if (!(error instanceof FlowEnded)) running?.faults.push(error)
}

function unmountAll() {
  for (const wrapper of currentRun().mounted.splice(0)) wrapper.unmount()
  router.currentRoute.value = START_LOCATION
}

/** The road to the server and the loading mask outlive a test, so what is under way has to come to its end. */
async function endFlows() {
  currentRun().answer = undefined
  unmountAll()
  if (!vi.isFakeTimers()) vi.useFakeTimers()
  for (let round = 0; round < 20; round++) {
    await tick(quiet)
    if (!host.hangUp() && round > 0) break
  }
  Dialog.closeAll()
  await tick(quiet)
  for (const toast of document.querySelectorAll('.velmora_toast')) toast.remove()
  unmountAll()
}

/** Longer than a call's beat and the mask's fading together. */
const quiet = 1000
const step = 100
/** A page that asks the server again and again never comes to rest. */
const longest = 30_000

async function tick(milliseconds: number) {
  await vi.advanceTimersByTimeAsync(milliseconds)
  // Modules and the local store come on the real clock.
  await vi.dynamicImportSettled()
  await storeAtRest()
  notices()
  const dialog = topDialog()
  if (dialog) currentRun().answer?.(dialog)
}

export function notices() {
  const { notices } = currentRun()
  for (const notice of shown('body > .velmora-dialog, body > .velmora_toast')) notices.add(notice)
  return [...notices]
}

/** Lets the clock run until no request, page or dialog has come for a second. A slow or silent answer stays out. */
export async function settle() {
  const activity = () => [host.requests.length, router.currentRoute.value.fullPath, notices().length].join()
  let last = activity()
  for (let passed = 0, calm = 0; calm < quiet && passed < longest; passed += step) {
    await tick(step)
    const now = activity()
    calm = now === last ? calm + step : 0
    last = now
  }
}

/** Lets just so much time pass. */
export async function wait(milliseconds: number) {
  const stride = Math.max(step, Math.ceil(milliseconds / 50))
  for (let left = milliseconds; left > 0; left -= stride) await tick(Math.min(stride, left))
}

function mountInApp(component: Component, options: object = {}) {
  const wrapper: VueWrapper = mount(component, {
    ...options,
    attachTo: document.body,
    global: {
      plugins: [getActivePinia()!, router, i18n],
      config: { errorHandler: noteFault, idPrefix: `app-${currentRun().mounted.length}` },
      stubs: { transition: false, 'transition-group': false },
    },
  })
  currentRun().mounted.push(wrapper)
  return wrapper
}

function startUnlessStarted(options: AppOptions) {
  if (!running) startApp(options)
  else if (Object.keys(options).length) throw new Error('The app has started: give its options to startApp')
}

/** Opens a page as the first of the app, which starts unless it has. `from` is the address that "back" leads to. */
export async function openPage(
  to: RouteLocationRaw,
  { from = outside, ...options }: AppOptions & { from?: RouteLocationRaw } = {},
) {
  startUnlessStarted(options)
  unmountAll()
  router.options.history.replace(router.resolve(from).fullPath)
  // The router's first navigation takes the place of this entry.
  router.options.history.push(outside, { ...flowMark() })
  await router.push(to)
  const wrapper = mountInApp(PageScreen)
  await settle()
  return wrapper
}

/** The pages begin again at their address, with nothing in the stores but user and client. */
export async function reload() {
  unmountAll()
  setActivePinia(createPinia())
  host.handOverUser()
  await router.replace(router.options.history.location)
  const wrapper = mountInApp(PageScreen)
  await settle()
  return wrapper
}

interface WidgetOptions extends AppOptions {
  slots?: Record<string, unknown>
}

/** Mounts one component in the app, which starts unless it has. Its props follow its updates, as under `v-model`. */
export async function openWidget(
  widget: Component,
  props: Record<string, unknown> = {},
  { slots, ...options }: WidgetOptions = {},
) {
  startUnlessStarted(options)
  if (router.currentRoute.value === START_LOCATION) await router.replace(outside)
  const { emits = [] } = widget as { emits?: string[] }
  const models = emits
    .filter((event) => event.startsWith('update:'))
    .map((event) => event.slice('update:'.length))
    .filter((name) => name in props)
    .map((name) => [`onUpdate:${name}`, (value: unknown) => wrapper.setProps({ [name]: value })])
  const wrapper: VueWrapper = mountInApp(widget, {
    props: { ...Object.fromEntries(models), ...props },
    slots,
  })
  await settle()
  return wrapper
}
