import { defineStore } from 'pinia'
import type { CostCenterForm } from '@/core/records/travelPlan'

/** What is chosen so far, for departments and for projects. */
export interface CostCenterForms {
  form_item: CostCenterForm
  form_proj: CostCenterForm
}

/** The choice of a cost centre that is under way; null when none is. */
export const useCostCenterStore = defineStore('useCostCenterStore', {
  state: () => ({ costCenter: null as CostCenterForms | null }),
  actions: {
    COMMIT_COSTCENTER(forms: CostCenterForms | null) {
      this.costCenter = forms
    },
  },
})
