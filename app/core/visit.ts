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

/**
 * What the root page shows: a new `turn` makes it anew. Between two visits there is no page, and when the flow is over
 * none comes by itself.
 */
export const screen = reactive({
  turn: 0,
  hasPage: true,
  isOver: false,
  hasPicture: false,
  /** The page has begun only because the shell shows it again, and a flow may be on its way. */
  isSeenAgain: false,
})

export function endVisit() {
  visit.abort()
  Dialog.closeAll()
  screen.turn++
  screen.hasPage = false
  screen.hasPicture = false
}

/** `hasPicture`: what the page showed stays until the shell has covered it. */
export function endFlow(hasPicture = false) {
  endVisit()
  Object.assign(screen, { isOver: true, hasPicture })
}

export function beginVisit() {
  endVisit()
  visit = new AbortController()
  Object.assign(screen, { hasPage: true, isOver: false, isSeenAgain: false })
  wayOn = undefined
  mayRenew = undefined
}

/** What becomes of a page that may show the time before a decision: it begins anew, unless it has a better way on. */
let wayOn: (() => void) | undefined

export function leaveOutdated() {
  if (wayOn) return wayOn()
  beginVisit()
  renewal = visit
}

let renewal: AbortController | undefined

/** The page has just begun anew for that reason. */
export const isRenewed = () => renewal === visit

/** Of a page in its setup: the way that it takes then. */
export const whenOutdated = (leave: () => void) => void (wayOn = leave)

/** The page shows what is decided elsewhere, and nobody has touched it yet. */
let mayRenew: boolean | undefined
const forbidRenewal = () => (mayRenew = false)
for (const deed of ['pointerdown', 'click', 'keydown', 'input'])
  document.addEventListener(deed, forbidRenewal, true)

export const allowRenewal = () => (mayRenew ??= true)

/** After a decision whose page has gone: the one that was opened meanwhile began too soon. What the user has begun there stays. */
export const renewEarly = () => mayRenew && screen.hasPage && beginVisit()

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

const outcomes = new WeakMap<Promise<unknown>, Promise<unknown>>()

/** Makes a wait, such as for a picture, the map or a timer, stop with its page. Every server call does so by itself. */
export function stillOnPage<T>(wait: Promise<T>): Promise<T> {
  const { signal } = visit
  const onPage = wait.finally(() => signal.aborted && abandon())
  outcomes.set(onPage, wait)
  return onPage
}

/** What a wait that stops with its page comes to, also when the page has gone. It has to be given that wait itself. */
export function outcomeOf<T>(onPage: Promise<T>) {
  const outcome = outcomes.get(onPage)
  if (!outcome) throw new TypeError('This wait stops with no page')
  return outcome as Promise<T>
}

/**
 * A call with what has to follow it either way, such as the change of a record. What stands behind the `await` of both,
 * such as a question or a navigation, runs only on the page.
 */
export const withCleanUp = <T, R>(
  call: Promise<T>,
  whenDone: (answer: T) => R | Promise<R>,
  whenFailed?: (failure: unknown) => never,
) => stillOnPage(outcomeOf(call).then(whenDone, whenFailed))
