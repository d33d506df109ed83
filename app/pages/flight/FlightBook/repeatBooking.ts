import { isNotEmptyArray, unique } from '@/data'
import { Dialog } from '@/lib'
import { journeyRepeatValid, type RepeatBooking } from '@/services/journey'
import { defaultCertificate } from '@/services/travellers'
import { lastArrivalCity, type Booking } from './booking'

/** Asks before a traveller gets the same flight a second time. */
export async function confirmRepeatBooking({ passengers, fares }: Booking) {
  const tempBookInfo: Record<string, (string | null | undefined)[]> = {}
  for (const passenger of passengers) {
    if (passenger.parId) continue
    ;(tempBookInfo[passenger.hostName ?? ''] ??= []).push(defaultCertificate(passenger)?.certNO)
  }
  const repeats = await journeyRepeatValid(
    fares.map((fare) => ({
      parID: passengers.flatMap(({ parId }) => parId || []).join(','),
      tempBookInfo,
      takeOff: fare.flightVOForAppList[0].departureCity,
      arrivecity: lastArrivalCity(fare),
      takeOffTime: fare.flightVOForAppList[0].departureDate,
    })),
  )
  if (isNotEmptyArray(repeats)) await Dialog.confirm(`${repeatText(repeats)}是否继续预订？`)
}

/** One piece for each traveller and flight; the server may name several travellers in one row, and a flight twice. */
const repeatText = (repeats: RepeatBooking[]) =>
  unique(
    repeats.flatMap(
      ({ parID, psgID, parName = '', takeOffTime, takeOff, arrivecity, journeyNo, repeatType }) => {
        const isSeveral = String(parID || psgID).includes(',')
        const state = repeatType === '0' ? '已预订' : '客票未使用'
        return (isSeveral ? parName.split(',') : [parName]).map(
          (name) => `${name}乘客, ${takeOffTime} ${takeOff}-${arrivecity}, 行程号(${journeyNo}) ${state}, `,
        )
      },
    ),
  ).join('')
