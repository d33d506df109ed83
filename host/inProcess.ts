import '@/core/bridge'
import '@/core/request/serviceApi'
import { createServer, type ServerRequest } from './server'
import type { Session } from './server/answers/answer'
import { loginRecord } from './server/world/loginRecord'
import { callPages, clientNames, deliver, installShell, type Client, type ShellCall } from './shell/channels'

interface Options {
  client?: Client
  /** The name that signs in, such as "zhangwei"; nobody without it. */
  user?: string
}

/**
 * Shell and server for unit tests. The shell's objects stand on `window`, and the server answers the pages' requests as
 * soon as they are sent. With a user the shell hands him over through `setUserInfo`, as at a start. The stores need an
 * active pinia before.
 */
export function openHost({ client = 'ios', user }: Options = {}) {
  const server = createServer()
  const session: Session = {
    user: server.world.users.find(({ userName }) => userName === user),
    origin: 'https://host.example',
  }
  const calls: ShellCall[] = []

  installShell(window, client, (call) => {
    if (call.name === 'hybridHttp') void answer(call.args[0])
    else calls.push(call)
  })

  async function answer(request: unknown) {
    const { url, data } = (typeof request === 'string' ? JSON.parse(request) : request) as ServerRequest
    deliver(window, url, await server.answer({ url, data }, session))
  }

  const enter = (entry: string, ...args: unknown[]) => callPages(window, client, entry, ...args)
  if (session.user) {
    const userVO = loginRecord(server.world, session.user)
    enter('setUserInfo', { appName: clientNames[client], appVersion: '7.46.2', userVO })
  }

  return {
    ...server,
    /** The pages' calls to the shell but server requests, the oldest first. */
    calls,
    /** Calls an entry of `jsMethod` as the shell does. */
    enter,
  }
}
