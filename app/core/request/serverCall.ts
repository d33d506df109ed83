/** The rows of the service modules. A success may have no content, so each row says what kind of answer it has. */
import { FlowEnded, stopWithAlert } from '@/core/flow'
import { withoutNulls, type WithNulls } from '@/core/records/nulls'
import type { Page, Paged } from '@/core/records/paged'
import { currentVisit, withCleanUp } from '@/core/visit'
import type { OperationName } from './operations'
import { serviceApi } from './serviceApi'

const isMissing = (answer: unknown) =>
  !answer ||
  (typeof answer === 'object' &&
    !Array.isArray(answer) &&
    Object.values(answer).every((field) => field === null))

/** Without an answer, or with a record that has nothing in it, the user is told and the flow ends. */
export const required = async <T>(
  answer: T | null | undefined,
  whenMissing = '服务器没有返回数据，请稍后重试',
): Promise<T> => (isMissing(answer) ? stopWithAlert(whenMissing) : answer!)

const toList = (answer: unknown): unknown[] => (Array.isArray(answer) ? answer : [])

/** No page follows one without a list. */
function toPage(answer: unknown): Page<unknown> {
  const { resultList, totalPage } = (answer ?? {}) as WithNulls<Paged<unknown>>
  return { resultList: toList(resultList), totalPage: (resultList && totalPage) ?? 0 }
}

interface Results<T> {
  nothing: undefined
  maybe: T | undefined
  list: T[]
  page: Page<T>
  required: T
  record: T
}
type Kind = keyof Results<unknown>

interface Options {
  /** Lets the caller keep the loading mask away. */
  quiet?: true
  /** For records that go back to the server or the shell, and lists in which the position counts. */
  keepNulls?: true
  /** What the user is told when a required answer is missing. */
  whenMissing?: string
}

// A null that came from the server goes back to it.
type Call<Fields, Result> = (fields: WithNulls<Fields>) => Promise<Result>
type QuietCall<Fields, Result> = (fields: WithNulls<Fields>, hideLoading?: boolean) => Promise<Result>

/** Makes the call of an operation whose fields travel as `requestObject`. */
interface Row<K extends Kind> {
  <Fields, T = never>(
    operation: OperationName,
    options: Options & { quiet: true; keepNulls: true },
  ): QuietCall<Fields, Results<WithNulls<T>>[K]>
  <Fields, T = never>(
    operation: OperationName,
    options: Options & { keepNulls: true },
  ): Call<Fields, Results<WithNulls<T>>[K]>
  <Fields, T = never>(
    operation: OperationName,
    options: Options & { quiet: true },
  ): QuietCall<Fields, Results<T>[K]>
  <Fields, T = never>(operation: OperationName, options?: Options): Call<Fields, Results<T>[K]>
}

function row<K extends Kind>(read: (answer: unknown, whenMissing?: string) => unknown) {
  return ((operation: OperationName, { quiet, keepNulls, whenMissing }: Options = {}) =>
    (fields: unknown, hideLoading?: boolean) => {
      const visit = currentVisit()
      return withCleanUp(serviceApi[operation]({ requestObject: fields }, quiet && hideLoading), (answer) => {
        // No alert over another page: the road has told what there was to tell.
        if (visit.aborted && read === required && isMissing(answer)) throw new FlowEnded()
        return read(keepNulls ? answer : withoutNulls(answer), whenMissing)
      })
    }) as Row<K>
}

/** Nothing of the answer is read. */
export const voidCall = row<'nothing'>(() => undefined)
/** The answer may be missing, and the caller decides what that means. */
export const maybeCall = row<'maybe'>((answer) => answer ?? undefined)
/** A list of `T`, empty when it is missing. */
export const listCall = row<'list'>(toList)
/** A page of `T`, whose `resultList` is always there. */
export const pageCall = row<'page'>(toPage)
/** A record, number or address without which the flow can't go on. */
export const requiredCall = row<'required'>(required)
/** The same for a record that says something even when it has nothing in it. */
export const recordCall = row<'record'>((answer, whenMissing) => answer ?? required(undefined, whenMissing))
