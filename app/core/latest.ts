import { onScopeDispose } from 'vue'

/**
 * For questions whose answers may come after the next one was asked, or after the page was left. Each call begins a
 * turn and gives the test of whether that turn still counts.
 */
export function useLatest() {
  let latest = 0
  let isOver = false
  onScopeDispose(() => (isOver = true), true)

  return function beginTurn() {
    const own = ++latest
    return () => own === latest && !isOver
  }
}
