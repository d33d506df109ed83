import { effectScope, onUnmounted, reactive } from 'vue'
import { onBeforeRouteLeave } from '@/core'
import { usePickedPictures } from '@/widgets/common/pictures/usePickedPictures'
import { reasons } from './rows'

/** Pages that only show something of the form; the user comes back from them. */
const sideTrips: unknown[] = ['CheckPicturn', 'YouXuanDetail']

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

let kept: { ticketNo: unknown; draft: Draft; stop: () => void } | undefined

function discard() {
  kept?.stop()
  kept = undefined
}

/** What the user has entered for a ticket. It outlives a side trip, where a picked picture has to stay readable. */
export function useDraft(ticketNo: unknown) {
  if (!kept || kept.ticketNo !== ticketNo) {
    discard()
    const scope = effectScope(true)
    kept = { ticketNo, draft: scope.run(createDraft)!, stop: () => scope.stop() }
  }
  let isSideTrip = false
  onBeforeRouteLeave(({ name }) => void (isSideTrip = sideTrips.includes(name)))
  onUnmounted(() => isSideTrip || discard())
  return kept.draft
}
