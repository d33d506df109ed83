export interface DialogOptions {
  title?: string
  message?: string
  confirmText?: string
  cancelText?: string
  className?: string
}

export const Dialog = {
  alert: async (_options?: string | Error | DialogOptions): Promise<void> => {},
  confirm: async (_options: string | DialogOptions): Promise<void> => {},
  prompt: async (_options: DialogOptions & { type?: string; placeholder?: string; maxlength?: number }) => '',
  toast: (_text: string) => {},
}
