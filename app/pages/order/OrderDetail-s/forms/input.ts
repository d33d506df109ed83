import { ref } from 'vue'
import { router, useLoginStore } from '@/core'
import { blankFields } from '@/services/rules/order/customFields'
import { keptForReturn } from '@/widgets/common/keptForReturn'

/** What the traveller types into a form of this journey. */
export const { use: useInput } = keptForReturn(
  ['OrderDetail-s'],
  () => [router.currentRoute.value.fullPath, useLoginStore().userVO.userId],
  () => ({
    purpose: ref(''),
    typedPurpose: ref(''),
    description: ref(''),
    customFields: ref(blankFields(useLoginStore().userVO.corpPrefConfig?.customFields)),
  }),
)
