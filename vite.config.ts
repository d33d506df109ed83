import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { oldestWebViews } from './scripts/webViews.ts'

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url))

export default defineConfig({
  root: here('app'),
  envDir: here('.'),
  // A shell may open the pages from any folder.
  base: './',
  resolve: { alias: { '@': here('app') } },
  plugins: [vue()],
  // What the pages do without: components written with options, and the older ways to messages.
  define: {
    __VUE_OPTIONS_API__: false,
    __VUE_I18N_LEGACY_API__: false,
    __VUE_I18N_FULL_INSTALL__: false,
  },
  build: {
    outDir: here('dist'),
    emptyOutDir: true,
    target: oldestWebViews,
    rollupOptions: { input: [here('app/index-android.html'), here('app/index-ios.html')] },
  },
})
