/*
 * Signs users in and answers small account questions from the data in `world`. `login` accepts
 * either company code, user name and password or a token, and on success puts the user into the
 * session, where `privacyStatus` finds it. `wxRegisterBinding` leads into `login`: the token it
 * gives out is the user's id as text.
 */
import { company } from '../world/company'
import { loginRecord } from '../world/loginRecord'
import { outsideAddress } from '../outside'
import { Refusal } from '../refusal'
import { password } from '../world/users'
import type { Answers } from './answer'

export const account: Answers = {
  login(
    fields: { corpCode?: string; userNameEq?: string; passWord?: string; wechatLoginToken?: string },
    world,
    session,
  ) {
    const user = world.users.find(({ userName, userId }) =>
      fields.wechatLoginToken ? String(userId) === fields.wechatLoginToken : userName === fields.userNameEq,
    )
    // Both parts have to match, but the outcome counts just for a sign-in without a token. A
    // failed sign-in is an ordinary answer with `wrongPwdTimes`, not a `Refusal`.
    const isKnown = fields.corpCode === company.corpCode && fields.passWord === password
    if (!user || !(isKnown || fields.wechatLoginToken)) return { wrongPwdTimes: 1 }
    session.user = user
    return loginRecord(world, user)
  },

  checkwxLoginCode() {},

  /** The code is always 123456. */
  wxRegisterBinding(fields: { loginMobile: string; verificationCode: string }, world) {
    if (fields.verificationCode !== '123456') throw new Refusal('BIZ_CODE_WRONG', '验证码错误，请重新输入')
    const person = world.people.find(({ mobile }) => mobile === fields.loginMobile)
    const user = world.users.find(({ parId }) => parId === person?.parId)
    if (!user) throw new Refusal('BIZ_MOBILE_UNKNOWN', '该手机号尚未开通差旅账号，请联系企业管理员')
    return { loginToken: String(user.userId), registered: '0' }
  },

  getConsumerUrl: (_fields, _world, { origin }) => outsideAddress(origin, '智能客服'),

  /** "1" is consent, "0" takes it back. */
  privacyStatus(status: string, _world, { user }) {
    user.privacyStatus = status
  },

  // Ids may arrive as text, hence `Number`. Unknown ids drop out silently, and the answer follows
  // the order of `world.people`.
  queryIsCanSubmitApproval: ({ parIds }: { parIds: number[] }, world) =>
    world.people
      .filter(({ parId }) => parIds.map(Number).includes(parId))
      .map(({ parId, parChnName }) => ({ parId, parChnName, emergentApprove: '1' })),
}
