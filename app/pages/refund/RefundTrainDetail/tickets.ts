import type { TrainOrder, TrainPassenger } from '@/core/records/ticket'
import { changedTicket, passengersOf } from '@/services/rules/refund/trainTickets'

/** One ticket for each train that somebody has changed to, then an empty one, which shows the order's own train. */
export function trainsOfOrder(order: TrainOrder): TrainPassenger[] {
  const byTrain = new Map<string, TrainPassenger>()
  for (const passenger of passengersOf(order)) {
    const changed = changedTicket(passenger)
    if (changed) byTrain.set(`${changed.trainCodeType}${changed.fromTime}`, passenger)
  }
  return [...byTrain.values(), {}]
}
