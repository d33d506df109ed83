/** The life of a refund or change application: opened, decided by its approvers, withdrawn, cancelled or settled. */
import type { RefundApplication, TicketSegment } from '../../../../app/core/records/ticket'
import { Refusal } from '../../refusal'
import { apvRules } from '../company'
import { storeFile } from '../files'
import { ticketConfig, type Application, type Ticket } from './tickets'
import { subject, type World } from '../world'

/** The ticket's state and the `operType` of its history, for a refund ("0") and for a change ("1"). */
const steps = {
  0: { applied: '1', cancelling: '3', operType: '0' },
  1: { applied: '4', cancelling: '5', operType: '4' },
}

/** What the next saved refunds answer; without a wish that follows from the ticket. */
export const refundDesk = subject(() => ({ result: undefined as string | undefined }))

function expectState({ bcAppStatus }: Ticket, ...states: string[]) {
  if (!states.includes(bcAppStatus))
    throw new Refusal('BIZ_TKT_STATE_CHANGED', '客票状态已变化，请刷新后重试')
}

function moveTicket(ticket: Ticket, state: string) {
  Object.assign(ticket, { bcAppStatus: state, bcStatus: state, updateTime: Date.now() })
}

const latestApplication = (ticket: Ticket) => ticket.bcApplyInfoVOList.at(-1)!

function askApprover(world: World, ticket: Ticket, apverParId: number, level: number) {
  const { applyId, applyType } = latestApplication(ticket)
  ticket.apvState = '1'
  ticket.bcApvHistoryVOList.unshift({
    applyId,
    tktId: ticket.id,
    apvApplyBCType: applyType,
    apverParId,
    apverName: world.people.find(({ parId }) => parId === apverParId)?.parChnName,
    apverLevel: String(level),
    apvState: '1',
    createTime: Date.now(),
  })
}

/** The approvers that the applicant chose, one for each level. */
const approversOf = ({ selectedApvers }: RefundApplication) =>
  selectedApvers ? selectedApvers.split(',').map(Number) : []

/** Keeps the fields and the pictures. With `selectedApvers` the application waits for the first of them. */
export function openApplication(
  world: World,
  ticket: Ticket,
  applyType: '0' | '1',
  fields: RefundApplication,
) {
  expectState(ticket, '0', '6', '7')
  const applyId = world.nextNumber()
  const application: Application = {
    ...fields,
    applyId,
    applyType,
    srcStatusApp: ticket.bcAppStatus,
    exchangeStatus: steps[applyType].applied,
    contactPhone: fields.phoneNo,
    bcApplyInfo: { ...fields.bcApplyInfo, id: applyId, tktID: ticket.id },
    attachList: fields.attachList?.map((picture) =>
      'attachContent' in picture
        ? { filePath: storeFile(world, picture.fileName, picture.attachContent) }
        : picture,
    ),
  }
  ticket.bcApplyInfoVOList.push(application)
  ticket.bcOperHistoryVOList.unshift({ operType: steps[applyType].operType, applyId, tktId: ticket.id })
  moveTicket(ticket, steps[applyType].applied)
  Object.assign(ticket, { apvState: undefined, approvalUrgency: fields.approvalUrgency })
  const [first] = approversOf(fields)
  if (first) askApprover(world, ticket, first, 1)
  return application
}

function closeApproval(ticket: Ticket, apvState: string, apvComm?: string) {
  if (ticket.apvState !== '1') throw new Refusal('BIZ_APV_NOT_PENDING', '该申请已不在审批中')
  ticket.apvState = apvState
  return Object.assign(ticket.bcApvHistoryVOList[0], { apvState, apvComm, createTime: Date.now() })
}

export function withdrawApplication(ticket: Ticket, apvComm: string) {
  closeApproval(ticket, '4', apvComm)
  moveTicket(ticket, latestApplication(ticket).srcStatusApp)
}

interface Decision {
  curApvParId: number | string
  nextApvParId?: number | string
  apvComm?: string
}

/** A pass climbs to the next level of the ticket's rule, where it has one; a rejection opens the ticket again. */
export function decideApplication(world: World, ticket: Ticket, passed: boolean, decision: Decision) {
  if (ticket.bcApvHistoryVOList[0]?.apverParId !== Number(decision.curApvParId)) {
    throw new Refusal('BIZ_APV_NOT_APPROVER', '您不是当前审批人')
  }
  const application = latestApplication(ticket)
  const level = Number(closeApproval(ticket, passed ? '2' : '3', decision.apvComm).apverLevel)
  if (!passed) return moveTicket(ticket, application.srcStatusApp)

  const rule = apvRules.find(({ apvRuleId }) => apvRuleId === ticket.apvRuleId)
  const above = rule?.apverVOList.find(({ apverLevel }) => Number(apverLevel) === level + 1)
  const next = above && (Number(decision.nextApvParId) || approversOf(application)[level] || above.apverParId)
  if (next) askApprover(world, ticket, next, level + 1)
}

/** The agent has still to agree, so the ticket isn't open yet. */
export function cancelApplication(ticket: Ticket, applyCancelBCDesc?: string) {
  expectState(ticket, '1', '4', '9', '10')
  const application = Object.assign(latestApplication(ticket), { applyCancelBCDesc })
  if (ticket.apvState === '1') closeApproval(ticket, '4')
  moveTicket(ticket, steps[application.applyType].cancelling)
}

const currentSegments = (ticket: Ticket) =>
  ticket.bcSegmentVOList.filter(({ isOldSegment }) => isOldSegment === '0')

/** The airline keeps a tenth of a voluntary refund. */
export const handlingFee = ({ price }: Ticket) => Math.round(price / 10)

export function settleRefund(ticket: Ticket, isAutomatic = false) {
  const application = latestApplication(ticket)
  const dealBOperFee = application.refundType === '1' ? 0 : handlingFee(ticket)
  const dealBServiceFee = Number(
    isAutomatic ? ticketConfig.autoRefundServiceFee : ticketConfig.bOperServiceFee,
  )
  const fees = {
    dealBOperFee,
    dealBServiceFee,
    dealBRealPrice: ticket.price - dealBOperFee - dealBServiceFee,
  }
  Object.assign(application, fees)
  Object.assign(application.bcApplyInfo, fees)
  ticket.bcOperHistoryVOList.unshift({
    operType: isAutomatic ? '17' : '3',
    applyId: application.applyId,
    tktId: ticket.id,
    refundFee: dealBOperFee,
  })
  for (const segment of currentSegments(ticket)) segment.ticketStatus = '5'
  moveTicket(ticket, '2')
}

/** The new segments take the place of the current ones with their `sequenceNo`. "7" may be changed again. */
export function settleChange(ticket: Ticket, newSegments: TicketSegment[], state: '6' | '7' = '7') {
  for (const segment of currentSegments(ticket)) {
    const isReplaced = newSegments.some(({ sequenceNo }) => sequenceNo === segment.sequenceNo)
    if (isReplaced) Object.assign(segment, { isOldSegment: '1', ticketStatus: '4' })
  }
  ticket.bcSegmentVOList.push(...newSegments)
  latestApplication(ticket).applySegments = newSegments
  moveTicket(ticket, state)
}

/** The agent works through his desk: refunds that wait for nobody else are paid, cancellations granted. */
export function workOff(tickets: Ticket[]) {
  for (const ticket of tickets) {
    if (ticket.bcAppStatus === '1' && ticket.apvState !== '1') settleRefund(ticket)
    if (['3', '5'].includes(ticket.bcAppStatus)) moveTicket(ticket, latestApplication(ticket).srcStatusApp)
  }
}
