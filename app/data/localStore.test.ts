/*
 * Runs the store against IndexedDB, both working and in each kind of trouble, and plays a reload
 * by importing the module afresh. Faked timers let a test pass the store's waiting time at once.
 * What the device holds is read through `idb-keyval` directly, past the store's own memory.
 */
import { clear, entries, set } from 'idb-keyval'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { storeAtRest, storeTroubles, troubleStore } from '@host/testing/deviceStore'

/** The store as the pages find it after a reload. */
async function start() {
  // Drops the module's memory, its unsaved changes and its health; only IndexedDB and the note in
  // `localStorage` carry over.
  vi.resetModules()
  return (await import('./localStore')).localStore
}

async function inTwoSeconds<T>(answer: Promise<T>) {
  await storeAtRest()
  // As long as `patience`, so an operation that a silent device holds up gives up here and
  // `answer` can settle.
  await vi.advanceTimersByTimeAsync(2000)
  return answer
}

beforeEach(async () => {
  vi.useFakeTimers()
  localStorage.clear()
  await clear()
})
afterEach(() => vi.useRealTimers())

it('keeps a value as it was at the call, and reads what another window has stored', async () => {
  const store = await start()
  const record = { step: 1 }
  const written = store.setItem('record', record)
  // Neither this change nor the one to `read` may reach the store, which copies on the way in and
  // out.
  record.step = 2
  const read = await store.getItem<typeof record>('record')
  read!.step = 3
  await written
  expect([await store.getItem('record'), await entries()]).toEqual([{ step: 1 }, [['record', { step: 1 }]]])
  await set('record', 'theirs')
  expect([await store.getItem('record'), await store.getItem('other')]).toEqual(['theirs', null])
})

describe.each(storeTroubles)('with a store that is %s', (trouble) => {
  it('answers with what it has read and written, and catches up when the store is back', async () => {
    await set('read', 1)
    await set('removed', 2)
    const store = await start()
    await store.getItem('read')
    troubleStore(trouble)
    await inTwoSeconds(Promise.all([store.setItem('written', 3), store.removeItem('removed')]))
    // The clock stands: nobody waits a second time.
    const readAll = () => Promise.all(['read', 'removed', 'written'].map(store.getItem))
    expect(await readAll()).toEqual([1, null, 3])
    troubleStore()
    expect(await readAll()).toEqual([1, null, 3])
    // The reads above have started the overdue writes without waiting for them, hence the polling.
    await vi.waitFor(async () => expect(Object.fromEntries(await entries())).toEqual({ read: 1, written: 3 }))
    expect(await (await start()).getItem('written')).toBe(3)
  })

  it.each(['removeItem', 'setItem', 'clear'] as const)(
    'does not find the old entry after %s and a reload',
    async (change) => {
      await set('user', 'zhangwei')
      const before = await start()
      troubleStore(trouble)
      await inTwoSeconds<unknown>(before[change]('user', 'liuyang'))
      await storeAtRest()
      troubleStore()
      // The note names the changed key, or "*" after `clear`, so the fresh module distrusts the
      // old entry and erases it. The new value of `setItem` stood only in memory and is gone as
      // well.
      expect(await (await start()).getItem('user')).toBeNull()
      await vi.waitFor(async () => expect(await entries()).toEqual([]))
    },
  )
})

it('opens a lost connection anew', async () => {
  const store = await start()
  // The spy still calls through, and its first context is the connection that the store opened,
  // which is then closed behind its back.
  const transaction = vi.spyOn(IDBDatabase.prototype, 'transaction')
  await store.setItem('step', 1)
  ;(transaction.mock.contexts[0] as IDBDatabase).close()
  // The closed connection throws, so `transact` connects again and repeats the write.
  await store.setItem('step', 2)
  expect(await entries()).toEqual([['step', 2]])
})
