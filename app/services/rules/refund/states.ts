/** The words for the states of tickets. The newer lists and the classic ones word some of them differently. */
import { i18n } from '@/core/i18n'
import type { Ticket, TrainPassenger } from '@/core/records/ticket'
import { codeText } from '@/services/codes/codeText'
import { isBarred, segmentsOf, type ListType } from './tickets'
import { isTrainTicketBarred } from './trainTickets'

/** Texts or catalogue keys, each with its codes. */
type States = Record<string, string[]>

function textOf(states: States, code?: string | null) {
  const text = Object.keys(states).find((key) => states[key].includes(String(code)))
  return text ? i18n.global.t(text) : ''
}

export const barredText = { refund: '不可退票', change: '不可改签' }

const flightStates: Record<ListType, States> = {
  refund: { 可退票: ['0', '6', '7', '9'], 申请退票中: ['1', '10'], 已退票: ['2'], 取消退票中: ['3'] },
  change: { 可改签: ['0'], 申请改签中: ['4', '9'], 取消改签中: ['5'], 已改签: ['6', '7'] },
}

const classicFlightStates: Record<ListType, States> = {
  refund: {
    refundable: ['0', '6', '7', '9'],
    applying: ['1', '10'],
    refunded: ['2'],
    applyCancelRefund: ['3'],
  },
  change: { exchangeable: ['0'], applying: ['4', '9'], applyCancelChange: ['5'], exchanged: ['6', '7'] },
}

const trainStates: Record<ListType, States> = {
  refund: { 已出票: ['0', '8'], 申请中: ['1'], 退票成功: ['2'], 退票失败: ['3'], 已退票未退款: ['10'] },
  change: { 已出票: ['0'], 申请中: ['4', '5', '6'], 取消改签中: ['7'], 已改签: ['8'], 改签确认失败: ['9'] },
}

const classicTrainStates: Record<ListType, States> = {
  refund: {
    ticketIssued: ['0', '8'],
    applying: ['1'],
    refundSucceeded: ['2'],
    refundFailed: ['3'],
    已退票未退款: ['10'],
  },
  change: {
    ticketIssued: ['0'],
    applying: ['4', '5', '6'],
    applyCancelChange: ['7'],
    exchanged: ['8'],
    changeFailed: ['9'],
  },
}

// In a list that is filtered to what can be changed (`onlyOpen`), a changed ticket reads like an untouched one.

const flightCode = ({ bcAppStatus }: Ticket, onlyOpen: boolean) =>
  onlyOpen && bcAppStatus === '7' ? '0' : bcAppStatus

const trainCode = ({ trainBCStatus }: TrainPassenger, onlyOpen: boolean) =>
  onlyOpen && Number(trainBCStatus) === 8 ? '0' : trainBCStatus

export function flightStateText(ticket: Ticket, type: ListType, onlyOpen = false) {
  if (isBarred(ticket)) return barredText[type]
  const segments = segmentsOf(ticket)
  const isFlown = segments.length > 0 && segments.every(({ ticketStatus }) => ticketStatus === '3')
  return type === 'refund' && isFlown ? '' : textOf(flightStates[type], flightCode(ticket, onlyOpen))
}

export const classicFlightStateText = (ticket: Ticket, type: ListType, onlyOpen = false) =>
  isBarred(ticket) ? barredText[type] : textOf(classicFlightStates[type], flightCode(ticket, onlyOpen))

export const trainStateText = (passenger: TrainPassenger, type: ListType, onlyOpen = false) =>
  isTrainTicketBarred(passenger)
    ? barredText[type]
    : textOf(trainStates[type], trainCode(passenger, onlyOpen))

export const classicTrainStateText = (passenger: TrainPassenger, type: ListType, onlyOpen = false) =>
  textOf(classicTrainStates[type], trainCode(passenger, onlyOpen))

export const segmentStateText = codeText({ 1: '未飞', 2: '已值机', 3: '已飞', 4: '已改签', 5: '已退票' }, '')

export const insureStateText = (insureStatus?: string | null) =>
  textOf({ insureAlready: ['1'], insureCancelAlready: ['2'] }, insureStatus)

export const apvStateText = (apvState?: string | null) =>
  textOf({ approvaling: ['1'], haspassed: ['2'], hasRefuse: ['3'], withdrawn: ['4'] }, apvState)
