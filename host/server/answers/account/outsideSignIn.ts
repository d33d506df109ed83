/*
 * Lets users in who come from elsewhere: by a single sign-on link, by Feishu or by WeChat. The
 * link and Feishu ways meet in a ticket from `issueTicket`: `authorizedUser` trades it for an
 * `ssoToken`, and `SSOlogin` accepts that token for the same user name and fills the session.
 * WeChat skips this and gives a `loginToken` at once. Tickets, tokens, Feishu bindings and spent
 * codes are shared through `signIns(world)`.
 */
import type { SsoLogin } from '../../../../app/services/account'
import type { FeishuAnswer, LinkRequest, TokenRequest } from '../../../../app/services/sso'
import { Refusal } from '../../refusal'
import { sentCode } from '../../world/account/accounts'
import { approvalForms } from '../../world/approval/approvalForms'
import { company } from '../../world/company'
import { loginRecord } from '../../world/account/loginRecord'
import {
  issueTicket,
  personsOfMobile,
  signIns,
  ssoClient,
  standingTickets,
} from '../../world/account/outsideSignIn'
import { password } from '../../world/account/users'
import type { World } from '../../world/world'
import type { Answers } from '../answer'

/**
 * Fields of the three Feishu steps in one shape. `code` picks the step, and the optional fields
 * matter to steps 2 and 3: phone and code for 2, `parId` for 3.
 */
interface FeishuStep {
  code: '1' | '2' | '3'
  /** The Feishu user, a full stop, and something that makes it unique. */
  feishuCode: string
  feishuUserInfo: { openId: string }
  phone?: string
  validcode?: string
  parId?: number
}

/**
 * Last stage of each Feishu path. The binding is stored before the ticket is issued, so the next
 * sign-in with this `openId` succeeds in step 1.
 */
function bind(world: World, openId: string, parId?: number): FeishuAnswer {
  // A missing `parId` becomes NaN, which equals nothing, and so ends in the answer with code "3".
  const user = world.users.find((one) => one.parId === Number(parId))
  if (!user) return { code: '3', msg: '该常客尚未开通差旅账号，请联系企业管理员' }
  signIns(world).feishuBindings.set(openId, user.parId)
  return { code: '2', pordelToken: issueTicket(world, { username: user.userName, targetType: 1 }) }
}

/**
 * Keyed by the request's `code`. The answers have codes of their own: "1" asks for a phone, "2"
 * brings the ticket, "3" is a failure, "4" offers several persons and "5" reports a lapsed
 * binding.
 */
const feishuSteps: Record<FeishuStep['code'], (fields: FeishuStep, world: World) => FeishuAnswer> = {
  1({ feishuCode }, world) {
    const { spentFeishuCodes, feishuBindings } = signIns(world)
    if (spentFeishuCodes.has(feishuCode)) throw new Refusal('BIZ_FEISHU_CODE_SPENT', '飞书授权码已失效')
    // Spent before the outcome is known, so a repeated request with this code is refused whatever
    // the first one answered.
    spentFeishuCodes.add(feishuCode)
    const [openId] = feishuCode.split('.')
    // Comes before the test for "lapsed": the code "lapsed.1" gives code "5" at first, but once
    // that `openId` is bound again, "lapsed.2" goes straight to a ticket.
    if (feishuBindings.has(openId)) return bind(world, openId, feishuBindings.get(openId))
    const feishuUserInfo = { openId, email: null }
    return openId === 'lapsed'
      ? { code: '5', msg: '原绑定的差旅账号已停用，请重新绑定', feishuUserInfo }
      : { code: '1', feishuUserInfo }
  },

  2({ feishuUserInfo, phone, validcode }, world) {
    if (validcode !== sentCode) return { code: '3', msg: '验证码错误，请重新输入' }
    const parVOList = personsOfMobile(world, phone)
    // Several persons can share a mobile; the client then picks one and sends its `parId` in step
    // 3. With one match it is bound directly, and with none `bind` gets undefined and answers "3".
    return parVOList.length > 1
      ? { code: '4', parVOList }
      : bind(world, feishuUserInfo.openId, parVOList[0]?.parId)
  },

  3: ({ feishuUserInfo, parId }, world) => bind(world, feishuUserInfo.openId, parId),
}

export const outsideSignIn: Answers = {
  generateToken({ clientId, clientSecret }: TokenRequest, world) {
    const isKnown = clientId === ssoClient.clientId && clientSecret === ssoClient.clientSecret
    if (!isKnown) throw new Refusal('BIZ_SSO_CLIENT_UNKNOWN', 'clientId或clientSecret错误')
    return `access${world.nextNumber()}`
  },

  /** Whoever comes with a form of the customer edition has its restricted level. */
  checkSSOUrl(request: LinkRequest, world, { origin }) {
    const { partenerId, username, targetType, params, marlundApprovalFormNo, isSpecialEmp, isSpecialLead } =
      request
    const isKnown =
      partenerId === company.corpCode && world.users.some(({ userName }) => userName === username)
    if (!isKnown) throw new Refusal('BIZ_SSO_USER_UNKNOWN', '公司编码或用户名不存在')
    // The last spread adds nothing without a form number, so an ordinary link carries neither a
    // form nor a restricted level.
    const ticket = issueTicket(world, {
      username,
      targetType: targetType || undefined,
      params,
      isSpecialEmp,
      isSpecialLead,
      ...(marlundApprovalFormNo && { marlundApprovalFormNo, marlundUserLevel: '0' }),
    })
    return `${origin}/app/index-android.html#/sso?pordelToken=${ticket}`
  },

  /** A ticket works once; after that the answer is empty. */
  authorizedUser(text: string, world) {
    const { tickets, tokens } = signIns(world)
    const ticket = tickets.get(text) ?? standingTickets.get(text)
    if (!ticket) return null
    // Removes just issued tickets. One found in `standingTickets` stays there and can be traded
    // again.
    tickets.delete(text)
    const ssoToken = `sso${world.nextNumber()}`
    tokens.set(ssoToken, ticket.username)
    // The ticket is spread last, so its fields win over those of the same name before it.
    return { corpCode: company.corpCode, password, ssoToken, ...ticket }
  },

  SSOlogin({ userNameEq, ssoToken = '' }: SsoLogin, world, session) {
    const user = world.users.find(({ userName }) => userName === userNameEq)
    // The token must have been issued for this very user name; one issued for somebody else fails
    // like an unknown one.
    if (!user || signIns(world).tokens.get(ssoToken) !== userNameEq) return { wrongPwdTimes: 1 }
    session.user = user
    return loginRecord(world, user)
  },

  queryParByEmpNos: ({ employeeListIn }: { employeeListIn: string[] }, world) =>
    world.people.filter(({ employeeNo }) => employeeListIn.includes(employeeNo)),

  queyApvInfoByApvNo: ({ otherApvNo }: { otherApvNo: string }, world) =>
    approvalForms(world).find(({ externalApprovalNumber }) => externalApprovalNumber === otherApvNo),

  /** The code is a user's name, or "new" for somebody without an account. */
  wxUserLogin({ code }: { code: string }, world) {
    const openId = `wx-${code}`
    if (code === 'new') return { state: '0', openId }
    const user = world.users.find(({ userName }) => userName === code)
    if (!user) throw new Refusal('BIZ_WX_CODE_INVALID', '微信授权码无效')
    return { state: '1', loginToken: String(user.userId), openId }
  },

  sendLoginMsgCode() {},

  applyFeishuToken: (fields: FeishuStep, world) => feishuSteps[fields.code](fields, world),

  feishuUnbind({ parId }: { parId: number }, world) {
    const { feishuBindings } = signIns(world)
    // One person may be bound to several Feishu users, so the matching bindings are collected and
    // removed together.
    const own = [...feishuBindings].filter(([, bound]) => bound === Number(parId))
    for (const [openId] of own) feishuBindings.delete(openId)
    return own.length ? { code: '0' } : { code: '1', msg: '该账号未绑定飞书' }
  },
}
