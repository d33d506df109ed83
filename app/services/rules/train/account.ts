import { useTrainStore } from '@/core/stores/booking'
import { queryAccounts } from '@/services/purchaseAccount'

/** Asks for the user's linked 12306 account and keeps it in the train record; null without one. */
export async function loadTrainAccount() {
  const { trainParams } = useTrainStore()
  trainParams.trainAccount = (await queryAccounts({})).at(0) ?? null
  return trainParams.trainAccount
}
