import { defineStore } from 'pinia'
import type { BookingPassenger } from '@/core/records/passenger'

/** Records that the shell hands over for a page. */
export const useHybridToH5Store = defineStore('useHybridToH5Store', {
  state: () => ({
    /** The traveller to edit in the international passenger form. */
    interModifyPsgInfo: {} as BookingPassenger,
  }),
  actions: {
    COMMIT_INTER_MODIFY_PSG(passenger: BookingPassenger) {
      this.interModifyPsgInfo = passenger
    },
  },
})
