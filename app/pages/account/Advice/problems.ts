import { isRestrictedUser } from '@/core/stores/login'
import { shanghai } from '@/data'
import type { Problem } from '@/services/problemFeedBack'

/** The position is the code. */
export const problemTypes = ['业务咨询', '产品改进', '系统问题']

/** Users of the restricted level say with each problem who they are. */
export const namesSubmitter = () => isRestrictedUser()

export const isNew = ({ status }: Problem) => String(status) === '0'

export function timeText(time?: number | string, format = 'YYYY-MM-DD HH:mm:ss') {
  const moment = time && shanghai(Number(time) || time)
  return moment && moment.isValid() ? moment.format(format) : ''
}

type Line = [label: string, text?: string]

/** What list and detail both say of a problem. */
export function problemLines(problem: Problem, timeFormat?: string): Line[] {
  const { chnsName = '', employeeNo = '', submitAccount, createTime, type, title } = problem
  return [
    namesSubmitter() ? ['问题提交人/工号：', `${chnsName} ${employeeNo}`] : ['问题提交人：', submitAccount],
    ['问题提交时间：', timeText(createTime, timeFormat)],
    ['问题类型：', problemTypes.find((_, code) => String(code) === String(type))],
    ['问题标题：', title],
  ]
}
