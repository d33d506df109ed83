import { dropPayPwd } from './payOrder'
import { resetBookingStores } from './stores/booking'
import { useCostCenterStore } from './stores/costCenter'
import { useHybridNetworkStore } from './stores/network'
import { endUser, endVisit } from './visit'

/**
 * Leaves nothing of a user for the next one; the login store is the caller's to fill. A page that signs in has nothing
 * of the last user, and says `keepsPage`.
 */
export async function forgetUser({ keepsPage = false } = {}) {
  endUser()
  if (!keepsPage) endVisit()
  void resetBookingStores()
  useCostCenterStore().$reset()
  useHybridNetworkStore().$reset()
  await dropPayPwd()
}
