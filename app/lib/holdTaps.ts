/** The milliseconds within which a second tap counts as the other half of the first. */
export const doubleTapTime = 400

let timer: ReturnType<typeof setTimeout>

/** Covers the screen for a moment, so that the second half of a double tap doesn't land on the page that comes next. */
export function holdTaps() {
  const { classList } = document.documentElement
  classList.add('velmora-taps-held')
  clearTimeout(timer)
  timer = setTimeout(() => classList.remove('velmora-taps-held'), doubleTapTime)
}
