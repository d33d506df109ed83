import { toRaw } from 'vue'
import { hybridHttp } from '@/core/bridge/calls'
import { forTesters } from '@/core/forTesters'
import { useHybridNetworkStore } from '@/core/stores/network'
import { patience, type ShellRequest } from './http'
import { serviceUrls, type OperationName } from './operations'

interface Question {
  request: ShellRequest
  fields: string
  answer: Promise<unknown>
  resolve(answer: unknown): void
  reject(error: unknown): void
  /** Runs while the question is out. */
  limit?: ReturnType<typeof setTimeout>
}

/**
 * The open questions of each path. The shell names only the path with its answer, so one is out at a time and the
 * others wait behind it.
 */
const lanes: Record<string, Question[]> = {}

const unanswered = { messageCode: 'NO_ANSWER', messageDescription: '服务器长时间没有响应，请稍后重试' }

/**
 * Resolves with the envelope; rejects when the request can't leave the page. A question shares the answer of an equal
 * one just before it. It overtakes no other: the server remembers the last search, and an order names its hit by index.
 */
export async function ask(request: ShellRequest): Promise<unknown> {
  const lane = (lanes[request.url] ??= [])
  const fields = JSON.stringify(request.data)
  const last = lane.at(-1)
  if (last && last.fields === fields) return last.answer

  // The caller may go on changing its record while the question waits.
  const question = { request: JSON.parse(JSON.stringify(request)), fields } as Question
  question.answer = new Promise((resolve, reject) => Object.assign(question, { resolve, reject }))
  lane.push(question)
  if (lane.length === 1) send(lane)
  return question.answer
}

function send(lane: Question[]) {
  const [question] = lane
  const owner = ownerOf(question.request.url)
  if (owner) useHybridNetworkStore()[owner] = null
  try {
    hybridHttp(question.request)
    question.limit = setTimeout(() => lane[0] === question && settleFirst(lane, unanswered), patience)
  } catch (error) {
    question.reject(error)
    sendNext(lane)
  }
}

function sendNext(lane: Question[]) {
  clearTimeout(lane.shift()?.limit)
  if (lane.length > 0) send(lane)
}

function settleFirst(lane: Question[], answer: unknown) {
  lane[0].resolve(answer)
  sendNext(lane)
}

const ownerOf = (path: string) =>
  (Object.keys(serviceUrls) as OperationName[]).find((name) => serviceUrls[name] === path)

/** The shell delivers an answer. Two operations may share a path; the first of the table owns its answers. */
function hybridResponse(path: string, envelope: unknown) {
  console.log(path, ...forTesters(envelope))
  const owner = ownerOf(path)
  if (!owner) return
  const network = useHybridNetworkStore()
  network[`commit_${owner}`](envelope ? JSON.parse(JSON.stringify(envelope)) : {})
  if (lanes[path]?.length) settleFirst(lanes[path], toRaw(network[owner]))
}

window.getNetwork = { hybridResponse }
