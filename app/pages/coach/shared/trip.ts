/** The working record as the pages after the query find it. */
import { useCoachStore, type Need } from '@/core'
import type { CoachParams } from '@/core/records/coach'

type With<Field extends keyof CoachParams> = CoachParams & Required<Pick<CoachParams, Field>>

export type Trip = With<'depDate' | 'privateBook' | 'depStation' | 'arriveStation'>
export type ChosenTrip = Trip & With<'tickets' | 'seatInfo'>

const record = () => useCoachStore().coachParams

/**
 * An emptied record fails the first need, which names the query page; a draft passes it and fails
 * the second, which names none.
 */
export const needsStations: Need[] = [
  { isMet: () => record().arriveStation || record().isDraft, chosenAt: { name: 'CoachQuery' } },
  { isMet: () => !record().isDraft },
]
export const needsSchedule: Need[] = [
  ...needsStations,
  { isMet: () => record().seatInfo && !record().isOrdered },
]

/**
 * The casts check nothing at run time; they hold only once needsStations or needsSchedule is met.
 */
export const searchedTrip = () => record() as Trip
export const chosenTrip = () => record() as ChosenTrip
