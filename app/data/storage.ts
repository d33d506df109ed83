import { localStore } from './localStore'

/** The stored value; an empty text, 0 and false count as nothing. */
export const getLocalData = async <T>(key: string) => (await localStore.getItem<T>(key)) || undefined

export const setLocalData = (key: string, value: unknown) => void localStore.setItem(key, value)

/** @spare */
export const storeRemove = (key: string) => void localStore.removeItem(key)
