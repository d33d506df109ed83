import { onBeforeMount, ref } from 'vue'
import { readSecureCache, stillOnPage, writeSecureCache } from '@/core'
import { queryEventForUi } from '@/services/home'

/** Whether the home pages are drawn in grey today. The server is asked once a minute at most. */
export function useGreyMode() {
  const isGrey = ref(false)
  onBeforeMount(async () => {
    const kept = await stillOnPage(readSecureCache<boolean>('isGray'))
    isGrey.value = kept ?? (await queryEventForUi())?.eventType === '1'
    if (kept === null) await writeSecureCache('isGray', isGrey.value, 60)
  })
  return isGrey
}
