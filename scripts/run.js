// Runs a TypeScript file of this project: node scripts/run.js scripts/bench/index.ts
import { resolve } from 'node:path'
import { fileURLToPath } from 'node:url'
import { runnerImport } from 'vite'

// What a script builds is built as for a release.
process.env.NODE_ENV ??= 'production'

await runnerImport(resolve(process.argv[2]), {
  resolve: { alias: { '@': fileURLToPath(new URL('../app', import.meta.url)) } },
  logLevel: 'warn',
})
