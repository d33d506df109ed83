/** The marks that show the state of travel orders and approval forms. An unknown state has none. */
import { codeText } from '@/services/codes/codeText'
import type { MarlundForm } from '@/services/marlund'

export interface Stamp {
  text: string
  /** One of the tags' looks; the plain one without it. */
  tone?: 'done' | 'warn' | 'eye' | 'off'
}

const stampsOf = (stamps: Record<string, Stamp>) => codeText(stamps, undefined)

const locked: Stamp = { text: '已锁定', tone: 'off' }

export const travelOrderStamp = stampsOf({
  '0': { text: '已保存' },
  '1': { text: '审批中', tone: 'eye' },
  '2': { text: '已拒绝', tone: 'warn' },
  '3': { text: '待使用', tone: 'done' },
  // The server gives this state no name; all we know is that nothing is booked from it.
  '5': { text: '不可预订', tone: 'off' },
  lock: locked,
})

export const approvalFormStamp = stampsOf({
  '1': { text: '未提交' },
  '2': { text: '审批中', tone: 'eye' },
  '3': { text: '审批通过', tone: 'done' },
  '4': { text: '审批拒绝', tone: 'warn' },
})

const marlundStateStamp = stampsOf({
  '0': { text: '已取消', tone: 'off' },
  '1': { text: '待使用', tone: 'done' },
  '2': { text: '已使用' },
  '3': { text: '已完成', tone: 'off' },
})

export const marlundFormStamp = ({ approvalLockStatus, approvalStatus }: MarlundForm) =>
  approvalLockStatus ? locked : marlundStateStamp(approvalStatus)
