import { serviceApi } from './serviceApi'
import type { OperationName } from './operations'

interface Options<Answer, Result> {
  /** The caller may keep the loading mask away with the second argument. */
  quiet?: boolean
  /** Turns the answer into what the callers read. */
  shape?: (answer: Answer) => Result
}

/** One row of a service module: the call of a server operation whose fields travel as `requestObject`. */
export function serverCall<Fields = unknown, Answer = unknown, Result = Answer>(
  operation: OperationName,
  { quiet, shape }: Options<Answer, Result> = {},
) {
  return async (fields: Fields, hideLoading?: boolean): Promise<Result> => {
    const answer = await serviceApi[operation]<Answer>({ requestObject: fields }, quiet && hideLoading)
    return shape ? shape(answer) : (answer as unknown as Result)
  }
}
