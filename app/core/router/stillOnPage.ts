import { FlowEnded } from '@/lib/flowEnded'
import { router } from '.'

/**
 * The shell may open another page while the server is asked. Then the flow ends, so that no question about one journey
 * comes up over another, and nobody is led away from where he is now.
 */
export async function stillOnPage<T>(call: Promise<T>) {
  const { fullPath } = router.currentRoute.value
  const answer = await call
  if (router.currentRoute.value.fullPath !== fullPath) throw new FlowEnded()
  return answer
}
