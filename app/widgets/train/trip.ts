/*
 * Turns the legs of a train ride into the texts and times that are shown for it. Moments are in
 * milliseconds, and `timeBetween` serves both the ride itself and the wait at a transfer. It drops
 * a started minute: 90 seconds count as 1 minute.
 */
import { formatClock, fullDuration, shanghai, weekdayName } from '@/data'
import type { TrainLeg } from '@/core/records/journey'
import { trainSeatTypeName, trainTypeName } from '@/services/codes/train'

/** "6小时50分", from one moment to another. */
export const timeBetween = (start = 0, end = 0) => fullDuration(Math.floor((end - start) / 60_000))

export const trainText = ({ trainCodeType, trainCode, seatType }: TrainLeg) =>
  `${trainTypeName(trainCodeType)} ${trainCode} ${trainSeatTypeName(seatType)}`

/** When the train leaves; the day of arrival isn't shown. */
export const departureDay = ({ fromTime }: TrainLeg) =>
  `${shanghai(fromTime).format('MM-DD')} ${weekdayName(fromTime)}`

/**
 * A missing station becomes an empty text. `isCrossOneDay` is false for a ride past midnight too,
 * in line with `departureDay`.
 */
export const trainWay = ({ fromTime, fromStation = '', arriveTime, arriveStation = '' }: TrainLeg) => ({
  departureTime: formatClock(fromTime),
  depAirportName: fromStation,
  costTime: timeBetween(fromTime, arriveTime),
  arrivalTime: formatClock(arriveTime),
  arrivalAirportName: arriveStation,
  isCrossOneDay: false,
})

/**
 * Needs at least two legs and reads only the first two. Arriving at 南京南 at 23:50 and leaving 南京 at
 * 00:35 gives "异站换乘 换乘时间0小时45分".
 */
export function transferText([first, second]: TrainLeg[]) {
  const station = first.arriveStation === second.fromStation ? '同' : '异'
  return `${station}站换乘 换乘时间${timeBetween(first.arriveTime, second.fromTime)}`
}
