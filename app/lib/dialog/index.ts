import type { VNode } from 'vue'
import { FlowEnded } from '../flowEnded'
import { mountOnBody } from '../mountOnBody'
import { Toast } from '../toast'
import DialogBox from './DialogBox.vue'

export interface DialogOptions {
  /** Plain text. */
  title?: string
  /** Markup; see `plainMarkup` for what it may hold. */
  message?: string
  /** A page's own content in place of a message. */
  content?: VNode
  confirmText?: string
  cancelText?: string
  /** An extra class on the dialog's root, for a page's styles. */
  className?: string
}

export interface PromptOptions extends Omit<DialogOptions, 'message'> {
  /** `textarea`, or the type of a one-line field. */
  type?: string
  placeholder?: string
  /** Counts for a textarea only. */
  maxlength?: number
}

export type DialogKind = 'alert' | 'confirm' | 'prompt'

/** What the user pressed, and what he had typed by then. */
export interface DialogAnswer {
  isConfirmed: boolean
  text: string
}

/** For each dialog on the screen, what takes it away. */
const shown = new Set<() => void>()

/** Resolves with what `read` makes of the pressed button. A dialog that goes without a press ends the flow. */
function open<T>(
  kind: DialogKind,
  options: DialogOptions | PromptOptions,
  read: (answer: DialogAnswer) => T,
) {
  const answered = new Promise<DialogAnswer>((resolve, reject) => {
    const dismiss = () => reject(new FlowEnded())
    const unmount = mountOnBody(DialogBox, {
      ...options,
      kind,
      onAnswer: resolve,
      onEscape: dismiss,
      onHidden: remove,
    })
    function remove() {
      if (!shown.delete(remove)) return
      dismiss()
      unmount()
    }
    shown.add(remove)
  }).then(read)
  // Many alerts are awaited by nobody.
  answered.catch(() => {})
  return answered
}

function confirmedText({ isConfirmed, text }: DialogAnswer) {
  if (!isConfirmed) throw new FlowEnded()
  return text
}

function optionsOf(message: string | Error | DialogOptions = {}): DialogOptions {
  if (typeof message === 'string') return { message }
  return message instanceof Error ? { message: message.message } : message
}

/**
 * Every call opens a dialog of its own, above all that the page shows. Escape, and a navigation that takes the dialog
 * away, reject with `FlowEnded`: nothing behind the question runs.
 */
export const Dialog = {
  /** Resolves when the user has pressed the button. An error shows its message. */
  alert: (options?: string | Error | DialogOptions) => open<void>('alert', optionsOf(options), () => {}),
  /** Resolves when the user confirms; the cancel button ends the flow. */
  confirm: (options: string | DialogOptions) =>
    open<void>('confirm', optionsOf(options), (answer) => void confirmedText(answer)),
  /** For a question that goes on at either button: true for the confirm button, false for the cancel button. */
  choose: (options: string | DialogOptions) =>
    open('confirm', optionsOf(options), ({ isConfirmed }) => isConfirmed),
  /** Resolves with the typed text, which may be empty; the cancel button ends the flow. */
  prompt: (options: PromptOptions) => open('prompt', options, confirmedText),
  toast: (text: string) => Toast(text),
  closeAll: () => shown.forEach((remove) => remove()),
}
