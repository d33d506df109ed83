import { useRefundStore, type Need } from '@/core'
import { isEmptyObject } from '@/data'

const chosenAt = { name: 'RefundList' }

export const needsTicket: Need = { isMet: () => !isEmptyObject(useRefundStore().refundTicketVO), chosenAt }

export const needsTrainOrder: Need = {
  isMet: () => !isEmptyObject(useRefundStore().refundTrainItemVO),
  chosenAt,
}
