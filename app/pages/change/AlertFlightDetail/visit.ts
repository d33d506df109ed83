/** What the page holds. It outlives a side trip, from which the user comes back to the page as he left it. */
import { reactive, shallowReactive } from 'vue'
import { useRefundStore } from '@/core'
import type { WithNulls } from '@/core/records/nulls'
import type { Id } from '@/core/records/person'
import type { ChangeSearch } from '@/core/records/ticket'
import { isRestrictedUser } from '@/core/stores/login'
import type { ChangeDetail } from '@/services/bctkt'
import { usePickedPictures } from '@/widgets/common/pictures/usePickedPictures'
import { keptForReturn } from '@/widgets/common/keptForReturn'
import { useMaskedPhone } from '@/widgets/refund/useMaskedPhone'

/** The segments that the new flight is for. */
function segmentsToChange({ bcSegmentVOList, isSingle, isGo, isTransfer }: ChangeSearch) {
  const segments = bcSegmentVOList ?? []
  if (!isSingle || isTransfer) return segments
  return isGo ? segments.slice(0, 1) : segments.slice(1, 2)
}

function createVisit() {
  const { alertBctktVO: ticket, alertFlightParams: search, newTktVO } = useRefundStore()
  return shallowReactive({
    /** It keeps the state that it had when the page opened. */
    ticket,
    search,
    newTktVO,
    solutionVO: newTktVO?.owSolutionGroup.solutionVOForAppList[0],
    segmentsToChange: newTktVO ? segmentsToChange(search) : [],

    form: reactive({ reason: '', phone: useMaskedPhone(isRestrictedUser() ? ticket.mobile : '') }),
    picked: usePickedPictures(),
    /** False once the user has turned from the airline's own site to the agent. */
    isB2g: Boolean(ticket.b2gOrderID),

    /** The form is shown: nothing has been applied for yet. */
    isCanAlert: Boolean(newTktVO),
    /** "0" in the form, else the state in which `record` was loaded. */
    flightState: '0',
    record: undefined as WithNulls<ChangeDetail> | undefined,
    /** The application that has still to be loaded, and the state that it has reached. */
    awaited: undefined as { tktId?: Id | null; state: string } | undefined,
  })
}

export type Visit = ReturnType<typeof createVisit>

export const { use: useVisit, isKept: isBackFromSideTrip } = keptForReturn(
  ['ApvOrderList', 'YouXuanDetail'],
  () => [useRefundStore().alertBctktVO, useRefundStore().newTktVO],
  createVisit,
)
