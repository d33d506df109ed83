/** What the classic lists ask for, and how they arrange the answers. */
import { useLoginStore, useRefundStore } from '@/core'
import { i18n } from '@/core/i18n'
import { isDomestic } from '@/core/records/journey'
import { isReplacedSegment, type FilterChoice, type Ticket, type TrainOrder } from '@/core/records/ticket'
import { dayjs, groupByMonth, newestMonthFirst } from '@/data'
import { Toast } from '@/lib'
import type { TicketQuery } from '@/services/bctkt'
import { listsOldSegments } from '@/services/rules/change/handOver'
import { stateOptions } from '@/services/rules/refund/listFilter'
import { segmentsOf, type ListType } from '@/services/rules/refund/tickets'
import { millisecondsOf, type Instant } from '@/services/rules/refund/times'
import type { TrainOrderQuery } from '@/services/train'

const { t } = i18n.global

/** The catalogue keys of the state filter, by place. */
const stateKeys = {
  refund: {
    flight: ['all', 'refundable', 'refunded', 'applying', 'cancelled'],
    train: ['all', 'ticketIssued', 'refunded', 'applying', 'failed'],
  },
  change: {
    flight: ['all', 'exchangeable', 'applying', 'cancelled', 'exchanged'],
    train: ['all', 'ticketIssued', 'exchanged', 'applying', 'cancelled', 'failed'],
  },
}

const trainCodesOf = (type: ListType) => stateOptions[type].train.map(({ value }) => value as string)

/** Only the classic list offers the changes that have failed. */
const trainStates = { refund: trainCodesOf('refund'), change: [...trainCodesOf('change'), '9'] }

export const filterLabels = (type: ListType) => ({
  privateBooking: ['all', 'publicBooking', 'privateBooking'].map((key) => t(key)),
  journeyStatus: stateKeys[type].flight.map((key) => t(key)),
  journeyTrainStatus: stateKeys[type].train.map((key) => t(key)),
})

/** "0": the company books business and private trips. */
const companyKind = () => useLoginStore().userVO.bcConfigAppVO?.privateBookingType || '0'

/** Until the user chooses: the kind of the order that the list was opened from, else the company's, else business. */
export function firstFlightKind() {
  const { journeyNO, isPrivateBooking } = useRefundStore().fromOrderDetail
  if (journeyNO) return isPrivateBooking ?? '0'
  return companyKind() === '0' ? '1' : companyKind()
}

/** A company with one kind of trips lists no flights of the other. */
function allowedKind(kind: string) {
  const allowed = companyKind()
  if (allowed === '0') return kind
  if (kind === '0' || kind === allowed) return allowed
  Toast(t('noAccess'))
  return undefined
}

/** The place of "全部", "他人代订" and "自己预订" as `includeOrderByOthers`. */
export const sourceOf = ({ orderByOthersIndex }: FilterChoice) =>
  ['2', '1', '0'][orderByOthersIndex ?? -1] as string | undefined

function commonFields() {
  const { journeyNO } = useRefundStore().fromOrderDetail
  return {
    bookerIdEq: useLoginStore().userVO.userId,
    numPerPage: 20,
    ...(journeyNO && { journeyNoEq: journeyNO }),
  }
}

/** Nothing where there is nothing to ask for. */
export function flightQuery(type: ListType, choice: FilterChoice): TicketQuery | undefined {
  const { journeyNO, orderByOthers } = useRefundStore().fromOrderDetail
  const state = choice.journeyIndex ?? 0
  const kind = allowedKind(String(choice.privateIndex ?? firstFlightKind()))
  if (!kind) return undefined
  const query = {
    ...commonFields(),
    bcAppStatusList: (stateOptions[type].flight[state] ?? stateOptions[type].flight[0]).value as string[],
    isDividualJourEq: '0',
    privateBookingFrontTypeEq: kind,
    includeOrderByOthers: sourceOf(choice),
  }
  if (type === 'change') {
    return {
      ...query,
      bcAppBackChangeListFlag: '1',
      ...(!listsOldSegments(state) && { isOldSegmentEq: '0' }),
    }
  }
  return {
    ...query,
    bcAppBackChangeListFlag: '0',
    isOldSegmentEq: '0',
    cascadeOperHistoryFlag: 1,
    ...(journeyNO && { includeOrderByOthers: orderByOthers }),
  }
}

export function trainQuery(type: ListType, choice: FilterChoice): TrainOrderQuery {
  const { journeyNO, isPrivateBooking = '0' } = useRefundStore().fromOrderDetail
  return {
    ...commonFields(),
    bcType: type === 'refund' ? '0' : '1',
    privateBookingTypeEq: String(choice.privateIndex ?? (journeyNO ? isPrivateBooking : '1')),
    trainBCStatusEq: trainStates[type][choice.journeyIndex ?? 0] ?? '',
  }
}

/** The refund list reads its months on the device's clock. */
const monthTime = (type: ListType, booked: Instant) =>
  type === 'refund' && booked ? dayjs(millisecondsOf(booked)).format('YYYY-MM-DD') : booked

function replacedSegmentsFirst(ticket: Ticket): Ticket {
  const replaced = segmentsOf(ticket).filter(isReplacedSegment)
  const others = segmentsOf(ticket).filter((segment) => !replaced.includes(segment))
  return { ...ticket, bcSegmentVOList: [...replaced, ...others] }
}

const hasUnusedSegment = (ticket: Ticket) =>
  segmentsOf(ticket).some(({ ticketStatus }) => ['1', '4', '5'].includes(ticketStatus ?? ''))

/** Only domestic tickets are refunded and changed here. */
export function listedTickets(type: ListType, tickets: Ticket[]) {
  const domestic = tickets.filter(isDomestic)
  if (type === 'change') return domestic.map(replacedSegmentsFirst)
  return useRefundStore().fromOrderDetail.journeyNO ? domestic.filter(hasUnusedSegment) : domestic
}

export const flightMonths = (type: ListType, tickets: Ticket[]) =>
  newestMonthFirst(groupByMonth(tickets, ({ createtime }) => monthTime(type, createtime)))

export function trainMonths(type: ListType, orders: TrainOrder[]) {
  const listed = orders.filter(({ passengerVOList }) => passengerVOList)
  listed.sort((one, other) => millisecondsOf(other.createTime) - millisecondsOf(one.createTime))
  return groupByMonth(listed, ({ createTime }) => monthTime(type, createTime))
}
