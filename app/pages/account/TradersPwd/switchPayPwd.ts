import { FlowEnded, useLoginStore, withCleanUp } from '@/core'
import type { UserVO } from '@/core/records/user'
import { Dialog } from '@/lib'
import { changePayPwd, type PayPwdChange } from '@/services/account'
import { commitUser } from '@/services/rules/account/ownRecord'

const askPassword = (title: string, placeholder: string) =>
  Dialog.prompt({ title, placeholder, type: 'password' })

const send = (change: PayPwdChange, outcome: UserVO) =>
  withCleanUp(changePayPwd(change), () => commitUser(outcome))

const switchedOn = { isPayPwd: '1', isHasPayPwd: '1' }

/** A user without a password sets one here; the server alone judges the two entries. */
export async function switchOn() {
  const { userId, isHasPayPwd } = useLoginStore().userVO
  if (isHasPayPwd === '1') return send({ isPayPwd: '1', isChange: '0', userId }, switchedOn)
  const payPwdNew = await askPassword('开启交易密码', '请设置6位数字新交易密码')
  const reNewPayPwd = await askPassword('开启交易密码', '请再次确认新交易密码')
  await send({ isPayPwd: '1', payPwdNew, reNewPayPwd, userId }, switchedOn)
}

/** Only the password switches itself off, so without one the flow ends. */
export async function switchOff() {
  const { userId, isHasPayPwd } = useLoginStore().userVO
  if (isHasPayPwd !== '1') throw new FlowEnded()
  const payPwd = await askPassword('关闭交易密码', '请输入6位数字交易密码')
  await send({ payPwd, isPayPwd: '0', userId }, { isPayPwd: '0' })
}
