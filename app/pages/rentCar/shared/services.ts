/** The six car services, and what the pages of the flow read from their address. */
import type { RouteLocationNormalizedLoaded } from 'vue-router'
import { usePsgStore, type Need } from '@/core'
import type { CarType } from '@/core/records/car'

export type End = 'departure' | 'arrive'

interface CarService {
  /** The points that the user chooses; a charter has no end. */
  ends: End[]
  /** The one of them that is an airport. */
  airport?: End
  /** How far ahead it can be booked. Without it the car comes now. */
  monthsAhead?: number
  isCharter?: true
}

/** In the order of their tabs. */
export const carServices: Record<CarType, CarService> = {
  JJ: { ends: ['departure', 'arrive'], airport: 'departure', monthsAhead: 12 },
  SJ: { ends: ['departure', 'arrive'], airport: 'arrive', monthsAhead: 12 },
  JS: { ends: ['departure', 'arrive'] },
  YY: { ends: ['departure', 'arrive'], monthsAhead: 6 },
  BR: { ends: ['departure'], monthsAhead: 6, isCharter: true },
  ZR: { ends: ['departure'], monthsAhead: 6, isCharter: true },
}

export const carTypes = Object.keys(carServices) as CarType[]

/** An address can hold anything; what is none of the types stands for a pick-up. */
export const toCarType = (value: unknown, among = carTypes) => among.find((type) => type === value) ?? 'JJ'

export const serviceTypeOf = ({ query }: RouteLocationNormalizedLoaded) => toCarType(query.serviceType)

/** For the pages behind the service page. After a reload the travellers are gone, and the form with them. */
export const needsCarForm: Need = {
  isMet: () => usePsgStore().selectPsg.length,
  chosenAt: { name: 'RentCarList' },
}
