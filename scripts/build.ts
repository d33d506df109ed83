// Builds the release into dist/: the app, and the side pages beside it. npm run build -- --mode exam
import { fileURLToPath } from 'node:url'
import { parseArgs } from 'node:util'
import { build } from 'vite'
import { buildSidePages } from './side/pages'

const root = fileURLToPath(new URL('../', import.meta.url))

const { mode } = parseArgs({ args: process.argv.slice(3), options: { mode: { type: 'string' } } }).values

await build({ configFile: `${root}vite.config.ts`, mode })
await buildSidePages({ outDir: `${root}dist`, envDir: root, mode })
