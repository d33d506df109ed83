import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url))

export default defineConfig({
  root: here('app'),
  envDir: here('.'),
  // A shell may open the pages from any folder, also from a file address.
  base: './',
  resolve: { alias: { '@': here('app') } },
  plugins: [vue()],
  build: {
    outDir: here('dist'),
    emptyOutDir: true,
    target: 'es2020',
    rollupOptions: { input: [here('app/index-android.html'), here('app/index-ios.html')] },
  },
})
