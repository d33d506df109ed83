import { h, ref } from 'vue'
import { mountOnBody } from '../mountOnBody'
import { nextZIndex } from '../stacking'
import IndicatorMask from './IndicatorMask.vue'

const visible = ref(false)
const zIndex = ref(0)

/** Put on the page by the first `show`, since many first pages load nothing. */
let isMounted = false

/** The one loading mask over the page. It keeps no count: one `close` hides it, whoever showed it. */
export const Indicator = {
  show() {
    if (visible.value) return
    if (!isMounted)
      mountOnBody({ render: () => h(IndicatorMask, { visible: visible.value, zIndex: zIndex.value }) })
    isMounted = true
    visible.value = true
    zIndex.value = nextZIndex()
  },
  close() {
    visible.value = false
  },
}
