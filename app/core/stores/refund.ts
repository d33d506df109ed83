import { defineStore } from 'pinia'
import type {
  ChangeSearch,
  NewTicket,
  OrderContext,
  SavedSearch,
  Ticket,
  TicketToChange,
  TrainOrder,
  TrainPassenger,
} from '@/core/records/ticket'
import type { TrainChange } from '@/core/records/train'
import { fieldAccess } from './fieldAccess'

const state = () => ({
  /** What the refund and the change search were left with. */
  refundList: {} as SavedSearch,
  alertList: {} as SavedSearch,
  fromOrderDetail: {} as OrderContext,

  refundTicketVO: {} as Ticket,
  refundTrainItemVO: {} as TrainOrder,
  /** An empty record stands for the whole order. */
  refundPassengerVO: {} as TrainPassenger,

  /** A train change as the shell or the page for its reason hands it over. */
  alertJourneyVO: {} as TrainChange,
  alertTrainItemVO: {} as TrainOrder,
  alertPassengerVO: [] as TrainPassenger[],
  alertInfoVO: { reason: '', mobile: '' } as { reason?: string; mobile?: string },

  /** The flight ticket that is being changed, and how the change list handed it over. */
  alertBctktVO: {} as TicketToChange,
  alertTicketVOCopy: {} as TicketToChange,
  alertFlightParams: {} as ChangeSearch,
  newTktVO: null as NewTicket | null,
  /** The place in the history of the list that handed the ticket over. */
  alertListPosition: 0,
})

/** The refund or change in progress. */
export const useRefundStore = defineStore('useRefundStore', { state, ...fieldAccess(state) })
