import { timeOut } from '@/core/bridge/calls'
import { FlowEnded, type Envelope } from '@/core/flow'
import { useFlightStore } from '@/core/stores/flight'
import { leaveOutdated, renewEarly, stillOnPage, whenSeen } from '@/core/visit'
import { Dialog } from '@/lib/dialog'
import { Toast } from '@/lib/toast'
import { resultOf, type Decision } from './decisions'
import { hasSpoken } from './http'

/** The pages act on these themselves when a load fails with them. Of a decision, its own row says what its flow answers. */
const silentCodes = new Set([
  'BIZ_JOUR_CREATE_CHECKPRICEANDCABIN_FAIL',
  'TMP_B2G_NOT_CHECK_ERROR',
  'ERROR_TOTAL',
  'BIZ_ALIPAY_VELMORAORDERNO_NULL',
  'BIZ_CAR_NONAIR_MSG',
  'BIZ_QUERY_ITINERARY_CONFIG_RESULT_NULL',
  'BIZ_JOUR_CQH_CREATE_ORDER_ERROR',
  'YEE_ERROR_108',
  'YEE_ERROR_901',
  'YEE_ERROR_905',
  'BIZ_TRAIN_LINK_QUERY_NOT_MORE_DATA',
  'BIZ_HOTEL_SOHOTO_SEARCH_MULTIHOTEL_ERROR',
  'WEPAY_AUTHORITY_ACCESS_TOKEN_IS_NULL',
  'BIZ_GPACCOUNT_CONFIG_NOT_EXISTS',
  'BIZ_PURCHASEACCOUNT_BUILDERROR_NEW',
])

/** The flight list acts on these while it offers trains for an approval form that has no flight yet. */
const trainHintCodes = new Set(['BIZ_YEETRAIN_COMMENT_ERROR', 'BIZ_YEETRAIN_NO_QUERY_RESULT'])

const loginEndingCodes = new Set([
  'SESSION_INVALIDATE',
  'BIZ_ACCOUNT_PWD_LAST_3MOTH_USED',
  'COMMON_AUTHORITY_INVALIDATE',
])

/** Whether the server itself has said no, so that asking again does nothing twice. */
export const isRefusal = (failure: unknown): failure is FlowEnded =>
  failure instanceof FlowEnded && hasSpoken(failure.envelope)

export const failedWith = (failure: unknown, ...codes: string[]): failure is FlowEnded =>
  failure instanceof FlowEnded && codes.some((code) => code === failure.envelope.messageCode)

function isSilent(code: string): unknown {
  const { isFromMarlundApvOrder, hasMarlundAirBook } = useFlightStore().flightParams
  return silentCodes.has(code) || (trainHintCodes.has(code) && isFromMarlundApvOrder && !hasMarlundAirBook)
}

async function tell(envelope: Envelope, isAnswered: typeof isSilent) {
  if (typeof envelope !== 'object') throw new TypeError('The answer is no record')
  const { messageCode = '', messageDescription } = envelope
  if (loginEndingCodes.has(messageCode)) {
    await Dialog.alert(messageDescription)
    timeOut()
  } else if (messageDescription && !isAnswered(messageCode)) {
    await Dialog.alert(messageDescription)
  }
}

const tellings = new WeakMap<Envelope, Promise<void>>()

/** Waits until the user has read why the call failed. A dialog that opened sooner would leave that alert behind. */
export const whenTold = async ({ envelope }: FlowEnded) => tellings.get(envelope)

/** Tells the user why a call failed, unless its flow answers the code. */
export function handleMessageCode(envelope: Envelope, isAnswered: typeof isSilent = isSilent) {
  const telling = tell(envelope, isAnswered)
  if (typeof envelope === 'object') tellings.set(envelope, telling)
  telling.catch((error) => {
    if (!(error instanceof FlowEnded)) void Dialog.alert('未知错误')
  })
  return telling
}

/** For a load whose flow doesn't act on the codes that the road keeps silent about, but for `answered`: tells those too. */
export function tellSilentRefusal(failure: unknown, answered?: string): never {
  if (isRefusal(failure)) {
    const { messageCode = '', messageDescription } = failure.envelope
    const isUntold = messageDescription ? isSilent(messageCode) : !loginEndingCodes.has(messageCode)
    if (isUntold && messageCode !== answered) void Dialog.alert(messageDescription || '操作未成功')
  }
  throw failure
}

/**
 * Gives the answer to a decision, or tells the user what came of it and ends the flow. Where nobody knows, the page is out
 * of date once he has read so.
 */
export function conclude<T>({ ...envelope }: Envelope<T>, decision: Decision, visit: AbortSignal) {
  const { kind, text } = resultOf(envelope, decision)
  if (kind === 'done') return (envelope.messageCode === '1' ? envelope.responseObject : {}) as T
  envelope.messageDescription = text
  if (kind === 'unknown') envelope.messageCode = undefined
  if (!visit.aborted) {
    const telling = handleMessageCode(envelope, (code) => decision[2]?.answered?.includes(code))
    if (kind === 'unknown') void stillOnPage(telling).finally(leaveOutdated)
  }
  throw new FlowEnded(text, envelope)
}

/**
 * A user who has left the page still hears what he has decided, and that his login has ended; of a load, nothing. The page
 * that he has gone to may show the time before.
 */
export function tellAfterLeaving(envelope: Envelope, decision?: Decision) {
  if (loginEndingCodes.has(envelope.messageCode ?? '')) return void handleMessageCode(envelope)
  if (!decision) return
  const { kind, text } = resultOf(envelope, decision)
  if (kind !== 'refused') renewEarly()
  whenSeen(() => Toast(text))
}
