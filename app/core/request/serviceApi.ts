import { FlowEnded, type Envelope } from '@/core/flow'
import { abandon, allowRenewal, currentUser, currentVisit, stillOnPage } from '@/core/visit'
import { decisionOf, showsDecided, subjectsOf } from './decisions'
import { conclude, handleMessageCode, tellAfterLeaving } from './failure'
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

const notSent = (messageDescription: string) => ({ messageCode: 'NOT_SENT', messageDescription })

function cannotSend({ message }: { message: string }): never {
  const envelope = notSent(message)
  void handleMessageCode(envelope)
  throw new FlowEnded(message, envelope)
}

/** What is just being decided, by the record that it is about. */
const underWay = new Map<string, string>()

/**
 * Whoever has left a decision that is still out can't make another one about the same record beside it. Gives what lets
 * the next one through.
 */
function claim(name: OperationName, fields: unknown) {
  const subjects = subjectsOf(fields)
  const deed = name + JSON.stringify(fields)
  if (subjects.some((subject) => (underWay.get(subject) ?? deed) !== deed))
    cannotSend({ message: '上一次操作仍在处理中，请稍后查看结果' })
  for (const subject of subjects) underWay.set(subject, deed)
  return () => subjects.forEach((subject) => underWay.delete(subject))
}

async function call<T>(name: OperationName, fields: unknown, hideLoading?: boolean) {
  const visit = currentVisit()
  const user = currentUser()
  const decision = decisionOf(name, fields)
  const release = decision && claim(name, fields)
  if (showsDecided.has(name)) allowRenewal()
  const start = Date.now()
  const liftMask = liftMaskWith(visit)
  if (!hideLoading && !visit.aborted) showLoadingIndicator()

  let envelope: Envelope<T> | undefined
  try {
    const request = { url: serviceUrls[name], data: fields }
    envelope = (await ask(request, visit, Boolean(decision)).catch(cannotSend)) as typeof envelope
    await nextBeat(start)
  } finally {
    release?.()
    liftMask()
  }
  // Its page had gone before its turn came.
  if (decision) envelope ??= notSent('上一次操作未发出，请重新操作')
  if (!envelope || user.aborted) return abandon()

  if (visit.aborted) tellAfterLeaving(envelope, decision)
  if (decision) return conclude(envelope, decision, visit)
  if (envelope.messageCode === '1') return envelope.responseObject as T
  if (!visit.aborted) handleMessageCode(envelope)
  throw new FlowEnded(envelope.messageDescription, envelope)
}

export const serviceApi = Object.fromEntries(
  (Object.keys(serviceUrls) as OperationName[]).map((name) => [
    name,
    (fields?: unknown, hideLoading?: boolean) => stillOnPage(call(name, fields, hideLoading)),
  ]),
) as ServiceApi
