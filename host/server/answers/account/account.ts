/*
 * Signs users in against their own stored passwords and answers small account questions. A sign-in
 * goes by password or by token, and its user is kept in the session for later requests.
 * `wxRegisterBinding` turns a mobile number and a code into such a token, which `login` then
 * resolves to the same user.
 */
import type { PasswordLogin } from '../../../../app/services/account'
import { accountOf, checkCode } from '../../world/account/accounts'
import { company } from '../../world/company'
import { loginRecord } from '../../world/account/loginRecord'
import { outsideAddress } from '../../outside'
import { Refusal } from '../../refusal'
import type { Answers } from '../answer'

export const account: Answers = {
  /** `keptByShell` stands for the session that a real shell keeps: the stand-in doesn't learn of a new password. */
  login(fields: PasswordLogin & { keptByShell?: true }, world, session) {
    const user = world.users.find(({ userName, userId }) =>
      fields.wechatLoginToken ? String(userId) === fields.wechatLoginToken : userName === fields.userNameEq,
    )
    // `passwords` has the newest first, so index 0 is the one in force. Without a found user this
    // is undefined, which keeps `accountOf` from being called for nobody.
    const hasPassword =
      user && (fields.keptByShell || fields.passWord === accountOf(world, user).passwords[0])
    const isKnown = fields.corpCode === company.corpCode && hasPassword
    // A token replaces both the company code and the password, yet it still has to lead to a user.
    if (!user || !(isKnown || fields.wechatLoginToken)) return { wrongPwdTimes: 1 }
    session.user = user
    return loginRecord(world, user)
  },

  checkwxLoginCode() {},

  wxRegisterBinding(fields: { loginMobile: string; verificationCode: string }, world) {
    // The code is checked before the mobile is looked up, so a wrong code tells nothing about the
    // number.
    checkCode(fields.verificationCode)
    const person = world.people.find(({ mobile }) => mobile === fields.loginMobile)
    const user = world.users.find(({ parId }) => parId === person?.parId)
    // Covers two cases: nobody has this mobile, or the person who has it has no user.
    if (!user) throw new Refusal('BIZ_MOBILE_UNKNOWN', '该手机号尚未开通差旅账号，请联系企业管理员')
    return { loginToken: String(user.userId), registered: '0' }
  },

  getConsumerUrl: (_fields, _world, { origin }) => outsideAddress(origin, '智能客服'),

  /** "1" is consent, "0" takes it back. */
  privacyStatus(status: string, _world, { user }) {
    user.privacyStatus = status
  },

  queryIsCanSubmitApproval: ({ parIds }: { parIds: number[] }, world) =>
    world.people
      .filter(({ parId }) => parIds.map(Number).includes(parId))
      .map(({ parId, parChnName }) => ({ parId, parChnName, emergentApprove: '1' })),
}
