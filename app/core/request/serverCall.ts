import { serviceApi } from './serviceApi'
import type { OperationName } from './operations'

interface Options<Answer, Result> {
  /** Turns the answer into what the callers read. */
  shape?: (answer: Answer) => Result | Promise<Result>
}

/**
 * One row of a service module: the call of a server operation whose fields travel as `requestObject`. A `quiet` row
 * lets its caller keep the loading mask away.
 */
export function serverCall<Fields = unknown, Answer = unknown, Result = Answer>(
  operation: OperationName,
  options: Options<Answer, Result> & { quiet: true },
): (fields: Fields, hideLoading?: boolean) => Promise<Result>
export function serverCall<Fields = unknown, Answer = unknown, Result = Answer>(
  operation: OperationName,
  options?: Options<Answer, Result>,
): (fields: Fields) => Promise<Result>
export function serverCall<Answer>(
  operation: OperationName,
  { quiet, shape }: Options<Answer, unknown> & { quiet?: true } = {},
) {
  return async (fields: unknown, hideLoading?: boolean) => {
    const answer = await serviceApi[operation]<Answer>({ requestObject: fields }, quiet && hideLoading)
    return shape ? shape(answer) : answer
  }
}
