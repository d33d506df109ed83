import { router, useTrainStore } from '@/core'
import type { TrainParams } from '@/core/records/train'

/** Opens the page that edits the 12306 account, or links one where there is none. */
export async function editTrainAccount(account?: TrainParams['trainAccount']) {
  const { trainParams } = useTrainStore()
  await router.push({ name: 'Train12306Modify', query: { purchaseAccountId: account?.purchaseAccountId } })
  // Whoever needs the account next asks for it anew.
  delete trainParams.trainAccount
}
