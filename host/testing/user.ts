/** What a user does and reads. Whatever he does, the app has settled afterwards. */
import { vi } from 'vitest'
import { nextTick } from 'vue'
import type { RouteLocationRaw } from 'vue-router'
import { FlowEnded } from '@/core/flow'
import type { OperationName } from '@/core/request/operations'
import { router } from '@/core/router'
import { firstPayPwd } from '../server/world/order/submissions'
import { currentRun, host, notices, settle } from './app'
import {
  findControl,
  findField,
  namesOf,
  reach,
  shown,
  textOf,
  topDialog,
  topSheet,
  type Which,
} from './screen'

/** Vue keeps an event from a listener that was added in the same millisecond. */
const aMomentLater = () => vi.advanceTimersByTimeAsync(1)

/** Taps a button, tab, checkbox, radio, field or text. With `times`, again before anything has been answered. */
export async function tap(name: string | RegExp, { times = 1, ...which }: Which & { times?: number } = {}) {
  const control = findControl(name, which)
  for (let done = 0; done < times; done++) {
    await aMomentLater()
    control.click()
  }
  await settle()
}

/** Types into the field with that label or placeholder, in place of what it holds, and leaves it. */
export async function fill(label: string | RegExp, text: string, which?: Which) {
  const field = findField(label, which)
  if (field.disabled || field.readOnly) throw new Error(`The field "${label}" takes no typing`)
  await aMomentLater()
  field.focus()
  await nextTick()
  field.value = text
  field.dispatchEvent(new Event('input', { bubbles: true }))
  await nextTick()
  field.dispatchEvent(new Event('change', { bubbles: true }))
  field.blur()
  await settle()
}

/** Presses a key, such as "Escape", in the named control, else in the top dialog or sheet. */
export async function pressKey(key: string, name?: string | RegExp) {
  const target = name ? findControl(name) : reach()[0]
  await aMomentLater()
  target.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }))
  await settle()
}

export async function goTo(to: RouteLocationRaw) {
  void router.push(to)
  await settle()
}

/** The phone's own way back. */
export async function goBack(steps = 1) {
  router.go(-steps)
  await settle()
}

/** A browser's forward button. */
export async function goForward(steps = 1) {
  history.go(steps)
  await settle()
}

/** The shell lays a page of its own over the pages, or takes it away. */
export async function cover(isCovered: boolean) {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(isCovered)
  document.dispatchEvent(new Event('visibilitychange'))
  await settle()
}

/** The shell calls an entry of `jsMethod`. */
export async function shellCalls(entry: string, ...args: unknown[]) {
  host.enter(entry, ...args)
  await settle()
}

/** The shell opens a flow. */
export const enterFlow = (type: string, ...args: unknown[]) => shellCalls('routeType', type, ...args)

/** Answers the question for the transaction password. */
export async function enterPayPwd(digits = firstPayPwd) {
  await fill('交易密码', digits)
  await tap('提交')
}

/** An approver's double tap on "通过" or "拒绝", and his reason. */
export async function decideAsApprover(button: string, reason?: string) {
  await tap(button, { times: 2 })
  if (reason !== undefined) await fill(/原因/, reason)
  await tap('确定')
}

/** All that shows, open sheets and dialogs too. Fields are read with `valueOf`. */
export const text = () => textOf(document.body)

/** The text of each shown element that a selector finds, such as the rows of a list. */
export const texts = (selector: string) => shown(selector).map(textOf)

/** The names of the shown controls of a role, in the top dialog or sheet if there is one. */
export function controls(role: 'button' | 'tab' | 'checkbox' | 'radio' | 'switch' | 'field' = 'button') {
  const selector = role === 'field' ? 'input, textarea, select' : `${role}, [role=${role}]`
  return shown(selector, reach()[0]).map((control) => namesOf(control)[0] ?? '')
}

export const valueOf = (label: string | RegExp, which?: Which) => findField(label, which).value

/** Whether a checkbox, radio, switch, tab or toggle is on. */
export const isOn = (name: string | RegExp, which?: Which) =>
  findControl(name, which).matches('[aria-checked=true], [aria-selected=true], [aria-pressed=true], :checked')

export const isDisabled = (name: string | RegExp, which?: Which) =>
  findControl(name, which).matches(':disabled, [aria-disabled=true]')

/** Whether the loading mask covers the page. */
export const isLoading = () => shown('.velmora-indicator').length > 0

const messageOf = (dialog: Element) =>
  textOf(dialog.querySelector('.dialog-message')) || textOf(dialog.querySelector('.dialog-title'))

/** The message of the open dialog. */
export function dialog() {
  const top = topDialog()
  return top && messageOf(top)
}

/** The text of the open sheet. */
export const sheet = () => topSheet() && textOf(topSheet())

const noticesOf = (selector: string) => notices().filter((notice) => notice.matches(selector))

/** The messages of all dialogs so far, the oldest first. */
export const dialogs = () => noticesOf('.velmora-dialog').map((dialog) => messageOf(dialog))

/** All toasts so far, the oldest first. */
export const toasts = () => noticesOf('.velmora_toast').map(textOf)

export const route = () => router.currentRoute.value

/** The fields of each request of an operation, the oldest first. */
export const asked = <Fields = Record<string, unknown>>(operation: OperationName) =>
  host.asked<Fields>(operation)

/** The arguments of each call of that name to the shell, the oldest first. */
export const told = (name: string) => host.calls.filter((call) => call.name === name).map(({ args }) => args)

/**
 * From now on every dialog is confirmed as it shows, but for questions whose message holds one of the `refused` texts:
 * those are cancelled. `dialogs()` tells what was said.
 */
export function answerDialogs(...refused: string[]) {
  currentRun().answer = (dialog) => {
    const buttons = shown('.dialog-btn button', dialog)
    const isRefused = refused.some((text) => messageOf(dialog).includes(text))
    buttons.at(isRefused ? 0 : -1)?.click()
  }
}

/** What a call or a flow comes to once the app has settled. */
export async function resultOf<T>(flow: Promise<T> | T): Promise<T> {
  let isOver = false
  const outcome = Promise.resolve(flow)
  void Promise.allSettled([outcome]).then(() => (isOver = true))
  await settle()
  if (!isOver)
    throw new Error(`The flow still waits for ${dialog() ? `the dialog "${dialog()}"` : 'something'}`)
  return outcome
}

/** Whether a flow runs to its end. Its dialogs are confirmed, unless `answerDialogs` has said otherwise. */
export async function passes(flow: Promise<unknown>) {
  const run = currentRun()
  const { answer } = run
  if (!answer) answerDialogs()
  try {
    await resultOf(flow)
    return true
  } catch (reason) {
    if (reason instanceof FlowEnded) return false
    throw reason
  } finally {
    run.answer = answer
  }
}
