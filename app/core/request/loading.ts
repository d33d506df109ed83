import { Indicator } from '@/lib/indicator'

let shown = false
let hiding: ReturnType<typeof setTimeout> | undefined

export function showLoadingIndicator() {
  clearTimeout(hiding)
  if (shown) return
  shown = true
  Indicator.show()
}

/** Waits a moment, so that calls in a row keep the mask up without a flicker. */
export function hideLoadingIndicator() {
  clearTimeout(hiding)
  hiding = setTimeout(() => {
    shown = false
    Indicator.close()
  }, 200)
}

/** The mask goes when `owner` is over, or sooner by the function that this gives. */
export function liftMaskWith(owner: AbortSignal) {
  const lift = () => hideLoadingIndicator()
  owner.addEventListener('abort', lift)
  return () => {
    owner.removeEventListener('abort', lift)
    if (!owner.aborted) lift()
  }
}
