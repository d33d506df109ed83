import { router } from '@/core'
import type { TrainParams } from '@/core/records/train'

/** Opens the page that edits the 12306 account, or links one where there is none. */
export const editTrainAccount = (account?: TrainParams['trainAccount']) =>
  router.push({ name: 'Train12306Modify', query: { purchaseAccountId: account?.purchaseAccountId } })
