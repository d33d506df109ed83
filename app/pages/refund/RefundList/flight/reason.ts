/** What the user has confirmed in the sheet of types and reasons. */
export interface Reason {
  isVoluntary: boolean
  /** Why it is not voluntary. */
  tktrfdRemark: string
  applyBCDesc: string
}

export const typeText = (isVoluntary: boolean) => (isVoluntary ? '自愿退票' : '非自愿退票（需航司审核）')

export const reasonWithExplanation = (reason: {
  tktrfdRemark?: string | null
  applyBCDesc?: string | null
}) => [reason.tktrfdRemark, reason.applyBCDesc].filter(Boolean).join('：')
