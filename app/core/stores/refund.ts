import { defineStore } from 'pinia'
import type { TrainChange, TrainItem, TrainItemPassenger } from '@/core/records/train'
import { fieldAccess } from './fieldAccess'

type ServerRecord = Record<string, unknown>

const state = () => ({
  /** What the refund and the change search were left with. */
  refundList: [] as unknown,
  alertList: [] as unknown,
  /** The order detail that a refund or change list was opened from. */
  fromOrderDetail: {} as ServerRecord,

  refundTicketVO: {} as ServerRecord,
  refundTrainItemVO: {} as TrainItem,
  refundPassengerVO: {} as TrainItemPassenger,

  /** A train change as the shell or the page for its reason hands it over. */
  alertJourneyVO: {} as TrainChange,
  alertTrainItemVO: {} as TrainItem,
  alertPassengerVO: [] as TrainItemPassenger[],
  alertInfoVO: { reason: '', mobile: '' },

  /** The flight ticket that is being changed, and how the change list handed it over. */
  alertBctktVO: {} as ServerRecord,
  alertTicketVOCopy: {} as ServerRecord,
  alertFlightParams: {} as ServerRecord,
  newTktVO: null as ServerRecord | null,
})

/** The refund or change in progress. */
export const useRefundStore = defineStore('useRefundStore', { state, ...fieldAccess(state) })
