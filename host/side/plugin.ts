import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Connect, Plugin } from 'vite'
import { documentPath, sampleDocument } from './document.ts'

/** The shell's objects have to stand before any script of the page runs. */
const welcome = 'parent.sideShell?.enter(window)'

const sendDocument: Connect.NextHandleFunction = (_, response) =>
  void response.setHeader('Content-Type', 'application/pdf').end(sampleDocument())

/** The build copies these folders beside the viewer; without a build they come from the package. */
const leadToRenderer: Connect.NextHandleFunction = (request, _, next) => {
  request.url = request.url!.replace(
    /^\/side\/pdf\/(?=cmaps|standard_fonts|wasm)/,
    '/node_modules/pdfjs-dist/',
  )
  next()
}

/** A built page stays on the disk as a release has it, and meets the shell on its way out. */
const sendBuiltPage =
  (folder: string): Connect.NextHandleFunction =>
  (request, response, next) => {
    const { pathname } = new URL(request.url!, 'http://localhost')
    if (!/^\/side\/.*\.html$/.test(pathname)) return next()
    readFile(join(folder, pathname), 'utf8')
      .then((html) => html.replace('<head>', `<head><script>${welcome}</script>`))
      .then((html) => response.setHeader('Content-Type', 'text/html').end(html), next)
  }

/** Serves the side pages below "/side/": their sources for `npm start`, what was built for the browser tests. */
export const sideStandIn = (): Plugin => ({
  name: 'side-stand-in',
  configureServer: ({ middlewares }) => void middlewares.use(documentPath, sendDocument).use(leadToRenderer),
  configurePreviewServer: ({ middlewares, config }) =>
    void middlewares.use(documentPath, sendDocument).use(sendBuiltPage(config.build.outDir)),
  transformIndexHtml: (_, { path }) =>
    path.startsWith('/side/') ? [{ tag: 'script', children: welcome, injectTo: 'head-prepend' }] : [],
})
