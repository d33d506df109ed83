import { computed, ref } from 'vue'
import { sstPhone } from '@/data'

/** A phone field that shows a known number masked. Until the user types, it stands for that number. */
export function useMaskedPhone(known?: string | null) {
  const typed = ref<string>()
  return {
    text: computed({
      get: () => typed.value ?? sstPhone(known ?? ''),
      set: (text) => (typed.value = text.replace(/\D/g, '')),
    }),
    isEdited: computed(() => typed.value !== undefined),
    number: computed(() => typed.value ?? known ?? ''),
  }
}
