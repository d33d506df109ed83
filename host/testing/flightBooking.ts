import type { FlightParams } from '@/core/records/flight'
import type { BookingPassenger } from '@/core/records/passenger'
import { usePsgStore } from '@/core/stores/booking'
import { useFlightStore } from '@/core/stores/flight'
import { startApp } from './app'
import { aFareGroup, aPassenger } from './records'

/** Starts the app where a business trip's flight and travellers have been chosen: 张伟 on MU5101, unless others are named. */
export function startFlightBooking(params: FlightParams = {}, ...passengers: BookingPassenger[]) {
  startApp()
  usePsgStore().COMMIT_SELECT_PSG(passengers.length ? passengers : [aPassenger()])
  useFlightStore().COMMIT_FLIGHT_PARAMS({
    queryFlightType: '1',
    privateBook: '1',
    depDate: '2026-01-05',
    selSolutionGroupVOList: [aFareGroup(1)],
    agreeNotice: true,
    ...params,
  })
}
