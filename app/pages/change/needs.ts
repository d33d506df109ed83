import { useRefundStore, useRoute, type Need } from '@/core'
import type { ChangeSearch } from '@/core/records/ticket'
import { isEmptyObject, isNotNullOrUndefined } from '@/data'
import { areStillHeld } from '@/services/rules/change/trains'
import { isDecided } from '@/services/rules/refund/decide'
import { passengersOf } from '@/services/rules/refund/trainTickets'

type Store = ReturnType<typeof useRefundStore>

/** Every change begins in the list, so that is where a page without its records leads. */
export const needsOfChange = (
  isMet: (store: Store, query: ReturnType<typeof useRoute>['query']) => unknown,
): Need => ({
  isMet: ({ query }) => isMet(useRefundStore(), query),
  chosenAt: { name: 'AlertList' },
})

export const needsTicket = needsOfChange(({ alertBctktVO }) => !isEmptyObject(alertBctktVO))

/** The pages of a change that has been sent hand the user back, one after the other, to its list. */
export const needsUndecidedTicket: Need = { isMet: () => !isDecided(useRefundStore().alertBctktVO) }

/** For the pages behind the list of new flights. Without their choice from its last search the user goes back. */
export const needsChosen = (field: keyof ChangeSearch): Need[] => [
  needsTicket,
  needsUndecidedTicket,
  { isMet: () => isNotNullOrUndefined(useRefundStore().alertFlightParams[field]) },
]

export const needsTrainOrder = needsOfChange(({ alertTrainItemVO }) => !isEmptyObject(alertTrainItemVO))

/** No chosen passenger stands for all. */
export const needsHeldChange: Need = {
  isMet() {
    const { alertTrainItemVO: order, alertPassengerVO: chosen } = useRefundStore()
    return (
      !isDecided(order) &&
      !isDecided(chosen) &&
      areStillHeld(order, chosen.length ? chosen : passengersOf(order))
    )
  },
}
