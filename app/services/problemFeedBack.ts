import type { PageQuery } from '@/core/records/paged'
import type { Id } from '@/core/records/person'
import { listCall, pageCall, requiredCall, voidCall } from '@/core/request/serverCall'

/** What a user has reported to the operator. */
export interface Problem {
  id?: Id
  serialNo?: string
  /** "0" new, any other handled. */
  status?: string
  /** Users of the restricted level give these two. */
  chnsName?: string
  employeeNo?: string
  submitAccount?: string
  createTime?: number | string
  type?: string
  title?: string
  content?: string
}

export interface ProblemReply {
  replyAccount?: string
  createTime?: number | string
  replyContent?: string
}

export interface NewProblem {
  chnsName: string | null
  employeeNo: string | null
  typeName: string
  /** A number on the way there, a text on the way back. */
  type: number
  title: string
  content: string
}

export const saveProblem = voidCall<NewProblem>('saveProblem')
export const queryProblemPage = pageCall<PageQuery, Problem>('queryProblemPage')
export const queryProblemById = requiredCall<string, Problem>('queryProblemById')
export const queryReplyByProblemId = listCall<string, ProblemReply>('queryReplyByProblemId')
