/**
 * What the device keeps across reloads, in the clear. Its store may be missing or full, or stop answering, as on an
 * iPhone that has been in the background. So the entries stand in memory too, and no operation fails for the store's
 * sake or waits for it longer than `patience`.
 */
import { createStore, promisifyRequest } from 'idb-keyval'

const patience = 2000
/** In the place of a key: all entries. */
const everything = '*'
const noteKey = 'overdueEntries'

const copy = (value: unknown) => JSON.parse(JSON.stringify(value ?? null))
const connect = () => createStore('keyval-store', 'keyval')

let device = connect()
let health: 'sound' | 'failing' | 'silent' = 'sound'

const memory = new Map<string, unknown>()
/** Changes that the device has not taken, yet or at all. Their keys are noted beside it, for after a reload. */
const overdue = new Set(readNote())
/** The last change of each key whose entry on the device is not to be believed. */
const unsaved = new Map([...overdue].map((key) => [key, Symbol()]))

function readNote(): string[] {
  try {
    return [...JSON.parse(localStorage.getItem(noteKey) ?? '[]')]
  } catch {
    return []
  }
}

function writeNote() {
  try {
    localStorage.setItem(noteKey, JSON.stringify([...overdue]))
  } catch (error) {
    console.warn(error)
  }
}

/** A connection that was lost stays so, where a new one may work. */
async function transact<T>(mode: IDBTransactionMode, work: (store: IDBObjectStore) => Promise<T>) {
  try {
    return await device(mode, work)
  } catch {
    device = connect()
    return device(mode, work)
  }
}

/** Whether the device has done it in time. Once it has been silent, nobody waits for it until it speaks again. */
function inTime(work: Promise<unknown>) {
  return new Promise<boolean>((resolve) => {
    if (health === 'silent') resolve(false)
    const timer = setTimeout(() => {
      device = connect()
      end('silent')
    }, patience)
    function end(found: typeof health) {
      clearTimeout(timer)
      health = found
      resolve(found === 'sound')
    }
    work.then(
      () => end('sound'),
      (error) => {
        console.warn(error)
        end('failing')
      },
    )
  })
}

function erase(store: IDBObjectStore, key: string) {
  if (key === everything) store.clear()
  else store.delete(key)
  return promisifyRequest(store.transaction)
}

/** Writes what memory holds when the device gets to it, so a write that comes late brings nothing back. */
async function write(key: string) {
  const change = unsaved.get(key)
  try {
    await transact('readwrite', (store) => {
      const done = erase(store, key)
      for (const [name, value] of memory) if (key === name || key === everything) store.put(value, name)
      return done
    })
  } catch (error) {
    // A full store can still drop what is out of date.
    if (unsaved.has(key)) await transact('readwrite', (store) => erase(store, key))
    throw error
  }
  if (unsaved.get(key) !== change) return
  unsaved.delete(key)
  if (overdue.delete(key)) writeNote()
}

function catchUp() {
  for (const key of overdue) void inTime(write(key))
}

async function save(key: string) {
  unsaved.set(key, Symbol())
  catchUp()
  if ((await inTime(write(key))) || !unsaved.has(key)) return
  overdue.add(key)
  writeNote()
}

const isSaved = (key: string) => !unsaved.has(key) && !unsaved.has(everything)

async function read(key: string) {
  const stored = await transact('readonly', (store) => promisifyRequest(store.get(key)))
  if (!isSaved(key)) return
  if (stored === undefined) memory.delete(key)
  else memory.set(key, stored)
}

/** A read sees every change that was called before it. */
export const localStore = {
  /** Null when nothing is stored. */
  async getItem<T = unknown>(key: string): Promise<T | null> {
    catchUp()
    if (isSaved(key)) await inTime(read(key))
    return copy(memory.get(key))
  },
  /** Takes anything JSON can hold, reactive records too, as it is at the call. */
  async setItem<T>(key: string, value: T): Promise<T> {
    memory.set(key, copy(value))
    await save(key)
    return value
  },
  removeItem(key: string) {
    memory.delete(key)
    return save(key)
  },
  clear() {
    memory.clear()
    return save(everything)
  },
  /** Whether the device has done what it was last asked. If not, it may hold more than a read has found. */
  isSound: () => health === 'sound',
}
