/*
 * Guards for the refund pages: each reads the refund store when its isMet is called, so it judges
 * the record held at that moment; the two that need a record name RefundList as the place where it
 * is chosen.
 */
import { useRefundStore, type Need } from '@/core'
import { isEmptyObject } from '@/data'
import { isDecided } from '@/services/rules/refund/decide'

const chosenAt = { name: 'RefundList' }

export const needsTicket: Need = { isMet: () => !isEmptyObject(useRefundStore().refundTicketVO), chosenAt }

export const needsTrainOrder: Need = {
  isMet: () => !isEmptyObject(useRefundStore().refundTrainItemVO),
  chosenAt,
}

/** A form that has been sent hands the user back. */
export const needsUndecided = (field: 'refundTicketVO' | 'refundPassengerVO'): Need => ({
  isMet: () => !isDecided(useRefundStore()[field]),
})
