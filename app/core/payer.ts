/** The user who has left for Alipay's page, with the journey that he pays: the pages may start anew on his way back. */
import { localStore } from '@/data/localStore'
import { readSecureCache, writeSecureCache } from './cache'
import type { UserVO } from './records/user'

const key = 'loginStore'

export const keepPayer = (userVO: UserVO) => writeSecureCache(key, userVO)

export const forgetPayer = () => localStore.removeItem(key)

/** The entry serves one return. */
export async function takePayer() {
  const payer = await readSecureCache<UserVO>(key)
  await forgetPayer()
  return payer
}
