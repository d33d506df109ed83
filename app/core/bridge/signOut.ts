import { writeSecureCache } from '@/core/cache'
import { forgetUser } from '@/core/forgetUser'
import { useLoginStore } from '@/core/stores/login'
import { localStore } from '@/data/localStore'
import { hybridCancelPrivacyPolicy } from './calls'

/** Forgets the user, also for the next start of the pages, and leaves through the shell. */
export async function signOut(leave: () => unknown = hybridCancelPrivacyPolicy) {
  useLoginStore().$reset()
  await Promise.all([forgetUser(), writeSecureCache('cashUserVO', {}), localStore.removeItem('tempAccount')])
  leave()
}
