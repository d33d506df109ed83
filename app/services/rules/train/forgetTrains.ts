import type { TrainParams } from '@/core/records/train'

/** The server forgets its last search over a new one, so what was chosen from that is dropped. */
export function forgetTrains(params: TrainParams) {
  for (const field of [
    'tickets',
    'trainVO',
    'trainSeatVO',
    'trainPlusFee',
    'isTicketGrab',
    'isOrdered',
  ] as const)
    delete params[field]
}
