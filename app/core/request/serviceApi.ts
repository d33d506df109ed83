import { FlowEnded, type Envelope } from '@/core/flow'
import { Dialog } from '@/lib/dialog'
import { handleMessageCode } from './failure'
import { hideLoadingIndicator, showLoadingIndicator } from './loading'
import { serviceUrls, type OperationName } from './operations'
import { ask } from './questions'

/**
 * Resolves with the answer's `responseObject`; rejects with a `FlowEnded` that carries the failed envelope, after the
 * user has been told. `hideLoading` keeps the loading mask away.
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

async function call<T>(name: OperationName, fields: unknown, hideLoading?: boolean) {
  if (!hideLoading) showLoadingIndicator()
  const start = Date.now()
  try {
    const envelope = (await ask({ url: serviceUrls[name], data: fields }).catch(cannotSend)) as Envelope<T>
    await nextBeat(start)
    if (envelope.messageCode === '1') return envelope.responseObject as T
    handleMessageCode(envelope)
    throw new FlowEnded(envelope.messageDescription, envelope)
  } finally {
    hideLoadingIndicator()
  }
}

export const serviceApi = Object.fromEntries(
  (Object.keys(serviceUrls) as OperationName[]).map((name) => [
    name,
    (fields?: unknown, hideLoading?: boolean) => call(name, fields, hideLoading),
  ]),
) as ServiceApi
