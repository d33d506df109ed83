import type { AirSegment } from '@/core/records/journey'
import { formatDateYmd, shanghai } from '@/data'

const clock = (moment?: number) => (moment ? shanghai(moment).format('HH:mm') : '')

/** A booked flight, or the first and the last of a transfer, from door to door. */
export const bookedWay = (first: AirSegment, costTime?: string, last = first) => ({
  departureTime: clock(first.takeoffTime),
  depAirportName: (first.takeoffAirprotName ?? '') + (first.takeoffTerminal ?? ''),
  costTime,
  arrivalTime: clock(last.arriveTime),
  arrivalAirportName: (last.arriveAirportName ?? '') + (last.arriveTerminal ?? ''),
  isCrossOneDay: formatDateYmd(first.takeoffTime) !== formatDateYmd(last.arriveTime),
})
