/** What refunds and changes read from a flight ticket. */
import { i18n } from '@/core/i18n'
import { isGovernmentFare } from '@/core/records/flight'
import { isSentUrgently } from '@/core/records/journey'
import { isCurrentSegment, type Application, type Segment, type Ticket } from '@/core/records/ticket'
import { isRestrictedUser } from '@/core/stores/login'
import type { CheckRule } from '@/data'

export type ListType = 'refund' | 'change'

export const hasState = ({ bcAppStatus }: Ticket, ...states: string[]) => states.includes(bcAppStatus ?? '')

/** No application is under way, and the ticket isn't refunded. */
export const isRefundable = (ticket: Ticket) => hasState(ticket, '0', '6', '7')

/** The user may neither refund nor change it. */
export const isBarred = (ticket: { changeAndRefundAuth?: unknown }) =>
  isRestrictedUser() && !ticket.changeAndRefundAuth

export const segmentsOf = (ticket: Ticket) => ticket.bcSegmentVOList ?? []

export const currentSegments = (ticket: Ticket) => segmentsOf(ticket).filter(isCurrentSegment)

/** What is checked in, flown or refunded can be neither refunded nor changed. */
export const unusedSegmentsRule = (segments: Segment[]): CheckRule => [
  segments.filter(isCurrentSegment).some(({ ticketStatus }) => ['2', '3', '5'].includes(ticketStatus ?? '')),
  `${i18n.global.t('cannotRescheduleTip')}！`,
]

/** Requests name a ticket by the id in its first segment. */
export const ticketIdOf = (ticket: Ticket) => segmentsOf(ticket)[0]?.tktId

/** The approvals of refunds and changes; the first is the latest. */
export const approvalHistory = ({ bcApvHistoryVOList }: Ticket) =>
  (bcApvHistoryVOList ?? []).filter(({ apvApplyBCType }) => apvApplyBCType === '0' || apvApplyBCType === '1')

/** An urgent application is carried out while it waits, so it can't be taken back from its approvers. */
export const canWithdraw = (ticket: Ticket) =>
  hasState(ticket, '1', '4', '9', '10') && ticket.apvState === '1' && !isSentUrgently(ticket)

export const wasRefundedAutomatically = ({ bcOperHistoryVOList }: Ticket) =>
  (bcOperHistoryVOList ?? []).some((operation) => operation?.operType === '17')

/** Of a ticket's applications, the first that has cost something; else the last one that was settled, or the last. */
export function chooseApplication(ticket: Ticket, applications: Application[]) {
  const feesOf = ({ dealBOperFee, dealBServiceFee, autoRefundServiceFee }: Application) =>
    wasRefundedAutomatically(ticket) ? [dealBOperFee, dealBServiceFee, autoRefundServiceFee] : [dealBOperFee]
  const settled = applications.filter((one) => feesOf(one).some((fee) => fee !== undefined))
  return (
    settled.find((one) => feesOf(one).some((fee) => Number(fee) > 0)) ?? settled.at(-1) ?? applications.at(-1)
  )
}

export const holderName = ({ hostName, psgParId }: Ticket) =>
  `${hostName ?? ''}${Number(psgParId) < 0 ? '(临客)' : ''}`

/** "国航CA1501" */
export const flightName = (segment: Segment, airline = segment.airlineShortName) =>
  [airline, segment.marketAirline, segment.marketFltNo].join('')

/** The named insurances of the current segments. `nAirLineCode` is the flight with the policy numbers. */
export const insurancesOf = (ticket: Ticket) =>
  currentSegments(ticket).flatMap((segment) =>
    (segment.bcSegmentInsureList ?? [])
      .filter(({ name }) => name)
      .map((insurance) => ({
        ...insurance,
        nAirLineCode: `${flightName(segment)}: ${insurance.insureNumbers ?? ''}`,
      })),
  )

/** The class of the mark for the kind of a segment's fare, or the empty text. */
export function fareMark(ticket: Ticket, segment: Segment) {
  if (isGovernmentFare(segment)) return 'velmora-icon-dazhengcai'
  if (Number(ticket.issueBy) === 12) return 'velmora-icon-b2g'
  return Number(segment.protocolType) === 1 && i18n.global.locale.value === 'en'
    ? 'velmora-icon-houfanxieyijia'
    : ''
}
