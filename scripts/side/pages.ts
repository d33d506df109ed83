/**
 * Builds the side pages. A web view opens them as files, where it refuses module scripts and `crossorigin` links, so
 * each page becomes one classic script and one style sheet beside its document.
 */
import { cp, readdir, readFile, writeFile } from 'node:fs/promises'
import { basename, dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import dayjs from 'dayjs'
import { build } from 'vite'
import { oldestWebViews } from '../webViews.ts'

const project = (path: string) => fileURLToPath(new URL(`../../${path}`, import.meta.url))

const source = project('side')
const moduleScript = /<script type="module" src="\.\/(\w+)\.ts"><\/script>/

/** What pages load by its address, and the notices of the map: the place among the pages, and where it comes from. */
const copies = {
  'html/android/image': 'side/html/android/image',
  'html/myFoot_new/map/README.md': 'side/html/myFoot_new/map/README.md',
  'html/myFoot_new/map/LICENSE': 'side/html/myFoot_new/map/LICENSE',
  'pdf/cmaps': 'node_modules/pdfjs-dist/cmaps',
  'pdf/standard_fonts': 'node_modules/pdfjs-dist/standard_fonts',
  'pdf/wasm': 'node_modules/pdfjs-dist/wasm',
}

interface Target {
  outDir: string
  /** Where the `.env` with the settings lies. */
  envDir: string
  mode?: string
}

/** `script` is a path below `side/` without its ending. */
function bundle(script: string, { outDir, envDir, mode }: Target) {
  const name = basename(script)
  return build({
    configFile: false,
    root: source,
    envDir,
    mode,
    base: './',
    logLevel: 'warn',
    resolve: { alias: { '@': project('app') } },
    plugins: [vue({ features: { optionsAPI: false } })],
    define: { 'import.meta.env.BUILD_TIME': JSON.stringify(dayjs().format('YYYY-MM-DD HH:mm')) },
    build: {
      outDir: join(outDir, dirname(script)),
      emptyOutDir: false,
      target: oldestWebViews,
      // The script loses the comments in which its packages state their licences.
      license: { fileName: `${name}.licenses.md` },
      cssCodeSplit: false,
      modulePreload: false,
      reportCompressedSize: false,
      chunkSizeWarningLimit: 2000,
      rolldownOptions: {
        input: join(source, `${script}.ts`),
        // Only code that never runs in a web view asks for it.
        transform: { define: { 'import.meta': '{}' } },
        output: {
          format: 'iife',
          entryFileNames: `${name}.js`,
          assetFileNames: ({ names }) => (names[0].endsWith('.css') ? `${name}.css` : '[name][extname]'),
        },
      },
    },
  })
}

async function readDocument(path: string) {
  const html = await readFile(join(source, path), 'utf8')
  const name = moduleScript.exec(html)?.[1]
  if (!name) throw new Error(`side/${path} names no script beside it`)
  const built = html
    .replace('</head>', `  <link rel="stylesheet" href="./${name}.css" />\n  </head>`)
    .replace(moduleScript, `<script src="./${name}.js"></script>`)
  return { path, built, script: join(dirname(path), name) }
}

/** Every document below `side/` is a page, and keeps its path. */
export async function buildSidePages(target: Target) {
  const files = await readdir(source, { recursive: true })
  const documents = await Promise.all(files.filter((path) => path.endsWith('.html')).map(readDocument))

  for (const script of new Set(documents.map(({ script }) => script))) await bundle(script, target)
  for (const { path, built } of documents) await writeFile(join(target.outDir, path), built)
  for (const [place, from] of Object.entries(copies)) {
    await cp(project(from), join(target.outDir, place), { recursive: true })
  }
}
