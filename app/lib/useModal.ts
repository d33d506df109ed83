import { nextTick, onBeforeUnmount, watch, type Ref } from 'vue'

const tabStops = 'a[href], button, input, select, textarea, [tabindex="0"]'

const markKeyboard = () => document.documentElement.classList.add('velmora-has-keyboard')
addEventListener('keydown', markKeyboard, { capture: true, once: true })

/**
 * Makes an overlay modal to the keyboard: focus goes in when it opens (to its `data-focus` element, else to the panel),
 * stays in, and returns where it came from. Escape calls `cancel`. The returned handler belongs on the panel's keydown.
 */
export function useModal(
  panel: Readonly<Ref<HTMLElement | null>>,
  isOpen: () => boolean,
  cancel?: () => void,
) {
  let before: HTMLElement | null = null

  function enter() {
    before = document.activeElement as HTMLElement | null
    const first = panel.value?.querySelector<HTMLElement>('[data-focus]') ?? panel.value
    first?.focus({ preventScroll: true })
  }

  function leave() {
    const { activeElement, body } = document
    // A tap on the mask gives the focus to the body. Whoever else has taken it, such as a dialog above, keeps it.
    if (activeElement === body || panel.value?.contains(activeElement)) before?.focus({ preventScroll: true })
    before = null
  }

  watch(isOpen, (open) => open && void nextTick(enter), { immediate: true })
  watch(isOpen, (open) => open || leave(), { flush: 'sync' })
  onBeforeUnmount(leave)

  function keepTab(event: KeyboardEvent) {
    const stops = [...panel.value!.querySelectorAll<HTMLElement>(tabStops)].filter(
      (stop) => stop.tabIndex >= 0 && !stop.matches(':disabled') && stop.getClientRects().length,
    )
    const [first, last] = [stops[0], stops[stops.length - 1]]
    const [edge, next] = event.shiftKey ? [first, last] : [last, first]
    if (document.activeElement !== edge && document.activeElement !== panel.value) return
    event.preventDefault()
    next?.focus()
  }

  return (event: KeyboardEvent) => {
    if (event.key === 'Tab') keepTab(event)
    else if (event.key !== 'Escape' || event.isComposing || !cancel) return
    else cancel()
    event.stopPropagation()
  }
}
