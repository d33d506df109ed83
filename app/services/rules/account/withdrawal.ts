import { currentVisit, signOut, stopWithAlert, withCleanUp } from '@/core'
import { Toast } from '@/lib'

/**
 * Withdraws what the user can't go on without, and signs him out wherever he is by then. `withdraw` gives the reason
 * when the server has refused within a success.
 */
export async function withdrawAndSignOut(withdraw: () => Promise<string | undefined>) {
  const visit = currentVisit()
  const refusal = await withCleanUp(async () => {
    const reason = await withdraw()
    if (reason) return reason
    if (!visit.aborted) Toast('撤销成功')
    await signOut()
  })
  if (refusal) await stopWithAlert(refusal)
}
