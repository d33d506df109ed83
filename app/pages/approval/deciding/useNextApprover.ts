import { useTemplateRef } from 'vue'
import { stopAtFault } from '@/core'
import type ChoicePicker from '@/widgets/common/ChoicePicker.vue'
import type { ChooseApprover } from './decisions'

/** For a page with a `<ChoicePicker>` whose `ref` has that name. The row counts, since two approvers may share a name. */
export function useNextApprover(refName: string): ChooseApprover {
  const picker = useTemplateRef<InstanceType<typeof ChoicePicker>>(refName)

  return async (candidates) => {
    await stopAtFault([[!candidates.length, '没有可选的下一级审批人，请联系您的差旅管理员']])
    const names = candidates.map(({ apverName }) => apverName ?? '')
    return candidates[await picker.value!.pick('选择下一级审批人', names)]
  }
}
