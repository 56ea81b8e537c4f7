import react from '@vitejs/plugin-react'
import { playwright } from '@vitest/browser-playwright'
import { defineConfig } from 'vitest/config'
import { acharChromium } from './dev/chromium.mjs'

const casca = new URL('./dev/electron/index.ts', import.meta.url).pathname

/** Real sound, video and collection depend on the machine's moment. CI tries such a test again, and says that it did. */
const retry = process.env['CI'] ? 2 : 0

/** On a busy machine a good test takes ten times as long; what never comes is still told within a minute. */
const ESPERA_MS = 60_000
const PACIENCIA = { testTimeout: 600_000, hookTimeout: 300_000, expect: { poll: { timeout: ESPERA_MS } } }

export default defineConfig({
  test: {
    projects: [
      {
        resolve: { alias: { electron: casca } },
        test: {
          name: 'node',
          include: ['{main,comum,bridge,dev}/**/*.test.ts'],
          setupFiles: ['./tests/preparo.ts'],
          ...PACIENCIA,
        },
      },
      {
        plugins: [react()],
        test: {
          name: 'pagina',
          retry,
          include: ['renderer/**/*.test.{ts,tsx}', 'dev/galeria/**/*.test.tsx'],
          setupFiles: ['./renderer/src/teste/preparo.ts'],
          ...PACIENCIA,
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({
              actionTimeout: ESPERA_MS,
              launchOptions: {
                ...(acharChromium() && { executablePath: acharChromium() }),
                args: [
                  '--enable-unsafe-swiftshader',
                  '--disable-quic',
                  '--use-fake-ui-for-media-stream',
                  '--use-fake-device-for-media-stream',
                  '--autoplay-policy=no-user-gesture-required',
                ],
              },
            }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
      {
        test: {
          name: 'app',
          retry,
          include: ['tests/**/*.test.ts'],
          setupFiles: ['./tests/passos.ts'],
          ...PACIENCIA,
          // The longest takes a minute: one that hangs is told sooner.
          testTimeout: 300_000,
          expect: { poll: { timeout: 2 * ESPERA_MS } },
          // Each test opens a whole app: after the quick ones, and a few at a time.
          maxWorkers: 3,
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
})
