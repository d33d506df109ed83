import { settings } from '@/settings'

/** What the road hands over: an operation's path as the table has it, and the fields. */
export interface ShellRequest {
  url: string
  data: unknown
}

/** How long a request may be out, in milliseconds. An answer names only its path: a later one would reach the next request. */
export const patience = 60_000

export const unanswered = { messageCode: 'NO_ANSWER', messageDescription: '服务器长时间没有响应，请稍后重试' }

const unreachable = { messageCode: 'HTTP_UNREACHABLE', messageDescription: '网络连接失败，请检查网络后重试' }

async function post({ url, data }: ShellRequest, signal: AbortSignal): Promise<unknown> {
  const response = await fetch(settings.serverBase + url.replace(/^\//, ''), {
    method: 'POST',
    credentials: 'include',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(data),
    signal,
  })
  if (!response.ok) throw new Error(`${response.status} ${url}`)
  return response.json()
}

async function deliverInTime(request: ShellRequest) {
  const limit = new AbortController()
  const timer = setTimeout(() => limit.abort(), patience)
  const envelope = await post(request, limit.signal).catch((error) => {
    console.error(error)
    return unreachable
  })
  clearTimeout(timer)
  // Also after the limit, so that the path owes no answer.
  window.getNetwork?.hybridResponse(request.url, limit.signal.aborted ? unanswered : envelope)
}

/** Does what a shell does, for clients whose shell sends no requests: asks the server and delivers its answer. */
export function sendOverHttp(request: ShellRequest) {
  if (!settings.serverBase) throw new Error('数据请求失败')
  void deliverInTime(request)
}
