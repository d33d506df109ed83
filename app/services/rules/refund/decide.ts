/** A ticket that has been decided on is out of date: no step back or forward may offer its form again. */
import { toRaw } from 'vue'
import { withCleanUp } from '@/core'
import { isRefusal } from '@/core/request/failure'

const decided = new WeakSet<object>()

/** A list or a reload brings a new record, which is not. */
export const isDecided = (record: object) => decided.has(toRaw(record))

/**
 * Marks the record of a decision that has just been sent, since the user may leave meanwhile, until the server says no.
 * `isRefused` tells an answer that says no inside a success.
 */
export function decideOn<Answer>(
  record: object,
  call: Promise<Answer>,
  isRefused: (answer: Answer) => boolean = () => false,
) {
  const wasOpen = !isDecided(record)
  const reopen = () => wasOpen && decided.delete(toRaw(record))
  decided.add(toRaw(record))

  return withCleanUp(
    call,
    (answer) => {
      if (isRefused(answer)) reopen()
      return answer
    },
    (failure) => {
      if (isRefusal(failure)) reopen()
      throw failure
    },
  )
}
