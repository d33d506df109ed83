import { hybridHttp } from '@/core/bridge/calls'
import { forTesters } from '@/core/forTesters'
import { useHybridNetworkStore } from '@/core/stores/network'
import { currentUser } from '@/core/visit'
import { limitTime, unanswered, type ShellRequest } from './http'
import { serviceUrls, type OperationName } from './operations'

interface Question {
  request: ShellRequest
  fields: string
  user: AbortSignal
  /** Once all of them have gone, a question that still waits isn't sent. */
  askers: AbortSignal[]
  isDeciding: boolean
  /** Something has been decided since it was asked, so its answer may tell of the time before. */
  isOutdated?: boolean
  answer: Promise<unknown>
  resolve(answer?: unknown): void
  reject(error: unknown): void
  /** Ends the limit that runs while the question is out, or its answer is owed. */
  stopLimit(): void
}

/** The shell names only the path with its answer, so each path has one question out at a time. */
interface Lane {
  out?: Question
  waiting: Question[]
  /** Questions that have been given up, and whose answers may yet come. */
  owed: Question[]
}

const lanes: Record<string, Lane> = {}

const mayShare = (earlier: Question, { fields, user }: Question) =>
  earlier.fields === fields && earlier.user === user && !earlier.isOutdated

function expectAnswer(question: Question) {
  question.answer = new Promise((resolve, reject) => Object.assign(question, { resolve, reject }))
}

/**
 * Resolves with the envelope, or with nothing when the asker has gone before its turn; rejects when the request can't
 * leave the page. A question shares the answer of an equal one just before it. It overtakes no other: the server
 * remembers the last search, and an order names its hit by index. An equal decision takes the answer that is still owed,
 * lest the same be done twice.
 */
export async function ask(request: ShellRequest, asker: AbortSignal, isDeciding: boolean): Promise<unknown> {
  const lane = (lanes[request.url] ??= { waiting: [], owed: [] })
  const question = {
    // The caller may go on changing its record while the question waits.
    request: JSON.parse(JSON.stringify(request)),
    fields: JSON.stringify(request.data),
    user: currentUser(),
    askers: [asker],
    isDeciding,
  } as Question

  const earlier = [lane.waiting.at(-1) ?? lane.out, ...(isDeciding ? lane.owed : [])]
  const equal = earlier.find((one) => one && mayShare(one, question))
  if (equal) {
    equal.askers.push(asker)
    return equal.answer
  }
  expectAnswer(question)
  lane.waiting.push(question)
  // Whoever leaves a decision that hasn't been sent hears so at once.
  if (isDeciding) asker.addEventListener('abort', () => sendNext(lane))
  sendNext(lane)
  return question.answer
}

const isWanted = ({ user, askers }: Question) => !user.aborted && askers.some(({ aborted }) => !aborted)

function sendNext(lane: Lane) {
  for (const question of lane.waiting) if (!isWanted(question)) question.resolve()
  lane.waiting = lane.waiting.filter(isWanted)
  while (!lane.out && lane.waiting.length > 0) {
    const [next] = lane.waiting
    if (!lane.owed.every((owed) => mayShare(owed, next))) return
    lane.waiting.shift()
    send(lane, next)
  }
}

/** The answers of a user who has gone are for nobody, and the next one waits for them no longer than he must. */
function forgetAnswers() {
  useHybridNetworkStore().$reset()
  for (const lane of Object.values(lanes)) if (lane.out) giveUp(lane)
}

function send(lane: Lane, question: Question) {
  const owner = ownerOf(question.request.url)
  if (owner) useHybridNetworkStore()[owner] = null
  question.user.addEventListener('abort', forgetAnswers)
  lane.out = question
  question.stopLimit = limitTime(() => giveUp(lane))
  try {
    hybridHttp(question.request)
  } catch (error) {
    question.stopLimit()
    lane.out = undefined
    question.reject(error)
  }
}

function close(question: Question, answer: unknown) {
  question.stopLimit()
  question.resolve(answer)
  if (question.isDeciding) outdateLoads()
}

function settle(lane: Lane, answer: unknown) {
  close(lane.out!, answer)
  lane.out = undefined
  sendNext(lane)
}

/** The question makes way for the next, and its own answer is owed. */
function giveUp(lane: Lane, answer: unknown = unanswered) {
  const question = lane.out!
  close(question, answer)
  expectAnswer(question)
  question.stopLimit = limitTime(() => writeOff(lane, unanswered))
  lane.owed.push(question)
  lane.out = undefined
  sendNext(lane)
}

function writeOff(lane: Lane, answer: unknown) {
  close(lane.owed.shift()!, answer)
  sendNext(lane)
}

function outdateLoads() {
  for (const { out, owed } of Object.values(lanes)) {
    for (const question of [out, ...owed]) if (question && !question.isDeciding) question.isOutdated = true
  }
}

const ownerOf = (path: string) =>
  (Object.keys(serviceUrls) as OperationName[]).find((name) => serviceUrls[name] === path)

/** The shell delivers an answer. Two operations may share a path; the first of the table owns its answers. */
function hybridResponse(path: string, envelope: unknown) {
  console.log(path, ...forTesters(envelope))
  const owner = ownerOf(path)
  if (!owner) return
  const lane: Lane | undefined = lanes[path]
  const answer: unknown = envelope ? JSON.parse(JSON.stringify(envelope)) : {}
  if (!(lane?.out ?? lane?.owed[0])?.user.aborted) useHybridNetworkStore()[`commit_${owner}`](answer)
  if (!lane) return

  if (lane.owed.length > 0) {
    // What is out beside it is equal: it takes the answer that comes first, and is owed the other.
    if (lane.out) giveUp(lane, answer)
    writeOff(lane, answer)
  } else if (lane.out) settle(lane, answer)
}

window.getNetwork = { hybridResponse }
