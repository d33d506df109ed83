import { timeOut } from '@/core/bridge/calls'
import { FlowEnded, type Envelope } from '@/core/flow'
import { useFlightStore } from '@/core/stores/flight'
import { whenSeen } from '@/core/visit'
import { Dialog } from '@/lib/dialog'
import { Toast } from '@/lib/toast'
import { unknownResult, type Decision } from './decisions'

/** The pages act on these themselves. */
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

/** The road's own codes: the server has not spoken, and may have done what it was asked. */
const unansweredCodes = new Set(['NO_ANSWER', 'HTTP_UNREACHABLE'])

const hasSpoken = ({ messageCode }: Envelope) => Boolean(messageCode && !unansweredCodes.has(messageCode))

/** Whether the server itself has said no, so that asking again does nothing twice. */
export const isRefusal = (failure: unknown): failure is FlowEnded =>
  failure instanceof FlowEnded && hasSpoken(failure.envelope)

/** After a lost answer, or a success without its result, the server may have done it. */
export const mayBeDone = (failure: unknown): failure is FlowEnded =>
  failure instanceof FlowEnded && !hasSpoken(failure.envelope)

export const failedWith = (failure: unknown, ...codes: string[]): failure is FlowEnded =>
  failure instanceof FlowEnded && codes.some((code) => code === failure.envelope.messageCode)

export const withUnknownResult = <T>(envelope: Envelope<T>, decision: Decision): Envelope<T> =>
  hasSpoken(envelope)
    ? envelope
    : { messageCode: envelope.messageCode, messageDescription: unknownResult(decision) }

function isSilent(code: string) {
  const { isFromMarlundApvOrder, hasMarlundAirBook } = useFlightStore().flightParams
  return silentCodes.has(code) || (trainHintCodes.has(code) && isFromMarlundApvOrder && !hasMarlundAirBook)
}

async function tell(envelope: Envelope) {
  if (typeof envelope !== 'object') throw new TypeError('The answer is no record')
  const { messageCode = '', messageDescription } = envelope
  if (loginEndingCodes.has(messageCode)) {
    await Dialog.alert(messageDescription)
    timeOut()
  } else if (messageDescription && !isSilent(messageCode)) {
    await Dialog.alert(messageDescription)
  }
}

const tellings = new WeakMap<Envelope, Promise<void>>()

/** Waits until the user has read why the call failed. A dialog that opened sooner would leave that alert behind. */
export const whenTold = async ({ envelope }: FlowEnded) => tellings.get(envelope)

/** Tells the user why a call failed, unless a page does. */
export function handleMessageCode(envelope: Envelope) {
  const telling = tell(envelope)
  if (typeof envelope === 'object') tellings.set(envelope, telling)
  telling.catch((error) => {
    if (!(error instanceof FlowEnded)) void Dialog.alert('未知错误')
  })
}

/** For a flow that doesn't act on the codes that the road keeps silent about: tells those too, and ends the flow. */
export function tellSilentRefusal(failure: unknown): never {
  if (isRefusal(failure)) {
    const { messageCode = '', messageDescription } = failure.envelope
    const isUntold = messageDescription ? isSilent(messageCode) : !loginEndingCodes.has(messageCode)
    if (isUntold) void Dialog.alert(messageDescription || '操作未成功')
  }
  throw failure
}

function resultText({ messageCode, messageDescription, responseObject }: Envelope, decision: Decision) {
  const [done, seenAt, doneCode] = decision
  const isDone = messageCode === '1' || (doneCode && messageCode === doneCode)
  if (!isDone) return messageDescription || `操作未成功，请到${seenAt}查看`
  if (typeof done === 'string') return done
  return done(messageCode === '1' ? responseObject : {}) ?? unknownResult(decision)
}

/** A user who has left the page still hears what he has decided, and that his login has ended; of a load, nothing. */
export function tellAfterLeaving(envelope: Envelope, decision?: Decision) {
  if (loginEndingCodes.has(envelope.messageCode ?? '')) handleMessageCode(envelope)
  else if (decision) whenSeen(() => Toast(resultText(envelope, decision)))
}
