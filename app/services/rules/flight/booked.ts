import type { AirSegment } from '@/core/records/journey'
import { formatClock, formatDateYmd } from '@/data'

/** A booked flight, or the first and the last of a transfer, from door to door. */
export const bookedWay = (first: AirSegment, costTime?: string, last = first) => ({
  departureTime: formatClock(first.takeoffTime),
  depAirportName: (first.takeoffAirprotName ?? '') + (first.takeoffTerminal ?? ''),
  costTime,
  arrivalTime: formatClock(last.arriveTime),
  arrivalAirportName: (last.arriveAirportName ?? '') + (last.arriveTerminal ?? ''),
  isCrossOneDay: formatDateYmd(first.takeoffTime) !== formatDateYmd(last.arriveTime),
})
