import { reactive } from 'vue'
import { useRefundStore } from '@/core'
import { usePickedPictures } from '@/widgets/common/pictures/usePickedPictures'
import { keptForReturn } from '@/widgets/common/keptForReturn'
import { reasons } from './rows'

function createDraft() {
  const form = reactive({
    /** Absent until the user chooses. */
    isVoluntary: undefined as boolean | undefined,
    reasonCode: reasons[0].code,
    otherReason: '',
    explanation: '',
    phone: '',
    /** The paths of stored pictures that the user has taken out. */
    deleted: [] as string[],
  })
  return { form, picked: usePickedPictures() }
}

export type Draft = ReturnType<typeof createDraft>

/** What the user has entered for the stored ticket. */
export const { use: useDraft } = keptForReturn(
  ['CheckPicturn', 'YouXuanDetail'],
  () => [useRefundStore().refundTicketVO],
  createDraft,
)
