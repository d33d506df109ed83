/** The journey's items as the page shows them. */
import { hasTransfer } from '@/core/records/flight'
import type { AirItem, AirSegment, CarItem } from '@/core/records/journey'
import { durationText, shanghai } from '@/data'
import { mileageText } from '@/services/rules/flight/texts'

export const dayText = (moment?: number) => (moment ? shanghai(moment).format('YYYY年MM月DD日') : '')

export interface Trip {
  first: AirSegment
  /** The second flight of a transfer, else the same. */
  last: AirSegment
  costTime?: string
  /** The city of the transfer, or the distance. */
  via: string
}

/** A transfer is one trip; every other flight is a trip of its own. */
export function tripsOf(item: AirItem): Trip[] {
  const { segmentVOList = [] } = item
  if (!hasTransfer(item)) {
    return segmentVOList.map((segment) => ({
      first: segment,
      last: segment,
      costTime: durationText(segment.flytime, true),
      via: mileageText([segment]),
    }))
  }
  const [first, last = first] = segmentVOList
  const minutes = ((last.arriveTime ?? 0) - (first.takeoffTime ?? 0)) / 60_000
  return [{ first, last, costTime: durationText(minutes, true), via: `转${first.arriveCityName}` }]
}

/** The cars of one order in one row, the newest order first. */
export function carRows(items: CarItem[]) {
  const rows = new Map<unknown, { car: CarItem; carNum: number; names: string }>()
  for (const car of items) {
    const order = car.referenceId ?? car
    const name = car.passengerVOList?.[0]?.psgName ?? ''
    const row = rows.get(order)
    rows.set(order, {
      car: row?.car ?? car,
      carNum: (row?.carNum ?? 0) + 1,
      names: row ? `${row.names} ${name}` : name,
    })
  }
  return [...rows.values()].sort((one, other) => (other.car.createTime ?? 0) - (one.car.createTime ?? 0))
}
