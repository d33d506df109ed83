import { defineConfig, mergeConfig } from 'vitest/config'
import app from './vite.config'

export default mergeConfig(
  app,
  defineConfig({
    root: import.meta.dirname,
    test: {
      environment: 'happy-dom',
      include: ['{app,side,host,scripts}/**/*.test.ts'],
      env: { TZ: 'Asia/Shanghai' },
      restoreMocks: true,
    },
  }),
)
