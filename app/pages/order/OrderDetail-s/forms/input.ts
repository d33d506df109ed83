import { ref } from 'vue'
import { router, useLoginStore } from '@/core'
import type { Approver } from '@/core/records/person'
import { blankFields } from '@/services/rules/order/customFields'
import { keptForReturn } from '@/widgets/common/keptForReturn'

const keptForJourney = <Held>(create: () => Held) =>
  keptForReturn(['OrderDetail-s'], () => [router.currentRoute.value.fullPath], create)

/** What the traveller types into a form of this journey. */
export const { use: useInput } = keptForJourney(() => ({
  purpose: ref(''),
  typedPurpose: ref(''),
  description: ref(''),
  customFields: ref(blankFields(useLoginStore().userVO.corpPrefConfig?.customFields)),
}))

/** What he chooses beside it for an approval. */
export const { use: useApproval } = keptForJourney(() => ({
  approvers: ref<Approver[]>([]),
  submitsByItself: ref(true),
}))
