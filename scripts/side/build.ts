// The second half of `npm run build`: puts the side pages into dist/, beside the app.
import { fileURLToPath } from 'node:url'
import { buildSidePages } from './pages'

const root = fileURLToPath(new URL('../../', import.meta.url))

await buildSidePages({ outDir: `${root}dist`, envDir: root })
