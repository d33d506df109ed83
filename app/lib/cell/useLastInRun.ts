import { nextTick, onMounted, ref, type Ref } from 'vue'

/** Whether a row ends its run and so has no line under it. Decided once: rows that come later don't change it. */
export function useLastInRun(row: Ref<HTMLElement | null>, isAlike: (className: string) => boolean) {
  const isLast = ref(false)
  onMounted(async () => {
    await nextTick()
    const next = row.value?.nextElementSibling
    isLast.value = !next || !isAlike(next.getAttribute('class') ?? '')
  })
  return isLast
}
