/** What the list asks the user about transfers, which are sold to a 12306 account alone. */
import { FlowEnded, useTrainStore } from '@/core'
import type { TrainTransfer } from '@/core/records/train'
import { durationText } from '@/data'
import { Dialog } from '@/lib'
import { loadTrainAccount } from '@/services/rules/train/account'
import { editTrainAccount } from '../shared/account'

const linkedAccount = async () => useTrainStore().trainParams.trainAccount ?? loadTrainAccount()

/** Without an account the user may go and link one, and the flow ends. */
export async function checkAccountLinked() {
  if (await linkedAccount()) return
  await Dialog.confirm({ message: '请关联12306账号，再进行查询', confirmText: '去关联' })
  await editTrainAccount()
  throw new FlowEnded()
}

export async function offerOtherAccount() {
  await Dialog.confirm({ message: '12306账号或密码错误，是否进行账号切换', confirmText: '切换账号' })
  await editTrainAccount(await linkedAccount())
}

export const acceptTransferRisk = ({ transferStation = '', transferStopTime }: TrainTransfer) =>
  Dialog.confirm({
    title: '温馨提示',
    message: `1.本方案需要在${transferStation}站换乘，两车间隔时间为${durationText(transferStopTime) ?? ''}。请您充分考虑自身其他各种换乘因素的影响，谨慎选择。因此带来的延误风险由您本人承担。`,
    confirmText: '同意',
  })
