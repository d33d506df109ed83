/*
 * Turns the filter of the list into the request for flights or for trains, both built on the same
 * common fields.
 */
import { useLoginStore, useRefundStore } from '@/core'
import type { ListFilter } from '@/services/rules/refund/listFilter'
import type { ListQueries } from '@/widgets/refund/list/useTicketList'

/**
 * The stores are read at each call, so the user and order are the current ones. An empty name or
 * journey number spreads nothing, and its field is then absent instead of empty.
 */
function commonFields({ orderSource, searchPsg }: ListFilter) {
  const { journeyNO } = useRefundStore().fromOrderDetail
  return {
    orderByCreateTime: 'DESC' as const,
    bookerIdEq: useLoginStore().userVO.userId,
    includeOrderByOthers: String(orderSource.value),
    numPerPage: 20,
    ...(searchPsg && { psgNameEq: searchPsg }),
    ...(journeyNO && { journeyNoEq: journeyNO }),
  }
}

export const refundQueries: ListQueries = {
  flight: (filter) => ({
    ...commonFields(filter),
    bcAppStatusList: filter.orderState.value as string[],
    isOldSegmentEq: '0',
    privateBookingFrontTypeEq: String(filter.orderPrivateType.value),
    isDividualJourEq: '0',
    cascadeOperHistoryFlag: 1,
    bcAppBackChangeListFlag: '0',
  }),
  train: (filter) => ({
    ...commonFields(filter),
    bcType: '0',
    queryByApp: false,
    trainBCStatusEq: String(filter.orderState.value),
    privateBookingTypeEq: String(filter.orderPrivateType.value),
  }),
}
