import { settings } from '@/settings'

/** What the road hands over: an operation's path as the table has it, and the fields. */
export interface ShellRequest {
  url: string
  data: unknown
}

const unreachable = { messageCode: 'HTTP_UNREACHABLE', messageDescription: '网络连接失败，请检查网络后重试' }

async function post({ url, data }: ShellRequest): Promise<unknown> {
  const response = await fetch(settings.serverBase + url.replace(/^\//, ''), {
    method: 'POST',
    credentials: 'include',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(data),
  })
  if (!response.ok) throw new Error(`${response.status} ${url}`)
  return response.json()
}

/** Does what a shell does, for clients whose shell sends no requests: asks the server and delivers its answer. */
export function sendOverHttp(request: ShellRequest) {
  if (!settings.serverBase) throw new Error('数据请求失败')
  post(request)
    .catch((error) => {
      console.error(error)
      return unreachable
    })
    .then((envelope) => window.getNetwork?.hybridResponse(request.url, envelope))
}
