import { defineStore } from 'pinia'
import type { FlightParams } from '@/core/records/flight'
import { fieldAccess } from './fieldAccess'

type Choice = Record<string, unknown>

const state = () => ({
  flightParams: {} as FlightParams,
  /** The search that a travel order asks for. */
  queryFlightParamsTemp: {} as Choice,
  recommendFlightInfo: {} as Choice,

  // What the pages of a flight change hand each other:
  cabinToCabin: {} as Choice,
  cabinToList: {} as Choice,
  cabinToCheckParams: {} as Choice,
  flightListToCabin: {} as Choice,
  flightListRtToCabin: {} as Choice,
  reasonDic: {} as Choice,
  insureFlagArray: [] as unknown[],
  contactInfo: {} as Choice,
  isQueryPrivate: false,
  isPwd3MonthUsed: false,
})

const { getters, actions } = fieldAccess(state)

export const useFlightStore = defineStore('useFlightStore', {
  state,
  getters,
  actions: {
    ...actions,
    COMMIT_FLIGHT_PARAMS(params: FlightParams) {
      this.flightParams = params
    },
    updategCabinToCheckParams: actions.updateCabinToCheckParams,
  },
})
