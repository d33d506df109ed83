import { useTrainStore } from '@/core/stores/booking'
import { queryAccounts } from '@/services/purchaseAccount'

/** Asks for the user's linked 12306 account and keeps it in the train record; null without one. */
export async function loadTrainAccount() {
  const { trainParams } = useTrainStore()
  const accounts = await queryAccounts({})
  trainParams.trainAccount = accounts?.[0] ?? null
  return trainParams.trainAccount
}
