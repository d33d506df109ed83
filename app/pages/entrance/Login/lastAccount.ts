import { readSecureCache, writeSecureCache } from '@/core'

interface Account {
  corpCode?: string
  userNameEq?: string
}

const entry = 'tempAccount'

/** Keeps who signed in last, never the password. */
export const rememberAccount = ({ corpCode, userNameEq }: Account) =>
  writeSecureCache(entry, { corpCode, userNameEq })

export async function readAccount(): Promise<Account> {
  const kept = await readSecureCache<Account>(entry)
  if (!kept) return {}
  // Earlier releases kept the password too.
  if ('passWord' in kept) await rememberAccount(kept)
  return { corpCode: kept.corpCode, userNameEq: kept.userNameEq }
}
