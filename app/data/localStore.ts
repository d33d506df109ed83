import { clear, del, get, set } from 'idb-keyval'

const copy = (value: unknown) => JSON.parse(JSON.stringify(value ?? null))

/** What the device keeps across reloads, in the clear. Operations take effect in the order of their calls. */
export const localStore = {
  /** Null when nothing is stored. */
  getItem: async <T = unknown>(key: string): Promise<T | null> => (await get<T>(key)) ?? null,
  /** Takes anything JSON can hold, reactive records too, as it is at the call. */
  async setItem<T>(key: string, value: T): Promise<T> {
    await set(key, copy(value))
    return value
  },
  removeItem: (key: string) => del(key),
  clear: () => clear(),
}
