import type { Envelope } from '../../app/core/flow'
import { serviceUrls, type OperationName } from '../../app/core/request/operations'
import { answers } from './answers'
import type { Answers, Session } from './answers/answer'
import { storedFiles } from './world/files'
import { findJourney } from './world/order/journeys'
import { settlePayment } from './world/order/payments'
import { Refusal } from './refusal'
import { heldWishes, wishes, type Wish } from './wishes'
import { createWorld } from './world'

/** What may go wrong with an operation, as a person or a test wishes it. */
export interface Trouble {
  /** Milliseconds to wait before the answer. */
  slow?: number
  /** Answers with this failure code… */
  code?: string
  /** …and this text. */
  text?: string
  /** Never answers. */
  silent?: boolean
  /** Answers with a success that has no content. */
  empty?: boolean
}

export interface ServerRequest {
  url: string
  data?: { requestObject?: unknown }
}

/** Operations that need no signed-in user. */
const open: OperationName[] = [
  'login',
  'SSOlogin',
  'generateToken',
  'checkSSOUrl',
  'authorizedUser',
  'applyFeishuToken',
  'sendLoginMsgCode',
  'checkwxLoginCode',
  'wxUserLogin',
  'wxRegisterBinding',
  'saveException',
  'queryException',
  'queryCorpPrefWhenMsgApv',
  'queryJourDetailWithApvHisByNoSms',
  'queryApverListSms',
  'queryApvRuleByIdSms',
  'approvalPassSms',
  'approvalRejectSms',
]

const trim = (path: string) => path.replace(/^\/+/, '')

const operationOf = (path: string) =>
  (Object.keys(serviceUrls) as OperationName[]).find((name) => trim(serviceUrls[name]) === trim(path))

/** What is left of a value after the way over the wire. */
const overTheWire = <T>(value: T): T => JSON.parse(JSON.stringify(value))

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

export type Server = ReturnType<typeof createServer>

/** The server behind the pages: one world in memory, and an envelope for every request. */
export function createServer() {
  const troubles: Partial<Record<OperationName, Trouble>> = {}

  const server = {
    world: createWorld(),
    /** A test may put answers of its own here; they go before those of the areas. */
    answers: Object.create(answers) as Answers,
    /** Every request so far, the oldest first. */
    requests: [] as ServerRequest[],
    /** Makes an operation slow, failing, silent or empty; without a trouble it works again. */
    trouble(operation: OperationName, trouble?: Trouble) {
      troubles[operation] = trouble
    },
    /** Changes the world as `wishes.ts` says. */
    wish: (name: Wish): void => wishes[name].grant(server.world),
    /** The wishes and troubles that hold. */
    state: () => ({ wishes: heldWishes(server.world), troubles }),
    /** The payer has paid at Alipay or on a payment platform. */
    paid: (journeyNo: number | string) => settlePayment(server.world, findJourney(server.world, journeyNo)),
    /** The Base64 of a picture that the pages have uploaded. */
    uploaded: (path: string) => storedFiles(server.world).get(path),
    async answer(request: ServerRequest, session: Session): Promise<Envelope> {
      const sent = overTheWire(request)
      server.requests.push(sent)
      const operation = operationOf(sent.url)
      const { slow, code, text, silent, empty } = (operation && troubles[operation]) ?? {}
      if (silent) await new Promise(() => {})
      if (slow) await wait(slow)
      if (code) return { messageCode: code, messageDescription: text }
      if (empty) return { messageCode: '1', messageDescription: '', responseObject: null }
      try {
        const responseObject = await respond(sent, operation, session)
        return overTheWire({ messageCode: '1', messageDescription: '', responseObject })
      } catch (error) {
        if (error instanceof Refusal) return { messageCode: error.code, messageDescription: error.message }
        // A fault of the stand-in itself: its author wants to see all of it.
        console.error(sent.url, error)
        return { messageCode: 'HOST_FAULT', messageDescription: `测试服务器出错：${sent.url}` }
      }
    },
  }

  function respond(
    { url, data = {} }: ServerRequest,
    operation: OperationName | undefined,
    session: Session,
  ) {
    const answer = operation && server.answers[operation]
    if (!answer) throw new Refusal('HOST_NO_ANSWER', `测试服务器还不会回答 ${url}`)
    if (!session.user && !open.includes(operation)) {
      throw new Refusal('SESSION_INVALIDATE', '登录已失效，请重新登录')
    }
    const fields = 'requestObject' in data ? data.requestObject : data
    return answer(fields as never, server.world, session as Required<Session>)
  }

  return server
}
