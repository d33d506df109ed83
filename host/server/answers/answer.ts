import type { OperationName } from '../../../app/core/request/operations'
import type { User } from '../world/account/users'
import type { World } from '../world/world'

/** Who asks. A session without a user may only sign in. */
export interface Session {
  user?: User
  /** What the session books: "2" private, else business. */
  bookingType?: string
  /** Where the stand-ins for outside sites are. */
  origin?: string
}

/**
 * The server's side of some operations: takes the request's fields and gives the `responseObject`, or throws a
 * `Refusal`. Each function says itself which fields it reads.
 */
export type Answers = Partial<
  Record<OperationName, (fields: never, world: World, session: Required<Session>) => unknown>
>

/** A part of a list as the paged operations answer it. Page -1 is the whole list. */
export function page<T>(
  list: T[],
  { currentPage = 1, numPerPage = 20 }: { currentPage?: number; numPerPage?: number },
) {
  const start = (currentPage - 1) * numPerPage
  return {
    resultList: currentPage < 0 ? list : list.slice(start, start + numPerPage),
    currentPage,
    totalCount: list.length,
    totalPage: Math.ceil(list.length / numPerPage),
  }
}
