/** A ticket that has been decided on is out of date: no step back or forward may offer its form again. */
import { toRaw } from 'vue'
import { failedWith, isRefusal, mayBeDone, tellSilentRefusal, whenTold } from '@/core/request/failure'
import { withCleanUp } from '@/core/request/serviceApi'
import { beginVisit, stillOnPage } from '@/core/visit'

const decided = new WeakSet<object>()

/** A list or a reload brings a new record, which is not. */
export const isDecided = (record: object) => decided.has(toRaw(record))

/** The refusal that `useSmsCheck` acts on. */
export const wantsSmsCheck = 'YEE_ERROR_108'

/** For a `catch`: the road keeps some codes silent for the pages to act on, and a flow acts on one at most. */
export const tellUnless = (handledCode?: string) => (failure: unknown) => {
  if (handledCode && failedWith(failure, handledCode)) throw failure
  return tellSilentRefusal(failure)
}

/** After a lost answer the page is out of date. Made anew, a list asks the server and a form turns the user back. */
function renewIfMayBeDone(failure: unknown): never {
  if (mayBeDone(failure)) void stillOnPage(whenTold(failure)).finally(beginVisit)
  throw failure
}

interface Options<Answer> {
  /** The code that the flow acts on itself. Any other is told. */
  handles?: string
  /** Of an answer that says no inside a success. */
  isRefused?: (answer: Answer) => boolean
}

/** Sends a decision. Its record counts as decided at once, since the user may leave meanwhile, until the server says no. */
export function decideOn<Answer>(
  record: object,
  send: () => Promise<Answer>,
  { handles, isRefused }: Options<Answer> = {},
) {
  const wasOpen = !isDecided(record)
  const reopen = () => wasOpen && decided.delete(toRaw(record))
  decided.add(toRaw(record))

  return withCleanUp(async () => {
    try {
      const answer = await send()
      if (isRefused?.(answer)) reopen()
      return answer
    } catch (failure) {
      if (isRefusal(failure)) reopen()
      throw failure
    }
  })
    .catch(renewIfMayBeDone)
    .catch(tellUnless(handles))
}
