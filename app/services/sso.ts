import { FlowEnded } from '@/core/flow'
import type { WithNulls } from '@/core/records/nulls'
import type { Id } from '@/core/records/person'
import type { SsoParams } from '@/core/records/user'
import type { OperationName } from '@/core/request/operations'
import { maybeCall, requiredCall } from '@/core/request/serverCall'

/** What an outside system asks for beside the page to open. */
export interface SsoRequestParams extends SsoParams {
  journeyNo?: Id
  applyApprovalFormNo?: string
  /** Employee numbers joined by ",". */
  empNos?: string
}

export interface SsoTicket {
  corpCode?: string
  username?: string
  password?: string
  ssoToken?: string
  /** Chooses the page to open. */
  targetType?: number
  marlundApprovalFormNo?: string
  cfgUserLevel?: string
  marlundUserLevel?: string
  isSpecialEmp?: string
  isSpecialLead?: string
  marlundTrainFlightPriceCompareFlag?: string
  marlundRefundFlag?: string
  marlundChangeFlag?: string
}

interface FeishuStep {
  /** "1" exchanges the code of Feishu, "2" binds a phone, "3" binds the chosen person. */
  code: '1' | '2' | '3'
  feishuCode?: string
  callBackUri?: string
  /** From the first step's answer; goes back unchanged. */
  feishuUserInfo?: unknown
  phone?: string
  validcode?: string
  parId?: Id
}

export interface FeishuAnswer {
  /** "2" signed in, "4" a company has to be chosen; any other value is a refusal. */
  code?: string
  msg?: string
  pordelToken?: string
  feishuUserInfo?: unknown
  parVOList?: { corpCode: string; parId: Id }[]
}

/** The server refuses with an empty success, so the user hears of it here. */
function ssoCall<Fields, Answer extends object>(operation: OperationName, whenMissing: string) {
  const call = requiredCall<Fields, Answer & { params?: SsoRequestParams }>(operation, { whenMissing })
  return async (fields: WithNulls<Fields>): Promise<Answer & { params: SsoRequestParams }> => {
    const answer = await call(fields)
    return { ...answer, params: answer.params || {} }
  }
}

/** The user of a ticket, which is sent by itself. */
export const authorizedUser = ssoCall<string, SsoTicket>('authorizedUser', '授权登录失败')
export const applyFeishuToken = ssoCall<FeishuStep, FeishuAnswer>('applyFeishuToken', '授权登录失败')
/** The code "0" says that the binding is gone; else `msg` says why not. */
export const feishuUnbind = requiredCall<{ parId?: Id }, { code?: string; msg?: string }>('feishuUnbind')

/** An empty answer ends the flow without a word. */
function textCall<Fields>(operation: OperationName) {
  const call = maybeCall<Fields, string>(operation)
  return async (fields: WithNulls<Fields>) => {
    const text = await call(fields)
    if (!text) throw new FlowEnded()
    return text
  }
}

export interface TokenRequest {
  clientId: string
  clientSecret: string
  agentId: number | string
  corpcode: string
  /** The answer to the request before. */
  token?: string
}

export interface LinkRequest {
  pordelToken: string
  token: string
  terminalType: number
  /** The company code. */
  partenerId: string
  username: string
  targetType: number | ''
  marlundApprovalFormNo: string
  isSpecialLead: string
  isSpecialEmp: string
  params: SsoRequestParams & { oi?: string; routeType?: string }
}

/** An access token. */
export const generateToken = textCall<TokenRequest>('generateToken')
/** The single-sign-on link of a request. */
export const checkSSOUrl = textCall<LinkRequest>('checkSSOUrl')
