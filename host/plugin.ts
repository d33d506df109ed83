import type { IncomingMessage, ServerResponse } from 'node:http'
import { text } from 'node:stream/consumers'
import type { Connect, Plugin, ViteDevServer } from 'vite'
import type { Server } from './server'
import type { Session } from './server/answers/answer'
import { feishuPage, payPage, site } from './server/outside.ts'
import { picture } from './server/pictures.ts'

const pages: Record<string, string> = {
  '/': '/host/index.html',
  '/gallery/': '/host/gallery/index.html',
}

const files: Record<string, [type: string, make: (query: URLSearchParams) => string]> = {
  '/server/file/fileDownload.json': ['image/svg+xml', (query) => picture(query.get('path') ?? '')],
  '/server/file/fileDownloadByUrl.json': ['image/svg+xml', (query) => picture(query.get('path') ?? '')],
  '/outside/pay/': ['text/html', payPage],
  '/outside/feishu/': ['text/html', feishuPage],
  '/outside/': ['text/html', (query) => site(query.get('name') ?? '')],
}

const body = async (request: IncomingMessage) => JSON.parse((await text(request)) || '{}')

/** The shell names its session in a header; a browser gets a cookie. */
function keepSessions() {
  const sessions = new Map<string, Session>()
  return (request: IncomingMessage, response: ServerResponse) => {
    const cookie = /(?:^|; )session=([\w-]+)/.exec(request.headers.cookie ?? '')
    const id = String(request.headers['x-session'] ?? cookie?.[1] ?? crypto.randomUUID())
    const session = sessions.get(id) ?? { origin: `http://${request.headers.host}` }
    if (!sessions.has(id)) response.setHeader('Set-Cookie', `session=${id}; Path=/; HttpOnly; SameSite=Lax`)
    sessions.set(id, session)
    return session
  }
}

/** Answers requests below "/server/", takes wishes for trouble, and serves the shell's page at "/". */
function serve(current: () => Promise<Server>): Connect.NextHandleFunction {
  const sessionOf = keepSessions()

  async function answer(path: string, request: IncomingMessage, response: ServerResponse) {
    const server = await current()
    const data = await body(request)
    if (path === '/trouble') {
      const { operation, ...trouble } = data
      server.trouble(operation, trouble)
    }
    if (path === '/wish') server.wish(data.name)
    if (['/trouble', '/wish', '/state'].includes(path)) return response.end(JSON.stringify(server.state()))
    if (path === '/paid') {
      server.paid(data.journeyNo)
      return response.end()
    }
    if (path === '/signOut') {
      delete sessionOf(request, response).user
      return response.end()
    }
    const url = path.replace('/server/', '')
    const envelope = await server.answer({ url, data }, sessionOf(request, response))
    response.setHeader('Content-Type', 'application/json').end(JSON.stringify(envelope))
  }

  /** What the pages have uploaded is served again; every other file is made up. */
  async function sendFile(path: string, query: URLSearchParams, response: ServerResponse) {
    const uploaded = (await current()).uploaded(query.get('path') ?? '')
    if (uploaded) return response.setHeader('Content-Type', 'image/jpeg').end(Buffer.from(uploaded, 'base64'))
    const [type, make] = files[path]
    response.setHeader('Content-Type', type).end(make(query))
  }

  return (request, response, next) => {
    const [path, query = ''] = request.url!.split('?')
    if (request.method === 'POST') return void answer(path, request, response).catch(next)
    if (files[path]) return void sendFile(path, new URLSearchParams(query), response).catch(next)
    if (pages[path]) request.url = `${pages[path]}?${query}`
    next()
  }
}

/** Loads the server with the code as it is now: after a change it starts afresh. */
function latest(vite: ViteDevServer) {
  let made: { by?: unknown; server?: Server } = {}
  return async () => {
    const { createServer } = await vite.ssrLoadModule('/host/server/index.ts')
    if (made.by !== createServer) made = { by: createServer, server: createServer() }
    return made.server!
  }
}

/** Puts shell and server around the pages. The browser tests give their own server, to look into it. */
export const standIn = (given?: () => Server): Plugin => ({
  name: 'stand-in',
  configureServer: (vite) => void vite.middlewares.use(serve(latest(vite))),
  configurePreviewServer: ({ middlewares }) => void middlewares.use(serve(async () => given!())),
  // The shell's objects have to stand before any script of the page runs.
  transformIndexHtml: (_, { path }) =>
    path.includes('/app/')
      ? [{ tag: 'script', children: 'parent.standIn?.enter(window)', injectTo: 'head-prepend' }]
      : [],
})
