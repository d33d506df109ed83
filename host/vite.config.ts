import { fileURLToPath } from 'node:url'
import { mergeConfig, type UserConfig } from 'vite'
import app from '../vite.config.ts'
import { standIn } from './plugin.ts'
import type { Server } from './server'
import { sideStandIn } from './side/plugin.ts'

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url))

/** The pages with shell and server around them, the same for `npm start` and the browser tests. */
export const hostConfig = (server?: () => Server): UserConfig =>
  mergeConfig(app, {
    root: here('..'),
    envDir: here('.'),
    publicDir: here('../app/public'),
    plugins: [standIn(server), sideStandIn()],
    // A package that is found only when its page opens reloads the shell's screen.
    optimizeDeps: { entries: ['app/*.html', 'host/index.html', 'host/gallery/index.html', 'side/**/*.html'] },
    build: {
      outDir: here('dist'),
      rollupOptions: { input: [here('index.html'), here('gallery/index.html')] },
    },
  })

export default hostConfig()
