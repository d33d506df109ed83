/*
 * Finds the coach schedules of a trip, records the chosen one with its seat detail, and prepares
 * the list for filtering and sorting. Choosing writes into the trip object it is given, which the
 * caller shares. Filter and sort both read the departure time through the same helper, so they
 * agree on the hour.
 */
import type { CoachSchedule } from '@/core/records/coach'
import { queryCoachSchedule, queryCoachScheduleDetail } from '@/services/coach'
import { arrangeRows, column, hourColumn, type RowOption } from '@/widgets/common/filterBar/columns'
import type { FilterSortState } from '@/widgets/common/filterBar/state'
import type { Trip } from '../shared/trip'

export type ScheduleFilter = FilterSortState<RowOption<CoachSchedule>>

const cityCodeOf = ({ depStation }: Trip) => depStation.provinceCode?.toString()

export async function findSchedules(trip: Trip): Promise<CoachSchedule[]> {
  const { depDate, depStation, arriveStation } = trip
  const answer = await queryCoachSchedule({
    depDate,
    depEarliestTime: '00:00:00',
    depLatestTime: '23:59:59',
    depCityCode: cityCodeOf(trip),
    depStationCode: depStation.code,
    arrStationCode: arriveStation.code,
  })
  // Spread last, so the trip's station names win over those in the answer. No answer or no list
  // gives an empty result.
  const names = { fromStation: depStation.name, arriveStation: arriveStation.name }
  return (answer?.scheduleList ?? []).map((schedule) => ({ ...schedule, ...names }))
}

/** Writes the schedule and its detail into the trip. Nothing of an earlier choice stays, least of all its tick. */
export async function chooseSchedule(trip: Trip, tickets: CoachSchedule) {
  // Clears the old choice before the request, so no stale seat or tick is there while the detail
  // loads or if it fails.
  Object.assign(trip, { tickets, seatInfo: undefined, agreeNotice: false, isOrdered: false })
  const { depDate, depTime, scheduleCode, depStationCode, arrStationCode, fullPrice } = tickets
  trip.seatInfo = await queryCoachScheduleDetail({
    depDate,
    depTime,
    scheduleCode,
    depStationCode,
    arrStationCode,
    depCityCode: cityCodeOf(trip),
    price: fullPrice,
  })
  trip.coachProvinceVO = trip.seatInfo.coachProvinceVO
}

/**
 * '08:30:00' becomes '08:30'; a missing time becomes an empty string.
 */
const clockOf = ({ depTime = '' }: CoachSchedule) => depTime.slice(0, 5)

/** All schedules have the same two stations, so these columns narrow nothing. */
const stationColumn = (title: string, text?: string) =>
  column<CoachSchedule>(title, text ? [{ text, keeps: () => true }] : [])

/**
 * Station names come from the first schedule. An empty list gives station columns without options.
 */
export const filterColumns = (schedules: CoachSchedule[]) => [
  hourColumn('出发时段', clockOf),
  stationColumn('出发车站', schedules.at(0)?.fromStation),
  stationColumn('到达车站', schedules.at(0)?.arriveStation),
]

export const arrangeSchedules = (schedules: CoachSchedule[], filter: ScheduleFilter) =>
  arrangeRows(schedules, filter, {
    // '08:30' becomes 830 and '14:05' becomes 1405, so numbers sort like times. A missing time
    // counts as 0, as does a missing price below.
    departure: (schedule) => Number(clockOf(schedule).replace(':', '')),
    price: ({ fullPrice }) => Number(fullPrice) || 0,
  })
