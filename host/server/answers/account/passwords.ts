/*
 * Changes the login password and the transaction password. Login passwords form a history in the
 * user's account, newest first; transaction passwords lie in `payPasswords(world)` by user id. A
 * forgotten transaction password takes two steps: `giveResetProof` stores a proof on the account,
 * and `rChangePayPwd` wants it back with the new password.
 */
import type { PayPwdChange } from '../../../../app/services/account'
import { Refusal } from '../../refusal'
import { accountOf, checkCode } from '../../world/account/accounts'
import { checkOwnPayPwd, payPasswords } from '../../world/order/submissions'
import type { User } from '../../world/account/users'
import type { World } from '../../world/world'
import type { Answers } from '../answer'

/**
 * Stores nothing unless the new password has exactly six digits and its repetition matches:
 * "12345" fails the first test.
 */
function setPayPwd(world: World, user: User, { payPwdNew = '', reNewPayPwd }: PayPwdChange) {
  if (!/^\d{6}$/.test(payPwdNew)) throw new Refusal('BIZ_PAY_PWD_FORMAT', '交易密码须为6位数字')
  if (payPwdNew !== reNewPayPwd) throw new Refusal('BIZ_PAY_PWD_DIFFERS', '两次输入的交易密码不一致')
  payPasswords(world).set(user.userId, payPwdNew)
}

const giveResetProof: Answers['checkPayPwdCode'] = (
  fields: { verificationCode: string },
  world,
  { user },
) => {
  checkCode(fields.verificationCode)
  const checkCodePWD = `reset-${world.nextNumber()}`
  // Replaces an earlier proof, so the latest one counts.
  accountOf(world, user).resetProof = checkCodePWD
  return { checkCodePWD }
}

/** The login password and the transaction password. */
export const passwords: Answers = {
  changePwd({ curPwd, newPwd }: { curPwd: string; newPwd: string }, world, { user }) {
    const { passwords } = accountOf(world, user)
    if (curPwd !== passwords[0]) throw new Refusal('BIZ_OLD_PWD_WRONG', '旧密码错误')
    // The four include the current password. With five in the history, the oldest may be used
    // again.
    if (passwords.slice(0, 4).includes(newPwd))
      throw new Refusal('BIZ_PWD_USED', '新密码不可与之前四次的密码相同')
    passwords.unshift(newPwd)
    return true
  },

  changePayPwd(change: PayPwdChange, world, { user }) {
    const proof = change.oldPayPwd ?? change.payPwd
    if (proof !== undefined) checkOwnPayPwd(world, user, proof)
    if (change.payPwdNew !== undefined) setPayPwd(world, user, change)
    // Set last, so a refusal above leaves the switch as it was. A value other than "1", or none,
    // turns it off.
    accountOf(world, user).isPayPwd = change.isPayPwd === '1' ? '1' : '0'
  },

  retrievePayPwdSendMessge() {},
  checkPayPwdCode: giveResetProof,
  checkEmailPayPwdCode: giveResetProof,

  rChangePayPwd(change: PayPwdChange & { checkCodePWD: string }, world, { user }) {
    const account = accountOf(world, user)
    if (change.checkCodePWD !== account.resetProof)
      throw new Refusal('BIZ_PAY_PWD_PROOF', '验证已失效，请重新获取验证码')
    setPayPwd(world, user, change)
    // Dropped after the password is stored: a badly formed password can be corrected with the same
    // proof, while a successful change uses it up.
    delete account.resetProof
  },
}
