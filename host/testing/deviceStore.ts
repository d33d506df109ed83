/*
 * Makes IndexedDB fail for one test in a way picked by name, by spying on its own methods, so the
 * code that uses the store runs unchanged. The active spies are shared state: they decide how
 * `storeAtRest` waits, and the end of the test restores them.
 */
import { keys } from 'idb-keyval'
import { onTestFinished, vi } from 'vitest'

const refuse = (name: string) => () => {
  throw new DOMException('The store refuses', name)
}
/**
 * No event ever fires on this plain object, so a promise that waits for it stays pending.
 */
const unanswered = () => ({}) as IDBRequest
const silentStore = {
  get: unanswered,
  put: unanswered,
  delete: unanswered,
  clear: unanswered,
  transaction: {},
}
const transactions = () => vi.spyOn(IDBDatabase.prototype, 'transaction')

const troubles = {
  // A connection that is already open doesn't call `open` again, so its transactions must fail
  // too.
  missing: () => [
    vi.spyOn(indexedDB, 'open').mockImplementation(refuse('SecurityError')),
    transactions().mockImplementation(refuse('InvalidStateError')),
  ],
  full: () => [vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(refuse('QuotaExceededError'))],
  lost: () => [transactions().mockImplementation(refuse('UnknownError'))],
  silent: () => [transactions().mockReturnValue({ objectStore: () => silentStore } as never)],
}

type StoreTrouble = keyof typeof troubles

export const storeTroubles = Object.keys(troubles) as StoreTrouble[]

let spies: { mockRestore(): void }[] = []

/** Makes the device's store fail in that way; without one it works again. */
export function troubleStore(trouble?: StoreTrouble) {
  for (const spy of spies) spy.mockRestore()
  spies = trouble ? troubles[trouble]() : []
  if (!trouble) return
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  onTestFinished(() => troubleStore())
}

/** The store answers on the real clock. */
export async function storeAtRest() {
  // Under trouble `keys()` could itself fail or hang, so a fixed number of event loop turns passes
  // instead.
  if (!spies.length) await keys()
  else for (let turn = 0; turn < 20; turn++) await new Promise(setImmediate)
}
