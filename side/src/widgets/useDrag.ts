import { useEventListener } from '@vueuse/core'
import type { Ref } from 'vue'

interface Drag {
  /** A drag that begins across this axis is left to the page. */
  axis: 'x' | 'y'
  /** Gets the way since the last move, and says whether it took it. What it leaves, the browser scrolls. */
  move(step: number): boolean
  end(): void
}

/** Less than this is the trembling of a tap. */
const slack = 4

/**
 * Follows a finger or the mouse over an element. It listens to touches, since pointer events end as soon as the browser
 * scrolls, and a pull begins where the scrolling stops.
 */
export function useDrag(area: Readonly<Ref<HTMLElement | null>>, { axis, move, end }: Drag) {
  let last: { x: number; y: number } | undefined
  let isDragging = false

  function begin({ clientX: x, clientY: y }: Touch | MouseEvent) {
    last = { x, y }
    isDragging = false
  }

  function follow({ clientX: x, clientY: y }: Touch | MouseEvent, event: Event) {
    if (!last) return
    const way = { x: x - last.x, y: y - last.y }
    if (!isDragging) {
      if (Math.hypot(way.x, way.y) < slack) return
      isDragging = Math.abs(way[axis]) > Math.abs(way[axis === 'x' ? 'y' : 'x'])
    }
    last = isDragging ? { x, y } : undefined
    if (isDragging && move(way[axis]) && event.cancelable) event.preventDefault()
  }

  function release() {
    if (last && isDragging) end()
    last = undefined
  }

  /** The mouse clicks what it lets go of. */
  function swallowClick(event: MouseEvent) {
    if (isDragging && event.detail > 0) event.stopPropagation()
  }

  useEventListener(area, 'touchstart', (event) => begin(event.touches[0]), { passive: true })
  useEventListener(area, 'touchmove', (event) => follow(event.touches[0], event), { passive: false })
  useEventListener(area, ['touchend', 'touchcancel'], release)
  useEventListener(area, 'mousedown', begin)
  useEventListener('mousemove', (event) => follow(event, event))
  useEventListener('mouseup', release)
  useEventListener(area, 'click', swallowClick, { capture: true })
}
