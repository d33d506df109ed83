import { useRefundStore, useRoute, type Need } from '@/core'
import { isEmptyObject } from '@/data'

type Store = ReturnType<typeof useRefundStore>

/** Every change begins in the list, so that is where a page without its records leads. */
export const needsOfChange = (
  isMet: (store: Store, query: ReturnType<typeof useRoute>['query']) => unknown,
): Need => ({
  isMet: ({ query }) => isMet(useRefundStore(), query),
  chosenAt: { name: 'AlertList' },
})

export const needsTicket = needsOfChange(({ alertBctktVO }) => !isEmptyObject(alertBctktVO))

export const needsTrainOrder = needsOfChange(({ alertTrainItemVO }) => !isEmptyObject(alertTrainItemVO))
