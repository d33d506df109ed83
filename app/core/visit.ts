/**
 * A visit is one stay of a page on the screen. What the page has begun belongs to it, and stops with it. Visit and user
 * are signals that abort when they are over.
 */
import { reactive, watch } from 'vue'
import { Dialog } from '@/lib/dialog'

let visit = new AbortController()
let user = new AbortController()

export const currentVisit = () => visit.signal
export const currentUser = () => user.signal

/** What the root page shows: a new `turn` makes it anew, and between two visits there is no page. */
export const screen = reactive({ turn: 0, hasPage: true })

export function endVisit() {
  visit.abort()
  Dialog.closeAll()
  screen.turn++
  screen.hasPage = false
}

export function beginVisit() {
  endVisit()
  visit = new AbortController()
  screen.hasPage = true
}

/** No answer that is still out is meant for whoever comes next. */
export function endUser() {
  user.abort()
  user = new AbortController()
}

/** Between two flows the shell's own screen hides the pages: what the user has to see waits for his next page. */
export function whenSeen(show: () => void) {
  if (screen.hasPage) return show()
  const stop = watch(() => screen.hasPage, show, { once: true })
  user.signal.addEventListener('abort', stop)
}

/**
 * Where a flow stops whose page has gone. It doesn't reject: a `catch` that goes on without an optional answer would
 * carry the flow over to the next page. Nothing stays locked, since the buttons have gone with their page.
 */
export const abandon = () => new Promise<never>(() => {})

/** Makes a wait that is no server call, such as for a picture, the map or a timer, stop with its page as those do. */
export function stillOnPage<T>(wait: Promise<T>): Promise<T> {
  const { signal } = visit
  return wait.finally(() => signal.aborted && abandon())
}
