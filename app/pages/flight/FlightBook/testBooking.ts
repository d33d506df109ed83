/** A booking for the tests: one traveller on MU5101 from Beijing to Shanghai, two days from now. */
import { createPinia, setActivePinia } from 'pinia'
import { vi } from 'vitest'
import { openHost } from '../../../../host/inProcess'
import { FlowEnded, useFlightStore, usePsgStore } from '@/core'
import type { Flight, FlightParams, FlightSolution, SolutionGroup } from '@/core/records/flight'
import type { BookingPassenger } from '@/core/records/passenger'
import { Dialog } from '@/lib'

/**
 * The given fields are spread last and win over the defaults.
 */
export const flight = (fields: Partial<Flight> = {}): Flight => ({
  airlineCode: 'MU',
  fltNo: '5101',
  departureCity: 'BJS',
  departureCityName: '北京',
  departureAirport: 'PEK',
  departureAirportName: '首都国际机场',
  departureDate: '2026-01-05',
  departureTime: '08:00',
  arrivalCity: 'SHA',
  arrivalCityName: '上海',
  arrivalAirport: 'SHA',
  arrivalAirportName: '虹桥国际机场',
  arrivalDate: '2026-01-05',
  arrivalTime: '10:15',
  cabinType: 'Y',
  ...fields,
})

/**
 * What is not named here, such as the times and the cabin, is taken over from the outbound
 * defaults.
 */
export const back = flight({
  fltNo: '5102',
  departureCity: 'SHA',
  departureCityName: '上海',
  departureAirport: 'SHA',
  departureDate: '2026-01-08',
  arrivalCity: 'BJS',
  arrivalCityName: '北京',
  arrivalAirport: 'PEK',
  arrivalDate: '2026-01-08',
})

/**
 * The solution index is ten times the group index, so group(2) holds solution 20 and the two are
 * easy to tell apart. Without flights the fare gets the default one.
 */
export const group = (
  solutionGroupIndex: number,
  fare: Partial<FlightSolution> = {},
  ...flights: Flight[]
): SolutionGroup => ({
  solutionGroupIndex,
  solutionVOForAppList: [
    {
      solutionIndex: solutionGroupIndex * 10,
      flightSegType: 'OW',
      price: 900,
      cnTax: 50,
      yqTax: 20,
      serviceFee: 10,
      flightVOForAppList: flights.length ? flights : [flight()],
      ...fare,
    },
  ],
})

export const person = (fields: BookingPassenger = {}): BookingPassenger => ({
  parId: 10_001,
  parChnName: '张伟',
  hostName: '张伟',
  mobile: '13800010001',
  userLevel: '1',
  certCardVOAPPs: [{ type: '1', certName: '身份证', certNO: '110105199003070211', defaultCert: true }],
  ...fields,
})
/**
 * Having no parId, such a traveller is listed by name and certificate number in
 * confirmRepeatBooking.
 */
export const stranger = (hostName: string, certNO = '110105197502030311') =>
  person({
    parId: undefined,
    parChnName: hostName,
    hostName,
    certCardVOAPPs: [{ type: '1', certName: '身份证', certNO, defaultCert: true }],
  })

/** The clock stands at 10 o'clock on 3 January 2026. */
export function openBooking(params: FlightParams = {}, ...passengers: BookingPassenger[]) {
  // From here on timers fire when a test advances the clock, as passes() does.
  vi.useFakeTimers({ now: new Date('2026-01-03T10:00+08:00') })
  vi.spyOn(console, 'log').mockImplementation(() => {})
  // Has to come before the first use of a store below, or that would reach the stores of an
  // earlier test.
  setActivePinia(createPinia())
  const host = openHost({ user: 'zhangwei' })
  usePsgStore().COMMIT_SELECT_PSG(passengers.length ? passengers : [person()])
  // The caller's params come last, so even an explicit undefined replaces a default.
  useFlightStore().COMMIT_FLIGHT_PARAMS({
    queryFlightType: '1',
    privateBook: '1',
    depDate: '2026-01-05',
    selSolutionGroupVOList: [group(1)],
    agreeNotice: true,
    ...params,
  })
  return host
}

/** What the user is told and asked, in order; questions are answered with "确定" but for those that begin with `refused`. */
export function listen(refused = '-') {
  // The same array is returned and goes on filling, so a test can call this first and read it
  // after the flow.
  const heard: string[] = []
  const hear = (options: unknown) => {
    const text = options instanceof Object && 'message' in options ? options.message : options
    heard.push(String(text))
    return String(text)
  }
  vi.spyOn(Dialog, 'alert').mockImplementation(async (text) => void hear(text))
  vi.spyOn(Dialog, 'confirm').mockImplementation(async (text) => {
    // Rejects with no reason, which passes() reads as a cancelled flow. An empty `refused` would
    // refuse every question, as any text starts with it.
    if (hear(text).startsWith(refused)) throw undefined
  })
  return heard
}

/** Waits for a flow, whose calls take their time; false when it ended early. */
export async function passes(flow: Promise<unknown>) {
  // Both handlers are attached before the clock moves, so a rejection on the way is already
  // handled.
  const done = flow.then(
    () => true,
    (reason) => {
      // A cancelled question or FlowEnded gives false; a real error is thrown on and fails the
      // test.
      if (reason && !(reason instanceof FlowEnded)) throw reason
      return false
    },
  )
  // Ten seconds of fake time: a flow waiting on a later timer would not settle.
  await vi.advanceTimersByTimeAsync(10_000)
  return done
}
