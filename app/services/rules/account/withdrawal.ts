import { currentVisit, signOut, stopWithAlert, withCleanUp } from '@/core'
import { Toast } from '@/lib'

/**
 * After the withdrawal of what the user can't go on without: signs him out, wherever he is by then. `refusalIn` gives the
 * reason when the server has refused within a success.
 */
export async function withdrawAndSignOut<Answer>(
  withdrawal: Promise<Answer>,
  refusalIn: (answer: Answer) => string | undefined = () => undefined,
) {
  const visit = currentVisit()
  const refusal = await withCleanUp(withdrawal, async (answer) => {
    const reason = refusalIn(answer)
    if (reason) return reason
    if (!visit.aborted) Toast('撤销成功')
    await signOut()
  })
  if (refusal) await stopWithAlert(refusal)
}
