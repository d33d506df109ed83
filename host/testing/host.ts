import '@/core/bridge'
import '@/core/request/serviceApi'
import { serviceUrls, type OperationName } from '@/core/request/operations'
import { createServer, type ServerRequest } from '../server'
import type { Session } from '../server/answers/answer'
import { loginRecord } from '../server/world/account/loginRecord'
import { callPages, clientNames, deliver, installShell, type Client, type ShellCall } from '../shell/channels'

export interface HostOptions {
  client?: Client
  /** The name that signs in, such as "zhangwei"; '' is nobody. */
  user?: string
}

export type Host = ReturnType<typeof openHost>

/**
 * Shell and server without a browser. The shell's objects stand on `window`, and the server answers the pages' requests
 * as soon as they are sent. With a user the shell hands him over through `setUserInfo`, as at a start.
 */
export function openHost({ client = 'ios', user }: HostOptions = {}) {
  const server = createServer()
  const session: Session = {
    user: server.world.users.find(({ userName }) => userName === user),
    origin: 'https://host.example',
  }
  if (user && !session.user) throw new Error(`The stand-in knows no user ${user}`)
  const calls: ShellCall[] = []
  const unanswered = new Set<ServerRequest>()

  installShell(window, client, (call) => {
    if (call.name === 'hybridHttp') void answer(call.args[0])
    else calls.push(call)
  })

  async function answer(sent: unknown) {
    const { url, data } = (typeof sent === 'string' ? JSON.parse(sent) : sent) as ServerRequest
    const request = { url, data }
    unanswered.add(request)
    const envelope = await server.answer(request, session)
    if (unanswered.delete(request)) deliver(window, url, envelope)
  }

  const enter = (entry: string, ...args: unknown[]) => callPages(window, client, entry, ...args)

  function handOverUser(name?: string) {
    if (name) session.user = server.world.users.find(({ userName }) => userName === name)
    if (!session.user) return
    const userVO = loginRecord(server.world, session.user)
    enter('setUserInfo', { appName: clientNames[client], appVersion: '7.46.2', userVO })
  }
  handOverUser()

  return {
    ...server,
    session,
    /** The pages' calls to the shell but server requests, the oldest first. */
    calls,
    /** Calls an entry of `jsMethod` as the shell does. */
    enter,
    /** Gives the pages the user's record again, as the world has it now; with a name, that of another user. */
    handOverUser,
    /** The fields of each request of an operation, the oldest first. */
    asked: <Fields = Record<string, unknown>>(operation: OperationName) =>
      server.requests
        .filter(({ url }) => url === serviceUrls[operation])
        .map(({ data = {} }) => ('requestObject' in data ? data.requestObject : data) as Fields),
    /** Fails the requests that are still out; false when there were none. */
    hangUp() {
      const requests = [...unanswered]
      unanswered.clear()
      for (const { url } of requests) deliver(window, url, { messageCode: 'HOST_GONE' })
      return requests.length > 0
    },
  }
}
