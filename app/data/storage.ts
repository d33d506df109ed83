import { localStore } from './localStore'

/** The stored value; an empty text, 0 and false count as nothing, and so does a failed read. */
export async function getLocalData<T>(key: string) {
  try {
    return (await localStore.getItem<T>(key)) || undefined
  } catch (error) {
    console.error(error)
    return undefined
  }
}

/** Returns at once; a read that starts right afterwards may still see the old value. */
export function setLocalData(key: string, value: unknown) {
  localStore.setItem(key, value).catch(console.error)
}

/** @spare */
export function storeRemove(key: string) {
  localStore.removeItem(key).catch(console.error)
}
