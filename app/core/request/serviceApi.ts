import { FlowEnded, type Envelope } from '@/core/flow'
import { abandon, currentUser, currentVisit, stillOnPage } from '@/core/visit'
import { Dialog } from '@/lib/dialog'
import { decisionOf } from './decisions'
import { handleMessageCode, tellAfterLeaving, withUnknownResult } from './failure'
import { liftMaskWith, showLoadingIndicator } from './loading'
import { serviceUrls, type OperationName } from './operations'
import { ask } from './questions'

/**
 * Resolves with the answer's `responseObject`; rejects with a `FlowEnded` that carries the failed envelope, after the
 * user has been told. When its page has gone meanwhile it does neither. `hideLoading` keeps the loading mask away.
 */
export type ServiceCall = <T = unknown>(fields?: unknown, hideLoading?: boolean) => Promise<T>

export type ServiceApi = Record<OperationName, ServiceCall>

/** A call takes its answer at a multiple of this, in milliseconds, never sooner. */
const beat = 700

const nextBeat = (start: number) =>
  new Promise((resolve) => setTimeout(resolve, beat - ((Date.now() - start) % beat)))

function cannotSend({ message }: Error): never {
  void Dialog.alert(message)
  throw new FlowEnded(message)
}

let isBeyondPage = false

/**
 * For the few calls whose answer is of use after their page has gone, though never to another user. It holds for those
 * that `send` begins before its first `await`.
 */
export function beyondPage<T>(send: () => T) {
  const before = isBeyondPage
  isBeyondPage = true
  try {
    return send()
  } finally {
    isBeyondPage = before
  }
}

/**
 * A deciding call with its clean-up: `send` runs to its end even when the page has gone. What stands behind the `await`,
 * such as a question or a navigation, runs only on the page.
 */
export const withCleanUp = <T>(send: () => Promise<T>) => stillOnPage(beyondPage(send))

/** The answers that deciding calls wait for, each with its user. */
const undecided = new Map<Promise<unknown>, AbortSignal>()

/** For the load of a page that could offer again what the page before it has sent, and the server is still at. */
export function whenDecided() {
  const own = [...undecided].filter(([, user]) => !user.aborted)
  return stillOnPage(Promise.allSettled(own.map(([answer]) => answer)))
}

async function call<T>(name: OperationName, fields: unknown, hideLoading?: boolean) {
  const visit = currentVisit()
  const user = currentUser()
  const decision = decisionOf(name, fields)
  const listener = isBeyondPage ? user : visit
  const start = Date.now()
  // The mask of a load goes with its page; that of a deciding call stays until its user is told the result.
  const liftMask = liftMaskWith(decision ? user : visit)
  if (!hideLoading && !visit.aborted) showLoadingIndicator()

  let envelope: Envelope<T> | undefined
  try {
    const request = { url: serviceUrls[name], data: fields }
    const answer = ask(request, decision ? visit : listener, Boolean(decision))
    if (decision) undecided.set(answer, user)
    envelope = (await answer.finally(() => undecided.delete(answer)).catch(cannotSend)) as typeof envelope
    await nextBeat(start)
  } finally {
    liftMask()
  }
  if (!envelope) return abandon()

  if (decision) envelope = withUnknownResult(envelope, decision)
  if (visit.aborted && !user.aborted) tellAfterLeaving(envelope, decision)
  if (listener.aborted) return abandon()
  if (envelope.messageCode === '1') return envelope.responseObject as T
  if (!visit.aborted) handleMessageCode(envelope)
  throw new FlowEnded(envelope.messageDescription, envelope)
}

export const serviceApi = Object.fromEntries(
  (Object.keys(serviceUrls) as OperationName[]).map((name) => [
    name,
    (fields?: unknown, hideLoading?: boolean) => call(name, fields, hideLoading),
  ]),
) as ServiceApi
