/** Lets Enter and the space bar press an element that isn't a native button. Keys of elements inside it don't count. */
export function pressByKey(event: KeyboardEvent) {
  if (event.target !== event.currentTarget || !['Enter', ' '].includes(event.key)) return
  event.preventDefault()
  ;(event.currentTarget as HTMLElement).click()
}

/** The attributes that make an element a button for the keyboard and for screen readers. */
export const buttonLike = { role: 'button', tabindex: 0, onKeydown: pressByKey }
