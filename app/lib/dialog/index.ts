import type { VNode } from 'vue'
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

function open(kind: DialogKind, options: DialogOptions | PromptOptions): Promise<string> {
  return new Promise((resolve, reject) => {
    const app = mountOnBody(DialogBox, {
      ...options,
      kind,
      onConfirm: resolve,
      onCancel: () => reject(),
      onHidden: () => app.unmount(),
    })
  })
}

function optionsOf(message: string | Error | DialogOptions = {}): DialogOptions {
  if (typeof message === 'string') return { message }
  return message instanceof Error ? { message: message.message } : message
}

/** Every call opens a dialog of its own, above all that the page shows. A navigation removes it, and then it never settles. */
export const Dialog = {
  /** Resolves when the user has pressed the button. An error shows its message. */
  async alert(options?: string | Error | DialogOptions): Promise<void> {
    await open('alert', optionsOf(options))
  },
  /** Resolves when the user confirms, rejects without a reason when the user cancels. */
  async confirm(options: string | DialogOptions): Promise<void> {
    await open('confirm', optionsOf(options))
  },
  /** Resolves with the typed text, which may be empty; rejects without a reason when the user cancels. */
  prompt: (options: PromptOptions) => open('prompt', options),
  toast: (text: string) => Toast(text),
}
