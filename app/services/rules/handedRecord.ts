/**
 * An address outlives what it shows: the history keeps it for a step forward, and for whoever uses the tab next. So it
 * holds only a record's ids, and the page that opens with them gets the record itself, once. Any later one asks the server.
 */
import { currentUser } from '@/core/visit'

const handed = new WeakMap<AbortSignal, { ids: string; record: string }>()

/** Gives the ids, for the address. */
export function handOver<Ids extends object>(record: object, ids: Ids): Ids {
  handed.set(currentUser(), { ids: JSON.stringify(ids), record: JSON.stringify(record) })
  return ids
}

export function takeHanded<T extends object>(ids: object): T | undefined {
  const last = handed.get(currentUser())
  handed.delete(currentUser())
  return last?.ids === JSON.stringify(ids) ? JSON.parse(last.record) : undefined
}
