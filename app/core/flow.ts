import { ref, type App } from 'vue'
import { firstFault, type CheckRule } from '@/data/validators'
import { Dialog } from '@/lib/dialog'
import { FlowEnded, type Envelope } from '@/lib/flowEnded'
import { Toast } from '@/lib/toast'

export { FlowEnded, type Envelope }

/** Tells the user, waits for the button, then ends the flow. */
export async function stopWithAlert(message: string | { title?: string; message?: string }): Promise<never> {
  await Dialog.alert(message)
  throw new FlowEnded(typeof message === 'string' ? message : message.message)
}

/** Tells the user of the first rule that fails and ends the flow; returns when all hold. */
export async function stopAtFault(rules: CheckRule[], prefix = '') {
  const fault = firstFault(rules)
  if (fault) await stopWithAlert(prefix + fault)
}

/** The same with a toast, which waits for nobody. */
export function toastAtFault(rules: CheckRule[]) {
  const fault = firstFault(rules)
  if (!fault) return
  Toast(fault)
  throw new FlowEnded(fault)
}

/** A second press while the first is under way does nothing. */
export function useOnce<A extends unknown[]>(action: (...args: A) => Promise<unknown>) {
  const running = ref(false)
  async function run(...args: A) {
    if (running.value) return
    running.value = true
    try {
      await action(...args)
    } finally {
      running.value = false
    }
  }
  return { run, running }
}

const isEnded = (reason: unknown) => reason instanceof FlowEnded

/** Whatever else reaches the top stays visible in the console. */
export function ignoreEndedFlows(app: App) {
  app.config.errorHandler = (error) => isEnded(error) || console.error(error)
  window.addEventListener('unhandledrejection', (event) => isEnded(event.reason) && event.preventDefault())
}
