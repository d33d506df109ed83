import { localStore } from '@/data/localStore'
import { settings } from '@/settings'

interface CacheEntry {
  data: unknown
  /** Seconds since 1970, with the milliseconds as a fraction. */
  time: number
  /** Seconds; 0 for never. */
  expire: number
}

let cipher: Promise<typeof import('./cipher') | undefined> | undefined

/** One promise for all: those who wait for it go on in the order in which they came. Nothing if it can't be loaded. */
function loadCipher() {
  cipher ??= import('./cipher').catch((error) => {
    console.warn(error)
    return (cipher = undefined)
  })
  return cipher
}

const now = () => Date.now() / 1000

/** Keeps a copy of `data`, as it is now, encrypted on the device. Without a key in the settings it keeps nothing. */
export async function writeSecureCache(key: string, data: unknown, expire = 0) {
  if (!settings.cacheKey) return
  const entry = JSON.stringify({ data, time: now(), expire } satisfies CacheEntry)
  const encrypted = (await loadCipher())?.aesEncrypt(entry)
  await (encrypted ? localStore.setItem(key, encrypted) : localStore.removeItem(key))
}

/** Null when there is no entry, when it has expired, or when it is damaged or written with another key. */
export async function readSecureCache<T = unknown>(key: string): Promise<T | null> {
  const stored = await localStore.getItem<string>(key)
  if (!stored || !settings.cacheKey) return null
  const aesDecrypt = (await loadCipher())?.aesDecrypt
  if (!aesDecrypt) return null
  try {
    const { data, time, expire }: CacheEntry = JSON.parse(aesDecrypt(stored))
    if (!expire || now() - time <= expire) return data as T
  } catch {
    console.warn(`Dropped a damaged cache entry: ${key}`)
  }
  void localStore.removeItem(key)
  return null
}
