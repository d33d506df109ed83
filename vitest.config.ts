import { defineConfig, mergeConfig } from 'vitest/config'
import app from './vite.config.ts'

export default mergeConfig(
  app,
  defineConfig({
    root: import.meta.dirname,
    resolve: { alias: { '@host': `${import.meta.dirname}/host` } },
    test: {
      env: { TZ: 'Asia/Shanghai' },
      restoreMocks: true,
      // Contexts are not freed, so a process is replaced when it has grown.
      vmMemoryLimit: '1GB',
      silent: 'passed-only',
      projects: [
        {
          extends: true,
          test: {
            name: 'unit',
            include: ['{app,side,host,scripts}/**/*.test.ts'],
            // Each file gets a context of its own in a process that has loaded the DOM once: half the time of a run.
            pool: 'vmForks',
            environment: 'happy-dom',
            // A frame counts as loaded, and nothing is fetched. One that may not load prints a stack trace.
            environmentOptions: {
              happyDOM: {
                settings: {
                  enableIframePageLoading: true,
                  navigation: { disableChildFrameNavigation: true },
                },
              },
            },
            // The first test of a page waits until it has been compiled.
            testTimeout: 60_000,
            hookTimeout: 60_000,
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
            // Files run side by side, each with a browser of its own.
            testTimeout: 120_000,
            hookTimeout: 120_000,
            // They run on the real clock. On a busy build machine a road gets a second try, which the report shows.
            retry: process.env.CI ? 1 : 0,
          },
        },
      ],
    },
  }),
)
