/** The coach stations: where they come from, and how the picker lists them. */
import type { CoachStation } from '@/core/records/coach'
import { letterGroups } from '@/data'
import { getPinyin } from '@/data/pinyin'
import { queryCoachStation, type CoachStations } from '@/services/coach'
import type { LetterGroup, LetterRow } from '@/widgets/common/LetterList.vue'

/** Without a station it stands for a region. */
export type StationRow = LetterRow & { station?: CoachStation }

const storeKey = 'coachStation'

function storedStations() {
  try {
    const stations: CoachStations = JSON.parse(sessionStorage.getItem(storeKey) ?? '')
    return Array.isArray(stations.regions) ? stations : undefined
  } catch {
    return undefined
  }
}

/** Asks the server once for each web view. */
export async function loadStations() {
  const stored = storedStations()
  if (stored) return stored
  const stations = await queryCoachStation()
  try {
    sessionStorage.setItem(storeKey, JSON.stringify(stations))
  } catch (error) {
    // A full store costs another question at the next visit, no more.
    console.error(error)
  }
  return stations
}

const toRows = (stations: CoachStation[] = []) =>
  stations.map((station): StationRow => ({ name: station.name, data: station.code, station }))

export const regionIndex = ({ regions = [] }: CoachStations): LetterGroup<StationRow>[] =>
  [...letterGroups(regions, ({ name }) => getPinyin(name))]
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([letter, rows]) => ({ letter, rows: rows.map(({ name, code }) => ({ name, data: String(code) })) }))

/** All stations of the regions that have the text in their name; then those of other regions that have it in their own. */
export function findStations({ regions = [], startStations = {} }: CoachStations, text: string) {
  const wanted = text.replace(/\s/g, '').toUpperCase()
  if (!wanted) return []
  const matches = ({ name }: { name: string }) => name.includes(wanted)
  const toGroup = (region: string, stations?: CoachStation[]): LetterGroup<StationRow> => ({
    letter: '',
    heading: `城市 ${region}`,
    rows: toRows(stations),
  })
  const names = new Map(regions.map(({ code, name }) => [String(code), name]))
  const byStation = Object.entries(startStations).flatMap(([code, stations = []]) => {
    const name = names.get(code) ?? ''
    const found = stations.filter(matches)
    return found.length && !matches({ name }) ? [toGroup(name, found)] : []
  })
  return [
    ...regions.filter(matches).map(({ code, name }) => toGroup(name, startStations[code])),
    ...byStation,
  ]
}

export const arrivalsFrom = ({ endStations }: CoachStations, depStation?: CoachStation) => [
  { letter: '', rows: toRows(depStation && endStations?.[depStation.code]) },
]
