import { defineStore } from 'pinia'
import type { IntlPassenger } from '@/core/records/intlPassenger'

/** Records that the shell hands over for a page. */
export const useHybridToH5Store = defineStore('useHybridToH5Store', {
  state: () => ({
    /** The traveller to edit in the international passenger form. */
    interModifyPsgInfo: {} as IntlPassenger,
  }),
  actions: {
    COMMIT_INTER_MODIFY_PSG(passenger: IntlPassenger) {
      this.interModifyPsgInfo = passenger
    },
  },
})
