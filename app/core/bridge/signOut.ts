import { writeSecureCache } from '@/core/cache'
import { forgetPayer } from '@/core/payer'
import { resetBookingStores } from '@/core/stores/booking'
import { useLoginStore } from '@/core/stores/login'
import { localStore } from '@/data/localStore'
import { hybridCancelPrivacyPolicy } from './calls'

/** Forgets the user, also for the next start of the pages, and leaves through the shell. */
export async function signOut(leave: () => unknown = hybridCancelPrivacyPolicy) {
  useLoginStore().$reset()
  window.ENV_Feishu = false
  void resetBookingStores()
  try {
    await Promise.all([
      writeSecureCache('cashUserVO', {}),
      localStore.removeItem('tempAccount'),
      forgetPayer(),
    ])
  } finally {
    leave()
  }
}
