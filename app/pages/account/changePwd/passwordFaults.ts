/*
 * Collects the message of every rule that a password change form breaks, in the order of the list.
 */
import { checkPassword2, type CheckRule } from '@/data'

interface PasswordForm {
  oldPwd: string
  newPwd: string
  reNewPwd: string
}

/** All that is wrong with the form, not only the first. */
export function passwordFaults({ oldPwd, newPwd, reNewPwd }: PasswordForm, userName?: string) {
  // An empty form yields four messages, since the mismatch rule waits for a new password.
  const rules: CheckRule[] = [
    [!oldPwd, '旧密码不能为空'],
    [!newPwd, '新密码不能为空'],
    [!reNewPwd, '密码确认不能为空'],
    [!!newPwd && newPwd !== reNewPwd, '两次密码不一致'],
    [
      !checkPassword2(newPwd) || newPwd === userName,
      '您好您设置的新密码不符合Velmora密码强度规定，新密码设置失败请重新设置密码',
    ],
  ]
  return rules.filter(([fails]) => fails).map(([, message]) => message)
}
