import type { TrainOrder, TrainPassenger } from '@/core/records/ticket'
import { codeText } from '@/services/codes/codeText'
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

/** The catalogue key of a certificate's name. */
export const certNameKey = codeText(
  {
    1: 'idCard',
    2: 'passport',
    3: 'gangAoPassport',
    4: 'tiwanPassport',
    8: 'taiwanPassport',
    10: 'gangAoHomeReturnPassport',
    11: 'foreignerPermanentResident',
    12: 'residencePermit',
  },
  'trainTypeOther',
)
