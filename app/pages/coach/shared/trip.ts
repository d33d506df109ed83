/** The working record as the pages after the query find it. */
import { useCoachStore, type Need } from '@/core'
import type { CoachParams } from '@/core/records/coach'

type With<Field extends keyof CoachParams> = CoachParams & Required<Pick<CoachParams, Field>>

export type Trip = With<'depDate' | 'privateBook' | 'depStation' | 'arriveStation'>
export type ChosenTrip = Trip & With<'tickets' | 'seatInfo'>

const needsField = (field: keyof CoachParams): Need => ({
  isMet: () => useCoachStore().coachParams[field],
  chosenAt: { name: 'CoachQuery' },
})

export const needsStations = needsField('arriveStation')
export const needsSchedule = needsField('seatInfo')

// A page keeps the record that it began with: the end of a booking empties the store while the page is still shown.
export const searchedTrip = () => useCoachStore().coachParams as Trip
export const chosenTrip = () => useCoachStore().coachParams as ChosenTrip
