import { defineConfig, mergeConfig } from 'vitest/config'
import app from './vite.config.ts'

export default mergeConfig(
  app,
  defineConfig({
    root: import.meta.dirname,
    test: {
      env: { TZ: 'Asia/Shanghai' },
      restoreMocks: true,
      silent: 'passed-only',
      projects: [
        {
          extends: true,
          test: {
            name: 'unit',
            include: ['{app,side,host,scripts}/**/*.test.ts'],
            environment: 'happy-dom',
            setupFiles: ['fake-indexeddb/auto'],
            // The local store needs its `setImmediate` while a test holds the clock.
            fakeTimers: { toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] },
          },
        },
        {
          extends: true,
          test: {
            name: 'browser',
            include: ['e2e/**/*.test.ts'],
            testTimeout: 30_000,
            hookTimeout: 30_000,
          },
        },
      ],
    },
  }),
)
