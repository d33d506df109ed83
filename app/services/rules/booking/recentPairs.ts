/** The two pairs of stations that a user has searched last, the newest first. */
import { stillOnPage } from '@/core'
import { getLocalData, setLocalData } from '@/data'

/** Trains know a station by its name, coaches and flights by a record. */
export type Station = string | { name?: string }

export interface StationPair<S extends Station = string> {
  depStation: S
  arriveStation: S
}

const nameOf = (station?: Station) => (typeof station === 'string' ? station : station?.name)

export const pairText = ({ depStation, arriveStation }: StationPair<Station>) =>
  `${nameOf(depStation)} - ${nameOf(arriveStation)}`

/** The entry is JSON text or the list itself; a damaged one counts as empty. */
export async function readRecentPairs<S extends Station = string>(key: string): Promise<StationPair<S>[]> {
  const stored = await stillOnPage(getLocalData(key))
  try {
    const pairs: StationPair<S>[] = typeof stored === 'string' ? JSON.parse(stored) : stored
    return pairs.filter((pair) => nameOf(pair.depStation) && nameOf(pair.arriveStation))
  } catch {
    return []
  }
}

export async function rememberPair(key: string, { depStation, arriveStation }: StationPair<Station>) {
  const pair = { depStation, arriveStation }
  const [newest] = await readRecentPairs(key)
  if (newest && pairText(newest) === pairText(pair)) return
  setLocalData(key, JSON.stringify(newest ? [pair, newest] : [pair]))
}
