import { useLoginStore } from '@/core/stores/login'

/** The history outlives flows and users, so each of its entries says whose it is. */
interface FlowMark {
  flow?: number
  user?: string
}

const ofEntry = () => (history.state ?? {}) as FlowMark

let { flow } = ofEntry()

/** A shell opens a flow, from which no step leads into an older one. */
export const beginFlow = () => void (flow = Math.random())

const currentUserId = () => String(useLoginStore().userVO.userId ?? '')

export const flowMark = (): FlowMark => ({ flow, user: currentUserId() })

/** Whether the history stands at an entry of a flow that is over, or of another user. */
export function isPast() {
  const entry = ofEntry()
  return entry.flow !== flow || Boolean(entry.user && entry.user !== currentUserId())
}
