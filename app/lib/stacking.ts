/** The stacking order of an overlay that is about to show: one above everything in the page, hidden elements too. */
export function nextZIndex(): number {
  const elements = [...document.body.querySelectorAll('*')]
  if (!elements.length) return 2000
  return elements.reduce(
    (top, element) => Math.max(top, Number(getComputedStyle(element).zIndex) + 1 || 1),
    1,
  )
}
