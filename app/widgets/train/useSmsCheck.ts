import { reactive } from 'vue'
import { useOnce } from '@/core'
import { wantsSmsCheck } from '@/core/request/decisions'
import { failedWith } from '@/core/request/failure'

/**
 * `useOnce` for a flow that the railway may refuse until the user's 12306 account is verified. Then the page's
 * `<Train12306VerifyPopup v-bind="verifyPopup" />` opens, and after the right code the flow runs again from its start,
 * with the same arguments.
 */
export function useSmsCheck<A extends unknown[]>(flow: (...args: A) => Promise<unknown>) {
  let refused: A

  const { run, running } = useOnce(async (...args: A) => {
    try {
      await flow(...args)
    } catch (failure) {
      if (failedWith(failure, wantsSmsCheck)) {
        refused = args
        verifyPopup.modelValue = true
      }
      throw failure
    }
  })

  const verifyPopup = reactive({
    modelValue: false,
    'onUpdate:modelValue': (open: boolean): void => void (verifyPopup.modelValue = open),
    onSubmit: (): Promise<void> => run(...refused),
  })

  return { run, running, verifyPopup }
}
