import { useLoginStore } from '@/core'
import { listsOldSegments } from '@/services/rules/change/handOver'
import { stateIndexOf, type ListFilter } from '@/services/rules/refund/listFilter'
import { listedTickets } from '@/widgets/refund/classic/classicQueries'
import type { ListQueries } from '@/widgets/refund/list/useTicketList'

const commonFields = ({ orderSource, searchPsg }: ListFilter) => ({
  orderByCreateTime: 'DESC' as const,
  numPerPage: 20,
  includeOrderByOthers: String(orderSource.value),
  ...(searchPsg && { psgNameEq: searchPsg }),
})

export const changeQueries: ListQueries = {
  flight: (filter) => ({
    ...commonFields(filter),
    isDividualJourEq: '0',
    bookerIdEq: useLoginStore().userVO.userId,
    bcAppBackChangeListFlag: '1',
    bcAppStatusList: filter.orderState.value as string[],
    privateBookingFrontTypeEq: String(filter.orderPrivateType.value),
    ...(!listsOldSegments(stateIndexOf('change', filter)) && { isOldSegmentEq: '0' }),
  }),
  train: (filter) => ({
    ...commonFields(filter),
    bcType: '1',
    trainBCStatusEq: String(filter.orderState.value),
    privateBookingTypeEq: String(filter.orderPrivateType.value),
  }),
  listed: (tickets) => listedTickets('change', tickets),
}
