import { mountOnBody } from '../mountOnBody'
import { Toast } from '../toast'
import DialogBox from './DialogBox.vue'

export interface DialogOptions {
  /** Plain text. */
  title?: string
  /** Markup; see `plainMarkup` for what it may hold. */
  message?: string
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

function open(kind: DialogKind, options: DialogOptions & PromptOptions): Promise<string> {
  const { title, message, confirmText, cancelText, className, type, placeholder, maxlength } = options
  return new Promise((resolve, reject) => {
    const app = mountOnBody(DialogBox, {
      ...{ kind, title, message, confirmText, cancelText, className, type, placeholder, maxlength },
      onConfirm: resolve,
      onCancel: () => reject(),
      onHidden: () => app.unmount(),
    })
  })
}

const withMessage = (options: string | DialogOptions = {}) =>
  typeof options === 'string' ? { message: options } : options

/** Every call opens a dialog of its own, above all that the page shows. A navigation removes it, and then it never settles. */
export const Dialog = {
  /** Resolves when the user has pressed the button. An error shows its message. */
  async alert(options?: string | Error | DialogOptions): Promise<void> {
    await open('alert', withMessage(options))
  },
  /** Resolves when the user confirms, rejects without a reason when the user cancels. */
  async confirm(options: string | DialogOptions): Promise<void> {
    await open('confirm', withMessage(options))
  },
  /** Resolves with the typed text, which may be empty; rejects without a reason when the user cancels. */
  prompt: (options: PromptOptions) => open('prompt', options),
  toast: (text: string) => Toast(text),
}
