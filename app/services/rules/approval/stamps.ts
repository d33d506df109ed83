/** The marks that show the state of travel orders and approval forms. An unknown state has none. */
import { codeText } from '@/services/codes/codeText'
import type { MarlundForm } from '@/services/marlund'

const stampsOf = (stamps: Record<string, string>) => codeText(stamps, undefined)

const locked = '已锁定'

export const travelOrderStamp = stampsOf({
  '0': '已保存',
  '1': '审批中',
  '2': '已拒绝',
  '3': '待使用',
  // The server gives this state no name; all we know is that nothing is booked from it.
  '5': '不可预订',
  lock: locked,
})

export const approvalFormStamp = stampsOf({
  '1': '未提交',
  '2': '审批中',
  '3': '审批通过',
  '4': '审批拒绝',
})

const marlundStateStamp = stampsOf({
  '0': '已取消',
  '1': '待使用',
  '2': '已使用',
  '3': '已完成',
})

export const marlundFormStamp = ({ approvalLockStatus, approvalStatus }: MarlundForm) =>
  approvalLockStatus ? locked : marlundStateStamp(approvalStatus)
