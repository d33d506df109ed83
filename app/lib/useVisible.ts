import { ref, watch } from 'vue'

interface SheetEmits {
  (event: 'update:show', show: boolean): void
  (event: 'close'): void
}

/**
 * A sheet's own view of the page's `show`: it follows the page, and may close ahead of it. `close` follows every change,
 * openings too. `tellOpening` also reports the opening back to the page.
 */
export function useVisible(show: () => boolean, emit: SheetEmits, tellOpening = false) {
  const visible = ref(show())
  watch(show, (value) => (visible.value = value))
  watch(visible, (value) => {
    if (!value || tellOpening) emit('update:show', value)
    emit('close')
  })
  return visible
}
