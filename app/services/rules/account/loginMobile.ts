import { useLoginStore } from '@/core/stores/login'
import { Dialog } from '@/lib/dialog'

/** Asks whether a login mobile that isn't the number of the person record is meant; a no ends the flow. */
export async function confirmOtherMobile(loginMobile: string) {
  const personMobile = useLoginStore().userVO.parInfo?.mobile ?? ''
  if (loginMobile === personMobile) return
  const lines = [
    '您当前输入的手机号码和关联常客设置的手机号码不一致，请确认手机号码是否有误？',
    '',
    `当前手机号码为：${loginMobile}`,
    `常客设置的手机号码为：${personMobile}`,
  ]
  await Dialog.confirm(lines.join('<br>'))
}
