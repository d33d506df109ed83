import { forgetPayer } from './payer'
import { dropPayPwd } from './payOrder'
import { resetBookingStores } from './stores/booking'
import { useLoginStore } from './stores/login'
import { endFlow, endUser } from './visit'

/**
 * Leaves nothing of a user for the next one; the user record is the caller's to replace. A page that signs in has nothing
 * of the last user, and says `keepsPage`.
 */
export async function forgetUser({ keepsPage = false } = {}) {
  // The road to the server hears it, and forgets his answers.
  endUser()
  if (!keepsPage) endFlow()
  void resetBookingStores()
  useLoginStore().wx_authInfo = null
  window.ENV_Feishu = false
  await Promise.all([dropPayPwd(), forgetPayer()])
}
