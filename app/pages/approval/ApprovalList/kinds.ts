/** The three kinds of things that wait for an approver, and how the list asks for them, shows and opens them. */
import type { RouteLocationRaw } from 'vue-router'
import { useLoginStore } from '@/core'
import { JourState, type JourneyRow } from '@/core/records/journey'
import type { Page } from '@/core/records/paged'
import type { Id } from '@/core/records/person'
import {
  batchRefundApprovalPass,
  batchRefundApprovalReject,
  queryApvApprovalPagedResult,
  type ApplicationRow,
} from '@/services/bctkt'
import { travelStateQueryPaged, type LoadedTravelOrder } from '@/services/bizTripSlip'
import { batchApprovalPass, batchApprovalReject, queryApvJourneyPagedResult } from '@/services/journey'
import { filterDeleteItem, productsOf } from '@/services/rules/order/items'
import type { Decision } from '../deciding/decisions'
import { applicationCard, journeyCard, type Card } from './cards'

export const states = [
  { name: '待审批', value: '0' },
  { name: '已通过', value: '2' },
  { name: '已拒绝', value: '3' },
] as const

export interface Search {
  apvType: Kind
  apvStatus: (typeof states)[number]['value']
  /** A part of the booker's name; for journeys only. */
  searchPsg: string
}

/** A row has a card or a travel order. One with neither isn't shown, and only keeps its month's heading. */
export interface Row {
  createdAt?: string | number | null
  card?: Card
  travelOrder?: LoadedTravelOrder
  detail?: RouteLocationRaw
  /** The rows of one journey are marked together. */
  journeyNo?: Id
  /** What names the record in a batch. */
  batchKey?: { journeyNo?: Id; applyId?: Id; tktId?: Id }
}

type Batch = (Row['batchKey'] & { curApvParId?: Id; apvComm: string })[]

export interface Kind {
  name: string
  /** Stands in the address. */
  type: string
  emptyText: string
  query: (search: Search, currentPage: number) => Promise<Page<Row>>
  batch?: Record<Decision, (batch: Batch) => Promise<unknown>>
}

const pageRequest = ({ apvStatus }: Search, currentPage: number) => ({
  apverParIdEq: useLoginStore().userVO.parId,
  currentPage,
  numPerPage: 20,
  approvalStateEq: Number(apvStatus),
})

const toRows = <Listed>(page: Page<Listed>, rowOf: (listed: Listed) => Row) => ({
  ...page,
  resultList: page.resultList.map(rowOf),
})

/** What waits is "审批中" here, also an urgent journey that is booked already. */
function journeyRow(listed: JourneyRow, { apvStatus }: Search): Row {
  const journey = filterDeleteItem(
    apvStatus === '0' ? { ...listed, jourState: JourState.inApproval } : listed,
  )
  const { journeyNo, jourState, createtime } = journey
  return {
    createdAt: createtime,
    card: productsOf(journey).length ? journeyCard(journey) : undefined,
    detail: { name: 'ApprovalDetail', query: { journeyNo, journeyState: jourState } },
    journeyNo,
    batchKey: { journeyNo },
  }
}

function applicationRow(ticket: ApplicationRow): Row {
  const { applyId, tktId } = ticket.bcOperHistoryVOList?.[0] ?? {}
  return {
    createdAt: ticket.createtime || ticket.createDate,
    card: applicationCard(ticket),
    detail: applyId ? { name: 'ApprovalRefundDetail', query: { routeParams: applyId } } : undefined,
    journeyNo: ticket.journeyNo,
    batchKey: { applyId, tktId },
  }
}

const travelOrderRow = (travelOrder: LoadedTravelOrder, { apvStatus }: Search): Row => ({
  createdAt: travelOrder.createtime || travelOrder.createDate,
  travelOrder,
  detail: { name: 'ApprovalTravelDetail', query: { slipId: travelOrder.slipId, status: apvStatus } },
})

export const approvalKinds: Kind[] = [
  {
    name: '行程审批',
    type: 'apv',
    emptyText: '暂无需要审批的行程',
    async query(search, currentPage) {
      const page = await queryApvJourneyPagedResult(
        { ...pageRequest(search, currentPage), needQueryApverChooseMode: true, bookerName: search.searchPsg },
        true,
      )
      return toRows(page, (journey) => journeyRow(journey, search))
    },
    batch: { 通过: batchApprovalPass, 拒绝: batchApprovalReject },
  },
  {
    name: '退改审批',
    type: 'refundApv',
    emptyText: '暂无需要审批的退改行程',
    async query(search, currentPage) {
      const request = { ...pageRequest(search, currentPage), agentIdEq: useLoginStore().userVO.agentId }
      return toRows(await queryApvApprovalPagedResult(request, true), applicationRow)
    },
    batch: { 通过: batchRefundApprovalPass, 拒绝: batchRefundApprovalReject },
  },
  {
    name: '出差单审批',
    type: 'travelApv',
    emptyText: '暂无需要审批的出差单行程',
    async query(search, currentPage) {
      const page = await travelStateQueryPaged(pageRequest(search, currentPage), true)
      return toRows(page, (order) => travelOrderRow(order, search))
    },
  },
]

/** Whatever the address doesn't name, or names wrongly, is the first of its table. */
export const choicesOf = ({ type, status }: Record<string, unknown>) => ({
  apvType: approvalKinds.find((kind) => kind.type === type) ?? approvalKinds[0],
  apvStatus: (states.find(({ value }) => value === status) ?? states[0]).value,
})
