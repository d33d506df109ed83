import type { Envelope } from '@/lib/flowEnded'
import { settings } from '@/settings'

/** What the road hands over: an operation's path as the table has it, and the fields. */
export interface ShellRequest {
  url: string
  data: unknown
}

/** How long a user waits for an answer, in milliseconds. It is waited for that long again before another may take its path. */
const patience = 60_000

/** A timer that comes this much late has slept with its phone, which is no fault of the server's. */
const nap = 5000

/** Calls `giveUp` when the time is over, unless the function that this gives is called before. */
export function limitTime(giveUp: () => void, time = patience) {
  let timer: ReturnType<typeof setTimeout>
  function start() {
    const due = Date.now() + time
    timer = setTimeout(() => (Date.now() > due + nap ? start() : giveUp()), time)
  }
  start()
  return () => clearTimeout(timer)
}

export const unanswered = { messageCode: 'NO_ANSWER', messageDescription: '服务器长时间没有响应，请稍后重试' }

const unreachable = { messageCode: 'HTTP_UNREACHABLE', messageDescription: '网络连接失败，请检查网络后重试' }
const offline = { messageCode: 'HTTP_OFFLINE', messageDescription: '当前没有网络，请连接网络后重试' }

/** Without an answer the server may have done what it was asked. A request that never left the device is as good as refused. */
export const hasSpoken = ({ messageCode }: Envelope) =>
  Boolean(messageCode) && messageCode !== unanswered.messageCode && messageCode !== unreachable.messageCode

/** Some web views always say that they are offline, so only one that has known a network is believed. */
let hasBeenOnline = false

function isOffline() {
  hasBeenOnline ||= navigator.onLine
  return hasBeenOnline && !navigator.onLine
}

async function post({ url, data }: ShellRequest, signal: AbortSignal): Promise<unknown> {
  const wasOffline = isOffline()
  const response = await fetch(settings.serverBase + url.replace(/^\//, ''), {
    method: 'POST',
    credentials: 'include',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(data),
    signal,
  }).catch((error) => {
    // Without a network before and after, nothing has left the device.
    if (!wasOffline || !isOffline()) throw error
  })
  if (!response) return offline
  // An answer that has come proves the web view wrong.
  if (wasOffline && isOffline()) hasBeenOnline = false
  if (!response.ok) throw new Error(`${response.status} ${url}`)
  return response.json()
}

/** An answer names only its path, so it has to come before the next request. */
async function deliverInTime(request: ShellRequest) {
  const limit = new AbortController()
  const stopLimit = limitTime(() => limit.abort(), 2 * patience - 1000)
  const envelope = await post(request, limit.signal).catch((error) => {
    console.error(error)
    return unreachable
  })
  stopLimit()
  window.getNetwork?.hybridResponse(request.url, limit.signal.aborted ? unanswered : envelope)
}

/** Does what a shell does, for clients whose shell sends no requests: asks the server and delivers its answer. */
export function sendOverHttp(request: ShellRequest) {
  if (!settings.serverBase) throw new Error('数据请求失败')
  void deliverInTime(request)
}
