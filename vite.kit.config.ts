import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig, type Plugin } from 'vite'
import { oldestWebViews } from './scripts/webViews.ts'

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url))

/** Puts the style sheet into the module, which adds it to the page that loads it. */
const stylesInModule: Plugin = {
  name: 'styles-in-module',
  enforce: 'post',
  generateBundle(_, bundle) {
    for (const [name, file] of Object.entries(bundle)) {
      if (file.type !== 'asset' || !name.endsWith('.css')) continue
      const kit = Object.values(bundle).find((other) => other.type === 'chunk')!
      const styles = JSON.stringify(String(file.source))
      // First in the page, whose own styles so come after and win.
      kit.code = `document.head.prepend(Object.assign(document.createElement('style'), { textContent: ${styles} }))\n${kit.code}`
      delete bundle[name]
    }
  },
}

/** The stand-alone kit: one module beside its icon font, in a folder "lib" beside the page that loads them. */
export default defineConfig({
  plugins: [vue(), stylesInModule],
  define: { 'process.env.NODE_ENV': '"production"' },
  publicDir: false,
  experimental: { renderBuiltUrl: (file) => file },
  build: {
    outDir: here('dist/kit'),
    emptyOutDir: true,
    target: oldestWebViews,
    assetsDir: 'lib',
    assetsInlineLimit: 0,
    cssCodeSplit: false,
    modulePreload: false,
    rolldownOptions: {
      input: here('app/lib/standalone.ts'),
      external: ['vue', 'dayjs'],
      preserveEntrySignatures: 'strict',
      output: {
        entryFileNames: 'lib/velmora-kit.js',
        assetFileNames: 'lib/[name][extname]',
        codeSplitting: false,
      },
    },
  },
})
